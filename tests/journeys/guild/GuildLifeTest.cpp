#include "battle/world/drama/DramaManager.h"
#include "config/StageInfoConfigManager.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/guild/join/GuildViewUI.h"
#include "features/guild/tabs/GuildHangupChooseRoleUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "journeys/guild/GuildJourney.h"
#include "journeys/support/NewRecords.h"
#include "modes/pve/boss/PubBossPreUIV3.h"
#include "stages/prefight/PrefightUI.h"
#include "testing/phone/ChatService.h"

namespace Orvanta {

namespace {

class GuildLife : public GuildJourney {
protected:
    void enterOtters(const Preparation& prepare = nullptr) {
        foundOtters();
        enterTown(prepare);
        enterYard();
    }

    void returnAfterLogin() {
        logInAgain();
        waitForTown();
        enterYard();
    }

    void upgrade(const std::string& building) {
        tap(building + "/up");
        tap("up-bwl");
        wait(0.7f);
    }

    void choose(const char* task) {
        tap(task + std::string("/take-bwl"));
        waitFor("HERCULE_1");
    }

    void openDonationsByTheBuildings() {
        openTabBy("jiansheBtnDoor");
        look("buildings");
        tap("b3/tab-btn");
        look("locked building");
        EXPECT_TRUE(sees("needs level 2"));
        tap("fight-btn");
        look("donations");
    }

