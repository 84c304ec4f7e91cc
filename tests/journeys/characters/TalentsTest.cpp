#include "engine/ui/Button.h"
#include "features/characters/growth/TalentManager.h"
#include "features/characters/talents/TalentUI.h"
#include "journeys/characters/GrowthJourney.h"
#include "journeys/support/Road.h"
#include "stages/chapters/StageChoose.h"

namespace Orvanta {
namespace {

class Talents : public GrowthJourney {
protected:
    void enterWith(int index, int points, int copper = 5000000) {
        enter([=](Value& player) {
            player["talent"] = ValueMap{{"index", index}, {"points", points}};
            player["copper"] = copper;
        });
        open();
    }
    void open() {
        tap("talentBtn");
        waitFor("talent-point-node/label");
        wait(1);
    }
    int points() { return numberOf("talent-point-node/label"); }
    static int index() { return TalentManager::getInstance()->getCurNodeIndex(); }
};

TEST_F(Talents, PointsOpenNodesAcrossThePageAndStrengthenEveryone) {
    enterWith(7, 4);
    look("tree");
    const int wensPower = record().m_characterDataMap.at(2).m_power;
    tapHastily("active-bwl");
    tapHastily("active-bwl");
    wait(2);
    EXPECT_EQ(index(), 8);
    EXPECT_EQ(textOf("title-node"), "Gate\n\none");

    tap("auto-btn");
    wait(4);
    look("secondPage");
    EXPECT_EQ(index(), 11);
    EXPECT_EQ(points(), 0);
    EXPECT_EQ(textOf("title-node"), "Gate\n\ntwo");
    EXPECT_GT(record().m_characterDataMap.at(2).m_power, wensPower);
    EXPECT_FALSE(find<Button>("auto-btn/Button").isTouchEnabled());
    tap("active-btn");
    EXPECT_EQ(countCalls("activeTalent"), 4);
    EXPECT_TRUE(topWindow<TalentUI>());

    const std::string total = textOf("power-total-add-richlabel");
    logInAgain();
    open();
    EXPECT_EQ(textOf("power-total-add-richlabel"), total);
    topWindow<TalentUI>()->doActiveTalentNode(true);
    wait(1);
    look("hint");
    tap("fight-btn");
    waitUntil([] { return StageChoose::getInstance() != nullptr; });
}

TEST_F(Talents, TheRunEndsWithTheCopperOrARefusal) {
    enterWith(0, 9, 2000);
    failOnServer("activeTalent", "1001");
    tap("auto-btn");
    wait(3);
    EXPECT_EQ(index(), 0);
    failOnServer("activeTalent", "");
    tap("auto-btn");
    wait(3);
    EXPECT_EQ(points(), 7);
    EXPECT_EQ(numberOf("copper-node/label"), 500);
    tap("close-btn");
    EXPECT_FALSE(topWindow());
}

using TalentOfAStage = Journey;

TEST_F(TalentOfAStage, TheFirstThreeStarsBringAPointToSpend) {
    enterAfterStage(10);
    const int before = TalentManager::getInstance()->getTalentPoint();
    openMap();
    play("stage11");
    logInAgain();
    tap("talentBtn");
    EXPECT_EQ(numberOf("talent-point-node/label"), before + 1);
    tap("active-bwl");
    wait(2);
    EXPECT_EQ(numberOf("talent-point-node/label"), before);
}

TEST_F(Talents, AFinishedTreeHasNoButtons) {
    enterWith(0, 99);
    tap("auto-btn");
    waitUntil([] { return TalentManager::getInstance()->isMaxLevel(); }, 60);
    wait(2);
    look("finished");
    EXPECT_FALSE(isShown("auto-btn"));
    EXPECT_FALSE(isShown("active-bwl"));
    tap("close-btn");
}

}  // namespace
}  // namespace Orvanta
