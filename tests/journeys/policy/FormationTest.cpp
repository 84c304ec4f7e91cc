#include "battle/world/drama/DramaManager.h"
#include "core/windows/PicRuleUI.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/shop/offers/notices/NoExpSkipLayer.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/policy/FormationJourney.h"
#include "journeys/support/NewRecords.h"
#include "journeys/support/WaysOut.h"
#include "record/addGain.h"
#include "record/commitPendingChanges.h"
#include "server/ServerSession.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

class Formation : public FormationJourney {
protected:
    int blinkingLines() {
        return static_cast<int>(std::ranges::count_if(boardNode().getLines(), [](const PolicyLine& line) {
            return line.picture->getNumberOfRunningActions() > 0;
        }));
    }

    // Only the older menu and the advice before a fight have a button that carries it.
    static bool hasRedDot() { return hasNotice("notice_policy"); }
};

TEST_F(Formation, PiecesArePutMovedSwappedAndRemovedAndTheBonusesStay) {
    enter();
    const int power = teamPower();
    open();
    EXPECT_EQ(board(), (Board{{0, kLeader}}));
    EXPECT_EQ(std::pair(isLocked(2), isLocked(3)), std::pair(false, true));
    look("empty");
    tap("btnNote");
    wait(1.5f);
    look("rules");
    tapAt({568, 320});

    put(1, "Crane sign");
    EXPECT_EQ(blinkingLines(), 0);
    put(1, "Tiger sign");
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTiger}}));
    EXPECT_EQ(blinkingLines(), 1);
    EXPECT_EQ(textOf("d_num1"), "Attack+1%");
    put(2, "Tiger sign");
    EXPECT_EQ(board(), (Board{{0, kLeader}, {2, kTiger}}));
    EXPECT_EQ(textOf("d_num1"), "Attack+0%");
    EXPECT_EQ(textOf("d_num2"), "Defence+2%");
    put(1, "Serpent sign");
    put(2, "Serpent sign");
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTiger}, {2, kSerpent}}));
    look("side list");
    tap("deleteBtnNode");
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTiger}}));

    EXPECT_EQ(numberOf("atkLabel"), 0);
    tap("closeBtnNode");
    wait(1);
    const int attack = numberOf("atkLabel");
    EXPECT_GT(attack, 42);
    const int raised = teamPower();
    EXPECT_GT(raised, power);
    look("bonuses");
    close();

    logInAgain();
    open();
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTiger}}));
    EXPECT_EQ(std::pair(numberOf("atkLabel"), teamPower()), std::pair(attack, raised));
}

TEST_F(Formation, PiecesStayWhereTheyWerePutWhileThePhoneSlept) {
    enter();
    open();
    put(1, "Tiger sign");
    tap("closeBtnNode");
    wait(1);
    put(2, "Serpent sign");
    skipTime(400);
    wait(2);
    const Board expected{{0, kLeader}, {1, kTiger}, {2, kSerpent}};
    EXPECT_EQ(board(), expected);
    close();
    logInAgain();
    open();
    EXPECT_EQ(board(), expected);
}

// Else it would be shown until the next login, and gone then.
TEST_F(Formation, APieceThatTheServerRefusesLeavesTheBoard) {
    enter();
    open();
    failOnServer("updateCharPolicyMapDataV3", "1001:1");
    put(1, "Tiger sign");
    tap("closeBtnNode");
    tap("Confirm");
    waitUntil([this] { return board() == Board{{0, kLeader}}; });
    close();
    open();
    EXPECT_EQ(board(), (Board{{0, kLeader}}));
}

// Puts up a piece of which the server may have heard or not.
class LostUpload : public Formation, public testing::WithParamInterface<const char*> {
protected:
    void putUpInVain() {
        enter();
        open();
        put(1, "Tiger sign");
        failOnServer("updateCharPolicyMapDataV3", GetParam());
        tap("closeBtnNode");
        tap("Confirm");
    }
};

class LateFormation : public LostUpload {};

