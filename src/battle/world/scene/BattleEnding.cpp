/*
 * Carries a battle from its last blow to a result window. A win runs through the victory pose, an
 * optional knock-out banner and then the window that fits the mode; a defeat goes straight to the
 * failure layer. On most of these paths the result is first offered to the FakeFighter driver,
 * which can take it so that no window is shown. The verdict is stored in the frame's outcome,
 * while achievements, win counts and arena records are updated along the way. Arena results wait
 * for the server's answer before they are shown.
 */
#include "battle/world/scene/BattleEnding.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "battle/ui/results/CoinResuleUI.h"
#include "battle/ui/results/FailureScreen.h"
#include "battle/ui/results/ResultLayer.h"
#include "battle/ui/results/UseNpcResultUI.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ResultDic.h"
#include "battle/world/scene/StageOutcome.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/ScreenHelpers.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/companions/souls/PvpInbreakHandler.h"
#include "modes/pve/boss/PubBossResultUI.h"
#include "modes/pve/duel/PveDuelWinLayer.h"
#include "modes/pve/raid/RaidResultLayer.h"
#include "modes/pve/story/RoleHistoryWinLayer.h"
#include "modes/pve/wanted/WantedResultLayer.h"
#include "modes/pvp/arena/PvpResultLayer.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/PvpResultData.h"
#include "server/functions/WebServersArena.h"
#include "server/pending/WaitingBattles.h"
#include "stages/session/CurrentStage.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

namespace {

constexpr float kPoseSeconds = 1;
constexpr float kKnockOutSeconds = 1.5f;
constexpr float kNominalUseTime = 60;
constexpr int kPerfectPassAchievements = 4200;
constexpr int kFirstStageAchievement = 4000;
constexpr int kLastStageAchievement = 4022;

// The result is taken by value, so a mode's own name for the player's death replaces the fail code
// for the driver alone. The caller's copy, which may go on to the result layer, keeps the original
// code.
bool isTakenByDriver(ResultDic result) {
    if (const char* name = currentMode().nameOfDeath; name && result.failType == FailCode::kPlayerDied)
        result.failType = name;
    return FakeFighter::getInstance()->HandleFinishStage(result);
}

bool isModeVictoryTakenByDriver() {
    // The driver gets fixed figures here, in the order win, use time, combo, pass level, may be
    // reborn and fail reason; the real time and combo of the stage are not read.
    return isTakenByDriver({true, kNominalUseTime, 1, 1, false, ""});
}

void takeWinPose(EntityObject& fighter) {
    // Dead or dying fighters are left as they are, since the standby call would pull them out of
    // their death.
    if (fighter.isDeadOrDying()) return;
    fighter.tryStandByBehavior(EntityIdleType::Fight);
    fighter.updateInAniArmaturePos(true);
    fighter.breakCurSkillObj(true);
    // A fighter whose armature has no "Win_Start" is hidden instead of posing.
    if (!fighter.getMainRender()->hasAct("Win_Start")) return fighter.setVisible(false);
    // Standby is asked for again after the running skill has been broken off, so that the win
    // animation starts from the idle state.
    fighter.tryStandByBehavior(EntityIdleType::Fight);
    fighter.playAnimInStartLoopMode("Win_Start", "Win_Loop");
}

void showArenaResult(bool win, const PvpResultData& result) {
    PvpResultLayer* window = PvpResultLayer::create(win);
    if (!window) return;
    window->refreshRankLabel(result.beforeRank, result.afterRank);
    window->refreshRewardLabel(result.getRewardNum);
    showWindow(window);
    window->checkRankReward(result.beforeRank, result.afterRank, result.highestRank, result.addGold);
    audio_utils::playUISound("Pvpwin");
}

void recordArenaResult(bool win, const PvpResultData& result) {
    GameRecord* record = GameRecord::getInstance();
    record->setPvpCoin(result.curPvpCoin);
    // A win adds one to the streak and a defeat sets it to 0. The roll text below reads the stored
    // value, so it already counts this win.
    record->setPvpContinueWin(win ? clampedSum(record->getPvpContinueWin(), 1) : 0);
    if (win) OverlapHint::checkAndShowPvpRollText(record->getPvpContinueWin());
}

PvpEndData describeArenaEnd(bool isWin) {
    constexpr int kWinnersScore = 3;
    // The score is 3 to 0 for the winner: a win reports 3 and 0, a defeat 0 and 3.
    return {stageSession().getCurPvpOppRecordId(), isWin ? kWinnersScore : 0, isWin ? 0 : kWinnersScore};
}

}  // namespace

