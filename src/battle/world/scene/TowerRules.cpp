#include "battle/world/scene/TowerRules.h"

#include "app/loading/LoadingUI.h"
#include "battle/actors/ai/AISleep.h"
#include "battle/ui/BattleExits.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/scene/BattleEnding.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ModeRules.h"
#include "battle/world/scene/ResultDic.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "engine/actions/Actions.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/ColorLayer.h"
#include "features/activities/missions/StatisticsManager.h"
#include "modes/pve/tower/TowerWin.h"
#include "server/functions/WebServersTower.h"
#include "server/pending/WaitingBattles.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kLongestClearWait = 3;
constexpr float kFlashSeconds = 0.3f;
constexpr float kFlashZ = 11500;
constexpr float kStartX = 300;
// Of his hit points. On a cleared floor nobody has less, whatever poison and traps do.
constexpr float kLastStrength = 0.01f;

void protect(EntityObject& player) {
    player.setEnableMinLimitHp(kLastStrength);
    player.setCurHp(std::max(player.getCurHp(), kLastStrength * static_cast<float>(player.getMaxHp())));
}

void letGo(EntityObject& player) {
    player.disableMinLimitHp();
    if (player.getAI()) player.setIsAISleep(false);
}

}  // namespace

void TowerRules::onFloorStart() {
    m_isFloorClearSeen = false;
    m_clearWaitTime = 0;
    m_frame.setWinCheckEnemyAllDie(false);
    m_frame.getPlayer()->disableMinLimitHp();
}

void TowerRules::_checkInTiantiDie(float dt) {
    EntityObject* player = m_frame.getPlayer();
    const GameWorld* world = m_frame.getWorld();
    if (m_isFloorClearSeen || !player || !world) return;
    if (!m_frame.getWinCheckEnemyAllDie() && !world->opponents().haveStayedAway()) {
        // Somebody has come after all.
        if (std::exchange(m_clearWaitTime, 0) > 0) letGo(*player);
        return;
    }
    holdStill(*player);
    if (!player->isDeadOrDying()) protect(*player);
    m_clearWaitTime += dt;
    if (!player->isInStandByState() || player->isInAir()) return;
    if (!world->hasMoreWaitEnemy() && !world->getEnemyObjSet().empty()) {
        if (m_clearWaitTime <= kLongestClearWait) return;
        declareRestDead(*world);
    }
    m_clearWaitTime = 0;
    m_isFloorWinPending = m_isFloorClearSeen = true;
}

// Bodies, traps and bystanders.
void TowerRules::declareRestDead(const GameWorld& world) {
    world.forEachEnemy([](EntityObject& enemy) {
        enemy.setIsDying(false);
        enemy.setIsDie(true);
        enemy.setVisible(false);
    });
}

void TowerRules::_checkTianTiWinLose() {
    if (m_frame.modeRules().isSuspended()) return;
    if (!m_frame.getPlayer()->getIsDie()) return m_isFloorWinPending ? doTiantiWinLogic() : void();
    m_frame.outcome().close(StageOutcome::Verdict::lost);
    // The server knows nothing of the tape's floors, and must not hear of their loss.
    if (playsTape() && BattleEnding::offerToDriver(false, FailCode::kPlayerDied)) return;
    m_frame.lose("", false, FailCode::kPlayerDied);
}

void TowerRules::doTiantiWinLogic() {
    m_isFloorWinPending = m_isDoingWinEffect = false;
    if (m_frame.getWorld()->hasMoreWaitEnemy()) return startNextWave();

    m_frame.getOperateLayer()->setVisible(false);
    m_frame.outcome().close(StageOutcome::Verdict::won);
    m_frame.getWorld()->setWaitPreDieEnemyQueueSize(0);
    m_frame.setWaveNum(0);
    m_frame.removeRoundTips();
    const EntityObject& player = *m_frame.getPlayer();
    const float hpRatio = player.getCurHp() / std::max(player.getMaxHp(), 1);
    WaitingBattles::getInstance()->keepVictory(WebServersTower::describeWin(hpRatio));
    BattleEnding(m_frame).playKnockOutFinish([this, hpRatio] { reportFloor(hpRatio); });
}

void TowerRules::startNextWave() {
    GameWorld& world = *m_frame.getWorld();
    m_frame.setWaveNum(m_frame.getWaveNum() + 1);
    if (const int waves = world.getWaitPreDieEnemyQueueSize(); waves >= 1)
        m_frame.showRoundTips(m_frame.getWaveNum() + 1, waves);
    m_frame.modeRules()._setOperateEnable(true);
    m_frame.outcome().reopen();
    world.sendNextWave(true);
    letGo(*m_frame.getPlayer());
    m_isFloorClearSeen = false;
    m_frame.getOperateLayer()->refreshTiantiInfo();
}

