#include "config/ConfigDataManager.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/popups/CharAdvanceRarityUI.h"
#include "features/characters/popups/CharUpgradeUI.h"
#include "features/characters/popups/CharUseExpUpgradeUI.h"
#include "features/characters/popups/MakeItemResultEffectUI.h"
#include "journeys/support/Journey.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

class GrowthPopups : public Veteran {
protected:
    static GameRecord& record() { return *GameRecord::getInstance(); }
    static CharacterData& ayla() { return record().m_characterDataMap.at(1); }
    static void needExperience() {
        for (const int level : {1, 2}) ConfigDataManager::getInstance()->setNwCharExpInfo(level, 300);
    }
};

}  // namespace

TEST_F(GrowthPopups, ARarityIsPaidOnceAndCelebrated) {
    const int copper = record().m_saveCopper, jade = record().getItemInfoItemCount("Advance_jade");
    const int power = ayla().getVisualBattlePoint();
    std::vector<bool> answers;
    for (int taps = 0; taps < 2; ++taps)
        CharAdvanceRarityMgr::getInstance()->requestAdvanceLv(
            1, [&](bool success) { answers.push_back(success); });
    waitUntil([&] { return answers.size() == 2; });
    EXPECT_EQ(answers, (std::vector{false, true}));
    EXPECT_GT(ayla().getVisualBattlePoint(), power);

    CharAdvanceRarityUI* popup = CharAdvanceRarityUI::create();
    popup->playWithCharDataId(1, power, ayla().getVisualBattlePoint());
    showGrowthResult(popup, nullptr);
    wait(1);
    EXPECT_EQ(find("prop-richlabel").getOpacity(), 0);
    wait(2);
    look("rarity");
    EXPECT_EQ(numberOf("prop-richlabel"), power);
    EXPECT_TRUE(sees("Ayla+1"));
    tap("ShareBtn");
    EXPECT_FALSE(topWindow<CharAdvanceRarityUI>());

    for (int logins = 0; logins < 2; ++logins) {
        EXPECT_EQ(ayla().m_advanceLv, 1);
        EXPECT_EQ(record().m_saveCopper, copper - 5000);
        EXPECT_EQ(record().getItemInfoItemCount("Advance_jade"), jade - 3);
        logInAgain();
    }
}

TEST_F(GrowthPopups, AMadeItemIsShownUntilATouch) {
    EXPECT_FALSE(MakeItemResultEffectUI::create("Nothing"));
    showWindow(MakeItemResultEffectUI::create("Advance_jade"));
    wait(2);
    look("made item");
    EXPECT_TRUE(sees("Raises the rarity"));
    tapAt({568, 380});
    EXPECT_FALSE(topWindow());
}

TEST_F(GrowthPopups, ScrollsArePlacedUpToTheNextLevel) {
    needExperience();
    const int scrolls = record().getItemInfoItemCount("Consumables_exp1");
    showWindow(CharUpgradeUI::create(1));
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
    EXPECT_EQ(ayla().m_saveLevel, 1);
    EXPECT_EQ(record().getItemInfoItemCount("Consumables_exp1"), scrolls);
    EXPECT_EQ(textOf("exp-progress"), "0/300");

    failOnServer("useExpAddItemEx", "");
    for (int taps = 0; taps < 2; ++taps) tap("mt-1-ib");
    tap("upgrade-btn");
    EXPECT_EQ(textOf("level-label"), "Lv 2");
    EXPECT_EQ(textOf("exp-progress"), "100/300");
    EXPECT_EQ(record().getItemInfoItemCount("Consumables_exp1"), scrolls - 2);
}

TEST_F(GrowthPopups, OneTapAsksForALevelOnlyWithEnoughScrolls) {
    needExperience();
    const int scrolls = 350;
    changeOnServer([](Value& player) { player["itemMap"]["Consumables_exp1"] = scrolls; });
    logInAgain();
    showWindow(CharUseExpUpgradeUI::create(1));
    failOnServer("useExpAddItem", "1001");
    tap("upgradeBtn");
    wait(3);
    look("one level");
    EXPECT_EQ(countCalls("useExpAddItem"), 1);
    EXPECT_EQ(record().getExpScrollCount(), scrolls);
    EXPECT_EQ(ayla().m_saveLevel, 1);

    failOnServer("useExpAddItem", "");
    tap("upgradeBtn");
    EXPECT_EQ(ayla().m_saveLevel, 2);
    EXPECT_EQ(record().getExpScrollCount(), 50);

    tap("upgradeBtn");
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(countCalls("useExpAddItem"), 2);
}

}  // namespace Orvanta