bool BattleEnding::offerToDriver(bool isWin, const std::string& failType) {
    return isTakenByDriver({isWin, kNominalUseTime, 0, 0, false, failType});
}

// The pose holds for 1 second. If the stage shows an end animation, 1.5 seconds of knock-out
// follow, so the result comes after 2.5 seconds in all, otherwise after 1.
void BattleEnding::_playWinAniAndPopResult() {
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->setVisible(false);
    if (GameWorld* world = m_frame.getWorld()) world->allEnemyHide("", false);
    AudioManager::getInstance()->stopAllEf();
    _showSelfEntWinAct();
    // The callbacks work on copies of this object, so they do not need the original to live until
    // the timers fire. The timer is set on the frame.
    runAfter(m_frame, kPoseSeconds, [ending = *this]() mutable {
        if (!currentStageInfo().simpleInfo.isShowEndAni) return ending.showVictory();
        ending.playKnockOut([ending]() mutable { ending.showVictory(); });
    });
}

void BattleEnding::playKnockOutFinish(const std::function<void()>& next) {
    // The verdict is set before the animation here, since the caller's continuation takes the
    // place of showVictory, which would otherwise set it.
    m_frame.outcome().end(StageOutcome::Verdict::won);
    _showSelfEntWinAct();
    playKnockOut(next);
}

void BattleEnding::playKnockOut(const std::function<void()>& next) {
    audio_utils::playUISound("ko");
    Armature* banner = createFightArmature("OverKill");
    if (banner) banner->setScale(getScreenScale());
    playOnceAt(m_frame, banner, 0, screenCentre(), kCoverZ);
    // The continuation hangs on a timer and not on the banner's end, so it runs even if the
    // armature could not be created.
    runAfter(m_frame, kKnockOutSeconds, next);
}

void BattleEnding::_showSelfEntWinAct() {
    if (GameWorld* world = m_frame.getWorld()) world->forEachSelfObj(takeWinPose);
    audio_utils::playUISound("winPeople");
}

void BattleEnding::showVictory() {
    const StageMode& mode = currentMode();
    // A mode's own victory window comes first, then the coin hunt, then the common stage result.
    if (mode.showVictory) {
        if (!isModeVictoryTakenByDriver()) mode.showVictory();
        if (GameWorld* world = m_frame.getWorld()) world->allEnemyHide("", true);
    } else if (mode.isCoinHunt) {
        // The coin window is added whether or not the driver takes the result; what the driver's
        // answer decides is whether achievements are checked.
        if (!isModeVictoryTakenByDriver()) _checkResultAchievement();
        m_frame.addChild(CoinResuleUI::create());
        audio_utils::playUISound("Goldwin");
    } else {
        showStageVictory();
    }
    m_frame.outcome().end(StageOutcome::Verdict::won);
}

void BattleEnding::showStageVictory() {
    // Achievements are counted before the driver or a window gets the result, so a stage won by
    // the driver counts too.
    _checkResultAchievement();
    // A stage with a set player gets its own window and returns early, so the time, combo and pass
    // level of the session are not shown for it.
    if (getStageSetPlayerInfo("")) {
        if (!isTakenByDriver({true, kNominalUseTime, 0, 1, true, ""})) showWindow(UseNpcResultUI::create());
        return;
    }
    const StageGlobalInfoManager& session = stageSession();
    const StageRecordInfo* record =
        StageRecordManager::getInstance()->getStageRecodeInfoByStageId(session.getStageName());
    // A stage with no record yet is shown with pass level 1.
    m_frame.addChild(ResultLayer::createWithResultDic(
        {true, session.getStageUseTime(), session.m_bestCombo, record ? record->passLevel : 1, true, ""}));
}

