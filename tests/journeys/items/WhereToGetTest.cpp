#include <tinyxml.h>

#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "battle/world/files/SimpleInfoElement.h"
#include "battle/world/files/StageInfo.h"
#include "config/StageInfoConfigManager.h"
#include "engine/io/FileUtils.h"
#include "features/characters/WhereToGet.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "journeys/items/BagJourney.h"
#include "record/types/Mission.h"
#include "stages/prefight/PrefightUI.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

class WhereToGet : public BagJourney {
protected:
    ItemReverseLinkUI& ask(const std::string& itemId) {
        ItemReverseLinkUI& window = *ItemReverseLinkUI::create();
        window.setItemInfo(itemId, -1);
        window.addStageDirectByItemId(itemId, 20);
        window.addGachaDirect();
        window.addRandomShopDirectByItemId(itemId);
        window.m_navigationCallback = [this](const std::string& target) {
            EXPECT_FALSE(topWindow<ItemReverseLinkUI>());
            m_target = target;
        };
        return window;
    }

    std::string m_target;
};

TEST_F(WhereToGet, AStageLinkLeadsToTheHintTheStageOrTheSweep) {
    enter([](Value& player) {
        for (const char* stage : {"stage7", "stage11_Hard"})
            player["recordInfos"][stage] =
                ValueMap{{"stageName", stage}, {"enterCount", 1}, {"passLevel", 2}};
    });
    showWindow(&ask("Fragment_POLICY_Serpent"));
    EXPECT_TRUE(sees("You have 0"));
    tap("icon-btn");
    look("not open");
    tap("fight-btn");
    EXPECT_EQ(m_target, "normal_lvl");

    for (auto [id, target] :
         {std::pair{"Dhamma_paper", "stage:stage7:normal"}, {"Pearl_1", "stage:stage11:hard"}}) {
        showWindow(&ask(id));
        tap(beside("uiname-label", "touch-btn"));
        EXPECT_EQ(m_target, target);
    }

    showWindow(&ask("Ore_1"));
    wait(0.5f);
    look("links");
    tap(beside("uiname-label", "touch-btn"));
    ASSERT_TRUE(topWindow<FightSweepConfirmUI>());
    topWindow<FightSweepConfirmUI>()->fightHandler();
    EXPECT_EQ(m_target, "stage:" + findStageDirectDataByItemId("Ore_1").at(0).stageId + ":normal");
}

TEST_F(WhereToGet, TheServersStageRecordsChangeNoFight) {
    enter();
    const auto values = [](const SimpleInfo& s) {
        return std::tie(s.enterMapId, s.enterPos, s.stageTitle, s.bgMusicId, s.bossIcon, s.isCanUseFriend,
                        s.isShowEndAni, s.spExpend, s.suggestFightScore, s.firstCharExp, s.teamExp,
                        s.firstTeamExp, s.unlockLevel, s.firstThreeStarGold, s.enemyLevelFixFactor,
                        s.coinGetMin, s.coinGetMax, s.firstCoinGetMin, s.firstCoinGetMax, s.winRewards1,
                        s.winRewards2, s.winRewards3, s.firstWinRewards1, s.firstWinRewards2,
                        s.firstWinRewards3, s.extraPassReward, s.winRewardWeights1, s.winRewardWeights2,
                        s.winRewardWeights3);
    };
    for (int number = 1; number <= 20; ++number)
        for (const char* difficulty : {"", "_Hard"}) {
            const std::string name = "stage" + std::to_string(number) + difficulty;
            TiXmlDocument file;
            file.Parse(FileUtils::instance().readFile("data/stage/" + name + ".xml").c_str());
            SimpleInfo packaged;
            readSimpleInfo(*file.RootElement()->FirstChildElement("simpleInfo"), packaged);
            const NetworkStageInfo* online =
                StageInfoConfigManager::getInstance()->getNetworkStageInfoByStageName(name);
            ASSERT_TRUE(online) << name;
            SimpleInfo told = packaged;
            overrideSimpleInfo(*online, told);
            EXPECT_EQ(values(told), values(packaged)) << name;
        }
}

TEST_F(WhereToGet, TheOtherRowsTellTheirPlaces) {
    enter();
    Mission mission{.desc = "Win ten fights", .title = "Brawler"};
    for (auto [words, target] : {std::pair{"The tavern", "gacha_ui"},
                                 {"The treasure shop", "random_shop:id_zbg"},
                                 {"Collection", "nav:enthandbook_ui"},
                                 {"name-richlabel", "ach_ui"}}) {
        ItemReverseLinkUI& window = ask("Ore_2");
        window.addEnthandbookDirect();
        window.addAchDirect(&mission);
        showWindow(&window);
        wait(0.5f);
        scrollTo(beside(words, "touch-btn"));
        tap(beside(words, "touch-btn"));
        EXPECT_EQ(m_target, target);
    }
    EXPECT_FALSE(ask("Nothing_1").hasLinks());
    EXPECT_TRUE(findStageDirectDataByItemId("Policy7").empty());
}

TEST_F(WhereToGet, TheTavernIsLeftOutOnlyForAnotherWay) {
    enter();
    const auto isTavernNamedFor = [this](const char* id) {
        showWindow(&ask(id));
        wait(0.5f);
        look(id);
        const bool isNamed = static_cast<bool>(sees("The tavern"));
        EXPECT_FALSE(id == std::string("Helmet_storm") && sees("Try your luck")) << "no draw has it";
        topWindow()->closeWindow();
        return isNamed;
    };
    EXPECT_TRUE(isTavernNamedFor("Ore_1")) << "its own lists have it";
    EXPECT_TRUE(isTavernNamedFor("Fragment_HERCULE_1")) << "or the hero";
    EXPECT_TRUE(isTavernNamedFor("Helmet_storm")) << "nothing else is known";
    EXPECT_FALSE(isTavernNamedFor("Herb_1"));
    logInWith(
        [](Value& player) { player["activityMap"]["cauldron"]["base"]["rewards"] = "Wood_1:2,Herb_1:1"; });
    EXPECT_TRUE(isTavernNamedFor("Herb_1")) << "an event draws it";
}

TEST_F(WhereToGet, AManualsMaterialLeadsThroughTheSweepToItsStage) {
    enter([](Value& player) { player["materialMap"]["Dhamma_ink"] = 0; });
    tap("dhammaBtn");
    tap("s-1-ib");
    EXPECT_TRUE(sees("You have 0"));
    tap(beside("uiname-label", "touch-btn"));
    ASSERT_TRUE(topWindow<FightSweepConfirmUI>());
    look("sweep");
    tap("fight-bwl");
    waitForWindow<PrefightUI>();
    look("stage");
    EXPECT_NE(textOf(topWindow()).find("The watchtower"), std::string::npos);
}

TEST_F(WhereToGet, TheShopAndTheDrawsOpenFromTheirRows) {
    enter();
    const auto follow = [this](const char* row) {
        showWindow(createWhereToGet({"Ore_1", 20}, nullptr, leaveAndReturnTo("EquipLayer")));
        tap(beside(row, "touch-btn"));
    };
    follow("The treasure shop");
    waitForWindow<RandomShopLayer>();
    ModuleUI::popWindow();
    follow("The tavern");
    waitUntil([] { return !MainTownScene::getHost(); });
}

}  // namespace

}  // namespace Orvanta
