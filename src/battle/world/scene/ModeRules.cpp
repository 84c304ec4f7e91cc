#include "battle/world/scene/ModeRules.h"

#include "app/loading/LoadingUI.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/hits/EntityHealth.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/BattleEnding.h"
#include "battle/world/scene/BattleParty.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ResultDic.h"
#include "battle/world/scene/TowerRules.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OutlinedLabels.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/text/Label.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "record/GameRecord.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/TowerParam.h"
#include "server/functions/WebServersBosses.h"
#include "server/functions/WebServersReports.h"
#include "server/pending/WaitingBattles.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kOpponentSpacing = 100;

int towerFloorNumber() {
    const TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
    return clampedSum(run ? run->curFloorIdx : 0, 1);
}

void writeOnBanner(Armature& banner, const std::string& movement, int waveNum) {
    if (!currentMode().hasFloors) {
        showOnBone(banner, "Node2", Node::create());
    } else if (movement == "Tongtianta") {
        AudioManager::getInstance()->playSoundEffectOnce("tianti_show_floor", true);
        showOnBone(banner, "Node", createNumberLabel(std::to_string(towerFloorNumber()), 0.6f, {0.5f, 0.5f}));
        AudioManager::getInstance()->playSoundEffectOnce("Tiantifight", true);
    } else if (movement == "Win3") {
        Label* text = createOutlinedLabel(localized("id_towerWin_%d_%d", towerFloorNumber(), waveNum), 30);
        text->setColor({255, 255, 0});
        showOnBone(banner, "Node2", text);
    }
}

// In a duel's record 0 means fallen, and below that unhurt.
int hpToKeep(const EntityObject& fighter) {
    return fighter.isDeadOrDying() ? 0 : std::max(fighter.health().getWholeHp(), 1);
}

// An empty slot of the line-up has no record.
void setDuelLeftHp(int charInstanceId, int hp) {
    if (PveDuelCharData* fighter = GameRecord::getInstance()->getPveDuelCharDataByInstanceId(charInstanceId))
        fighter->leftHp = hp;
}

void emptyDuelLineup() {
    for (const int id : GameRecord::getInstance()->getCurRoleIds(StageType::PveDuel)) setDuelLeftHp(id, 0);
}

}  // namespace

void ModeRules::_onTianTiStart() {
    EntityObject* player = m_frame.getPlayer();
    if (!player) return;
    player->getMainRender()->setMovementEventCallFunc(nullptr);
    player->tryStandByBehavior(EntityIdleType::Fight);
    if (player->getAI()) player->setIsAISleep(false);
    m_frame.towerRules().onFloorStart();
    m_frame.getOperateLayer()->refreshTiantiInfo();

    playStartBanner([this] {
        if (!currentMode().isOnlyWatched) _setOperateEnable(true);
        if (currentMode().hasSharedBoss) m_frame.getOperateLayer()->setUpdateTime(true);
        const int waves = m_frame.getWorld() ? m_frame.getWorld()->getWaitPreDieEnemyQueueSize() : 0;
        if (waves >= 1) m_frame.showRoundTips(m_frame.getWaveNum() + 1, waves);
    });
    if (currentMode().isOnlyWatched) startArenaFight();
}

void ModeRules::startLiveMatch() {
    playStartBanner([this] { _setOperateEnable(true); });
}

void ModeRules::playStartBanner(const std::function<void()>& started) {
    m_frame.setIsLogicPaused(true);
    _showTianTiAnimation(currentMode().startBanner, [this, started](Armature& banner) {
        m_frame.setIsLogicPaused(false);
        m_frame.outcome().reopen();
        banner.removeFromParent();
        started();
    });
}

// The player watches: the controls show, but take no tap.
void ModeRules::startArenaFight() {
    OperateLayer& controls = *m_frame.getOperateLayer();
    controls.setVisible(true);
    // The loading screen's last act is to resume the world, and with it the controls.
    runAfter(m_frame, 0, [&controls] { controls.setEnableAllBtnClick(false); });
    controls.initPvpInfoNode();
    m_frame.party().startAutoFight();

    GameWorld& world = *m_frame.getWorld();
    float x = 0;
    for (const auto& [position, opponent] : stageSession().getPvpOppEntDataMap()) {
        if (EntityObject* entity = world.createArenaPvpEntity(&opponent, x)) world.addNpc(entity, 0);
        x += kOpponentSpacing;
    }
}

void ModeRules::_showTianTiAnimation(const std::string& movement,
                                     const std::function<void(Armature&)>& callback) {
    _setOperateEnable(false);
    Armature* banner = createBattleArmature("UI/TowerFight/Kof.csb", "Kof");
    if (!banner) return callback(*autoreleased(new Armature));
    playToEnd(*banner, movement, [banner, callback] { callback(*banner); });
    writeOnBanner(*banner, movement, m_frame.getWaveNum());

    const Size window = Director::instance().getWinSize();
    const Size middle = movement == "Start" ? window : kDesignSize;
    addAt(m_frame, banner, {window.width - middle.width / 2, window.height - middle.height / 2}, kBoardZ);
}