void BattleEnding::_checkResultAchievement() {
    GameRecord* record = GameRecord::getInstance();
    int& wins = record->statistics_perfectPassStageTime;
    // The reference writes straight into the record, and the clamped sum keeps a huge count from
    // overflowing.
    wins = clampedSum(wins, 1);
    if (!isOfflineVer()) record->setTmpCacheStatisticsMap("statistics_perfectPassStageTime", wins);
    MissionManager* missions = MissionManager::getInstance();
    // This achievement gets the running total of wins, while the types 4000 to 4022 below are each
    // tried with the name of the stage just won.
    missions->finishAchievementRow(kPerfectPassAchievements, wins);
    for (int type = kFirstStageAchievement; type <= kLastStageAchievement; ++type)
        missions->finishAchievement(type, stageSession().getStageName());
}

void BattleEnding::showNormalFailLayer(bool canReborn, const std::string& reason) {
    // The verdict is set before the layer or the driver gets control, so code that runs from there
    // already finds the battle lost.
    m_frame.outcome().end(StageOutcome::Verdict::lost);
    AudioManager::getInstance()->pauseAllEffect();
    // The driver goes on to its next stage, in a new session.
    const std::string stageName = stageSession().getStageName();
    showFailure(canReborn, reason);
    // The win streak ends even when the driver has taken the result and no failure layer was
    // shown.
    StageRecordManager::getInstance()->setContinuesWinCount(0);
    umengadapter::failLevel(stageName, reason);
}

void BattleEnding::showFailure(bool canReborn, const std::string& reason) {
    const ResultDic result(false, stageSession().getStageUseTime(), stageSession().m_bestCombo, 0, canReborn,
                           reason);
    if (isTakenByDriver(result)) return;
    // If no result layer can be made, the player is taken out of the battle, so that a lost fight
    // does not leave them stuck without a window.
    if (ResultLayer* layer = ResultLayer::createWithResultDic(result))
        m_frame.addChild(layer);
    else
        FailureScreen::leaveBattle(m_frame);
}

void BattleEnding::keepPvpVictory() {
    // A raid's description takes precedence; when there is none, the fight is kept as an arena win
    // with the score 3 to 0.
    const auto raid = PvpInbreakHandler::describeWin();
    WaitingBattles::getInstance()->keepVictory(raid ? *raid
                                                    : WebServersArena::describeEnd(describeArenaEnd(true)));
}

void BattleEnding::_showPvpResultUI(bool win) {
    // A raid that handles its own result stops here: it neither adds to the arena count nor sends
    // an arena report.
    if (PvpInbreakHandler::handleInbreakPvpShowResuilt(win)) return;
    // However late its report arrives.
    StatisticsManager::getInstance()->addJoinPvpLvlTimes(1);
    WebServersArena::commitPvpEndResult(describeArenaEnd(win), [win](bool isOk, const PvpResultData& result) {
        // The current frame is looked up when the answer arrives, because the battle may be gone
        // by then. A failed report with no frame left does nothing.
        GameFrame* battle = GameFrame::s_pCurFrame;
        // The battle has no pause button by which to leave.
        if (!isOk) return battle ? PvpResultLayer::leaveForArena(*battle) : void();
        showArenaResult(win, result);
        // The record is updated even if the window could not be created, so the coins and the
        // streak do not depend on it.
        recordArenaResult(win, result);
    });
}

void BattleEnding::_showPubBossResultUI() {
    showWindow(PubBossResultUI::create(stageSession().getCurPubBossType()));
}

void BattleEnding::_showDuelWinResultUI() {
    showWindow(PveDuelWinLayer::create());
}

void BattleEnding::_showRaidResultUI(bool win, bool isTrial) {
    showWindow(RaidResultLayer::create(win, isTrial));
}

void BattleEnding::_showWantedResultUI(bool win) {
    showWindow(WantedResultLayer::create(win));
}

void BattleEnding::_showHistoryWinUI() {
    showWindow(RoleHistoryWinLayer::create());
}

}  // namespace Orvanta
