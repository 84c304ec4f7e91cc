#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "journeys/pvp/GuardedField.h"
#include "journeys/support/Town.h"
#include "modes/pvp/arena/ChooseOppUI.h"
#include "modes/pvp/arena/PvpMainScene.h"
#include "modes/pvp/arena/PvpRankItemNode.h"
#include "modes/pvp/arena/PvpRankUI.h"
#include "modes/pvp/arena/PvpResultLayer.h"
#include "modes/pvp/arena/RankRewardLayer.h"
#include "record/addGain.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/PvpResultData.h"
#include "server/WebServers.h"
#include "server/record/RecordWatch.h"
#include "stages/session/CurrentStage.h"
#include "testing/server/GameServer.h"
#include "testing/server/functions/pvp/ArenaLadder.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"

using namespace Orvanta;

namespace {

using Names = std::vector<std::string>;

constexpr int kLastRank = 61;
// After stage 9, which opens the arena.
constexpr int kLevelOnArrival = 3;

class Arena : public Journey {
protected:
    void enter(const Names& lineup = {"1", "2", "3"}, const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            ValueList ids;
            for (const std::string& id : lineup) ids.emplace_back(std::stoi(id));
            player["curRoleIdMap"]["0"]["roleIdList"] = ids;
            if (prepare) prepare(player);
        });
        walkIn();
    }

    void walkIn() {
        waitForTown();
        tapInWorld("pvpDoor");
        waitForArena();
    }

    void waitForArena() {
        waitUntil([this] {
            return isShown("Text_Rank") && director().events().areTouchesEnabled() && !isWaiting();
        });
        wait(0.2f);
    }

    void openOpponents() {
        tapAt(Screen::middleOf(find("fightArm")));
        waitUntil([] { return topWindow<ChooseOppUI>() && !isWaiting(); });
        wait(0.3f);
    }

    Names shownLineup() {
        Names names;
        for (const std::string slot : {"1", "2", "3"})
            names.push_back(isShown("fightCharNode_" + slot)
                                ? std::string(textOf("fightCharNode_" + slot + "/Text_CharId"))
                                : "");
        return names;
    }

    void pick(const std::string& button, const std::string& hero) {
        tap(button);
        tap(hero);
        tap("returnBtn");
    }

    void beginFight(const std::string& card) {
        tap(card + "/fightBtn");
        waitUntil(
            [] {
                return GameFrame::currentPlayer() && !GameFrame::currentWorld()->getEnemyObjSet().empty() &&
                       !GameFrame::s_pCurFrame->getIsLogicPaused();
            },
            30);
    }

    static void fell(const EntitySet& fighters) {
        for (EntityObject* fighter : fighters) fighter->setCurHp(-1);
    }

    // Against the best of those offered, without a battle.
    void winUnseen() {
        askWithoutWindows();
        record().m_pvpOppList.clear();
        WebServers::getPvpOppList(
            [](bool, const auto& opponents) {
                WebServers::commitPvpEndResult({opponents.at(0).recordId, 3, 0}, nullptr);
            },
            0);
        wait(0.5f);
    }

    // The nearest in rank, whom this team beats by itself.
    void winAgainstTheThird() {
        beginFight("FileNode_3");
        EXPECT_EQ(GameFrame::currentPlayer()->getEntId(), "MASTER_1");
        EXPECT_EQ(GameFrame::currentWorld()->getSelfObjSet().size(), 2u);
        EXPECT_EQ(GameFrame::currentWorld()->getEnemyObjSet().size(), 1u);
        wait(2);
        look("fight");
        waitUntil([] { return topWindow<RankRewardLayer>(); }, 30);
    }

    void loseAgainstTheThird(int rank) {
        beginFight("FileNode_3");
        fell(GameFrame::currentWorld()->getSelfObjSet());
        waitForWindow<PvpResultLayer>();
        wait(2.5f);
        EXPECT_EQ(textOf("rankNumberText"), std::to_string(rank));
        look("defeat");
        tapAt({568, 100});
        waitForArena();
    }

    void expectLogOfLossAndWin(const std::string& beaten, int rank) {
        tap("recordBtn");
        waitFor(beaten);
        const ListView& log = find<ListView>("ListView");
        EXPECT_THAT(textOf(log.getItem(0)),
                    testing::AllOf(testing::HasSubstr("Lost"), testing::HasSubstr("Same rank")));
        EXPECT_THAT(textOf(log.getItem(1)), testing::HasSubstr("Up by " + std::to_string(kLastRank - rank)));
        look("log");
    }

    void buyOffTheCoolDown() {
        openOpponents();
        look("cool-down");
        tap("FileNode_1/fightBtn");
        EXPECT_EQ(countCalls("getOppCharMap"), 1);
        tapHastily("refreshBtn");
        tapAt(Screen::middleOf(find("refreshBtn/Button")));
        wait(0.5f);
        EXPECT_FALSE(isShown("cdTimeInfoText"));
    }
};

