#pragma once

namespace Orvanta {

// Where the inspirations of the player and the guild stand. Each makes the guild's members hit a fort harder.
struct FortInspiration {
    static FortInspiration fromRecord();

    // Of the guild's limit, in percent.
    int getGuildPercent() const;

    int ownTimes = 0;
    int ownLimit = 0;
    int guildTimes = 0;
    int guildLimit = 0;
    int percentEach = 0;
    // Gold, for the player's next one.
    int price = 0;
};

}  // namespace Orvanta
