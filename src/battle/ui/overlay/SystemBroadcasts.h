#pragma once

namespace Orvanta {

// Shows the server's broadcasts of the player's record: a new one at once, then as often as it asks.
class SystemBroadcasts {
public:
    void showSysBroadcast(int id);
    void updateSysBroadcast(float dt);

private:
    // Seconds until each is shown again, by id.
    std::map<int, float> m_sysBroadcastTimers;
};

}  // namespace Orvanta