TEST_F(Arena, TheLineupIsFilledSwappedAndKept) {
    enter({"-1", "-1", "1"}, [](Value& player) { player["fragmentMap"]["Fragment_Girl_by"] = 500; });
    EXPECT_EQ(numberOf("Text_Rank"), kLastRank);
    EXPECT_EQ(g_pvp_tmp_rank, kLastRank);
    look("arena");

    pick("unlockCharNode_2/pvpPaiBtn", "Ayla");
    EXPECT_EQ(shownLineup(), (Names{"", "Ayla", ""}));
    pick("unlockCharNode_1/pvpPaiBtn", "Old Wen");
    pick("fightCharNode_1/replaceBtn", "Ayla");
    EXPECT_EQ(shownLineup(), (Names{"Ayla", "Old Wen", ""}));
    pick("fightCharNode_1/replaceBtn", "Bram");
    const int uploads = countCalls("uploadPvpCharMap");
    pick("fightCharNode_2/replaceBtn", "Old Wen");
    EXPECT_EQ(countCalls("uploadPvpCharMap"), uploads);

    tap("unlockCharNode_3/pvpPaiBtn");
    scrollTo("Mei", "charListView");
    tap("Mei");
    tap("info-up-bwl");
    waitUntil([this] { return isShown("fightCharNode_3"); });

    logOut();
    EXPECT_EQ(g_pvp_tmp_rank, 0);
    logIn();
    walkIn();
    EXPECT_EQ(shownLineup(), (Names{"Bram", "Old Wen", "Mei"}));
    look("full team");

    tap("ruleBtn");
    EXPECT_TRUE(sees("Rank rewards"));
    tapAt({20, 20});
    tap("shopBtn");
    waitForWindow<RandomShopLayer>();
    expectAndClose("RandomShopLayer");
    tap("closeBtn");
    waitForTown();
}

TEST_F(Arena, AWinRaisesTheRankAndPaysOnceAndALossIsLogged) {
    enter({"-1", "2", "3"});
    tap("recordBtn");
    waitFor("pvpKongNode");
    tap("TheGrandLayer/closeBtn");
    const int coins = numberOf("MoneyNumberLabel"), gold = record().m_saveGold,
              copper = record().m_saveCopper;

    openOpponents();
    look("opponents");
    const int offered = numberOf("FileNode_3/rankNumberText");
    tap("refreshBtn");
    const int rank = numberOf("FileNode_3/rankNumberText");
    EXPECT_NE(rank, offered);
    EXPECT_EQ(record().m_saveCopper, copper - 500);
    const std::string beaten = textOf("FileNode_3/nameText");

    winAgainstTheThird();
    const int reward = numberOf("jiangLiLabel1");
    EXPECT_EQ(numberOf("qianRankLabel1"), kLastRank);
    wait(0.5f);
    look("best rank");
    tap("Confirm");
    wait(2.5f);
    EXPECT_EQ(numberOf("rankNumberText"), rank);
    const int won = numberOf("rewardNumberText");
    look("victory");
    tapAt({568, 100});
    tapAt({568, 100});
    waitForArena();
    EXPECT_EQ(numberOf("MoneyNumberLabel"), coins + won);
    EXPECT_EQ(record().m_saveGold, gold + reward);

    logInAgain();
    walkIn();
    EXPECT_EQ(numberOf("Text_Rank"), rank);
    EXPECT_EQ(numberOf("MoneyNumberLabel"), coins + won);
    EXPECT_EQ(record().m_saveGold, gold + reward);
    EXPECT_EQ(record().m_saveCopper, copper - 500);

    buyOffTheCoolDown();
    EXPECT_EQ(record().m_saveGold, gold + reward - 10);

    loseAgainstTheThird(rank);

    expectLogOfLossAndWin(beaten, rank);
}

TEST_F(Arena, WhoComesWithOneHeroBeatsTheWeakest) {
    enter({"1", "-1", "-1"}, [](Value& player) {
        player["teamLevel"] = player["characterEntMap"]["1"]["level"] = kLevelOnArrival;
    });
    openOpponents();
    beginFight("FileNode_3");
    waitUntil([] { return topWindow<RankRewardLayer>(); }, 60);
}

