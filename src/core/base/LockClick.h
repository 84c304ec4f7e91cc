#pragma once

#include <functional>

namespace Orvanta {

// Keeps a second, hasty tap from doing the same again. Deeds hold all taps until their reply (`DeedQueue`):
// only a button that can do the same again at once needs `onceInHaste`.
class LockClick {
public:
    // True when the tap may go through; then refuses others for this time, or, when it is 0, until one comes
    // with a time.
    bool Lock(long milliseconds);
    void Unlock() { m_lockedUntil = -1; }

private:
    double m_lockedUntil = -1;
};

// What a button does, however soon the server has answered: two taps within 0.8 s are one.
std::function<void()> onceInHaste(std::function<void()> action);

}  // namespace Orvanta
