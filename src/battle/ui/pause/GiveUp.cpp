/*
 * Leads the player out of a paused battle. Both entry points stop the driver and forfeit the yield
 * before they leave, then either go straight to another scene or pass a callback to
 * leaveBehindLoadingScreen. A coin stage does the same, but from the answer to its question, so
 * that a cancel changes nothing. Where the way ends is read from the current mode and the stage
 * session.
 */
#include "battle/ui/pause/GiveUp.h"

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/BattleExits.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/base/SelfPlay.h"
#include "core/windows/AlertViewUI.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "stages/session/CurrentStage.h"
#include "testing/autoplay/FakeFighter.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {
namespace {

void reportGivingUp() {
    umengadapter::failLevel(stageSession().getStageName(), "4");
}

void stopDriver() {
    if (playsTape()) FakeFighter::getInstance()->StopFaking();
}

// The scene needs no loading: the screen has done its part.
void goToMapAndEndLoading() {
    goTo(BattleExit::chapterMap);
    LoadingUI::getInstance()->setIsComplete(true, 1, 0);
}

// The stored id is set to -1 in the same step that reads it, so the record that is saved no longer
// points at the removed character.
void dropDemoCharacter() {
    GameRecord& record = *GameRecord::getInstance();
    record.removeCharDataFromMapByInstanceId(std::exchange(record.m_demoCharId, -1));
    record.save();
}

// The demo character goes first, before any scene is opened. The place the demo was started from
// then decides where the player returns to; a source without a case of its own leads to town.
void leaveDemo() {
    dropDemoCharacter();
    switch (stageSession().getCharUnlockFromUI()) {
        case UnlockFromUI::EquipLayer:
            return goTo(BattleExit::equipWindow);
        case UnlockFromUI::PolicyLayer:
            return goTo(BattleExit::policyWindow);
        // Live matches are for all players, the arena may still be locked.
        case UnlockFromUI::Pvp:
            return goTo(GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::ArenaPvp) ? BattleExit::arena
                                                                                         : BattleExit::town);
        default:
            return goTo(BattleExit::town);
    }
}

// The fort is left without a report. The other bosses count as a failed level: the world boss
// leads to town, the rest to the guild window.
void leavePublicBoss() {
    const int boss = stageSession().getCurPubBossType();
    if (boss == kFortBoss) return goTo(BattleExit::fort);
    reportGivingUp();
    goTo(boss == kWorldBoss ? BattleExit::town : BattleExit::guildWindow);
}

void askToLeaveCoinStage(Node& host) {
    AlertViewUI* alert =
        AlertViewUI::create({.text = localized("id_confirm_quit_coin"), .fontSize = 25, .hasCancel = true});
    if (!alert) return;
    // The host is held by reference until the player answers, so it has to outlive the alert.
    alert->onOk([&host] {
        stopDriver();
        forfeitYield();
        leaveBehindLoadingScreen(host, [] {
            silenceBattle();
            reportGivingUp();
            goToMapAndEndLoading();
        });
    });
    showWindow(alert);
}

// Among these homes, the tower and the team raid report the failed level. The music flag and the
// page log follow the change of scene.
void goHome(BattleExit home) {
    if (home == BattleExit::towerTab || home == BattleExit::teamRaidHub) reportGivingUp();
    goTo(home);
    if (home == BattleExit::teamRaidHub) UIWorldScene::setReloadBgMusic();
    if (home == BattleExit::duel) logEnterDuelPage("DuelPauseLayer");
}

}  // namespace

void giveUpChapterStage(Node& host) {
    log("exit button clicked!");
    umengadapter::popPage(StringDefine::FIGHT_PAUSE_UI);
    stopDriver();
    forfeitYield();
    // The callback captures nothing, so it doesn't depend on the pause window still being there
    // when it runs.
    leaveBehindLoadingScreen(host, [] {
        reportGivingUp();
        closeBattle();
        if (GameWorld* world = GameFrame::currentWorld()) world->destorying();
        goToMapAndEndLoading();
    });
}

void giveUpSpecialStage(Node& host) {
    const StageMode& mode = currentMode();
    // Has to come before the driver is stopped and the yield forfeited, since the player may still
    // cancel.
    if (mode.isCoinHunt) return askToLeaveCoinStage(host);
    stopDriver();
    forfeitYield();
    // From here the first match wins: a mode with a home of its own goes there even if it also has
    // a shared boss or is only watched.
    if (mode.home) return goHome(*mode.home);
    if (mode.isOnlyWatched) return goTo(BattleExit::arena);
    if (mode.hasSharedBoss) return leavePublicBoss();
    // A demo started while choosing a role takes the common way below, to the chapter map, and
    // drops its character there.
    if (isInDemoStage() && stageSession().getCharUnlockFromUI() != UnlockFromUI::ChooseRole)
        return leaveDemo();
    leaveBehindLoadingScreen(host, [] {
        silenceBattle();
        if (isInDemoStage()) dropDemoCharacter();
        goToMapAndEndLoading();
    });
}

}  // namespace Orvanta
