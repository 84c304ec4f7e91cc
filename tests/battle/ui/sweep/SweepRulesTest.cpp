#include "battle/ui/sweep/SweepRules.h"

namespace Orvanta {
namespace {

TEST(SweepRulesTest, TenRoundsShrinkToWhatThePlayerHas) {
    using enum SweepRules::Verdict;
    struct Case {
        const char* name;
        SweepRules rules;
        int rounds;
        SweepRules::Verdict verdict;
    };
    const auto having = [](int tickets, int energy, std::optional<int> entries = {}) {
        return SweepRules{tickets, energy, 6, entries.has_value(), entries.value_or(-1)};
    };
    for (const auto& [name, rules, rounds, verdict] : std::vector<Case>{
             {"plenty", having(50, 100), 10, go},
             {"three tickets", having(3, 100), 3, go},
             {"energy for four", having(10, 29), 4, go},
             {"two entries", having(10, 100, 2), 2, go},
             {"no ticket", having(0, 100), 0, noTickets},
             {"energy for none", having(10, 5), 0, noEnergy},
             {"no energy at all", having(10, 0), 10, noEnergy},
             {"no entry", having(10, 100, 0), 1, noEntries},
             {"entries not known yet", having(10, 100, -1), 1, noEntries},
         }) {
        EXPECT_EQ(rules.roundsFor(10), rounds) << name;
        EXPECT_EQ(rules.judge(rounds), verdict) << name;
    }
}

}  // namespace
}  // namespace Orvanta