TEST_P(LateFormation, GoesAgainWithWhateverComesNext) {
    putUpInVain();
    close();
    tap("Confirm");
    failOnServer("updateCharPolicyMapDataV3", "");
    tap("questBtn");
    goHome();
    logInAgain();
    open();
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTiger}}));
}

INSTANTIATE_TEST_SUITE_P(Each, LateFormation, testing::Values("0002", "badRange"));

class TakenOffAgain : public LostUpload {};

TEST_P(TakenOffAgain, APieceStaysOffWhateverRecordComesBeforeTheWindowCloses) {
    putUpInVain();
    failOnServer("updateCharPolicyMapDataV3", "");
    tapSlot(1);
    tap("deleteBtnNode");
    bringNewRecord();
    const Board expected{{0, kLeader}};
    EXPECT_EQ(board(), expected);
    tap("closeBtnNode");
    close();
    EXPECT_EQ(policy().m_policyMaps[0], expected);
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], expected);
}

INSTANTIATE_TEST_SUITE_P(Each, TakenOffAgain, testing::Values("badRange:1", "cutOff:1"));

TEST_F(Formation, ALateOneWaitsAtTheTitleForTheNextLogin) {
    enter();
    open();
    put(1, "Tiger sign");
    failOnServer("updateCharPolicyMapDataV3", "badRange");
    tap("closeBtnNode");
    tap("Confirm");
    logOut();
    failOnServer("updateCharPolicyMapDataV3", "");
    const int uploads = countCalls("updateCharPolicyMapDataV3");
    serverSession().uploadCacheWebserversOper([](bool) {});
    wait(1);
    EXPECT_EQ(countCalls("updateCharPolicyMapDataV3"), uploads);
    logIn();
    waitForTown();
    EXPECT_EQ(policy().m_policyMaps[0], (Board{{0, kLeader}, {1, kTiger}}));
}

// In a game that is killed before the server has heard of it.
class UnheardFormation : public Formation {
protected:
    void SetUp() override {
        Formation::SetUp();
        inEarlierRun([this] {
            enter();
            open();
            failOnServer("updateCharPolicyMapDataV3", "badRange");
            put(1, "Tiger sign");
            tap("closeBtnNode");
            tap("Confirm");
        });
    }
    void expectAfterLogin(const Board& expected) {
        enterAs("veteran");
        waitForTown();
        open();
        EXPECT_EQ(board(), expected);
        close();
        logInAgain();
        open();
        EXPECT_EQ(board(), expected);
    }
};

TEST_F(UnheardFormation, StandsAtTheNextLogin) {
    expectAfterLogin({{0, kLeader}, {1, kTiger}});
}

TEST_F(UnheardFormation, StandsAtTheNextLoginThoughAnotherPlayersIsAnsweredOnTheWayThere) {
    bringHazel();
    enterAs("other");
    waitForTown();
    open();
    failOnServer("updateCharPolicyMapDataV3", "slow:1");
    failOnServer("loginServer", "slow:1");
    tapHastily("PolicyUILayerV3/closeBtn");
    changeAccount("veteran");
    const Board expected{{0, kLeader}, {1, kTiger}};
    EXPECT_EQ(policy().m_policyMaps[0], expected);
    wait(2);
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], expected);
}

TEST_F(UnheardFormation, GivesWayToWhatAnotherPhoneHasPutSince) {
    changeOnServer(
        [](Value& player) {
            player["policy"]["policy_maps"] =
                ValueList{ValueMap{{"0", kLeader}, {"2", kSerpent}}, ValueMap(), ValueMap()};
        },
        "veteran");
    expectAfterLogin({{0, kLeader}, {2, kSerpent}});
}

TEST_F(Formation, TheListEndsInALinkToTheCollectionAndShowsWhatComesFromThere) {
    enter([](Value& player) { player["policyEntMap"] = ValueMap(); });
    open();
    tapSlot(1);
    tap("charListView/touch-btn");
    waitForWindow<EntHandbookUI>();
    RecordHelper::getInstance()->createPolicyRole("POLICY_Pine");
    commitPendingChanges();
    tap("close-btn");
    tap("Pine sign");
    EXPECT_EQ(board().size(), 2u);
}