void ModeRules::_setOperateEnable(bool isEnabled) {
    OperateLayer* controls = m_frame.getOperateLayer();
    if (!controls) return;
    controls->setVisible(isEnabled);
    controls->setEnableAllBtnClick(isEnabled);
}

bool ModeRules::isSuspended() const {
    const GameWorld* world = m_frame.getWorld();
    return !world || !m_frame.getPlayer() || LoadingUI::getInstance()->getParent() || world->getIsPause() ||
           world->getIsPauseLogic() || world->getIsLoading();
}

bool ModeRules::hasRules() {
    const StageMode& mode = currentMode();
    return mode.isLive || mode.isOnlyWatched || mode.hasSharedBoss || mode.keepsWounds;
}

void ModeRules::checkWinLose() {
    if (isSuspended()) return;
    const StageMode& mode = currentMode();
    if (mode.isLive) _checkPvpWinLose();
    if (mode.isOnlyWatched) _checkArenaPvpWinLose();
    if (mode.hasSharedBoss) _checkPubBossWinLose();
    if (mode.keepsWounds) _checkDuelWinLose();
}

void ModeRules::_checkPvpWinLose() {
    const bool isLost = m_frame.getPlayer()->getIsDie();
    // The other player alone decides, as on the other device.
    const auto isRival = [](const EntityObject* enemy) { return enemy->getIsPlayer() && !enemy->getIsDie(); };
    if (!isLost && std::ranges::any_of(m_frame.getWorld()->getEnemyObjSet(), isRival)) return;
    m_frame.outcome().end(isLost ? StageOutcome::Verdict::lost : StageOutcome::Verdict::won);
    if (!isLost) m_frame.getPlayer()->tryStandByBehavior(EntityIdleType::Fight);
    MultiPlayDelegate::getInstance()->ON_UI_FinishGame(isLost ? MultiPlayDelegate::Result::Lost
                                                              : MultiPlayDelegate::Result::Won);
}

void ModeRules::_checkArenaPvpWinLose() {
    if (!checkLastOneStanding()) return;
    stageSession().setCurPvpOppPosId(stageSession().getCurPvpOppPosId() + 1);
    BattleEnding::offerToDriver(true);
    BattleEnding::keepPvpVictory();
    BattleEnding(m_frame).playKnockOutFinish([] { BattleEnding::_showPvpResultUI(true); });
}

void ModeRules::_checkPubBossWinLose() {
    if (!checkLastOneStanding()) return;
    const StageGlobalInfoManager& session = stageSession();
    WaitingBattles::getInstance()->keepVictory(
        WebServersBosses::describeBlow(session.getCurPubBossType(), session.getCurPubBossDamage()));
    BattleEnding(m_frame).playKnockOutFinish(BattleEnding::_showPubBossResultUI);
}

bool ModeRules::isLostByDeath() const {
    const Opponents& opponents = m_frame.getWorld()->opponents();
    return m_frame.getPlayer()->getIsDie() && (!opponents.wereMet() || opponents.areStanding());
}

bool ModeRules::checkLastOneStanding() {
    const GameWorld& world = *m_frame.getWorld();
    const Opponents& opponents = world.opponents();
    // Against a boss who can't be struck only the time ends the fight.
    if (!opponents.areLeft() && (opponents.wereMet() || world.getEnemyObjSet().empty())) return true;
    if (isLostByDeath()) m_frame.lose("", false, FailCode::kPlayerDied);
    return false;
}

void ModeRules::_checkDuelWinLose() {
    const EntityObject& player = *m_frame.getPlayer();
    if (m_frame.getWinCheckEnemyAllDie()) {
        if (player.isInAir()) return;
        if (!BattleEnding::offerToDriver(true)) doDuelWinLogic();
        m_frame.setWinCheckEnemyAllDie(false);
    } else if (isLostByDeath()) {
        setDuelLeftHp(player.getCharInstanceId(), 0);
        m_frame.lose("", false, FailCode::kPlayerDied);
    }
}

void ModeRules::doDuelWinLogic() {
    BattleEnding(m_frame).playKnockOutFinish(BattleEnding::_showDuelWinResultUI);
    GameRecord* record = GameRecord::getInstance();
    emptyDuelLineup();
    for (const EntityObject* fighter : m_frame.getWorld()->getSelfObjSet())
        if (std::ranges::count(record->getCurRoleIds(StageType::PveDuel), fighter->getCharInstanceId()) > 0)
            setDuelLeftHp(fighter->getCharInstanceId(), hpToKeep(*fighter));
    if (PveDuelStageData* stage = record->getCurLevPveDuelStageData()) stage->setAllBossDead();
    WaitingBattles::getInstance()->keepVictory(WebServersReports::describePveDuelWin());
}

void ModeRules::reportDuelDefeat() {
    emptyDuelLineup();
    PveDuelStageData* stage = GameRecord::getInstance()->getCurLevPveDuelStageData();
    if (stage && m_frame.getWorld())
        for (const EntityObject* enemy : m_frame.getWorld()->getEnemyObjSet())
            // A fallen master could not be challenged again.
            stage->setBossLeftHp(enemy->getEntId(), std::max(enemy->health().getWholeHp(), 1));
    WebServersReports::reportPveDuelLose([](bool) {});
}

}  // namespace Orvanta
