#pragma once

namespace Orvanta {

// The team's level, and its experience towards the next one.
struct TeamProgress {
    TeamProgress after(int experience) const;
    // What the next level still takes; none at the highest.
    int missing() const;
    // From 0 to 1.
    float share() const;
    int percent() const { return static_cast<int>(share() * 100); }

    int level = 1;
    int experience = 0;
};

struct TeamRise {
    int levels() const { return after.level - before.level; }

    TeamProgress before;
    TeamProgress after;
};

}  // namespace Orvanta
