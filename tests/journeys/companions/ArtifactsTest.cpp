#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "features/companions/artifacts/ShenqiManagerUI.h"
#include "features/companions/artifacts/XiLianTenResultUI.h"
#include "features/companions/artifacts/XiLianUI.h"
#include "features/shop/offers/notices/CommonSkipLayer.h"
#include "journeys/companions/CompanionJourney.h"
#include "testing/server/GameServer.h"

using namespace Orvanta;

namespace {

class Artifacts : public CompanionJourney {
protected:
    static void setFirst(Value& player, int level, int step) {
        changeEntry(player["shenqiDataList"], 0, [=](Value& artifact) {
            artifact["curLevel"] = level;
            artifact["curExp"] = step;
        });
    }

    void enter(const Preparation& prepare = nullptr) { enterAndOpen("shenqiBtn", prepare); }

    // The first slot has just opened, with a tenth of 40, 30, 200 and 20. The rolls are percents.
    void enterRefining(const ValueList& rolls) {
        enter([&](Value& player) {
            setFirst(player, 1, 2);
            player["rolls"] = rolls;
        });
        tapCalmly("levelUpBtn");
        tap("slotBtn1");
    }

    void rollLifeTenTimes() {
        tapCalmly("xilianLayer/xlTenBtn");
        tap("checkBox3");
        tap("xilianTenLayer/xlTenBtn");
        waitFor("doBtn");
    }

