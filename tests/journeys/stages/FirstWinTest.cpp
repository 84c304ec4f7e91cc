#include "journeys/support/Road.h"

namespace Orvanta {
namespace {

constexpr int kStageCount = 20;

// Everything is open and nothing won.
class FirstWin : public Journey, public testing::WithParamInterface<const char*> {
protected:
    void openTheMap(bool isHard) {
        enterAfterStage(kStageCount, [](Value& player) {
            player["energy"] = 1000;
            player["maxHardSectionIdx"] = 1;
            for (int number = 1; number <= kStageCount; ++number)
                for (const std::string ending : {"", "_Hard"}) {
                    const std::string id = "stage" + std::to_string(number) + ending;
                    player["recordInfos"][id] =
                        ValueMap{{"stageName", id}, {"enterCount", 1}, {"passLevel", -1}, {"eventId", -1}};
                }
        });
        openMap();
        if (!isHard) return;
        tap("HardDifBtn");
        waitForMap();
    }

    void winAtOnce() {
        tap("fightBtn");
        if (isShown("goFightBtn")) tap("goFightBtn");
        waitForBattle();
        sitThroughDramas();
        battle().win("");
        fightToTheEnd();
        waitFor("firstRewardNode", 30);
        wait(5);
    }
};

TEST_P(FirstWin, PaysWhatTheStageWindowPromises) {
    openTheMap(GetParam() == std::string("hard"));
    for (int number = 1; number <= kStageCount; ++number) {
        // A story and a heap of coins, which pay otherwise.
        if (number == 12 || number == 20) continue;
        const std::string stage = "stage" + std::to_string(number);
        SCOPED_TRACE(stage);
        waitForMap();
        if (!isShown(stage + "_btn")) tap(number <= 10 ? "leftjiantouBtn" : "rightjiantouBtn");
        tapStage(stage);
        const Counts promised = readPromises();
        ASSERT_FALSE(promised.empty());
        const Counts before = countOwned(promised);
        winAtOnce();
        look(stage);
        const std::string shown = textOf("firstRewardNode");
        for (const auto& [name, count] : promised)
            EXPECT_NE(shown.find(name == "Gold" ? "gold" : name), shown.npos) << name << " in " << shown;
        winTheBattle();
        tap("toMapBtn");
        for (const auto& [name, count] : countOwned(promised))
            EXPECT_EQ(count - before.at(name), promised.at(name)) << name;
    }
    expectAgreementWithServer();
}

INSTANTIATE_TEST_SUITE_P(Chapters, FirstWin, testing::Values("normal", "hard"),
                         [](const auto& difficulty) { return difficulty.param; });

}  // namespace
}  // namespace Orvanta
