#include "battle/world/scene/StageOutcome.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/title/leavePrologue.h"
#include "battle/actors/ai/AISleep.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleEnding.h"
#include "battle/world/scene/BattleParty.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ModeRules.h"
#include "battle/world/scene/ResultDic.h"
#include "battle/world/scene/TowerRules.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "battle/world/script/WinFailedChecker.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/Logging.h"
#include "core/base/SelfPlay.h"
#include "core/widgets/HpStrip.h"
#include "engine/io/FileUtils.h"
#include "features/activities/missions/MissionManager.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "server/functions/WebServersTower.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kLongestDropWait = 2;
// Far longer than such fights take.
constexpr float kLongestWithoutPause = 600;

const std::string& stageScript() {
    return currentStageInfo().stageScriptFile;
}

bool isAtRest(const EntityObject* player) {
    return player && (player->isInStandByState() || player->isInMoveState());
}

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

void reportVictory(const EntityObject* player) {
    StageGlobalInfoManager& session = stageSession();
    const CharacterData* role = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    umengadapter::finishLevel(session.getStageName());
    umengadapter::logEventAttribs("finishLevel", {{"charID", role ? role->m_infoId : ""}});
    if (const float maxHp = player ? std::trunc(player->getHpProperty().getProperty()) : 0; maxHp > 0)
        session.m_hpRatioAtVictory = std::trunc(player->getCurHp()) / maxHp;
    session.setIsStageSuccess(true);
    if (!currentMode().isCoinHunt)
        MissionManager::getInstance()->checkStageTaskIsComplete(session.getStageName());
}

}  // namespace

StageOutcome::StageOutcome(GameFrame& frame)
    : m_frame(frame), m_playerDiedChecker(WinFailedChecker::create({.type = WinFailedChecker::PlayerDied})) {
    // No other way leads out of a fight that nobody can win; a shared boss has his own clock.
    if (!currentMode().hasPause && !currentMode().hasSharedBoss)
        addWinFailedChecker({.type = WinFailedChecker::Timer, .time = kLongestWithoutPause});
}

StageOutcome::~StageOutcome() = default;

// What only the frame's accessors ask for; the system itself closes, ends and reopens.
void StageOutcome::setPhase(Phase phase, bool isReached) {
    if (isReached) m_phase = std::max(m_phase, phase);
    if (!isReached && m_phase >= phase) m_phase = phase == Phase::over ? Phase::closing : Phase::fighting;
}

void StageOutcome::close(Verdict verdict) {
    m_phase = Phase::closing;
    m_verdict = verdict;
}

void StageOutcome::end(Verdict verdict) {
    m_phase = Phase::over;
    m_verdict = verdict;
}

void StageOutcome::awaitNextRound() {
    close(Verdict::open);
}

void StageOutcome::reopen() {
    m_phase = Phase::fighting;
    m_verdict = Verdict::open;
    m_isDieChecked = false;
    m_isLossShown = false;
    // A drama's bars may have gone while nobody could fight.
    m_frame.restoreControls();
    // In the next frame: whoever reopens the fight has more to put right.
    for (HeldBack& held : std::exchange(m_heldBack, {}))
        runAfter(m_frame, 0, [this, held = std::move(held)] {
            if (held.world == m_frame.getWorld()) begin(held.step);
        });
}

bool StageOutcome::mayBegin() const {
    const bool isDecided = m_verdict != Verdict::open || m_phase == Phase::over;
    return !isDecided || m_stageDoneScriptCallback || dramas().isDramaPlaying();
}

void StageOutcome::begin(std::function<void()> step) {
    if (mayBegin()) return step();
    if (isLost()) m_heldBack.push_back({m_frame.getWorld(), std::move(step)});
}

void StageOutcome::playDrama(const std::string& fileName) {
    const auto play = [this, fileName] {
        // They end what the town still plays.
        m_frame.ensureControls();
        dramas().startPlayWorldDrama(fileName);
    };
    const bool isOfDecidingDeath =
        m_verdict == Verdict::won && !m_isRealWinDone && LuaScriptEngine::getInstance()->isAnsweringDeath();
    isOfDecidingDeath ? play() : begin(play);
}

