#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/Button.h"
#include "features/guild/goldmine/GoldMineChooseWorkerLayer.h"
#include "features/guild/goldmine/GoldMineMainUI.h"
#include "features/guild/goldmine/GoldMineStealResultLayer.h"
#include "features/items/ItemReverseLinkUI.h"
#include "journeys/guild/GuildJourney.h"
#include "journeys/support/Chat.h"
#include "journeys/support/NewRecords.h"
#include "record/addGain.h"
#include "record/json/parsers/Reply.h"
#include "record/types/RaidTeammateData.h"
#include "server/record/RecordWatch.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/CharacterRules.h"

namespace Orvanta {

namespace {

class GoldMine : public GuildJourney {
protected:
    static GoldMineMgr& mines() { return *GoldMineMgr::getInstance(); }

    void waitForMines() {
        waitUntil([] { return topWindow<GoldMineMainUI>() && !isWaiting(); }, 30);
        wait(0.6f);
    }

    void openMines() {
        tapInWorld("jinkuangDoor");
        waitForMines();
    }

    void enterMines(const std::vector<std::string>& friends, const Preparation& prepare = nullptr) {
        enterTown([&](Value& player) {
            for (const std::string& account : friends) player["friends"][account]["req_time"] = 0;
            if (prepare) prepare(player);
        });
        openMines();
    }

    void reopenAs(const std::string& account) {
        becomeInTown(account);
        openMines();
    }

    // Until this mine's work is over.
    void skipShift(const char* mine) {
        Value row = ServerTables::findRow("data/goldMine/goldMine.json", "id", mine);
        skipTime(60 * row["goldMiningTime"].asInt() + 2);
    }

    bool canTap(const Target& button) { return find<ButtonWithLabel>(button).getButton()->isTouchEnabled(); }

    void visit(const std::string& name) {
        tap(beside(textIn("player-head", name), "ItemBox"));
        expectText("Owner: " + name);
        waitFor("mine1");
    }

    void waitForFight() {
        waitUntil(
            [] { return GameFrame::currentPlayer() && !GameFrame::currentWorld()->getEnemyObjSet().empty(); },
            30);
    }

    void defeatEnemiesUntil(const std::function<bool()>& isOver) {
        waitForFight();
        waitUntil(
            [&] {
                if (GameWorld* world = GameFrame::currentWorld())
                    for (EntityObject* enemy : world->getEnemyObjSet()) enemy->setCurHp(-1);
                return isOver();
            },
            60);
    }

    void win(const std::string& words) {
        defeatEnemiesUntil([] { return topWindow<GoldMineStealResultLayer>(); });
        leaveResult(words);
    }

    void leaveResult(const std::string& words) {
        waitUntil([] { return topWindow<GoldMineStealResultLayer>(); });
        tapAt({568, 100});
        expectText("anywhere");
        look("raid won");
        EXPECT_TRUE(sees(words));
        tapAt({568, 100});
        waitForMines();
    }

    void lose() {
        waitForFight();
        waitUntil(
            [this] {
                if (EntityObject* hero = GameFrame::currentPlayer()) hero->setCurHp(-1);
                return isShown("toCharBtn");
            },
            60);
        wait(2);
        tapAt({100, 320});
        waitForMines();
    }

    void force(const std::string& mine, const std::string& name) {
        tap(mine + "/work-btn");
        tap("head-btns-node/2");
        tap(beside(name, "fight-btn"));
        tap("confirmBtn");
    }

    std::vector<int> guardOnServer() {
        Value player = onServer();
        std::vector<int> ids;
        for (const Value& id : player["ore"]["guard"].asList()) ids.push_back(id.asInt());
        return ids;
    }

    void pickGuard(const char* slot, const char* name) {
        tap(slot);
        tap(name);
        tap("returnBtn");
        wait(1);
    }

