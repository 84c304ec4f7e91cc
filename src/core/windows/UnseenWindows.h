#pragma once

namespace Orvanta {

// Some windows show themselves with the reply that they wait for. When that has failed, also before they
// opened, nobody could see or close them: this closes them.
class UnseenWindows {
public:
    // To be called all the time, with the seconds since the last call.
    void closeForgotten(float seconds, bool isAnythingAwaited);

private:
    float m_seconds = 0;
};

}  // namespace Orvanta