TEST_F(Arena, NobodyButTheRivalHasToFallAndNoDoorLeadsAway) {
    guardField(
        "stage_Arena",
        "<param id='VILLAGER_1' name='judge' posX='900' isCanBeAttack='no'/>"
        "<param id='VILLAGER_1' name='guest' posX='1900' campType='2'/>"
        "<param id='TRAP_SPIKES' name='spikes' posX='2000' posY='150' campType='2' isCanBeAttack='no'/>");
    enter();
    openOpponents();
    beginFight("FileNode_3");
    const GameWorld* arena = GameFrame::currentWorld();
    wait(2);
    EXPECT_EQ(GameFrame::currentWorld(), arena);
    GameFrame::currentWorld()->getEntityByName("pvpOppEnt")->setCurHp(-1);
    waitUntil([] { return topWindow<RankRewardLayer>(); });
}

TEST_F(Arena, RefusesAFightThatCannotBe) {
    // Alone above the player, with a hero whom his game doesn't know.
    changeOnServer(
        [](Value& player) {
            player["recordName"] = "[picture=x]Bo";
            player["characterEntMap"]["1"]["infoId"] = "NoSuchHero";
        },
        "bo");
    changeOnServer([](Value&) {}, "veteran");
    const ValueList ladder{onServer("bo")["record_id"], onServer("veteran")["record_id"]};
    actAs(kVeteran, [&](ServerCall& call) { call.shared()["arenaLadder"] = ladder; });
    enter({"1", "2", "3"}, [](Value& player) { player["copper"] = 0; });
    failOnServer("getOppCharMap", "1240:1");
    openOpponents();
    EXPECT_TRUE(sees("[picture=x]Bo"));
    EXPECT_FALSE(isShown("FileNode_2") || isShown("headIconNode_1"));
    tap("fightBtn");
    EXPECT_TRUE(sees("in a fight right now"));

    const int lists = countCalls("getOppList");
    tap("refreshBtn");
    EXPECT_EQ(countCalls("getOppList"), lists);
    ModuleUI::popWindowAtOnce();
    tap("closeBtn2");

    record().m_nextPvpCanEnterTime = static_cast<int>(now()) + 60;
    record().setSC_CurPvpEnterTimes(record().getSC_MaxPvpEnterTimes());
    openOpponents();
    EXPECT_TRUE(isShown("cdTimeInfoText"));
    skipTime(61);
    waitUntil([this] { return !isShown("cdTimeInfoText"); }, 3);
    tap("fightBtn");
    EXPECT_TRUE(sees("No fights are left"));
    EXPECT_EQ(countCalls("getOppCharMap"), 1);
}

TEST_F(Arena, HasItsFightsBackTheNextMorning) {
    enter({"1", "2", "3"}, [](Value& player) { player["curPvpEnterTimes"] = 99; });
    openOpponents();
    EXPECT_TRUE(sees("Fights left 0"));
    tap("fightBtn");
    EXPECT_TRUE(sees("No fights are left"));
    EXPECT_EQ(countCalls("getOppCharMap"), 0);
    skipDays(1);
    waitUntil([] { return record().getSC_CurPvpEnterTimes() == 0; });
    tap("fightBtn");
    EXPECT_EQ(countCalls("getOppCharMap"), 1);
}

TEST_F(Arena, AFightIsWatchedBelowTheHealthOfBothTeams) {
    enter({"1", "-1", "-1"});
    openOpponents();
    const std::string opponent = textOf("FileNode_3/nameText");
    beginFight("FileNode_3");
    OperateLayer& controls = *GameFrame::currentControls();
    EntityObject& hero = *GameFrame::currentPlayer();
    EXPECT_TRUE(hero.getAI());
    EXPECT_FALSE(controls.getEnableAllBtnClick());
    EXPECT_TRUE(isShown("selfNode1") && isShown("oppNode1"));
    EXPECT_FALSE(isShown("selfNode2") || isShown("oppNode2") || isShown("AttackBtn"));
    hero.setAI(nullptr);
    hero.setCurHp(hero.getHpProperty().getProperty() / 2);
    nextFrame();
    EXPECT_NEAR(find<LoadingBar>("selfNode1/loadingBar").getPercent(), 50, 2);
    EXPECT_FALSE(isShown("KilledIcon"));
    look("teams");

    // The other face of the controls, which no fight shows.
    controls.setVisible(false);
    OperateLayer* heads = OperateLayer::create();
    GameFrame::s_pCurFrame->addChild(heads);
    heads->initWithOperEnt(&hero);
    heads->setOtherSiderHeadIcon();
    EXPECT_TRUE(isShown("r_hp_strip/headIcon") && sees(opponent) && sees("Rowan"));
    EXPECT_FALSE(isShown("PauseBtn") || isShown("autoFightBtn") || heads->getIsShowHpStrip());
    look("opponent");
    heads->removeFromParent();
    controls.setVisible(true);

    hero.setCurHp(0);
    controls.updateArenaPvpInfo();
    EXPECT_TRUE(isShown("selfNode1/KilledIcon"));
}

