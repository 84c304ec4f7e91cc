#include "battle/actors/effects/EntityEffects.h"
#include "battle/ui/results/ResultLayer.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/text/Label.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/companions/souls/ui/SoulMainUI.h"
#include "features/companions/souls/ui/SoulPillageResultLayer.h"
#include "journeys/companions/CompanionJourney.h"
#include "journeys/support/Town.h"
#include "record/types/BattlePoint.h"
#include "record/types/PetData.h"
#include "record/types/ShenqiData.h"
#include "town/windows/HelpDetailLayer.h"

using namespace Orvanta;

namespace {

class Souls : public CompanionJourney {
protected:
    static SoulMgr& souls() { return *SoulMgr::getInstance(); }

    void enter(const Preparation& prepare = nullptr) { enterAndOpen("soulBtn", prepare); }
    void tapTab(int number) { tap("head-btns-node/" + std::to_string(number)); }
    void chooseSoul(const char* name) { tap(beside(name, "touchBtn")); }
    bool isGrey(int row) {
        return dynamic_cast<OrvantaRichLabel&>(*Screen::findAll("atk-richlabel").at(row))
            .getString()
            .starts_with("[F_");
    }

    void readHelp(const std::string& words) {
        tap("whatbtn");
        EXPECT_TRUE(sees(words));
        look("help");
        tapAt({10, 320});
        wait(0.5f);
        EXPECT_FALSE(topWindow<HelpDetailLayer>());
    }

    void startPillage() {
        tap("fight-btn");
        waitForBattle();
        waitUntil([] { return !battle().getIsLogicPaused() && !world().getEnemyObjSet().empty(); });
    }

