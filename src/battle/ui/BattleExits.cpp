/*
 * Picks the scene that follows a battle and tidies up what the battle leaves behind. The parts are
 * separate and callers combine them: goTo changes the scene, closeBattle stops the sounds and
 * restarts the analytics pages, and forfeitYield drops the battle's record. No exit calls
 * forfeitYield or closeBattle by itself, so the caller has to.
 */
#include "battle/ui/BattleExits.h"

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/umengadapter.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "core/base/SelfPlay.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/boss/FortMainScene.h"
#include "modes/pve/duel/PveDuelMainScene.h"
#include "modes/pve/story/RoleHistoryMainScene.h"
#include "modes/pvp/arena/PvpMainScene.h"
#include "record/RecordHelper.h"
#include "record/StringDefine.h"
#include "stages/chapters/StageChoose.h"
#include "stages/session/CurrentStage.h"
#include "town/hub/MainTownScene.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {

void goTo(BattleExit exit) {
    // Self-play overrides the exit that was asked for: with it on, goTo(BattleExit::arena) enters
    // the town. There is no default case, so a new enumerator without a case here would change no
    // scene.
    switch (playsWholeGame() ? BattleExit::town : exit) {
        case BattleExit::chapterMap:
            return StageChoose::jumpToThisScene(-1);
        case BattleExit::town:
            return UIWorldScene::enterUIWorldScene(true);
        case BattleExit::equipWindow:
            return MainTownScene::jumpToThisSceneAndShowEquipUI();
        case BattleExit::dhammaWindow:
            return MainTownScene::jumpToThisSceneAndShowDhammaUI("ResultLayer");
        case BattleExit::petWindow:
            return MainTownScene::jumpToThisSceneAndShowPetUI();
        case BattleExit::policyWindow:
            return MainTownScene::jumpToThisSceneAndShowPolicyUI();
        case BattleExit::guildWindow:
            return MainTownScene::jumpToThisSceneAndGuildUI();
        case BattleExit::towerTab:
            return PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
        case BattleExit::trialsTab:
            return PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
        case BattleExit::wantedTab:
            return PveMainScene::jumpToThisScene(PVE_XUANSHANG_TAG);
        case BattleExit::duel:
            return PveDuelMainScene::jumpToThisScene();
        case BattleExit::roleHistory:
            return RoleHistoryMainScene::jumpToThisScene();
        case BattleExit::fort:
            return FortMainScene::jumpToThisScene();
        case BattleExit::arena:
            return PvpMainScene::jumpToThisScene();
        case BattleExit::teamRaidHub:
            stageSession().enterUIStage("GroupPveStage", UIWorldSceneType::RaidHub, false);
            return;
    }
}

void goToMapAfterResult() {
    // Tested before goTo, which would turn the chapter map into the town during self-play.
    if (playsWholeGame()) return MainSceneNew::jumpToThisScene();
    goTo(BattleExit::chapterMap);
}

void leaveBehindLoadingScreen(Node& host, std::function<void()> leave) {
    constexpr int kAboveAll = 1000;
    LoadingUI* screen = LoadingUI::getInstance();
    host.addChild(screen, kAboveAll);
    screen->setCompleteFunc([screen, leave = std::move(leave)] {
        // The screen lives on, and would leave again.
        screen->setCompleteFunc(nullptr);
        leave();
    });
    // Shown last, because leave runs from the callback, which must be set before the screen can
    // complete.
    screen->showStaticUI();
}

void forfeitYield() {
    // The record has the skill already, so no story gives it again: it goes with the next win.
    const int learntSkill = RecordHelper::getInstance()->m_curUnlockSkillIdx;
    // This drops everything the helper held, the skill index included. So the index is read before
    // and written into the new instance after: a 7 is still 7 for the next win.
    RecordHelper::deleteInstance();
    RecordHelper::getInstance()->m_curUnlockSkillIdx = learntSkill;
}

void silenceBattle() {
    AudioManager::getInstance()->stopAll();
    // Sounds stop in any case; the cache is cleared only while there is a world.
    if (GameWorld* world = GameFrame::currentWorld()) world->clearPreloadCache();
}

void closeBattle() {
    silenceBattle();
    umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
}

}  // namespace Orvanta