    Node& row(int index) { return *find<ListView>("listView").getItem(index); }
    void tickRow(int index) { tap(Screen::findIn(row(index), "checkBox").at(0)); }
    static const PropSlotData& slot() { return record().m_shenqiDataVec[0].slotDataVec[0]; }
};

TEST_F(Artifacts, AStepWhoseReplyIsLostIsPaidOnce) {
    enter();
    const int copper = record().m_saveCopper;
    server().setSilence(2);
    failOnServer("upgradeShenqi", "silent:1");
    tapCalmly("levelUpBtn");
    waitFor(textWith("it is done"));
    waitUntil([&] { return record().m_saveCopper != copper; });
    EXPECT_EQ(countCalls("upgradeShenqi"), 1);
    EXPECT_EQ(record().m_saveCopper, copper - 2000);
    expectAgreementWithServer();
}

TEST_F(Artifacts, OneGrowsStepByStepAndWakesTheNext) {
    enter();
    const int power = teamPower();
    readRules("rules");
    tap("rightBtn");
    look("locked");
    EXPECT_EQ(textOf("lockTipLabel"), "Locked");
    EXPECT_FALSE(canTap("levelUpBtn"));
    tap("leftBtn");

    const int copper = record().m_saveCopper;
    const int dust = countOf("Relic_dust");
    tapCalmly("levelUpBtn");
    EXPECT_EQ(record().m_saveCopper, copper - 2000);
    EXPECT_EQ(textOf("costLabel2"), "2 (have " + std::to_string(dust - 2) + ")");
    tapCalmly("levelUpBtn");
    look("two steps");
    tapHastily("levelUpBtn");
    waitUntil([&] { return numberOf("levNode") == 2; });
    EXPECT_FALSE(sees("new slot"));
    waitFor(textWith("new slot"));
    EXPECT_EQ(textOf("shenqiPropNode/atk"), "+12");
    EXPECT_EQ(textOf("info-prop-node/atk"), "+188");

    for (int step = 0; step < 9; ++step) tap("levelUpBtn");
    waitFor(textWith("new artifact"));
    EXPECT_EQ(numberOf("levNode"), 1);
    EXPECT_GT(teamPower(), power);
    logInAndOpen("shenqiBtn");
    EXPECT_EQ(textOf("shenqiPropNode/atk"), "+12") << "the second one";
    tap("leftBtn");
    look("top");
    EXPECT_EQ(textOf("levelUpBtn"), "Top level");
    tap("levelUpBtn");
    EXPECT_EQ(countCalls("upgradeShenqi"), 12);
}

TEST_F(Artifacts, ALateReplyGoesToTheOneThatWasRaisedAndIsPaidOnce) {
    enter([](Value& player) { setFirst(player, 4, 2); });
    failOnServer("upgradeShenqi", "slow");
    tapHastily("levelUpBtn");
    tapHastily("levelUpBtn");
    tapHastily("rightBtn");
    wait(4);
    EXPECT_EQ(countCalls("upgradeShenqi"), 1);
    EXPECT_EQ(record().m_shenqiDataVec[0].curLevel, 5);
    EXPECT_EQ(record().m_shenqiDataVec[1].infoId, "Shenqi_Bell");
    EXPECT_EQ(numberOf("levNode"), 1);
    EXPECT_TRUE(canTap("levelUpBtn"));
}

TEST_F(Artifacts, ARefusalForGoodLeavesAWayOut) {
    enter([](Value& player) { setFirst(player, 4, 2); });
    failOnServer("upgradeShenqi", "1001");
    tap("levelUpBtn");
    tap("Confirm");
    tap("Give up");
    EXPECT_EQ(record().m_shenqiDataVec[0].curLevel, 4);
    failOnServer("upgradeShenqi", "");
    tap("levelUpBtn");
    EXPECT_EQ(countCalls("upgradeShenqi"), 3);
    EXPECT_EQ(record().m_shenqiDataVec[0].curLevel, 5);
}

TEST_F(Artifacts, WhatIsShortHasItsOwnPrompt) {
    enter([](Value& player) {
        player["copper"] = 10;
        player["materialMap"]["Relic_dust"] = 1;
    });
    tap("levelUpBtn");
    EXPECT_TRUE(topWindow<ConfirmNoticeLayer>());
    record().setCopperCoin(5000);
    closeTop();
    EXPECT_EQ(textOf("costLabel1"), "2000 (have 5000)");
    tap("levelUpBtn");
    ASSERT_TRUE(topWindow<CommonSkipLayer>());
    EXPECT_EQ(countCalls("upgradeShenqi"), 0);
    tap("skipBtn");
    waitForRaidHub();
}

TEST_F(Artifacts, ATickedPropertyOutlivesANap) {
    enterRefining(ValueList(10, Value(50)));
    tapCalmly("xilianLayer/xlTenBtn");
    tap("checkBox3");
    skipTime(400);
    wait(3);
    tap("xilianTenLayer/xlTenBtn");
    waitFor("doBtn");
}

TEST_F(Artifacts, RefiningRollsWhatIsFreeAndCountsOnceReplaced) {
    enterRefining({50, 90, 100, 100, 100, 100});
    const int gold = record().m_saveGold;
    tapCalmly("replaceBtn");
    EXPECT_TRUE(sees("nothing to take"));
    for (const auto& [lock, price] :
         {std::pair{"btn1", 20}, {"btn3", 40}, {"btn4", 80}, {"btn2", 80}, {"btn4", 40}}) {
        tap(lock);
        EXPECT_EQ(numberOf("xlBtn"), price) << lock;
    }
    tapCalmly("xlBtn");
    look("result");
    EXPECT_EQ(textOf("resultPropNode"), "Defence +15 (50%) Skill +18 (90%)");
    tap("btn1");
    EXPECT_TRUE(sees("Locks stay"));
    tapCalmly("xlBtn");
    tapCalmly("xlTenBtn");
    EXPECT_TRUE(topWindow<XiLianUI>());
    EXPECT_EQ(record().m_saveGold, gold - 40);

    const int power = teamPower();
    tapCalmly("replaceBtn");
    EXPECT_EQ(textOf("propNode2"), "Defence +15 (50%)");
    EXPECT_EQ(textOf("shenqiPropNode/def"), "+18");
    EXPECT_GT(teamPower(), power);
    tapCalmly("xlBtn");
    closeTop();
    logInAgain();
    EXPECT_EQ(slot().defPer, 0.5f);
    EXPECT_EQ(slot().atkPer, 0.1f);
}

TEST_F(Artifacts, ASlowRefiningIsPaidAndReplacedOnce) {
    enterRefining({50, 50, 50, 50});
    for (const auto& [button, function] :
         {std::pair{"xlBtn", "xilianShenqi"}, {"replaceBtn", "xilianReplace"}}) {
        failOnServer(function, "slow:1");
        tapHastily(button);
        tapAt(Screen::middleOf(find("btn1")));
        tapImpatiently(button);
        wait(4);
        EXPECT_EQ(countCalls(function), 1);
        EXPECT_EQ(numberOf("xlBtn"), 10) << "nothing is locked";
    }
    EXPECT_EQ(slot().atkPer, 0.5f);
}

TEST_F(Artifacts, RollingOnWithoutGoldLeavesTheRowsToChooseFrom) {
    enterRefining(ValueList(10, 50));
    rollLifeTenTimes();
    changeOnServer([](Value& player) { player["gold"] = 0; });
    tapCalmly("continueBtn");
    look("no gold");
    ASSERT_TRUE(topWindow<XiLianTenResultUI>());
    tickRow(9);
    tap("doBtn");
    EXPECT_EQ(slot().hpPer, 0.5f);
}

TEST_F(Artifacts, RollingOnHasAPriceOfItsOwn) {
    changeNumber("shenqiBaptizeTenPrice", 80);
    enterRefining(ValueList(20, 50));
    rollLifeTenTimes();
    EXPECT_EQ(numberOf("continueBtn"), 90);
    changeNumber("shenqiBaptizeTenPrice", 90);
    const int gold = record().m_saveGold;
    tapCalmly("continueBtn");
    EXPECT_EQ(record().m_saveGold, gold - 90);
}

TEST_F(Artifacts, OfTenRollsOneIsTaken) {
    ValueList rolls;
    for (int round = 0; round < 4; ++round)
        for (const int percent : {30, 5, 12, 44, 29, 61, 20, 70, 70, 55}) rolls.emplace_back(percent + round);
    enterRefining(rolls);
    tapCalmly("xlTenBtn");
    tapCalmly("xilianTenLayer/xlTenBtn");
    EXPECT_EQ(countCalls("xilianShenqiTen"), 0);
    tap("checkBox1");
    tap("checkBox3");
    look("choice");
    EXPECT_FALSE(find<CheckBox>("checkBox1").isSelected());
    tap("xilianTenLayer/xlTenBtn");
    waitFor("resultLabel");
    EXPECT_FALSE(isShown("doBtn"));
    waitFor("doBtn");
    wait(0.5f);
    EXPECT_EQ(textOf(&row(4)), "Health +58 (29%)");
    EXPECT_EQ(Screen::findAll("bestSpr").size(), 1u);
    EXPECT_EQ(Screen::findIn(row(7), "bestSpr").size(), 1u);
    tickRow(7);
    look("ten");
    EXPECT_EQ(textOf("doBtn"), "Replace");

    failOnServer("xilianShenqiTen", "slow:1");
    tapHastily("continueBtn");
    tapHastily("continueBtn");
    tapAt(Screen::middleOf(find("doBtn")));
    waitUntil([&] { return !isShown("doBtn"); });
    EXPECT_EQ(textOf("doBtn"), "Give up");
    tap("doBtn");
    EXPECT_EQ(countCalls("xilianShenqiTen"), 2);
    EXPECT_EQ(countCalls("xilianReplaceTen"), 0);

    rollLifeTenTimes();
    tickRow(9);
    tap("doBtn");
    // The request names no row. What the server has taken shows with its record.
    waitUntil([&] { return textOf("propNode3") == "Health +144 (72%)"; });
    rollLifeTenTimes();
    tickRow(7);
    tap("doBtn");
    logInAgain();
    EXPECT_EQ(slot().hpPer, 0.73f);
    EXPECT_EQ(slot().atkPer, 0.1f);
}

}  // namespace
