#include "testing/server/rules/WorldMatchRound.h"

#include <gmock/gmock.h>

#include "testing/Townsfolk.h"

namespace Orvanta {
namespace {

using enum SchedulePhase;

constexpr int kRounds = 20000;
constexpr int kStake = 1000;

struct Habit {
    const char* name;
    int (*choose)(const WorldMatchRound::Match& match, int round);
};

constexpr std::array kHabits{
    Habit{"the first", [](const auto& match, int) { return match.one; }},
    Habit{"the second", [](const auto& match, int) { return match.two; }},
    // The townsfolk are listed from the strongest down.
    Habit{"the stronger", [](const auto& match, int) { return std::min(match.one, match.two); }},
    Habit{"the weaker", [](const auto& match, int) { return std::max(match.one, match.two); }},
    Habit{"by turns", [](const auto& match, int round) { return round % 2 ? match.one : match.two; }},
};

TEST(WorldMatchRound, NoHabitOfBettingGainsInTheLongRun) {
    for (const Habit& habit : kHabits)
        for (const SchedulePhase phase : {BeforeQuarterFinals, BeforeSemiFinals, BeforeFinal}) {
            const PhaseTraits bets = traitsOf(phase);
            for (int index = bets.firstMatch; index < bets.firstMatch + bets.matchCount; ++index) {
                double paid = 0;
                for (int number = 0; number < kRounds; ++number) {
                    const WorldMatchRound round = WorldMatchRound::play(number);
                    paid += round.payFor(phase, habit.choose(round.bracket[index], number), kStake);
                }
                EXPECT_NEAR(paid / kRounds / kStake, 1, 0.03) << habit.name << " of match " << index + 1;
            }
        }
}

TEST(WorldMatchRound, TheStrongerOneWinsMoreOftenButAnyoneCanBeTheChampion) {
    std::map<int, int> titles;
    for (int number = 0; number < kRounds; ++number)
        ++titles[WorldMatchRound::play(number).getStandings().front()];
    EXPECT_EQ(titles.size(), kTownsfolk.size());
    EXPECT_GT(titles[0], titles[4]);
    EXPECT_GT(titles[4], titles[9]);
}

TEST(WorldMatchRound, StandingsNameEachPlayerOfTheBracketOnce) {
    for (int number = 0; number < 100; ++number) {
        const WorldMatchRound round = WorldMatchRound::play(number);
        std::vector<int> players;
        for (int match = 0; match < 4; ++match)
            players.insert(players.end(), {round.bracket[match].one, round.bracket[match].two});
        EXPECT_THAT(round.getStandings(), testing::UnorderedElementsAreArray(players));
    }
}

}  // namespace
}  // namespace Orvanta
