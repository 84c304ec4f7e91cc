#include "journeys/evenings/Evening.h"
#include "journeys/support/Chance.h"
#include "support/chooseSeeds.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// The ends of all battles, payments, what the game does at once, and what a record then has.
constexpr std::array<std::string_view, 26> kDeeds{
    "WinsStage",          "WinsStageFirst",       "WinsStory",         "WinsTeamRaid",  "WinsExpTrial",
    "WinsCoinTrial",      "WinsTowerFloor",       "LosesOnTowerFloor", "WinsDuel",      "LosesDuel",
    "WinsWanted",         "WinsInArena",          "LosesInArena",      "HitsWorldBoss", "HitsGuildBoss",
    "RobsGuardedMine",    "ForcesMemberIntoMine", "Pillages",          "PaysForGold",   "PaysForGrowthFund",
    "RaisesAllSkills",    "WearsTheBest",         "FitsGem",           "ClaimsMail",    "ClaimsAchievement",
    "ReportsDamageToFort"};

std::vector<const Deed*> listDeeds() {
    std::vector<const Deed*> deeds;
    for (const std::string_view name : kDeeds)
        deeds.push_back(&*std::ranges::find(Deeds::all(), name, &Deed::name));
    return deeds;
}

class Evenings : public Evening, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        Evening::SetUp();
        chance.seed(GetParam());
    }

    void begin(const std::vector<const Deed*>& deeds) {
        prepareFor(deeds);
        for (const char* player : kPlayers)
            changeOnServer([](Value& record) { record["publisherDelay"] = anyOf(kPayTimes); }, player);
    }

    void playLongWith(const std::vector<const Deed*>& deeds) {
        constexpr int kTurns = 8;
        constexpr double kHour = 3600, kNight = 13 * kHour;
        begin(deeds);
        setClockError(anyOf(kClockErrors));
        for (int turn = 0; turn < kTurns && !HasFailure(); ++turn) {
            if (happens(0.15)) letTimePass(anyOf(std::array{kHour, kNight}));
            play({.phone = happens(0.5),
                  .player = happens(0.3),
                  .deed = anyOf(deeds),
                  .fault = happens(0.3) ? nullptr : anyOf(kFaults),
                  .end = static_cast<End>(anyOf(std::array{0, 1, 2, 3, 4, 5})),
                  .payTime = anyOf(kPayTimes)});
        }
        endEvening();
    }
};

TEST_P(Evenings, OnTwoPhonesLoseAndDoubleNothing) {
    playLongWith(listDeeds());
}

// Of what the game asks for at once a ledger knows nothing: the judge of all requests has the word.
TEST_P(Evenings, OfAnyDeedsSetNobodyBack) {
    constexpr int kDeedsOfAnEvening = 6;
    // They begin a battle that ends without the ledger.
    constexpr std::array<std::string_view, 3> kBeginnings{"EntersFort", "EntersStage", "StartsOnWorldBoss"};
    std::vector<const Deed*> all, deeds;
    for (const Deed& deed : Deeds::all())
        if (std::ranges::count(kBeginnings, deed.name) == 0) all.push_back(&deed);
    for (int i = 0; i < kDeedsOfAnEvening; ++i) deeds.push_back(anyOf(all));
    playLongWith(deeds);
}

INSTANTIATE_TEST_SUITE_P(Seeds, Evenings, testing::ValuesIn(chooseSeeds(3)));

// The shortest evenings: what one phone does unheard, what the other one does, and a login on the first.
class ShortEvenings : public Evenings {
protected:
    static constexpr int kPairs = kDeeds.size() * kDeeds.size();
    static constexpr std::array kEndings{End::killedAtResult, End::killedUnserved, End::killedServed};

public:
    static constexpr int kAll = kPairs * kEndings.size();
};

TEST_P(ShortEvenings, LoseAndDoubleNothing) {
    const std::vector<const Deed*> deeds = listDeeds();
    begin(deeds);
    const std::size_t pair = GetParam() % kPairs;
    play({.deed = deeds[pair / deeds.size()], .end = kEndings[GetParam() / kPairs]});
    play({.phone = 1, .deed = deeds[pair % deeds.size()]});
    endEvening();
}

// ALL=1 plays all of them.
INSTANTIATE_TEST_SUITE_P(Pairs, ShortEvenings,
                         testing::Range(0, ShortEvenings::kAll, readSetting("ALL", 0) ? 1 : 307));

}  // namespace
}  // namespace Orvanta
