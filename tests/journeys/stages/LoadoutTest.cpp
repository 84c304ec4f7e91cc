#include "battle/ui/controls/OperateLayer.h"
#include "journeys/support/Road.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// What a player takes along into a stage: an aid and an item.
class Loadout : public Journey {
protected:
    void openStage() {
        enterAfterStage(9, [](Value& player) { player["itemMap"]["Consumables_tea"] = 2; });
        openMap();
        tapStage("stage2");
    }

    void beginFight() {
        tap("fightBtn");
        waitForBattle();
        sitThroughDramas();
    }
};

TEST_F(Loadout, AnItemIsUsedOnceAndGoneWithTheWin) {
    openStage();
    takeAlong("Consumables_tea");
    look("chosen");
    beginFight();
    tap("ItemBtn");
    EXPECT_FALSE(isShown("ItemBtn"));
    EXPECT_EQ(stageSession().m_itemUses, 1);
    waitFor("Stronger attacks");
    winTheBattle();
    tap("toMapBtn");
    waitForMap();
    EXPECT_EQ(countOf("Consumables_tea"), 1);
    expectAgreementWithServer();
}

TEST_F(Loadout, AnItemOfALostFightComesBackLikeAllThatItBrought) {
    openStage();
    takeAlong("Consumables_tea");
    beginFight();
    tap("ItemBtn");
    hero().setCurHp(-1);
    waitFor("tipsLabel");
    wait(1.5f);
    tapAt({100, 320});
    waitForMap();
    EXPECT_EQ(countOf("Consumables_tea"), 2);
    expectAgreementWithServer();
}

TEST_F(Loadout, AnItemThatAnotherPhoneHasUsedUpIsNotTakenAlong) {
    openStage();
    takeAlong("Consumables_tea");
    changeOnServer([](Value& player) { player["itemMap"]["Consumables_tea"] = 0; });
    skipTime(3600);
    wait(5);
    beginFight();
    EXPECT_FALSE(isShown("ItemBtn"));
}

TEST_F(Loadout, AnItemThatTwoPhonesUseIsGoneOnce) {
    openStage();
    takeAlong("Consumables_tea");
    beginFight();
    changeOnServer([](Value& player) { player["itemMap"]["Consumables_tea"] = 0; });
    tap("ItemBtn");
    winTheBattle();
    EXPECT_EQ(onServer()["itemMap"]["Consumables_tea"].asInt(), 0);
}

TEST_F(Loadout, TheAidWhoJoinsAfterStage5IsPickedAndStandsBesideTheItem) {
    enterAfterStage(4, [](Value& player) { player["itemMap"]["Consumables_tea"] = 2; });
    openMap();
    play("stage5");
    tapStage("stage2");
    tap("aidBox");
    EXPECT_FALSE(isShown("aid_MASTER_1/work-sprite"));
    tap("aid_MASTER_1");
    look("aids");
    EXPECT_TRUE(isShown("aid_MASTER_1/work-sprite"));
    EXPECT_EQ(textOf("a1-node/nameLabelNode"), "Old Wen");
    tap("close-bwl");
    EXPECT_TRUE(sees("1/3"));
    takeAlong("Consumables_tea");
    look("stage window");

    beginFight();
    EXPECT_FLOAT_EQ(find("HelpBtn1").getPositionX() - find("ItemBtn").getPositionX(), 80);
    EXPECT_FALSE(isShown("HelpBtn2"));
    look("controls");
    tap("HelpBtn1");
    EXPECT_EQ(stageSession().m_assistSkillUses, 1);
    waitUntil([] { return !battle().getOperateLayer()->isAssistInField(); }, 40);
}

TEST_F(Loadout, AHerosOwnAidLeavesWhenHeLeads) {
    enterAfterStage(5, [](Value& player) {
        player["aidEntMap"]["50"] =
            ValueMap{{"infoId", "Aid_Archer"}, {"id", 50}, {"skillId", "Archer_Shot"}, {"relatedId", 3}};
        player["curAidId"] = ValueList{50, -1, -1};
    });
    openMap();
    tapStage("stage2");
    EXPECT_TRUE(sees("1/3"));
    tap("roleNode1");
    tap(beside("charListView", "Bram"));
    tap("returnBtn");
    EXPECT_TRUE(sees("0/3"));
    tap("roleNode2");
    tap("CharListItem1");
    tap("returnBtn");
    EXPECT_TRUE(sees("0/3"));
    beginFight();
    EXPECT_EQ(hero().getCharInstanceId(), 3);
    EXPECT_FALSE(isShown("HelpBtn1"));
}

class ChosenAid : public Loadout {
protected:
    static constexpr int kArcher = 50, kSentry = 51;

    void openMapWithAids() {
        enterAfterStage(5, [](Value& player) {
            player["aidEntMap"] = ValueMap{{"50", ValueMap{{"infoId", "Aid_Archer"}, {"id", kArcher}}},
                                           {"51", ValueMap{{"infoId", "Aid_Sentry"}, {"id", kSentry}}}};
        });
        openMap();
    }
    void choose(const char* aid) {
        tapStage("stage2");
        tap("aidBox");
        tap(aid);
        tap("close-bwl");
    }
    void leaveStage() {
        tap(beside("titleName", "closeBtn"));
        wait(1);
    }
};

TEST_F(ChosenAid, StaysThoughNobodyFights) {
    openMapWithAids();
    choose("Aid_Archer");
    leaveStage();
    logInAgain();
    EXPECT_EQ(record().getCurAidId(0), kArcher);
}

TEST_F(ChosenAid, StrengthensTheTeamInTheVeryNextFight) {
    constexpr int kArchersAttack = 20;
    openMapWithAids();
    const int attack = record().getCurRoleData(StageType::Normal, 0)->m_totalAtk;
    choose("Aid_Archer");
    beginFight();
    EXPECT_EQ(hero().getAttackProperty().getProperty(), attack + kArchersAttack);
}

TEST_F(ChosenAid, FightsThoughTheServerRefusesTheFormation) {
    openMapWithAids();
    choose("Aid_Archer");
    failOnServer("updateCharPolicyMapDataV3", "1001");
    beginFight();
    EXPECT_TRUE(isShown("HelpBtn1"));
    EXPECT_EQ(record().getCurAidId(0), kArcher);
}

// The server has heard of another one since, by the way into a battle.
TEST_F(ChosenAid, StaysThoughItsUploadWasLostBehindABattleAndTheGameKilled) {
    inEarlierRun([this] {
        openMapWithAids();
        choose("Aid_Archer");
        beginFight();
        winTheBattle();
        tap("toMapBtn");
        waitForMap();
        failOnServer("updateCharPolicyMapDataV3", "badRange");
        choose("Aid_Sentry");
        leaveStage();
    });
    enterAs("veteran");
    EXPECT_EQ(record().getCurAidId(0), kSentry);
}

TEST_F(Loadout, TheAidOfAnOldRecordIsStillThere) {
    enterAfterStage(5, [](Value& player) {
        player["aidEntMap"]["50"] = ValueMap{{"infoId", "AID_MASTER_1"}, {"id", 50}};
    });
    openMap();
    tapStage("stage2");
    tap("aidBox");
    tap("aid_MASTER_1");
    EXPECT_EQ(record().getCurAidId(0), 50);
}

}  // namespace
}  // namespace Orvanta