TEST_F(Arena, AFightThatNobodyCanWinIsLostAtLast) {
    enter();
    openOpponents();
    beginFight("FileNode_3");
    GameFrame::currentWorld()->forEachEntity([](EntityObject& fighter) { fighter.setIsCanBeAttack(false); });
    stageSession().updateStageUseTime(590);
    wait(5);
    EXPECT_FALSE(GameFrame::s_pCurFrame->getIsPreEnd());
    waitUntil([] { return topWindow<PvpResultLayer>(); }, 30);
    wait(2.5f);
    EXPECT_EQ(textOf("rankNumberText"), std::to_string(kLastRank));
    tapAt({568, 100});
    waitForArena();
}

TEST_F(Arena, AFailedReportLeadsBackWithNothingChanged) {
    enter();
    const int coins = numberOf("MoneyNumberLabel");
    openOpponents();
    beginFight("FileNode_2");
    failOnServer("commitPvpResult", "1001");
    fell(GameFrame::currentWorld()->getEnemyObjSet());
    tap("Confirm");
    waitForArena();
    EXPECT_EQ(numberOf("Text_Rank"), kLastRank);
    EXPECT_EQ(numberOf("MoneyNumberLabel"), coins);
    EXPECT_FALSE(topWindow());

    for (const char* fault : {"1001:1", "emptyBody:1"}) {
        failOnServer("getSelfPvpRank", fault);
        tap("closeBtn");
        walkIn();
        tap("rankBtn");
        tap("recordBtn");
        EXPECT_TRUE(sees("No rank") && !topWindow());
    }
}

// The server takes whom it finds under that number for the main team's.
TEST_F(Arena, ANewHeroIsSentOnceTheRecordHasToldHisNumber) {
    static constexpr int kNumber = 77;
    enter({"1", "2", "-1"});
    failOnServer("getAllRecord", "0002");
    changeOnServer([](Value& player) {
        player["characterEntSn"] = kNumber;
        createCharacter(player, "GSWORD_1");
    });
    addGain(ItemType::PlayRole, "GSWORD_1", 1);
    const int uploads = countCalls("uploadPvpCharMap");
    pick("unlockCharNode_3/pvpPaiBtn", "Yuna");
    wait(1);
    EXPECT_EQ(countCalls("uploadPvpCharMap"), uploads);
    failOnServer("getAllRecord", "");
    openOpponents();
    EXPECT_EQ(onServer()["curRoleIdMap"]["0"]["roleIdList"].asList().at(2).asInt(), kNumber);
}

TEST_F(Arena, AFailedRequestIsToldAndLocksNothing) {
    enter({"1"}, [](Value& player) { player["nextPvpCanEnterTime"] = static_cast<int>(now()) + 3600; });
    const auto failOnce = [this](const char* function, const std::function<void()>& ask) {
        failOnServer(function, "1001:1");
        ask();
        tap("Confirm");
        waitUntil([] { return !isWaiting() && !topWindow<AlertViewUI>(); });
        wait(0.5f);
    };
    const auto tapFigure = [this] { tapAt(Screen::middleOf(find("fightArm"))); };

    failOnce("getFightLogMap", [this] { tap("recordBtn"); });
    EXPECT_FALSE(isShown("pvpKongNode"));
    tap("TheGrandLayer/closeBtn");
    wait(0.5f);
    failOnce("uploadPvpCharMap", tapFigure);
    EXPECT_FALSE(topWindow());
    failOnce("getOppList", tapFigure);
    EXPECT_FALSE(isShown("FileNode_1"));

    const int gold = record().m_saveGold;
    failOnce("clearPvpEnterCD", [this] { tap("refreshBtn"); });
    EXPECT_TRUE(isShown("cdTimeInfoText"));
    EXPECT_EQ(record().m_saveGold, gold);
    tap("refreshBtn");
    waitUntil([this] { return !isShown("cdTimeInfoText"); });
    const int copper = record().m_saveCopper;
    failOnce("getOppList", [this] { tap("refreshBtn"); });
    EXPECT_EQ(record().m_saveCopper, copper);
    tap("refreshBtn");
    waitUntil([this] { return isShown("FileNode_3"); });
    failOnce("getOppList", [this] { tap("refreshBtn"); });
    EXPECT_TRUE(isShown("FileNode_1") && isShown("FileNode_3"));
    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold - 10);
}