TEST_F(Formation, EachPositionHasItsOwnBoardAndItsOwnPieces) {
    enter([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{kLeader, kSecond, -1}; });
    open();
    put(1, "Tiger sign");
    tap("closeBtnNode");
    tap("char-choose-node/roleNode2");
    EXPECT_EQ(board(), (Board{{0, kSecond}}));
    put(1, "Tortoise sign");
    EXPECT_FALSE(isShown("Tiger sign"));
    EXPECT_EQ(numberOf("num4"), 1);
    tap("closeBtnNode");

    // The two swap places, whichever of them is changed.
    tap("char-choose-node/changeBtn1");
    tap(beside("charListView", "Old Wen"));
    tap("returnBtn");
    wait(1);
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTortoise}}));
    EXPECT_EQ(blinkingLines(), 0);
    close();

    logInAgain();
    open();
    EXPECT_EQ(board(), (Board{{0, kSecond}, {1, kTiger}}));
    tap("char-choose-node/roleNode2");
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTortoise}}));
}

TEST_F(Formation, ANewRecordLeavesTheBoardOfTheChosenHeroOpen) {
    enter([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{kLeader, kSecond, -1}; });
    open();
    tap("char-choose-node/roleNode2");
    bringNews();
    put(1, "Tiger sign");
    EXPECT_EQ(board(), (Board{{0, kSecond}, {1, kTiger}}));
}

TEST_F(Formation, APieceOutlivesARecordThatComesBeforeTheListCloses) {
    enter([](Value& player) { player["policy"]["policy_maps"] = ValueList{ValueMap{{"2", kMoon}}}; });
    open();
    put(1, "Tiger sign");
    bringNewRecord();
    tap("closeBtnNode");
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], (Board{{0, kLeader}, {1, kTiger}, {2, kMoon}}));
}

TEST_F(Formation, APieceStaysOnItsBoardWhateverNumberTheServerGivesIt) {
    constexpr int kNumber = 112;
    enter();
    open();
    put(1, "Tiger sign");
    changeOnServer([](Value& player) {
        ValueMap pieces = player["policyEntMap"].asMap();
        auto tiger = pieces.extract(std::to_string(kTiger));
        tiger.key() = std::to_string(kNumber);
        tiger.mapped()["id"] = kNumber;
        pieces.insert(std::move(tiger));
        player["policyEntMap"] = pieces;
    });
    bringNewRecord();
    close();
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], (Board{{0, kLeader}, {1, kNumber}}));
}

// The game has numbered it by itself, and its number may be another piece's on the server.
TEST_F(Formation, ANewPieceReachesTheServerOnceTheRecordHasToldItsNumber) {
    static constexpr int kNumber = 112;
    enter();
    failOnServer("getAllRecord", "0002");
    changeOnServer([](Value& player) {
        player["policyEntMap"]["112"] = ValueMap{{"id", kNumber}, {"infoId", "POLICY_Pine"}};
    });
    addGain(ItemType::PolicyRole, "POLICY_Pine", 1);
    open();
    put(1, "Pine sign");
    tap("closeBtnNode");
    wait(1);
    failOnServer("getAllRecord", "");
    close();
    waitUntil([] { return policy().m_policyMaps[0] == Board{{0, kLeader}, {1, kNumber}}; });
    wait(2);
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], (Board{{0, kLeader}, {1, kNumber}}));
}

