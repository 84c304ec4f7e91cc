#pragma once

namespace Orvanta {

// While one lives, the game asks the servers by itself: no request takes the screen.
class AskedUnseen {
public:
    AskedUnseen() { ++s_count; }
    ~AskedUnseen() { --s_count; }
    AskedUnseen(const AskedUnseen&) = delete;
    AskedUnseen& operator=(const AskedUnseen&) = delete;

    static bool isOn() { return s_count > 0; }

private:
    static inline int s_count = 0;
};

}  // namespace Orvanta