TEST_F(Arena, AFightCountsThoughTheRecordHasChangedMeanwhile) {
    enter();
    openOpponents();
    beginFight("FileNode_3");
    changeOnServer([](Value& player) { player["copper"] = player["copper"].asInt() + 5; });
    RecordWatch::getInstance()->noteUnheard();
    fell(GameFrame::currentWorld()->getEnemyObjSet());
    waitUntil([] { return topWindow<RankRewardLayer>(); }, 30);
    EXPECT_EQ(countCalls("commitPvpResult"), 1);
}

TEST_F(Arena, AFightWhoseReportComesLateCountsForTheDaysMission) {
    enter();
    openOpponents();
    beginFight("FileNode_3");
    failOnServer("commitPvpResult", "0002:1");
    fell(GameFrame::currentWorld()->getEnemyObjSet());
    tap("Confirm");
    waitForArena();
    tap("closeBtn");
    waitForTown();
    wait(2);
    EXPECT_EQ(countCalls("commitPvpResult"), 2);
    EXPECT_EQ(onServer()["dayMissionMap"]["arena"]["processCount"].asInt(), 1);
}

TEST_F(Arena, OtherOpponentsArePaidOnceWhenTheAnswerIsLost) {
    enter({"1"});
    server().setSilence(4);
    openOpponents();
    const int copper = record().m_saveCopper;
    failOnServer("getOppList", "silent:1");
    tap("refreshBtn");
    waitUntil([&] { return record().m_saveCopper != copper; }, 30);
    logInAgain();
    EXPECT_EQ(record().m_saveCopper, copper - 500);
}

TEST_F(Arena, AFewWinsLeadToTheTopOfTheLeaderboard) {
    enter();
    for (int wins = 0; wins < 3; ++wins) winUnseen();
    tap("closeBtn");
    walkIn();
    EXPECT_EQ(numberOf("Text_Rank"), 1);

    tap("rankBtn");
    ListView& board = find<ListView>("pvprankListView");
    waitUntil([&] { return board.getItem(49); });
    EXPECT_TRUE(sees("Your rank 1") && sees("Win rate 100%") && sees("Wins 3"));
    EXPECT_THAT(textOf(board.getItem(0)), testing::HasSubstr("Rowan"));
    EXPECT_EQ(Screen::findAll("medal").size(), 3u);
    look("leaderboard");
    topWindow<PvpRankUI>()->setSelfDataInfo({.rank = 201, .winNum = 2, .loseNum = 1});
    EXPECT_TRUE(sees("Rank 200+") && sees("Win rate 66%"));
    tap("ui_xButton");

    const int lists = countCalls("getOppList");
    openOpponents();
    EXPECT_TRUE(isShown("No1Node") && !isShown("FileNode_1"));
    EXPECT_EQ(find<ListView>("rewardListView").getItems().size(), 2u);
    EXPECT_EQ(countCalls("getOppList"), lists);
    look("first");
    // As after a new record.
    topWindow<ChooseOppUI>()->showFightsLeft();
    EXPECT_FALSE(find<ButtonWithLabel>("refreshBtn").getButton()->isEnabled());
    tap("closeBtn2");

    ConfigDataManager::getInstance()->m_pvpRewardList.clear();
    openOpponents();
    EXPECT_TRUE(isShown("No1Node"));
}

TEST_F(Arena, WhoIsFirstIsPaidForTheNightAndHasOpponentsTheNextMorning) {
    enter();
    actAs("juno", [](ServerCall& call) {
        ArenaLadder ladder(call);
        ladder.swap(1, ladder.rankOf(call.playerOf(kVeteran)["record_id"].asString()));
    });
    tap("closeBtn");
    walkIn();
    EXPECT_EQ(numberOf("Text_Rank"), 1);
    skipDays(1);
    waitUntil([this] { return numberOf("Text_Rank") == 8; });
    const Value mails = onServer()["mailDataMap"];
    EXPECT_EQ(std::ranges::count(mails.asMap(), Value("Copper_Coin:8000,Gold_Coin:8"),
                                 [](const auto& mail) { return memberOf(mail.second, "reward"); }),
              1);

    openOpponents();
    EXPECT_GT(numberOf("FileNode_1/rankNumberText"), 1) << "two fights lead to the top again";
    tap("refreshBtn");
    EXPECT_GT(numberOf("FileNode_1/rankNumberText"), 1);
}

}  // namespace
