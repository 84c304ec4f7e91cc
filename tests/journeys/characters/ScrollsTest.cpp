#include "features/characters/popups/CharUpgradeUI.h"
#include "features/characters/popups/CharUseExpUpgradeUI.h"
#include "journeys/characters/GrowthJourney.h"
#include "journeys/support/NewRecords.h"
#include "record/OwnedEntities.h"

namespace Orvanta {
namespace {

class Scrolls : public GrowthJourney {
protected:
    void enterWith(int teamLevel, int heroLevel, const ValueMap& scrolls) {
        enter([&](Value& player) {
            player["teamLevel"] = teamLevel;
            player["characterEntMap"]["1"]["level"] = heroLevel;
            player["itemMap"] = scrolls;
        });
    }
    void openScrolls() {
        openHeroes();
        tap("levelBtn");
        waitForWindow<CharUpgradeUI>();
    }
    int countScrolls(const char* id) { return countOf(id); }
};

TEST_F(Scrolls, RaiseTheHeroOfTheWindow) {
    enterWith(60, 2, {{"Consumables_exp1", 50}});
    openHeroes();
    const int power = shownPower();
    look("hero");
    EXPECT_EQ(textOf("levelBtn"), "Lv 2");
    tap("levelBtn");
    wait(1);
    tap("upgrade-btn");
    EXPECT_TRUE(sees("Choose some scrolls"));
    wait(3);
    for (int taps = 0; taps < 3; ++taps) tap("mt-1-ib");
    look("scrolls");
    EXPECT_EQ(textOf("exp-progress"), "400/300");
    tap("mt-1-ib/redBtn");
    EXPECT_EQ(textOf("exp-progress"), "200/300");

    failOnServer("useExpAddItemEx", "1001");
    tap("upgrade-btn");
    wait(1);
    EXPECT_EQ(textOf("level-label"), "Lv 2");
    EXPECT_EQ(textOf("exp-progress"), "0/300");
    EXPECT_EQ(countScrolls("Consumables_exp1"), 50);

    failOnServer("useExpAddItemEx", "");
    for (int taps = 0; taps < 2; ++taps) tap("mt-1-ib");
    tap("upgrade-btn");
    EXPECT_EQ(textOf("level-label"), "Lv 3");
    EXPECT_EQ(textOf("exp-progress"), "100/400");
    tap("close-btn");
    for (int logins = 0; logins < 2; ++logins) {
        EXPECT_EQ(textOf("levelBtn"), "Lv 3");
        EXPECT_GT(shownPower(), power);
        EXPECT_EQ(countScrolls("Consumables_exp1"), 48);
        logInAgain();
        openHeroes();
    }
}

TEST_F(Scrolls, OfEveryKindLieInTheBag) {
    enterWith(60, 1,
              {{"Consumables_exp1", 1},
               {"Consumables_exp2", 1},
               {"Consumables_exp3", 1},
               {"Consumables_exp4", 1},
               {"Consumables_exp5", 1}});
    tap("bagBtn");
    tap("Items");
    wait(1);
    for (const std::string kind : {"1", "2", "3", "4", "5"})
        EXPECT_TRUE(isShown(itemBox("Consumables_exp" + kind))) << kind;
}

TEST_F(Scrolls, ThoseThatLieReadyStayThereThoughThePhoneSleeps) {
    enterWith(60, 2, {{"Consumables_exp1", 50}});
    openScrolls();
    for (int taps = 0; taps < 3; ++taps) tap("mt-1-ib");
    skipTime(400);
    wait(2);
    EXPECT_EQ(textOf("exp-progress"), "400/300");
    tap("upgrade-btn");
    EXPECT_EQ(countScrolls("Consumables_exp1"), 48);
}

TEST_F(Scrolls, GoToTheChosenHeroWhateverNumberTheServerGivesHim) {
    enterWith(60, 2, {{"Consumables_exp1", 50}});
    openHeroes();
    tap("head-node/MASTER_1");
    tap("levelBtn");
    for (int taps = 0; taps < 2; ++taps) tap("mt-1-ib");
    changeOnServer([](Value& player) { swapHeroes(player, 2, 3); });
    bringNewRecord();
    tap("upgrade-btn");
    wait(1);
    EXPECT_EQ(findOwnedCharacter("MASTER_1")->m_saveLevel, 2);
    EXPECT_EQ(findOwnedCharacter("SWORD_1")->m_saveLevel, 1);
    tap("close-btn");
    EXPECT_EQ(textOf("name-richlabel"), "Old Wen");
}

TEST_F(Scrolls, TooFewOfThemAreKeptInMind) {
    enterWith(60, 5, {{"Consumables_exp1", 1}, {"Consumables_exp2", 1}});
    openScrolls();
    for (const char* box : {"mt-1-ib", "mt-2-ib", "mt-2-ib", "mt-3-ib"}) tap(box);
    EXPECT_EQ(textOf("exp-progress"), "700/600");
    tap("mt-2-ib/redBtn");
    tap("upgrade-btn");
    EXPECT_EQ(textOf("level-label"), "Lv 5");
    EXPECT_EQ(textOf("exp-progress"), "200/600");
    EXPECT_EQ(countScrolls("Consumables_exp1"), 0);
    EXPECT_EQ(countScrolls("Consumables_exp2"), 1);
}

TEST_F(Scrolls, NobodyRisesAboveTheTeam) {
    enterWith(6, 4, {{"Consumables_exp4", 2}});
    openScrolls();
    tap("mt-4-ib");
    tap("upgrade-btn");
    EXPECT_EQ(textOf("level-label"), "Lv 6");
    EXPECT_EQ(textOf("exp-progress"), "699/700");
    tap("mt-4-ib");
    tap("upgrade-btn");
    EXPECT_TRUE(sees("above the team's level"));
    EXPECT_EQ(countScrolls("Consumables_exp4"), 1);
}

TEST_F(Scrolls, AreOfNoUseAtTheTop) {
    enterWith(101, 100, {{"Consumables_exp5", 2}});
    openScrolls();
    look("top");
    EXPECT_EQ(textOf("exp-progress"), "MAX");
    tap("mt-5-ib");
    tap("upgrade-btn");
    EXPECT_TRUE(sees("Choose some scrolls"));
    EXPECT_EQ(countScrolls("Consumables_exp5"), 2);
}

// The older window, which takes thin scrolls by the hundred.
TEST_F(Scrolls, OneTapAsksForALevelOnlyWithEnough) {
    enterWith(60, 1, {{"Consumables_exp1", 350}});
    showWindow(CharUseExpUpgradeUI::create(1));
    failOnServer("useExpAddItem", "1001");
    tap("upgradeBtn");
    wait(3);
    look("one level");
    EXPECT_EQ(countCalls("useExpAddItem"), 1);
    EXPECT_EQ(record().getExpScrollCount(), 350);
    EXPECT_EQ(ayla().m_saveLevel, 1);

    failOnServer("useExpAddItem", "");
    tap("upgradeBtn");
    EXPECT_EQ(ayla().m_saveLevel, 2);
    EXPECT_EQ(record().getExpScrollCount(), 150);

    tap("upgradeBtn");
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(countCalls("useExpAddItem"), 2);
}

}  // namespace
}  // namespace Orvanta