void TowerRules::reportFloor(float hpRatio) {
    if (BattleEnding::offerToDriver(true)) return;
    // However late its report arrives.
    StatisticsManager::getInstance()->addPassTowerLvlTimes(1);
    // Neither the reply nor the window keeps the battle alive.
    const auto goOn = [] {
        if (GameFrame* frame = GameFrame::s_pCurFrame; frame && currentMode().hasFloors)
            frame->towerRules().goToNextTower();
    };
    WebServersTower::towerFightSuccess(
        hpRatio, [goOn](bool isOk, int floor, bool hasNext, const TowerFloorReward& reward) {
            if (!GameFrame::s_pCurFrame || !currentMode().hasFloors) return;
            if (!isOk) {
                forfeitYield();
                silenceBattle();
                return goTo(BattleExit::towerTab);
            }
            if (playsWholeGame()) {
                TowerWin::collect(reward, false);
                return Node::scheduler().runOnMainThread(goOn);
            }
            TowerWin* window = TowerWin::create(localized("towerWin"), floor, hasNext, reward, false, goOn);
            window->attachToGuideParent(GameFrame::currentControls());
            showWindow(window);
        });
}

void TowerRules::goToNextTower() {
    m_frame.getPlayer()->tryStandByBehavior(EntityIdleType::Fight);
    stageSession().changeTianTiLogic();
    m_frame.outcome().awaitNextRound();
}

void TowerRules::_doTiantiPreWinEffect() {
    GameWorld& world = *m_frame.getWorld();
    if (m_isDoingWinEffect || world.hasMoreWaitEnemy()) return;
    m_isDoingWinEffect = true;
    const Vec2 place = m_frame.getPlayer()->getPosition();
    world.enterSlowMotionState(2, 1, 2, 0.2f, place.x, place.y);
    world.playSpeedLine(0.7f, 0.6f);
}

void TowerRules::_onPlayerDie() {
    m_frame.modeRules()._showTianTiAnimation("Lose3", [this](Armature& banner) {
        _darkAndshowLoadingSp(banner, [this] {
            m_frame.changePlayer(nullptr);
            restartOnSameMap();
            m_frame.modeRules()._setOperateEnable(true);
        });
    });
}

void TowerRules::_onEnemyDie() {
    BattleEnding(m_frame)._showSelfEntWinAct();
    m_frame.modeRules()._showTianTiAnimation("Win3", [this](Armature& banner) {
        _darkAndshowLoadingSp(banner, [this] {
            GameWorld& world = *m_frame.getWorld();
            world.addCurrentQueueToFight(true);
            world.forEachSelfObj([](EntityObject& fighter) {
                addAISleepReason(fighter);
                fighter.tryStandByBehavior(EntityIdleType::Fight);
            });
            m_frame.getPlayer()->setPositionXAutoFixY(kStartX);
            m_frame.getPlayer()->setFaceDir(LogicDir::Right);
            world.resetCameraPos();
            restartOnSameMap();
        });
    });
}

void TowerRules::restartOnSameMap() {
    m_frame.outcome().awaitNextRound();
    m_frame.getWorld()->breakAllSkillObj();
    m_frame.modeRules()._onTianTiStart();
}

void TowerRules::_darkAndshowLoadingSp(Node& banner, const std::function<void()>& callback) {
    ColorLayer* flash = ColorLayer::create({0, 0, 0, 0});
    addAt(m_frame, flash, {}, kFlashZ);
    flash->runAction(actions::sequence({actions::fadeIn(kFlashSeconds), actions::fadeOut(kFlashSeconds),
                                        actions::removeSelf(),
                                        actions::call([] { LoadingUI::getInstance()->showStaticUI(); })}));
    runAfter(m_frame, kFlashSeconds, [frame = &m_frame, banner = RefPtr(&banner), callback] {
        banner->removeFromParent();
        LoadingUI* screen = LoadingUI::getInstance();
        if (screen->getParent()) return;
        frame->addChild(screen, 1000);
        screen->setCompleteFunc([frame, callback] {
            if (GameFrame::s_pCurFrame == frame) callback();
        });
        screen->changeToStaticUI();
    });
}

}  // namespace Orvanta
