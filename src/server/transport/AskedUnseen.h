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

// After a failure that the player has read about: another one shows nothing.
class AskedAgain : AskedUnseen {
public:
    explicit AskedAgain(bool isFailureTold = true) : m_repeats(isFailureTold) { s_repeats += m_repeats; }
    ~AskedAgain() { s_repeats -= m_repeats; }

    static bool isOn() { return s_repeats > 0; }

private:
    static inline int s_repeats = 0;

    const int m_repeats;
};

}  // namespace Orvanta