TEST_F(Formation, ANewPieceIsPutUpUnderItsNumberThoughTheRecordComesWhileTheListIsOpen) {
    static constexpr int kNumber = 112;
    enter();
    open();
    setLatency([] { return 6; });
    changeOnServer([](Value& player) {
        player["policyEntMap"]["112"] = ValueMap{{"id", kNumber}, {"infoId", "POLICY_Pine"}};
    });
    addGain(ItemType::PolicyRole, "POLICY_Pine", 1);
    tapSlot(1);
    scrollTo("Pine sign", "charListView");
    wait(6);
    setLatency(nullptr);
    put(1, "Pine sign");
    const Board expected{{0, kLeader}, {1, kNumber}};
    EXPECT_EQ(board(), expected);
    tap("closeBtnNode");
    close();
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], expected);
}

TEST_F(Formation, ANewPieceStaysOnItsBoardWhenTheGameIsKilledBeforeTheRecordTellsItsNumber) {
    static constexpr int kNumber = 112;
    inEarlierRun([this] {
        enter();
        failOnServer("getAllRecord", "0002");
        changeOnServer([](Value& player) {
            player["policyEntMap"]["112"] = ValueMap{{"id", kNumber}, {"infoId", "POLICY_Pine"}};
        });
        addGain(ItemType::PolicyRole, "POLICY_Pine", 1);
        open();
        put(1, "Pine sign");
        tap("closeBtnNode");
        wait(1);
    });
    const Board expected{{0, kLeader}, {1, kNumber}};
    enterAs("veteran");
    waitForTown();
    EXPECT_EQ(policy().m_policyMaps[0], expected);
    wait(2);
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], expected);
}

TEST_F(Formation, AutoPutGoesOnFromTheBoardAsItStands) {
    enter();
    open();
    put(2, "Tiger sign");
    tap("closeBtnNode");
    tap("autoPut");
    // The tiger would match above the centre too, but it lies already; the moon is the next to match on its
    // slot.
    const Board expected{{0, kLeader}, {1, kSerpent}, {2, kMoon}};
    EXPECT_EQ(board(), expected);
    wait(1);
    look("auto put");
    logInAgain();
    open();
    EXPECT_EQ(board(), expected);
}

TEST_F(Formation, SlotsAreBoughtInTheirOrderAndStayOpen) {
    enter([](Value& player) {
        player["gold"] = 199;
        player["policy"]["policy_info"] = ValueList();
    });
    const int copper = record().m_saveCopper;
    open();
    tapSlot(2);
    EXPECT_FALSE(isLocked(2));
    tapSlot(8);
    EXPECT_TRUE(sees("An earlier slot"));
    tap("OK");

    failOnServer("buyPolicySlot", "1026");
    for (const bool isRefused : {true, false}) {
        tapSlot(4);
        look("price");
        tap("RandomShopConfirmLayer/confirmBtn");
        wait(3);
        EXPECT_EQ(std::pair(isLocked(4), record().m_saveCopper),
                  std::pair(isRefused, copper - (isRefused ? 0 : 30000)));
        failOnServer("buyPolicySlot", "");
    }

    const int calls = countCalls("buyPolicySlot");
    tapSlot(8);
    tap("RandomShopConfirmLayer/confirmBtn");
    look("shortage");
    EXPECT_EQ(countCalls("buyPolicySlot"), calls);
    EXPECT_FALSE(topWindow<PolicyLayerV3>());

    logInWith([](Value& player) { player["gold"] = 250; });
    open();
    tapSlot(8);
    tap("RandomShopConfirmLayer/confirmBtn");
    EXPECT_EQ(gold(), 50);
    logInAgain();
    open();
    EXPECT_FALSE(isLocked(2) || isLocked(4) || isLocked(8));
    EXPECT_EQ(std::pair(gold(), record().m_saveCopper), std::pair(50, copper - 30000));
}