void StageOutcome::addWinFailedChecker(const WinFailedParam& param) {
    if (WinFailedChecker* checker = WinFailedChecker::create(param)) m_winFailedCheckers.pushBack(checker);
}

void StageOutcome::clearWinFailedChecker() {
    m_winFailedCheckers.clear();
}

void StageOutcome::checkWinCondition() {
    if (!m_frame.getWorld() || m_phase != Phase::fighting) return;
    if (currentMode().hasFloors) return m_frame.towerRules()._checkTianTiWinLose();
    // What is won is not lost while the player comes to rest.
    if (m_isUpdateWinListener) return _setOperateObjInWinState();

    const EntityObject* player = m_frame.getPlayer();
    if (player && player->getParent() && !ModeRules::hasRules() && !m_isDieChecked)
        m_playerDiedChecker->checkCondition(m_frame);
    // Of two conditions that are met in one frame the first counts.
    for (WinFailedChecker* checker : m_winFailedCheckers)
        if (isFightOn()) checker->checkCondition(m_frame);
    if (isFightOn()) m_frame.modeRules().checkWinLose();
    if (isFightOn() && m_isWinOnStandBy && isAtRest(m_frame.getPlayer())) onPlayerArrivedPos();
}

void StageOutcome::_updateWinListener(float dt) {
    // A guide needs the controls, which the victory takes away.
    if (isLost() || dramas().isPlayingGuideDrama()) return;
    const bool isForced = updateDropProtection(dt);
    const EntityObject* player = m_frame.getPlayer();
    // Who falls when the battle is won already neither loses it nor ever comes to rest.
    const bool hasFallenLate = player && player->getIsDie();
    if (!m_isUpdateWinListener || !(isForced || hasFallenLate || isAtRest(player))) return;

    m_isUpdateWinListener = false;
    if (m_isWaitDropDoneWin && !std::exchange(m_isDoingDropDoneWin, true)) {
        m_stageSuccessScript = stageScript();
        if (const auto callback = std::exchange(m_dropEndCallBack, nullptr)) callback();
    }
    realWinLogic();
}

void StageOutcome::onDropThrown() {
    // No other drop ever ends this wait.
    if (currentMode().isOfChapters && m_phase != Phase::fighting && !isLost()) m_isWaitDropDoneWin = true;
}

void StageOutcome::onDropPickedUp(bool isLast) {
    if (m_isWaitDropDoneWin && !m_isDoingDropDoneWin)
        (isLast ? m_isUpdateWinListener : m_isProtectDeadDropWin) = true;
}

// True when the victory has waited long enough for the last drops.
bool StageOutcome::updateDropProtection(float dt) {
    if (!m_isProtectDeadDropWin) return false;
    m_protectWinTimer += dt;
    if (m_protectWinTimer <= kLongestDropWait) return false;
    m_protectWinTimer = 0;
    m_isProtectDeadDropWin = false;
    m_isUpdateWinListener = true;
    if (EntityObject* player = m_frame.getPlayer()) {
        holdStill(*player);
        player->tryStandByBehavior(EntityIdleType::Fight);
    }
    return true;
}

void StageOutcome::onPlayerDie() {
    if (m_phase != Phase::fighting) return;
    stageScript().empty() ? end(Verdict::lost) : close(Verdict::lost);
    m_isDieChecked = true;
    m_frame.getWorld()->enterSlowMotionState(1, 0.5f, 1.5f, 0.5f, m_frame.getPlayer()->getPositionX(), 200);
    runAfter(m_frame, 1.5f, [this] {
        if (currentMode().isPrologue) return m_frame.getPlayer()->reborn(nullptr);
        lose(stageScript(), true, FailCode::kPlayerDied);
    });
}

void StageOutcome::onPlayerArrivedPos() {
    m_isPlayStageSuccScript = true;
    _setOperateObjInWinState();
    win(stageScript());
}

