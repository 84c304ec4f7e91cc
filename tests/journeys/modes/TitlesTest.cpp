#include "journeys/modes/HubJourney.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/PubBossResultUI.h"
#include "modes/pve/tower/TowerWin.h"

namespace Orvanta {

namespace {

// Those that a mode's battles earn, as soon as their words are true.
class EarnedTitle : public HubJourney {
protected:
    void expectOffered(const char* words) {
        tap("closeBtn");
        waitForTown();
        tapAt(Screen::middleOf(find("headNode")));
        tap("title-tab");
        scrollTo(beside(textWith(words), "btn"), "listView");
        EXPECT_EQ(textOf(beside(textWith(words), "btn")), "Take");
    }
};

TEST_F(EarnedTitle, ByTheTenthDuel) {
    enterStrong([](Value& player) { player["statistics_duelPassedTimes"] = 9; });
    openHub(PVE_LUNJIAN_TAB);
    tap(beside(textWith("second blow"), "selBtn"));
    tap("enterBtn");
    waitForBattle();
    winUntilHint();
    leaveResult();
    waitForHub();
    expectOffered("Win 10 duels");
}

TEST_F(EarnedTitle, ByTheFloorOfTheTowerThatItNames) {
    enterStrong([](Value& player) { climbTo(player, 19, 18, {{1, true, 1}, {-1, true, 1}, {-1, true, 1}}); });
    openHub(PVE_TOWER_TAG);
    EXPECT_TRUE(sees("Floor 20"));
    tap("ProjectNode_1");
    waitForTheStart();
    strikeAllDownUntil<TowerWin>();
    wait(7.5f);
    tap("rewardBoxBtn");
    waitForHub();
    expectOffered("Tower floor 20");
}

TEST_F(EarnedTitle, ByTheLastBlowAtTheWorldBoss) {
    enterStrong();
    openHub(PVE_BOSS_TAB);
    const int health = PubBossMgr::getInstance()->getStatusCache(kWorldBoss).cur_hp;
    EXPECT_EQ(callAs("juno", "startHitPubBoss", {{"type", kWorldBoss}}), "done");
    EXPECT_EQ(callAs("juno", "hitPubBoss", {{"type", kWorldBoss}, {"hit", health - 1}}), "done");
    tap("fight-bwl");
    waitForTheStart();
    fightUntil([] { return topWindow<PubBossResultUI>(); });
    wait(3);
    tapAt({568, 100});
    waitForHub();
    expectOffered("Fell a world boss");
}

}  // namespace

}  // namespace Orvanta
