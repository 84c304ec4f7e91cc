#include "testing/server/rules/WorldMatchRound.h"

#include <gmock/gmock.h>

namespace Orvanta {
namespace {

using enum SchedulePhase;

constexpr int kStake = 1000;

struct Habit {
    const char* name;
    int (*choose)(const WorldMatchRound::Match& match, int bet);
};

constexpr std::array kHabits{
    Habit{"the first", [](const auto& match, int) { return match.one; }},
    Habit{"the second", [](const auto& match, int) { return match.two; }},
    // The townsfolk are listed from the strongest down.
    Habit{"the stronger", [](const auto& match, int) { return std::min(match.one, match.two); }},
    Habit{"the weaker", [](const auto& match, int) { return std::max(match.one, match.two); }},
    Habit{"by turns", [](const auto& match, int bet) { return bet % 3 ? match.one : match.two; }},
};

std::vector<WorldMatchRound> playMany() {
    std::vector<WorldMatchRound> rounds;
    for (int number = 0; number < 10000; ++number) rounds.push_back(WorldMatchRound::play(number));
    return rounds;
}

TEST(WorldMatchRound, NoHabitOfBettingGainsInTheLongRun) {
    const std::vector<WorldMatchRound> rounds = playMany();
    for (const Habit& habit : kHabits)
        for (const SchedulePhase phase : {BeforeQuarterFinals, BeforeSemiFinals, BeforeFinal}) {
            const PhaseTraits bets = traitsOf(phase);
            double staked = 0, paid = 0;
            for (const WorldMatchRound& round : rounds)
                for (int match = bets.firstMatch; match < bets.firstMatch + bets.matchCount; ++match) {
                    staked += kStake;
                    paid += round.payFor(phase, habit.choose(round.bracket[match], staked / kStake), kStake);
                }
            EXPECT_NEAR(paid / staked, 1, 0.03) << habit.name << " in phase " << static_cast<int>(phase);
        }
}

TEST(WorldMatchRound, TheStrongerOneIsTheChampionMoreOftenButNotAlways) {
    std::map<int, int> titles;
    for (const WorldMatchRound& round : playMany()) ++titles[round.getStandings().front()];
    EXPECT_GT(titles[0], titles[4]);
    EXPECT_GT(titles[4], titles[7]);
    EXPECT_GT(titles[7], 0);
}

TEST(WorldMatchRound, WhoHasRegisteredIsPlacedByTheirStrength) {
    constexpr int kRounds = 1000;
    const auto getMeanRank = [](int strength) {
        double sum = 0;
        for (int number = 0; number < kRounds; ++number)
            sum += WorldMatchRound::play(number, ValueMap{{"ann", strength}, {"zoe", 40}}).getRank("ann");
        return sum / kRounds;
    };
    EXPECT_GT(getMeanRank(1), 8.5);
    EXPECT_GT(getMeanRank(10), getMeanRank(40));
    EXPECT_GT(getMeanRank(40), getMeanRank(100));
    EXPECT_LT(getMeanRank(1000), 1.5);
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