void StageOutcome::onKillEnoughEnemy() {
    if (!stageScript().empty()) m_isPlayStageSuccScript = true;
    _setOperateObjInWinState();
    win(stageScript());
}

void StageOutcome::onTimerArrived(WinOrFailed setting) {
    // The driver's tape has all the time it needs; but a stage that is won by holding out must end.
    if (playsTape() && setting == WinOrFailed::Failed) return;
    close(setting == WinOrFailed::Failed ? Verdict::lost : Verdict::won);
    playOnceAt(m_frame, Armature::create("Jbxing"), 1, screenCentre(), kBoardZ,
               // Not under a pause, which holds the frame's own actions.
               [this, setting] { runAfter(m_frame, 0, [this, setting] { onTimeUp(setting); }); });
}

void StageOutcome::onTimeUp(WinOrFailed setting) {
    if (m_isLossShown) return;
    OperateLayer* controls = m_frame.getOperateLayer();
    if (controls) controls->setUpdateTime(false);
    if (currentMode().hasSharedBoss) {
        close(Verdict::lost);
        return lose("", false, FailCode::kTimeUp);
    }
    if (currentMode().isLive)
        return MultiPlayDelegate::getInstance()->ON_UI_FinishGame(MultiPlayDelegate::Result::TimeUp);
    if (setting == WinOrFailed::Win) return onPlayerArrivedPos();

    // A revival goes on with fresh time.
    if (controls) controls->resetWinFailedParams();
    for (WinFailedChecker* checker : m_winFailedCheckers) checker->resetCondition();
    if (controls) controls->setUpdateTime(true);
    lose(stageScript(), !currentStageInfo().simpleInfo.isForbidReborn, FailCode::kTimeUp);
}

void StageOutcome::onNpcArrivedPos(WinOrFailed setting) {
    if (setting == WinOrFailed::Win) return onPlayerArrivedPos();
    if (!playsWholeGame()) lose(stageScript(), false, FailCode::kNpcArrived);
}

void StageOutcome::onNpcDie(EntityObject* npc, WinOrFailed setting) {
    close(setting == WinOrFailed::Failed ? Verdict::lost : Verdict::won);
    runAfter(m_frame, 0.25f, [this, npc = RefPtr(npc)] { showLastBlow(npc); });
    runAfter(m_frame, 2.25f, [this, setting] {
        if (setting == WinOrFailed::Failed) return lose(stageScript(), false, FailCode::kNpcDied);
        if (m_isWaitDropDoneWin) return;
        m_isPlayStageSuccScript = true;
        win(stageScript());
    });
}

void StageOutcome::showLastBlow(const EntityObject* npc) {
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->setVisible(false);
    m_frame.getTipsContainer()->removeAll();
    const EntityObject* centre = npc ? npc : m_frame.getPlayer();
    if (GameWorld* world = m_frame.getWorld(); world && centre) {
        world->enterSlowMotionState(2, 1, 2, 0.2f, centre->getPositionX(), centre->getPositionY());
        world->playSpeedLine(0.7f, 0.6f);
    }
    _setOperateObjInWinState();
}

void StageOutcome::_setOperateObjInWinState() {
    const OperateLayer* controls = m_frame.getOperateLayer();
    if (controls && controls->getCurOperateObj()) holdStill(*controls->getCurOperateObj());
}

void StageOutcome::win(const std::string& script) {
    if (isLost()) return;
    m_verdict = Verdict::won;
    m_stageSuccessScript = script;
    m_isUpdateWinListener = true;
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->setCurDownKeyType(OperateKeyType::None);
}

void StageOutcome::realWinLogic() {
    if (std::exchange(m_isRealWinDone, true)) return;
    LogBehavior("StageWin:" + stageSession().getStageName() + m_frame.getBehaviorLogCharInfoMsg());
    stopTheFight();
    reportVictory(m_frame.getPlayer());
    if (!m_stageSuccessScript.empty()) return playSuccessScript();

    m_isPlayStageSuccScript = false;
    const bool unlocksStages = currentMode().remembersVictory(false) && !playsTape();
    m_stageDoneScriptCallback = [this, unlocksStages] { finishVictory(unlocksStages); };
    finishStageScript();
}

