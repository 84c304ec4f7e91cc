#pragma once

namespace Orvanta {

// Keeps a second, hasty tap from doing the same again. Deeds need none: they hold all taps (`DeedQueue`).
class LockClick {
public:
    // True when the tap may go through; then refuses others for this time, or, when it is 0, until one comes
    // with a time.
    bool Lock(long milliseconds);
    void Unlock() { m_lockedUntil = -1; }

private:
    double m_lockedUntil = -1;
};

}  // namespace Orvanta