TEST_F(Formation, TheHintsOfClosedSlotsLeadWhereTheyOpen) {
    enter([](Value& player) { player["vipLev"] = 3; });
    for (auto [slot, words] : {std::pair{5, "5 characters"}, {6, "8 formation pieces"}}) {
        open();
        tapSlot(slot);
        EXPECT_TRUE(sees(words));
        tap("fight-btn");
        waitForWindow<EntHandbookUI>();
        ModuleUI::popWindow();
    }
    open();
    tapSlot(7);
    EXPECT_TRUE(sees("VIP 5"));
    tap("fight-btn");
    EXPECT_TRUE(topWindow<ShopLayer>());
    ModuleUI::popWindow();
    tap("GotoChargeLyaer/closeBtn");

    tapSlot(3);
    EXPECT_TRUE(sees("Win stage 12"));
    tap("fight-btn");
    waitUntil([] { return !MainTownScene::getHost(); });
}

TEST_F(Formation, TheLevelHintLeadsToTheMissionsAndTheTrials) {
    enter([](Value& player) {
        player["teamLevel"] = 7;
        player["policy"]["policy_info"] = ValueList();
    });
    open();
    tapSlot(2);
    EXPECT_TRUE(sees("team level 8"));
    tap("skipBuyBtn");
    waitUntil([] { return topWindow() && !topWindow<PolicyLayerV3>() && !topWindow<NoExpSkipLayer>(); });
    wait(1);
    ModuleUI::popWindow();

    open();
    failOnServer("genRandomStageName", "1001");
    tapSlot(2);
    tap("skipExpStageBtn");
    failOnServer("genRandomStageName", "");
    tapSlot(2);
    tap("skipExpStageBtn");
    waitUntil([] { return !topWindow<PolicyLayerV3>(); });
}

TEST_F(Formation, TheRedDotStaysUntilEveryOpenSlotIsFilled) {
    enter();
    EXPECT_TRUE(hasRedDot());
    for (auto [slot, piece] : {std::pair{1, "Tiger sign"}, {2, "Crane sign"}}) {
        open();
        put(slot, piece);
        tap("closeBtnNode");
        close();
        EXPECT_EQ(hasRedDot(), slot == 1);
    }
    logInAgain();
    EXPECT_FALSE(hasRedDot());
}

TEST_F(Formation, TheTutorialIsFollowedToItsEnd) {
    enter([](Value& player) {
        player["guideStatusMap"] = ValueMap();
        for (const char* done :
             {"guide_out_1", "guide_out_name", "guide_out_talent", "guide_out_2", "guide_out_gacha",
              "guide_out_dhamma1", "guide_out_reinforce", "guide_out_unlock"})
            player["guideStatusMap"][done] = true;
        setBack(player, 5, 6);
    });
    for (const char* target : {"policyDoor", "policyNodeRoot/slot1/charBtn", "closeBtnNode", "autoPut",
                               "PolicyUILayerV3/closeBtn"}) {
        waitUntil([] { return MainTownScene::getSelf()->m_guideFinishCallback != nullptr; });
        wait(0.6f);
        look("pointer");
        tap(target);
    }
    waitUntil([] { return !DramaManager::getGlobalDramaManager()->isDramaPlaying(); });
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_policy"));
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0].size(), 3u);
}

TEST_F(Formation, AnotherPlayerGetsNothingOfTheFormerOnesBoards) {
    enter();
    open();
    put(1, "Tiger sign");
    tap("closeBtnNode");
    changeAccount("player2");
    EXPECT_EQ(policy().getPolicyProps(0).atk, 0);
    PolicyLayerV3::getInstance()->showAsync(
        [](PolicyLayerV3* window) { showWindow(window)->refreshWhenOpen(); });
    EXPECT_EQ(board(), (Board{{0, kLeader}}));
    EXPECT_TRUE(isLocked(2));
    ModuleUI::popWindow();
    wait(1);
    EXPECT_EQ(onServer()["policy"]["policy_maps"].asList().at(0).asMap().size(), 1u);
}

TEST_F(Formation, WithoutAChartThereIsNoBoardAndTheWindowCloses) {
    enter();
    record().m_policyDataMap.clear();
    open();
    EXPECT_FALSE(isShown("policyMapNode"));
    tap("autoPut");
    close();
    EXPECT_FALSE(topWindow());
}

}  // namespace

}  // namespace Orvanta
