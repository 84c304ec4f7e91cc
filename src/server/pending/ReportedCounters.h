#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Orvanta {

class ReplyObject;

// A counter that the game alone keeps. Of the others the servers count, too, or they are the best so far.
struct Feat {
    std::string_view counter;
    // The first of three.
    int achievement;
};
inline constexpr std::array kFeats{
    Feat{"statistics_killEnemyNum", 4500},         Feat{"statistics_deadTimes", 3500},
    Feat{"statistics_rebornTimes", 3400},          Feat{"statistics_findTreasureTimes", 2600},
    Feat{"statistics_perfectPassStageTime", 4200}, Feat{"statistics_totalCostGold", 3700},
    Feat{"statistics_totalCostCopper", 3800},      Feat{"statistics_reinforceTimes", 3900}};

// Counts that grow on several phones: whatever this one has added since the server heard of them goes on top
// of a record's.
struct SharedCounts {
    using Counts = std::map<std::string, int>;

    void takeRecord(const Counts& present, bool hasSentArrived, Counts& waiting);
    // Whether a record shows the counts that were sent. Another phone's may look alike.
    bool isSentIn(const Counts& present) const;
    // The server has taken the counts that were sent.
    void settle();

    // The server's, without those that were sent since.
    Counts heard;
    // On their way, or in doubt.
    Counts sent;
};

// The player's counters. Those of `kFeats` add up, of the others the highest counts.
struct ReportedCounters : SharedCounts {
    void takeRecord(const ReplyObject& record, std::optional<bool> hasSentArrived, Counts& waiting);
};

}  // namespace Orvanta
