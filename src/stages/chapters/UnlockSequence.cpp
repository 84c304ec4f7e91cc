/*
 * Plays what a finished stage has changed on the map, as a chain of animations in which the end of
 * one calls the next. New stars come first, then unlocks waiting in the record, or failing those
 * the stages or chapter that follow the played one. begin() blocks touches on the map and finish()
 * gives them back and closes the session, so a chain that has begun must end in finish().
 */
#include "stages/chapters/UnlockSequence.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/records/StageConfigRecords.h"
#include "core/base/CallLater.h"
#include "engine/director/Director.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/chapters/SectionUI.h"
#include "stages/chapters/StageChoose.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kChapterStepSeconds = 1;

StageRecordManager& records() {
    return *StageRecordManager::getInstance();
}

std::string lastPlayedStage(const StageGlobalInfoManager& session) {
    if (!session.getStageName().empty()) return session.getStageName();
    // Without a name in the session the record decides, with "stage0" read as "stage1".
    return records().getCurStageName() == "stage0" ? "stage1" : records().getCurStageName();
}

}  // namespace

void UnlockSequence::showUnlockStageUI() {
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return;
    const std::string stageName = lastPlayedStage(*session);
    // A stage outside the current chapter has no place on this map for its stars, so only waiting
    // unlocks are played.
    if (!records().hasStageInCurSection(stageName)) {
        showPendingUnlocks();
        return;
    }
    begin();
    m_scene.getMap()->changeStagePassLevelByNameWithAnimation(stageName,
                                                              [=, this] { showWhatOpened(stageName); });
}

void UnlockSequence::unlockStagesWithAnimation(const std::vector<std::string>& stages, std::size_t next) {
    // Two stages run with next at 0 and 1, and the call with 2 finishes. An empty list finishes at
    // once.
    if (next >= stages.size()) return finish();
    begin();
    // The record is changed before the animation, so the stage stays open even if the player
    // leaves while it plays.
    records().unlockStage(stageOfRecordId(stages[next]));
    // The capture copies the list, as the caller's may be gone when the animation ends.
    m_scene.getMap()->unlockStageWithAnimationOfGray(
        stages[next], [=, this] { unlockStagesWithAnimation(stages, next + 1); });
}

void UnlockSequence::unlockSectionWithAnimation(int chapter) {
    if (!findChapter(chapter)) return finish();
    begin();
    const std::string firstStage = findChapter(chapter)->firstStageName;
    records().unlockSection(chapter);
    records().unlockStage(firstStage);
    m_scene.getMap()->showUnlockUI(localized("id_section_%d_unlocked", chapter + 1));
    // The text stands alone for one second, the slide starts, and one second later the first stage
    // opens.
    runAfter(m_scene, kChapterStepSeconds, [=, this] { m_scene.slideToNewChapter(chapter); });
    runAfter(m_scene, 2 * kChapterStepSeconds, [=, this] {
        // Called again because the slide lies in between: touches must be blocked on the map that
        // the scene has now.
        begin();
        m_scene.getMap()->unlockStageWithAnimationOfGray(firstStage, [this] {
            finish();
            DramaManager::getGlobalDramaManager()->onUserEvent("unlockSectionDone");
        });
    });
}

void UnlockSequence::begin() {
    m_isPlaying = true;
    m_scene.getMap()->setIsCanbeTouch(false);
}

void UnlockSequence::showWhatOpened(const std::string& playedStage) {
    if (!showPendingUnlocks()) showFollowers(playedStage);
}

bool UnlockSequence::showPendingUnlocks() {
    // Taking the list out of the record keeps it from being played twice. A waiting chapter takes
    // precedence, and the list is then not played.
    const std::vector<std::string> stages = std::exchange(records().m_UnlockStageName, {});
    // Chapters count from 0, and the first one never needs unlocking; -1 means that none waits.
    if (records().getUnlockSectionIdx() >= 1) {
        unlockSectionWithAnimation(std::exchange(records().m_UnlockSectionIdx, -1));
        return true;
    }
    if (!stages.empty()) unlockStagesWithAnimation(stages);
    return !stages.empty();
}

void UnlockSequence::showFollowers(const std::string& playedStage) {
    // Without stars the played stage stands in as its own follower. It is erased below, and the
    // empty list leads straight to finish().
    std::vector<std::string> followers = starsOfStage(playedStage) > 0
                                             ? records().getNextStageName(playedStage, -1)
                                             : std::vector{playedStage};
    if (followers.empty()) {
        const int chapter =
            records().checkStageIsMainRoad(playedStage, -1) ? records().checkHasUnlockNextSection() : -1;
        // The flag is cleared as it is read, so a chapter's opening is shown once. With no chapter
        // to open it is left as it is.
        if (chapter < 0 || !std::exchange(records().m_TmpIsUnlockNextSection, 0)) return finish();
        return unlockSectionWithAnimation(chapter);
    }
    // The last stage may have been played on the other difficulty: on this one it opens nothing, nor itself.
    std::erase_if(followers, [&](const std::string& name) {
        return name == playedStage || records().checkStageIsUnlock(name) || isHeldByLevel(chapterStage(name));
    });
    unlockStagesWithAnimation(followers);
}

void UnlockSequence::finish() {
    m_isPlaying = false;
    m_scene.getMap()->setIsCanbeTouch(true);
    DramaManager::getGlobalDramaManager()->onUserEvent("stageIconUnlock");
    // When the player is leaving already, the session is the next scene's.
    if (!Director::instance().isSceneChangePending()) StageGlobalInfoManager::end();
}

}  // namespace Orvanta
