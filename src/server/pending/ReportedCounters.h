#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Orvanta {

class ReplyObject;

// What the game alone counts. The servers count the rest, too, or it is the best so far.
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

// Counts that grow on several phones: what this one has added since the server heard of it goes on top of
// what a record says.
struct SharedCounts {
    using Counts = std::map<std::string, int>;

    // `heard` is what the server had, without what was sent since.
    void takeRecord(const Counts& present, bool hasSentArrived, Counts& waiting);
    // Whether a record shows what was sent. Another phone's may look alike.
    bool isSentIn(const Counts& present) const;
    // The server has taken it.
    void settle();

    Counts heard;
    Counts sent;
};

// The player's counters. A report that carries some carries one more, named after this phone, that numbers
// its reports: the next record tells by it whether it has arrived.
class ReportedCounters : public SharedCounts {
public:
    // What a report carries of them.
    Counts number(Counts counters);
    void takeRecord(const ReplyObject& record, Counts& waiting);
    // By this record; nothing where the server doesn't keep such numbers.
    std::optional<bool> hasTaken(int mark, const ReplyObject& record) const;

    std::string m_phone;
    int m_lastMark = 0;
};

}  // namespace Orvanta