    void workTheFirstMineOnASlowServer() {
        // The late answer closes the workers, and not what has opened above them.
        failOnServer("oreMining", "slow");
        mines().loadMineLevelCfgList(
            Reply(
                R"([{"id": 1, "level": 1, "name": "id_mine_creek1", "hireAddition": 0.05, "pillageAddition": 0.65}])")
                .json());
        tap("mine1/work-btn");
        look("workers");
        EXPECT_TRUE(sees("hired: 105%") && sees("forced: 165%"));
        tap("self-btn");
        ModuleUI* above = showWindow(ConfirmNoticeLayer::create("Something else"));
        waitFor("mine1/time-label");
        EXPECT_EQ(topWindow(), above);
        closeTop("closeBtn");
    }

    void hireOdoOnceTheCopperSuffices(int before) {
        tap("mine2/work-btn");
        // The price alone is not enough.
        record().setCopperCoin(400);
        tap(beside(textIn("ChooseWorkerLayer", "Odo"), "hire-btn"));
        look("hiring");
        tap("confirmBtn");
        EXPECT_EQ(countCalls("oreHireMining"), 0);
        waitUntil([] { return !topWindow<GoldMineChooseWorkerLayer>(); });
        ModuleUI::popWindow();
        record().setCopperCoin(before);
        tap(beside(textIn("ChooseWorkerLayer", "Odo"), "hire-btn"));
        tap("confirmBtn");
        waitFor("mine2/time-label");
        EXPECT_EQ(copper(), before - 400);
    }
};

}  // namespace

TEST_F(GoldMine, WorksHiresAndHarvests) {
    enterMines({"odo", "mira"}, [](Value& player) { player["rolls"] = ValueList{0, 99}; });
    look("idle mines");
    EXPECT_TRUE(sees("Opens at level 65"));
    const int before = copper();
    const int steel = countOf("Ore_2");

    workTheFirstMineOnASlowServer();

    hireOdoOnceTheCopperSuffices(before);

    skipShift("1");
    waitFor(textIn("mine1", "Harvest"));
    look("finished and working");
    tap("mine1/work-btn");
    expectText("Steel");
    skipShift("1");
    waitFor(textIn("mine2", "Harvest"));
    tap("mine2/work-btn");
    waitFor("mine2/desc-label");
    EXPECT_EQ(copper(), before - 400 + 2000 + 5200);
    tap("mine1/work-btn");
    tap("self-btn");
    waitFor("mine1/time-label");

    reopenAs("veteran");
    EXPECT_EQ(copper(), before - 400 + 2000 + 5200);
    EXPECT_EQ(countOf("Ore_2"), steel + 1);
    EXPECT_TRUE(isShown("mine1/time-label"));
    tap("logBtn");
    expectText("also brought Steel");

    becomeInTown("other");
    EXPECT_TRUE(mines().getLogDatas().empty());
    openMines();
    EXPECT_TRUE(isShown("mine1/desc-label"));
}

TEST_F(GoldMine, AHarvestWhoseAnswerIsLostIsOver) {
    enterMines({});
    tap("mine1/work-btn");
    tap("self-btn");
    waitFor("mine1/time-label");
    skipShift("1");
    waitFor(textIn("mine1", "Harvest"));
    const int before = copper();
    failOnServer("oreHarvest", "cutOff:1");
    tap("mine1/work-btn");
    waitFor("mine1/desc-label");
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
    EXPECT_GT(copper(), before);
}

TEST_F(GoldMine, UpgradesAMineAndChoosesItsDefenders) {
    enterMines({}, [](Value& player) {
        player["materialMap"]["Ore_1"] = 9;
        player["materialMap"]["Wood_1"] = 6;
    });
    tap("mine1/work-btn");
    EXPECT_TRUE(sees("Nobody here yet."));
    closeTop("closeBtn");
    for (const char* level : {"Creek mine Lv 2", "Creek mine Lv 3"}) {
        tap("mine1/upgrade-btn");
        look("mine upgrade");
        tap("upgradeBtn");
        waitForMines();
        EXPECT_EQ(textOf("mine1/name-label"), level);
    }
    EXPECT_FALSE(isShown("mine1/upgrade-btn"));
    EXPECT_EQ(countOf("Ore_1") + countOf("Wood_1"), 0);
    tap("mine2/upgrade-btn");
    EXPECT_FALSE(canTap("upgradeBtn"));
    tap("needBox1");
    tap(beside("The treasure shop", "touch-btn"));
    expectAndClose("RandomShopLayer");
    waitForMines();

    pickGuard("roleNode2", "Bram");
    EXPECT_EQ(guardOnServer(), (std::vector{1, 3, -1}));
    failOnServer("oreGuard", "1001:1");
    pickGuard("roleNode1", "Bram");
    EXPECT_EQ(guardOnServer(), (std::vector{1, 3, -1}));
    closeTop("closeBtn");
    waitUntil([this] { return guardOnServer() == std::vector{3, 1, -1}; });

    reopenAs("veteran");
    EXPECT_EQ(textOf("mine1/name-label"), "Creek mine Lv 3");
    EXPECT_EQ(mines().getDefendDatas()[0].ch_id, 3);
    tap("roleNode3");
    scrollTo("Mei", "charListView");
    tap("Mei");
    tap("info-up-bwl");
    tap("ReturnBtn");
    waitUntil([this] {
        if (!topWindow<StageRoleChooseListView>()) ModuleUI::popWindow();
        wait(1);
        return topWindow<StageRoleChooseListView>();
    });
    scrollTo("Mei", "charListView");
    tap("Mei");
    tap("returnBtn");
    waitUntil([this] { return guardOnServer().back() > 3; });
}

TEST_F(GoldMine, WorksRightAfterANewRecord) {
    enterMines({});
    tap("mine1/work-btn");
    setLatency([] { return 1.0; });
    bringNewRecord();
    tapHastily("self-btn");
    wait(5);
    EXPECT_EQ(countCalls("oreMining"), 1);
    EXPECT_TRUE(isShown("mine1/time-label"));
}

TEST_F(GoldMine, AChosenDefenderOutlivesANap) {
    enterMines({});
    tap("roleNode2");
    tap("Bram");
    skipTime(400);
    wait(2);
    if (isShown("returnBtn")) tap("returnBtn");
    waitUntil([this] { return guardOnServer() == std::vector{1, 3, -1}; });
}

TEST_F(GoldMine, AChosenDefenderOutlivesANewRecord) {
    enterMines({});
    tap("roleNode2");
    tap("Bram");
    RecordWatch::getInstance()->noteOld();
    wait(2);
    tap("returnBtn");
    waitUntil([this] { return guardOnServer() == std::vector{1, 3, -1}; });
}

TEST_F(GoldMine, AChosenDefenderReachesTheServerThoughTheUploadHasFailed) {
    enterMines({});
    failOnServer("oreGuard", "badRange");
    pickGuard("roleNode2", "Bram");
    closeTop("closeBtn");
    wait(1);
    failOnServer("oreGuard", "");
    bringNewRecord();
    EXPECT_EQ(guardOnServer(), (std::vector{1, 3, -1}));
}

TEST_F(GoldMine, ANewHeroDefendsOnceTheRecordHasToldHisNumber) {
    static constexpr int kNumber = 77;
    enterMines({});
    failOnServer("getAllRecord", "0002");
    changeOnServer([](Value& player) {
        player["characterEntSn"] = kNumber;
        createCharacter(player, "GSWORD_1");
    });
    addGain(ItemType::PlayRole, "GSWORD_1", 1);
    const int uploads = countCalls("oreGuard");
    tap("roleNode3");
    scrollTo("Yuna", "charListView");
    tap("Yuna");
    tap("returnBtn");
    wait(1);
    EXPECT_EQ(countCalls("oreGuard"), uploads);
    failOnServer("getAllRecord", "");
    closeTop("closeBtn");
    waitUntil([this] { return guardOnServer().back() == kNumber; });
}

TEST_F(GoldMine, TheTeamThatIsShownDefendsAlsoAfterASecondFetch) {
    enterMines({"odo"});
    skipTime(6);
    visit("Odo");
    tap(beside(textIn("player-head", "Rowan"), "ItemBox"));
    waitUntil([this] { return countCalls("oreInfo") == 3 && !isWaiting(); });
    closeTop("closeBtn");
    waitUntil([this] { return guardOnServer() == std::vector{1, -1, -1}; });
}

TEST_F(GoldMine, AHastyVisitorSeesTheMinesOfTheLastOneChosen) {
    enterMines({"odo", "mira"});
    failOnServer("oreInfo", "slow:1");
    for (const char* name : {"Odo", "Mira"}) tapHastily(beside(textIn("player-head", name), "ItemBox"));
    expectText("Owner: Mira");
    waitFor("mine1");
    EXPECT_TRUE(sees("Owner: Mira"));
}

TEST_F(GoldMine, AFailedReportIsSentAgainAndPaysOnce) {
    enterMines({"mira"});
    const int before = copper();
    visit("Mira");
    failOnServer("oreGetStealReward", "1001:1");
    tap("mine1/work-btn");
    defeatEnemiesUntil([] { return topWindow<AlertViewUI>(); });
    tap("Confirm");
    leaveResult("200");
    EXPECT_EQ(copper(), before + 200);
    EXPECT_EQ(onServer()["copper"].asInt(), before + 200);
}

TEST_F(GoldMine, AWinThatTheServerRefusesIsNoVictory) {
    enterMines({"mira"});
    const int before = copper();
    visit("Mira");
    failOnServer("oreGetStealReward", "1001");
    tap("mine1/work-btn");
    defeatEnemiesUntil([] { return topWindow<AlertViewUI>(); });
    tap("Give up");
    waitForMines();
    EXPECT_TRUE(sees("Owner: Mira"));
    EXPECT_EQ(copper(), before);
}

TEST_F(GoldMine, OthersActWhileThePlayerLooks) {
    for (const int mine : {1, 2}) callAs(kOther, "oreMining", {{"ore_id", mine}});
    callAs(kOther, "oreGuard", {{"guard_list", ValueList{2, -1, -1}}});
    for (const char* account : {kOther, "odo"}) callAs(kVeteran, "addFriend", {{"to_ac", account}});
    skipShift("2");
    enterMines({});
    visit("Odo");
    changeOnServer([](Value& player) { player["ore"]["info"]["1"]["be_steal_times"] = 99; }, "odo");
    tap("mine1/work-btn");
    expectText("nothing is left");
    waitUntil([this] { return !canTap("mine1/work-btn"); });

    // A friend no more, in the middle of a raid.
    visit("Hazel");
    tap("mine1/work-btn");
    waitForFight();
    ASSERT_EQ(callAs(kOther, "delFriend", {{"to_ac", kVeteran}}), "done");
    ChatService::instance().deliverFromPlayer(kOther, control({{"c", "d"}}));
    win("200");
    EXPECT_FALSE(sees("Owner: Hazel"));
    EXPECT_TRUE(isShown("mine1/desc-label"));

    tap("mine1/work-btn");
    callAs("odo", "delFriend", {{"to_ac", kVeteran}});
    tap(beside(textIn("ChooseWorkerLayer", "Odo"), "hire-btn"));
    tap("confirmBtn");
    expectText("no longer your friend");
}

TEST_F(GoldMine, AMembersNameIsNoMarkup) {
    const std::string name = "[picture=x.png]H";
    changeOnServer([&](Value& player) { player["recordName"] = name; }, "other");
    foundOtters({kOther});
    callAs(kOther, "guildDonate", {{"type", 0}});
    enterMines({kOther});
    visit(name);
    tap("logBtn");
    tap("mine1/work-btn");
    for (const char* button : {"hire-btn", "fight-btn"}) {
        tap(beside(textIn("ChooseWorkerLayer", name), button));
        EXPECT_NE(textOf(topWindow<ConfirmNoticeLayer>()).find(name), std::string::npos) << button;
        closeTop("closeBtn");
    }
    closeTop("closeBtn");
    closeTop("closeBtn");
    enterYard();
    openTabBy("donateImgBtn");
    tap("log-btn");
    EXPECT_EQ(textOf("log-richlabel"), name);
}

TEST_F(GoldMine, ForcesAMemberToWorkAndIsBeatenByAnother) {
    foundOtters({"juno", "pike"});
    // Nobody stands first, and the last one is no longer the player's.
    enterMines({}, [](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{-1, 3, 99}; });
    force("mine1", "Juno");
    waitForFight();
    EXPECT_EQ(record().getCurRoleIds(StageType::Arena).at(0), 3);
    EXPECT_TRUE(StageGlobalInfoManager::ensure()->getRaidTmDataMap().empty());
    win("now works the mine");
    EXPECT_TRUE(isShown("mine1/time-label") && sees("Yield: 3000"));

    force("mine2", "Pike");
    lose();
    tap("mine2/work-btn");
    tap("head-btns-node/2");
    look("beaten off");
    EXPECT_FALSE(canTap(beside("Pike", "fight-btn")) || canTap(beside("Pike", "hire-btn")));
    EXPECT_TRUE(canTap(beside("Juno", "fight-btn")));
}

TEST_F(GoldMine, StealsAtOnceFromTheUnguardedAndByBattleFromTheGuarded) {
    enterMines({"mira"});
    const int before = copper();
    tap("placeholder");
    scrollTo("Torin", "AddFriendLayer/content-listview");
    tap(beside("Torin", "add-btn"));
    tap("Confirm");
    tap("close-bwl");
    visit("Torin");
    tap("mine1/work-btn");
    waitUntil([&] { return copper() == before + 200; });
    EXPECT_FALSE(canTap("mine1/work-btn"));
    EXPECT_TRUE(sees("Steals left today: 4"));

    visit("Mira");
    look("guarded mines");
    EXPECT_EQ(mines().getDefendDatas("mira")[0].info_id, "MASTER_1");
    tap("mine2/work-btn");
    lose();
    EXPECT_TRUE(sees("Owner: Mira") && sees("Steals left today: 3"));
    tap("mine2/work-btn");
    win("400");
    EXPECT_EQ(copper(), before + 600);
    EXPECT_EQ(onServer()["copper"].asInt(), before + 600);
    EXPECT_FALSE(canTap("mine2/work-btn"));

    tap("logBtn");
    tap("logBtn");
    expectText("You robbed Torin of 200");
    EXPECT_TRUE(sees("beaten back by Mira") && sees("You robbed Mira of 400"));
    look("mine log");
}

TEST_F(GoldMine, TheNextMorningsStealsAreThereWithoutGoingHome) {
    enterMines({"torin"});
    visit("Torin");
    tap("mine1/work-btn");
    expectText("Steals left today: 4");
    skipDays(1);
    expectText("Steals left today: 5");
}

TEST_F(GoldMine, ARaidBeginsThoughANewRecordHasCome) {
    enterMines({"mira"});
    visit("Mira");
    bringNewRecord();
    tap("mine2/work-btn");
    win("400");
}

TEST_F(GoldMine, AnotherPlayerHarvestsInTimeOrFindsTheLoss) {
    changeOnServer([](Value& player) { player["recordName"] = "[picture=x.png]R"; }, "veteran");
    for (const int mine : {1, 2}) callAs(kOther, "oreMining", {{"ore_id", mine}});
    callAs(kOther, "oreGuard", {{"guard_list", ValueList{2, -1, -1}}});
    skipShift("2");
    enterMines({kOther});
    const int before = copper();
    visit("Hazel");
    tap("mine1/work-btn");
    waitForFight();
    ASSERT_EQ(callAs(kOther, "oreHarvest", {{"ore_id", 1}}), "done");
    win("harvested meanwhile");
    EXPECT_EQ(copper(), before);
    EXPECT_TRUE(isShown("mine1/desc-label"));

    tap("mine2/work-btn");
    win("400");
    reopenAs("other");
    look("robbed");
    EXPECT_TRUE(sees("Stolen: 400"));
    const int own = copper();
    tap("mine2/work-btn");
    waitUntil([&] { return copper() == own + 3600; });
    tap("logBtn");
    expectText("[picture=x.png]R stole 400");
}

}  // namespace Orvanta