void StageOutcome::stopTheFight() {
    close(Verdict::won);
    m_isProtectDeadDropWin = false;
    if (GameWorld* world = m_frame.getWorld()) world->forEachEntity(addAISleepReason);
    m_frame.getTipsContainer()->removeAll();
    m_frame.getBossHpStrip()->setVisible(false);
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->setVisible(false);
}

void StageOutcome::playSuccessScript() {
    m_stageDoneScriptCallback = [this] { finishVictory(currentMode().remembersVictory(true)); };
    if (!FileUtils::instance().fileExists(m_stageSuccessScript))
        LogError("realWinLogic",
                 ("STAGE ERROR#the script file: " + m_stageSuccessScript + " is not exist!").c_str());
    if (!LuaScriptEngine::getInstance()->onStageSuccess(m_stageSuccessScript)) finishStageScript();
    AudioManager::getInstance()->playSoundEffectOnce("roadEnd", true);
}

void StageOutcome::finishVictory(bool unlocksStages) {
    if (currentMode().isPrologue) return leavePrologue();
    if (unlocksStages) {
        RecordHelper::getInstance()->checkHasUnlockStageAndSection(stageSession().getStageName());
        RecordHelper::getInstance()->syncStageTmpInfo();
    }
    m_isPlayStageSuccScript = false;
    BattleEnding(m_frame)._playWinAniAndPopResult();
}

void StageOutcome::doStageDoneScriptCallback() {
    if (const auto callback = std::exchange(m_stageDoneScriptCallback, nullptr)) callback();
}

void StageOutcome::finishStageScript() {
    if (!dramas().isDramaPlaying()) doStageDoneScriptCallback();
}

void StageOutcome::lose(const std::string& script, bool canReborn, const std::string& reason) {
    // A second reason may come while the first is being shown.
    if (m_verdict == Verdict::won || m_isLossShown) return;
    if (reason == FailCode::kPlayerDied && m_frame.party()._checkOperateObjChange()) return reopen();
    m_isLossShown = true;
    if (m_phase == Phase::fighting) close(Verdict::lost);
    m_verdict = Verdict::lost;
    // It would ask for controls that answer no more.
    if (dramas().isPlayingGuideDrama()) dramas().stopPlayWorldDrama();
    if (EntityObject* player = m_frame.getPlayer(); player && !player->isDeadOrDying())
        player->tryStandByBehavior(EntityIdleType::Fight);
    if (currentMode().keepsWounds) m_frame.modeRules().reportDuelDefeat();
    if (currentMode().isLostAtOnce) {
        m_stageDoneScriptCallback = [this, reason] { showLossOfMode(reason); };
        return finishStageScript();
    }
    m_stageDoneScriptCallback = [this, canReborn, reason] { m_frame.showNormalFailLayer(canReborn, reason); };
    if (!LuaScriptEngine::getInstance()->onStageFailed(script)) finishStageScript();
    LogBehavior("StageLose:" + stageSession().getStageName() + m_frame.getBehaviorLogCharInfoMsg());
}

void StageOutcome::showLossOfMode(const std::string& reason) {
    const StageMode& mode = currentMode();
    end(Verdict::lost);
    if (mode.isOnlyWatched) {
        BattleEnding::offerToDriver(false, reason);
        return BattleEnding::_showPvpResultUI(false);
    }
    if (mode.hasSharedBoss) {
        BattleEnding::_showPubBossResultUI();
    } else {
        AudioManager::getInstance()->stopAllEf();
        BattleEnding(m_frame).showFailure(false, reason);
    }
    umengadapter::failLevel(stageSession().getStageName(), reason);
    if (mode.hasFloors) WebServersTower::towerFightFailed([](const std::string&, int) {});
}

}  // namespace Orvanta