    void waitForPillageTab() {
        waitFor("rob-listview", 20);
        wait(0.5f);
    }
};

TEST_F(Souls, OneIsLevelledAndAdvancedToItsEnd) {
    enter();
    EXPECT_EQ(countCalls("soulOpen"), 1);
    look("soul");
    readHelp("lends its strength");
    chooseSoul("Stone bear");
    EXPECT_EQ(textOf("job-label"), "Suits: Swordsman, Mage");
    const int copper = record().m_saveCopper;
    const int essence = countOf("Soul_essence");
    for (const char* step : {"Upgrade", "Upgrade", "Advance", "Upgrade", "Advance", "Upgrade"}) {
        EXPECT_EQ(isGrey(0), numberOf("advance-label") < 1);
        EXPECT_EQ(textOf("levelup-bwl/LabelNode"), step);
        tap("levelup-bwl");
    }
    look("top");
    EXPECT_FALSE(isGrey(1));
    EXPECT_FALSE(canTap("levelup-bwl"));
    EXPECT_EQ(textOf("levelup-bwl"), "Highest level");
    EXPECT_EQ(record().m_saveCopper, copper - 25000);
    EXPECT_EQ(countOf("Soul_essence"), essence - 30);

    logInAndOpen("soulBtn");
    EXPECT_EQ(countCalls("soulOpen"), 1);
    EXPECT_EQ(numberOf("level-label"), 0);
    chooseSoul("Stone bear");
    EXPECT_EQ(textOf("atk-label"), "Attack+41");
    EXPECT_EQ(countOf("Soul_essence"), essence - 30);
}

TEST_F(Souls, WhatIsShortLeadsToWhereItComesFrom) {
    enter([](Value& player) {
        player["copper"] = 10;
        player["materialMap"]["Soul_essence"] = player["materialMap"]["Soul_incense"] = 0;
    });
    const auto isCostRed = [this] { return find<Label>("cost-richlabel/price/price").getTextColor().g == 0; };
    EXPECT_TRUE(isCostRed());
    tap("levelup-bwl");
    EXPECT_TRUE(topWindow<ConfirmNoticeLayer>());
    record().setCopperCoin(5000);
    closeTop();
    EXPECT_FALSE(isCostRed());
    tap("levelup-bwl");
    EXPECT_TRUE(sees("Not enough materials"));
    for (const auto& [slot, button] : {std::pair{"ing0", "de-bwl"}, {"ing1", "light-bwl"}}) {
        tap(slot);
        tap("confirmBtn");
        EXPECT_TRUE(isShown(button));
        tapTab(1);
    }
    EXPECT_EQ(countCalls("soulUpgrade"), 0);
}

TEST_F(Souls, ItsCarrierAloneHasItsBuffsInBattle) {
    enter([](Value& player) {
        player["soul"]["soul_info"]["0"] =
            ValueMap{{"level", 4}, {"advance_lv", 2}, {"atk", 50}, {"saveCharInstanceId", -1}};
    });
    const int power = teamPower();
    tap("head");
    look("chooser");
    EXPECT_FALSE(sees("Old Wen") || sees("Bram"));
    tap("Mei");
    EXPECT_TRUE(topWindow<CharRecruitInfoUI>());
    ModuleUI::popWindowAtOnce();
    tap("Ayla");
    tap("returnBtn");
    look("attached");
    EXPECT_EQ(teamPower(), power + 200);

    logInAgain();
    EXPECT_FALSE(town().getPlayer()->effects().contains(106)) << "only battles are entered";
    enterStage("stage1_Hard");
    const auto has = [](int effectId) { return hero().effects().contains(effectId); };
    EXPECT_TRUE(has(106));
    EXPECT_FALSE(has(102) || has(105));
    walkTo(1100);
    waitUntil([&] { return has(105); }, 30);
    fightUntil([&] { return has(102); }, 30);

    logInWith([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{2, -1, -1}; });
    enterStage("stage1_Hard");
    waitUntil([] { return isInBattle() && hero().getCharInstanceId() == 2; });
    EXPECT_FALSE(has(106));

    logInWith([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{2, 1, -1}; });
    enterStage("stage1_Hard");
    // Before his war cry, which would give it, too.
    wait(0.2f);
    EXPECT_TRUE(npc("tmPlayer1").effects().contains(106));
    EXPECT_FALSE(has(106)) << "his companion carries it";
}

TEST_F(Souls, SummonsArePaidOnceAndFiveLampsEndThem) {
    enter([](Value& player) {
        player["materialMap"]["StarCoin"] = 1;
        player["rolls"] = ValueList{99, 0, 0, 0, 0};
    });
    tapTab(2);
    readHelp("A summon costs");
    EXPECT_FALSE(canTap("claim-bwl"));
    const int gold = record().m_saveGold;
    const int spent = record().statistics_totalCostGold;
    const int incense = countOf("Soul_incense");
    tap("light-bwl");
    EXPECT_EQ(numberOf("star-coin-richlabel"), 0);
    EXPECT_EQ(record().m_saveGold, gold);
    tap("light-bwl");
    EXPECT_TRUE(sees("summon failed"));
    EXPECT_FALSE(isShown("light1"));
    for (int lamp = 1; lamp < 5; ++lamp) tapCalmly("light-bwl");
    look("lamps");
    EXPECT_FALSE(canTap("light-bwl"));
    EXPECT_EQ(record().m_saveGold, gold - 160);
    EXPECT_EQ(record().statistics_totalCostGold, spent + 160);

    logInAndOpen("soulBtn");
    tapTab(2);
    EXPECT_TRUE(isShown("light4"));
    tap("claim-bwl");
    EXPECT_TRUE(isShown("empty-tip-node") && !isShown("light0"));
    EXPECT_EQ(countOf("Soul_incense"), incense + 3);
    logInAgain();
    EXPECT_EQ(countOf("Soul_incense"), incense + 3);
    EXPECT_EQ(record().m_saveGold, gold - 160);
}

TEST_F(Souls, ShardsAreBrokenDownInAChosenNumber) {
    enter();
    tapTab(3);
    const int essence = countOf("Soul_essence");
    for (const auto& [button, count] :
         {std::pair{"redBtn", 1}, {"maxBtn", 12}, {"addBtn", 12}, {"minBtn", 1}, {"addBtn", 2}}) {
        tap(std::string("setNum/") + button);
        EXPECT_EQ(numberOf("numLabel"), count) << button;
    }
    look("decompose");
    tap("de-bwl");
    EXPECT_TRUE(sees("Fox shard x2"));
    EXPECT_EQ(countCalls("soulDecompose"), 0);
    tap("confirmBtn");
    EXPECT_EQ(numberOf("have-richlabel"), 10);
    EXPECT_EQ(countOf("Soul_essence"), essence + 4);
    chooseSoul("Stone bear");
    EXPECT_EQ(numberOf("numLabel"), 0);
    EXPECT_FALSE(canTap("de-bwl"));
    logInAgain();
    EXPECT_EQ(countOf("Soul_essence"), essence + 4);
    EXPECT_EQ(countOf("Soul_foxShard"), 10);
}

TEST_F(Souls, AWonPillagePaysOnceAndLeadsBackToItsSoul) {
    enter([](Value& player) {
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{-1, 2, 3};
        for (const char* hero : {"2", "3"}) player["characterEntMap"][hero]["level"] = 60;
    });
    tapTab(4);
    chooseSoul("Stone bear");
    readHelp("fight another player");
    look("targets");
    EXPECT_FALSE(isShown("time-label"));
    failOnServer("soulPillageReport", "1001:1");
    startPillage();
    EXPECT_EQ(hero().getCharInstanceId(), 2);
    EXPECT_EQ(world().getSelfObjSet().size(), 2u);
    wait(2);
    look("fight");
    waitUntil([] { return topWindow<AlertViewUI>(); }, 90);
    tap("Confirm");
    waitUntil([] { return topWindow<SoulPillageResultLayer>(); });
    tapAt({568, 100});
    waitFor(textWith("Touch anywhere"));
    look("spoils");
    tapAt({568, 100});
    waitForPillageTab();
    look("back");
    EXPECT_EQ(topWindow<SoulMainUI>()->getCurSoulId(), 1);
    EXPECT_EQ(numberOf("count-label"), 4);
    EXPECT_EQ(countOf("Soul_bearShard"), 2);
    logInAgain();
    EXPECT_EQ(countOf("Soul_bearShard"), 2);
    EXPECT_EQ(souls().getPillageCount(), 4);
}

TEST_F(Souls, AfterANapTheMainTeamStillPillages) {
    enter([](Value& player) {
        player["pvpCharMap"] = ValueMap{{"1", player["characterEntMap"]["1"]}};
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{-1, 2, 3};
    });
    tapTab(4);
    skipTime(400);
    wait(2);
    startPillage();
    EXPECT_EQ(hero().getCharInstanceId(), 2);
}

TEST_F(Souls, ATargetIsAsStrongAsItsCardSays) {
    enter();
    changeOnServer([](Value& player) { player["characterEntMap"]["1"]["level"] = 50; }, "wren");
    logInAndOpen("soulBtn");
    tapTab(4);
    chooseSoul("Stone bear");
    const int power = numberOf("rob-listview");
    startPillage();
    const EntityObject& target = **world().getEnemyObjSet().begin();
    const auto of = [](const EntityProperty& property) { return static_cast<int>(property.getProperty()); };
    EXPECT_EQ(power, calcBattlePoint(of(target.getAttackProperty()), of(target.getDefenceProperty()),
                                     of(target.getHpProperty()), of(target.getSkillProperty())));
}

TEST_F(Souls, ALostPillageCountsAndTimeRestoresTheFight) {
    enter();
    changeOnServer([](Value& player) { player["soul"]["pillage"]["times"] = 1; });
    logInAndOpen("soulBtn");
    tapTab(4);
    const std::string time = textOf("time-label");
    wait(2);
    EXPECT_NE(textOf("time-label"), time);
    startPillage();
    hero().setCurHp(-1);
    waitFor("tipsLabel", 20);
    wait(1);
    look("lost");
    tapAt({568, 30});
    waitForPillageTab();
    EXPECT_EQ(countCalls("soulPillageReport"), 1);
    EXPECT_TRUE(find<OrvantaRichLabel>("count-label").getString().ends_with("255#0#0]0"));
    tap("fight-btn");
    EXPECT_EQ(countCalls("soulPillage"), 1);
    skipTime(15 * 60);
    wait(1.5f);
    EXPECT_EQ(numberOf("count-label"), 1);
}

TEST_F(Souls, APillageWhoseReportGetsNoAnswerLeadsBackToItsSoul) {
    enter();
    tapTab(4);
    chooseSoul("Stone bear");
    failOnServer("soulPillageReport", "cutOff");
    startPillage();
    for (EntityObject* enemy : world().getEnemyObjSet()) enemy->setCurHp(-1);
    waitForPillageTab();
    look("won");
    EXPECT_EQ(numberOf("count-label"), 4);
    EXPECT_EQ(countOf("Soul_bearShard"), 2);

    startPillage();
    hero().setCurHp(-1);
    waitFor("tipsLabel");
    wait(1);
    tapAt({568, 30});
    waitForPillageTab();
}

TEST_F(Souls, FailedRequestsLockNothingAndNamesAreNoMarkup) {
    enter();
    changeOnServer([](Value& player) {
        changeEntry(player["soul"]["pillage"]["opp_map"]["0"], 0,
                    [](Value& target) { target["playerName"] = "[picture=x.png]Bo"; });
    });
    logInAndOpen("soulBtn");
    failOnServer("soulUpgrade", "1001:1");
    tapCalmly("levelup-bwl");
    EXPECT_EQ(numberOf("level-label"), 0);
    tap("levelup-bwl");
    EXPECT_EQ(numberOf("level-label"), 1);

    tapTab(4);
    EXPECT_TRUE(sees("[picture=x.png]Bo"));
    failOnServer("soulPillage", "1240:1");
    tapCalmly("fight-btn");
    EXPECT_FALSE(souls().comeBackFromPvpResult());
    record().m_pvpCharMap.clear();
    tap("fight-btn");
    EXPECT_EQ(countCalls("soulPillage"), 1);
}

TEST_F(Souls, AnotherPlayerInheritsNoCompanions) {
    enter([](Value& player) {
        changeEntry(player["petDataList"], 1, [](Value& pet) { pet["isUnlocked"] = true; });
        changeEntry(player["shenqiDataList"], 0, [](Value& artifact) { artifact["curLevel"] = 3; });
    });
    tapTab(2);
    tap("light-bwl");
    changeAccount("player2");
    EXPECT_TRUE(souls().needRefreshData());
    EXPECT_FALSE(souls().hasPillageData());
    EXPECT_EQ(souls().getLightData().lights, 0);
    EXPECT_TRUE(souls().getLightData().rewards.empty());
    EXPECT_EQ(souls().getCfgs().size(), 2u);
    EXPECT_TRUE(record().m_petGemMap.empty());
    EXPECT_EQ(record().getOwnPetExp(), 0);
    EXPECT_FALSE(record().m_petDataVec.at(1).isUnlocked);
    EXPECT_EQ(record().m_shenqiDataVec.at(0).curLevel, 1);
}

}  // namespace