    void startTwoTasks() {
        choose("task-1-node");
        tap("go-bwl");
        tap("ASSA_1");
        tap("go-bwl");
        waitFor("tasking-1-node/str");
        choose("task-2-node");
        tap("ASSA_1");
        tap("SWORD_1");
        tap("SWORD_1");
        EXPECT_TRUE(topWindow<GuildHangupChooseRoleUI>());
        tap("MASTER_1");
        look("party");
        tap("choose-node/1-node/ib");
        tap("SWORD_1");
        tap("go-bwl");
        waitFor("tasking-2-node/str");
        EXPECT_EQ(guild().m_hangupTasks[1].ent, (std::vector<std::string>{"MASTER_1", "SWORD_1"}));
        EXPECT_FALSE(find<Widget>("tasking-1-node/btn").isBright());
        tap("tasking-1-node/btn");
        EXPECT_EQ(countCalls("claimHangupTask"), 0);
    }
};

}  // namespace

// Else each record would bring the guild, the guild the formation, and its refusal the next record.
TEST_F(GuildLife, IsQuietThoughTheServerTakesNoFormation) {
    failOnServer("updateCharPolicyMapDataV3", "1001");
    enterOtters();
    openTabBy("jiansheBtnDoor");
    const int records = countCalls("getAllRecord"), guilds = countCalls("getMyGuildInfo");
    const ModuleUI* window = topWindow();
    wait(5);
    EXPECT_EQ(countCalls("getAllRecord"), records);
    EXPECT_EQ(countCalls("getMyGuildInfo"), guilds);
    EXPECT_EQ(topWindow(), window);
}

TEST_F(GuildLife, EachBuildingOfTheYardOpensItsFunction) {
    enterOtters();
    look("yard");
    for (const auto& [object, tab] : {std::pair{"zawuBtnDoor", "GangHangNode"},
                                      {"jiansheBtnDoor", "GangBuildNode"},
                                      {"donateImgBtn", "GangDonateNode"}}) {
        openTabBy(object);
        EXPECT_TRUE(isShown(tab)) << object;
        closeTop();
    }
    tap("bangzhanBtnDoor");
    EXPECT_TRUE(sees("Coming soon"));
    tap("shangdianBtnDoor");
    EXPECT_LT(find("leaveBtn").getGlobalZOrder(), topWindow()->getGlobalZOrder());
    expectAndClose("RandomShopLayer");
    tap("bossImgBtn");
    expectAndClose("PubBossPreUIV3");

    record().m_guideStatusMap.erase("guide_completed");
    pressKey(KeyCode{57});
    expectText("Send your heroes");
    look("tutorial");
    openTabBy("zawuBtnDoor");
    EXPECT_FALSE(DramaManager::getGlobalDramaManager()->isDramaPlaying());
    record().m_guideStatusMap["guide_completed"] = true;

    tap("1-btn");
    EXPECT_EQ(textOf("b3-level-label"), "Locked");
    tap("edit-notice-bwl");
    typeInto("msg-textfield",
             "No 代练 here. We meet at the river when the lanterns are lit, with bread and tea.");
    look("bulletin");
    tap("ok-bwl");
    expectText("No ****** here.");
    look("info");
    closeTop();
    tap("leaveBtn");
    waitForTown();

    returnAfterLogin();
    EXPECT_TRUE(guild().m_guildData.in_bbs.starts_with("No ****** here."));
}

TEST_F(GuildLife, ItsDotInTheTownOutlivesANewRecord) {
    enterOtters();
    tap("leaveBtn");
    waitForTown();
    wait(1);
    EXPECT_TRUE(hasNotice("gd_ui"));
    bringNews();
    EXPECT_TRUE(hasNotice("gd_ui"));
}

TEST_F(GuildLife, AFingerThatWaitsOnABuildingOpensNoSecondWindow) {
    enterOtters();
    wait(2);
    failOnServer("getMyGuildInfo", "slow:1");
    const Vec2 building = Screen::middleOf(find("jiansheBtnDoor"));
    touchAt(building);
    lift();
    touchAt(building);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    waitForWindow<GuildMainUI>();
    lift();
    wait(3);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(GuildLife, AShopThatIsOpenedMeanwhileStaysInFront) {
    enterOtters();
    wait(2);
    failOnServer("getMyGuildInfo", "slow");
    tapHastily("zawuBtnDoor");
    tapHastily("shangdianBtnDoor");
    wait(5);
    EXPECT_TRUE(topWindow<RandomShopLayer>());
    expectAndClose("RandomShopLayer");
    openTabBy("zawuBtnDoor");
}

TEST_F(GuildLife, DonationsRaiseTheGuildAndBuyInItsShop) {
    enterOtters([](Value& player) { player["gold"] = 120; });
    const int copper = record().m_saveCopper;
    EXPECT_TRUE(hasNotice("gd_dt"));
    openDonationsByTheBuildings();

    failOnServer("guildDonate", "1001:1");
    tap("gold-bwl");
    EXPECT_TRUE(sees("That didn't work"));
    EXPECT_EQ(gold(), 120);
    donate("gold-bwl");
    expectText("Guild merit");
    donate("gold-bwl");
    tap("gold-bwl");
    EXPECT_FALSE(topWindow<GuildMainUI>());
    closeTop("closeBtn");
    donate("copper-bwl");
    EXPECT_EQ(numberOf("count-label"), 0);
    tap("copper-bwl");
    EXPECT_TRUE(sees("No more today"));
    EXPECT_FALSE(hasNotice("gd_dt") || hasNotice("gd_dt_b1"));
    EXPECT_EQ(gold(), 20);
    EXPECT_EQ(record().m_saveCopper, copper - 10000);
    tap("log-btn");
    waitUntil([this] { return find<ListView>("content-listview").getItemCount() == 3; });
    look("donation log");
    tap("ok-bwl");
    tap("2-btn");
    EXPECT_EQ(numberOf("give-label"), 230);
    tap("3-btn");
    EXPECT_TRUE(isShown("b3/up"));

    tap("1-btn");
    EXPECT_EQ(textOf("show-level-label"), "Lv 2");
    tap("store-btn");
    wait(1);
    tapAt(find("Consumables_speaker/costIconNode").convertToWorldSpace({}));
    waitUntil([] { return guild().getCurUserMoney() == 180; });

    returnAfterLogin();
    EXPECT_EQ(guild().getCurUserMoney(), 180);
    EXPECT_EQ(guild().m_guildData.level, 1);
    EXPECT_EQ(guild().getDonateCount(), 3);
    EXPECT_EQ(record().m_saveCopper, copper - 10000);
    skipDays(1);
    openTabBy("donateImgBtn");
    EXPECT_EQ(numberOf("count-label"), 3);
}

TEST_F(GuildLife, ItsPlaceAmongGuildsShowsHoweverLateItComes) {
    foundOtters();
    enterTown();
    failOnServer("quinmark_getSelfGuildRank", "slow");
    tap("rankBtn");
    tap("rankTypeNode_2");
    EXPECT_FALSE(sees("You are in no guild"));
    wait(5);
    EXPECT_GT(numberOf("myRankNode"), 0);
    EXPECT_EQ(Screen::findAll("favorBtn").size() + 1, Screen::findAll("level-label").size());
}

TEST_F(GuildLife, ABuildingStrengthensTheCharactersUpToItsTopLevel) {
    foundOtters();
    actAs(kVeteran, [](ServerCall& call) { call.shared()["guilds"]["Otters"]["money"] = 1000; });
    enterTown();
    enterYard();
    const int power = teamPower();
    openTabBy("jiansheBtnDoor");
    tap("b1/up");
    look("upgrade");
    tap("up-bwl");
    expectText("Attack+20");
    EXPECT_GT(teamPower(), power);
    wait(0.5f);
    upgrade("b1");
    EXPECT_EQ(guild().m_guildData.money, 50);
    upgrade("b1");
    EXPECT_TRUE(sees("its top level"));
    EXPECT_EQ(countCalls("upgradeGuildBuildLevel"), 2);
    closeTop();
    upgrade("b2");
    expectText("lacks the funds");
    tap("fight-btn");
    EXPECT_TRUE(isShown("GangDonateNode"));

    const int raised = teamPower();
    returnAfterLogin();
    EXPECT_EQ(guild().getBuildingData("b1").level, 2);
    EXPECT_EQ(teamPower(), raised);
}

TEST_F(GuildLife, AnUpgradeWhoseAnswerIsLostShowsItsLevelAndTheFundsThatAreLeft) {
    foundOtters();
    actAs(kVeteran, [](ServerCall& call) { call.shared()["guilds"]["Otters"]["money"] = 1000; });
    enterTown();
    enterYard();
    openTabBy("jiansheBtnDoor");
    failOnServer("upgradeGuildBuildLevel", "cutOff:1");
    upgrade("b1");
    wait(2);
    EXPECT_EQ(guild().getBuildingData("b1").level, 1);
    EXPECT_EQ(guild().m_guildData.money, 850);
}

TEST_F(GuildLife, TwoOfficersUpgradeOneBuildingAndEachPaysWhatWasAgreed) {
    foundOtters({"juno"});
    ASSERT_EQ(callAs(kVeteran, "changeGuildRole", {{"id", "juno"}, {"role", "r2"}}), "done");
    actAs(kVeteran, [](ServerCall& call) { call.shared()["guilds"]["Otters"]["money"] = 1000; });
    const auto funds = [this] {
        int money = 0;
        actAs("juno", [&](ServerCall& call) { money = call.shared()["guilds"]["Otters"]["money"].asInt(); });
        return money;
    };
    enterTown();
    enterYard();
    openTabBy("jiansheBtnDoor");
    tap("b1/up");
    EXPECT_TRUE(sees("150"));
    ASSERT_EQ(callAs("juno", "upgradeGuildBuildLevel", {{"id", "b1"}}), "done");
    tap("up-bwl");
    expectText("This is the new price");
    look("asked anew");
    EXPECT_TRUE(sees("800"));
    EXPECT_EQ(funds(), 850);

    tap("up-bwl");
    expectText("Attack+");
    EXPECT_EQ(funds(), 50);
    EXPECT_EQ(guild().m_guildData.money, 50);
    EXPECT_EQ(guild().getBuildingData("b1").level, 2);
}

TEST_F(GuildLife, BonusesComeWithAnyOfficersUpgradeAndGoWithTheMembership) {
    foundOtters({"juno"});
    std::string poem;
    for (int line = 0; line < 60; ++line) poem += "Over the wall\n";
    callAs(kVeteran, "changeGuildBBS", {{"bbs", poem}});
    callAs(kVeteran, "transferGuild", {{"newMaster", "juno"}});
    actAs("juno", [](ServerCall& call) { call.shared()["guilds"]["Otters"]["money"] = 1000; });
    const auto power = [] { return teamPower(); };
    enterTown();
    const int alone = power();
    ASSERT_EQ(callAs("juno", "upgradeGuildBuildLevel", {{"id", "b1"}}), "done");
    enterYard();
    waitUntil([&] { return power() > alone; });
    const int raised = power();
    wait(1);
    ASSERT_EQ(callAs("juno", "upgradeGuildBuildLevel", {{"id", "b1"}}), "done");
    openTabBy("guanliBtnDoor");
    waitUntil([&] { return power() > raised; });
    tap("1-btn");
    look("bulletin");
    EXPECT_LT(find("notice-label").getContentSize().height, 200);

    ASSERT_EQ(callAs("juno", "kickGuildMember", {{"id", kVeteran}}), "done");
    ChatService::instance().kick(guild().m_guildData.chat_id);
    waitForTown();
    waitUntil([&] { return power() == alone; });
}

TEST_F(GuildLife, TasksRunAcrossALoginAndAreClaimedOnce) {
    enterOtters();
    openTabBy("zawuBtnDoor");
    const int gold = record().m_saveGold;
    tap("refresh-bwl");
    expectText("Gather herbs");
    EXPECT_EQ(record().m_saveGold, gold - 20);

    startTwoTasks();

    returnAfterLogin();
    openTabBy("zawuBtnDoor");
    EXPECT_EQ(textOf("take-count-label"), "2/5");
    EXPECT_FALSE(hasNotice("gd_st"));
    skipTime(60);
    waitFor("tasking-1-node/arm");
    look("tasks");
    EXPECT_TRUE(hasNotice("gd_st"));
    const int copper = record().m_saveCopper;
    tapHastily("tasking-1-node/btn");
    tap("tasking-1-node/btn");
    waitFor("tasking-2-empty-node");
    EXPECT_EQ(record().m_saveCopper, copper + 2000);
    EXPECT_EQ(onServer()["copper"].asInt(), copper + 2000);
    EXPECT_FALSE(hasNotice("gd_st"));

    skipTime(1800);
    waitUntil([this] { return textOf("refresh-time-label") == "00:00"; });
    tap("refresh-bwl");
    waitUntil([this] { return textOf("refresh-time-label") != "00:00"; });
    EXPECT_EQ(record().m_saveGold, gold - 20);

    tap("1-btn");
    tap("exit-btn");
    look("leaving");
    EXPECT_TRUE(sees("still under way"));
    tap("OK");
    waitForTown();
    tapInWorld("gangDoor");
    waitForWindow<GuildViewUI>();
    becomeInTown("other");
    EXPECT_TRUE(guild().m_hangupTasks.empty());
}

TEST_F(GuildLife, TasksThatTheServerDoesNotTellLeaveTheirPlacesEmpty) {
    enterOtters();
    failOnServer("getHangupTasks", "1001:1");
    openTabBy("zawuBtnDoor");
    EXPECT_TRUE(sees("didn't work"));
    look("no tasks");
    EXPECT_FALSE(isShown("task-1-node"));
    closeTop();
    openTabBy("zawuBtnDoor");
    waitFor("task-1-node");
}

TEST_F(GuildLife, ATaskWhoseAnswerIsLostIsUnderWay) {
    enterOtters();
    openTabBy("zawuBtnDoor");
    choose("task-1-node");
    tap("ASSA_1");
    failOnServer("takeHangupTask", "cutOff:1");
    tap("go-bwl");
    waitFor("tasking-1-node/str");
}

TEST_F(GuildLife, WhoeverLeavesHearsOfATaskThatNoTabHasShown) {
    enterOtters();
    openTabBy("zawuBtnDoor");
    choose("task-1-node");
    tap("go-bwl");
    tap("ASSA_1");
    tap("go-bwl");
    waitFor("tasking-1-node/str");
    becomeInTown("other");
    becomeInTown("veteran");
    enterYard();
    openTabBy("jiansheBtnDoor");
    tap("1-btn");
    tap("exit-btn");
    EXPECT_TRUE(sees("still under way"));
}

TEST_F(GuildLife, TheQuestionAtLeavingWaitsForNoAnswer) {
    enterOtters();
    openTabBy("jiansheBtnDoor");
    tap("1-btn");
    for (const char* fault : {"1001", "slow"}) {
        failOnServer("getHangupTasks", fault);
        const Vec2 leave = Screen::middleOf(waitFor("exit-btn"));
        for (int taps = 0; taps < 2; ++taps) {
            touchAt(leave);
            lift();
        }
        EXPECT_TRUE(sees("Leave the guild?")) << fault;
        tap("Cancel");
        wait(4);
    }
    tap("exit-btn");
    tap("OK");
    waitForTown();
}

TEST_F(GuildLife, AMissingCharacterIsRecruitedWhileThePartyStaysChosen) {
    enterOtters();
    openTabBy("zawuBtnDoor");
    choose("task-2-node");
    tap("ASSA_1");
    tap("HERCULE_1");
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    look("sources");
    ModuleUI::popWindow();

    tap("Girl_by");
    tap("touch-btn");
    waitUntil([] { return topWindow<EntHandbookUI>() && !isWaiting(); });
    tap("info-up-bwl");
    tap("ReturnBtn");
    waitUntil([this] {
        if (!topWindow<GuildHangupChooseRoleUI>()) ModuleUI::popWindow();
        wait(1);
        return topWindow<GuildHangupChooseRoleUI>();
    });
    tap("Girl_by");
    tap("go-bwl");
    waitFor("tasking-1-node/str");
    EXPECT_EQ(guild().m_hangupTasks[1].ent, (std::vector<std::string>{"ASSA_1", "Girl_by"}));
}

TEST_F(GuildLife, TheSourcesOfAMissingCharacterCanBeFollowedFromTheYard) {
    // Before this tutorial a link leads to the map only.
    enterOtters([](Value& player) { player["guideStatusMap"]["guide_out_hard2"] = true; });
    openTabBy("zawuBtnDoor");
    choose("task-1-node");
    tap("HERCULE_1");
    tap("touch-btn");
    leaveGacha();
    EXPECT_FALSE(topWindow());
    enterYard();

    StageInfoConfigManager::getInstance()->getStagePreRewards("stage1")->winRewards2 = {
        "Fragment_HERCULE_1:1"};
    openTabBy("zawuBtnDoor");
    choose("task-1-node");
    tap("HERCULE_1");
    tap(beside("uiname-label", "touch-btn"));
    tap("fight-bwl");
    waitForWindow<PrefightUI>();
    look("stage from the yard");
    ModuleUI::popWindow();
    wait(0.5f);
    tap("closeBtn");
    waitForTown();
    enterYard();
}

TEST_F(GuildLife, APartyStaysChosenOverANapWhileItsTaskDoes) {
    enterOtters();
    openTabBy("zawuBtnDoor");
    choose("task-2-node");
    tap("ASSA_1");
    skipTime(400);
    wait(2);
    tap("SWORD_1");
    tap("go-bwl");
    waitFor("tasking-1-node/str");
    EXPECT_EQ(guild().m_hangupTasks[1].ent, (std::vector<std::string>{"ASSA_1", "SWORD_1"}));

    choose("task-1-node");
    tap("MASTER_1");
    // Another phone has sent somebody.
    changeOnServer([](Value& player) {
        player["hangup"]["tasks"]["0"]["status"] = 1;
        player["hangup"]["tasks"]["0"]["ent"] = ValueList{"HERCULE_1"};
    });
    skipTime(400);
    waitUntil([] { return !topWindow<GuildHangupChooseRoleUI>(); });
}

}  // namespace Orvanta
