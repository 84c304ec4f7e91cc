#include "journeys/whole/GuidedPlayer.h"

#include "journeys/support/Windows.h"
#include "record/StageRecordManager.h"
#include "stages/prefight/PrefightUI.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

int GuidedPlayer::countStagesWon() {
    int won = 0;
    while (won < kLastStage && StageRecordManager::getInstance()->checkStageIsPassWithDif(
                                   "stage" + std::to_string(won + 1), SectionDifficulty::Normal))
        ++won;
    return won;
}

bool GuidedPlayer::isInTown() {
    return MainTownScene::getHost() && !topWindow() && !isDramaPlaying();
}

void GuidedPlayer::playUntil(const std::function<bool()>& isSo, Place place) {
    constexpr int kMostSteps = 60;
    for (int steps = 0; !isSo(); ++steps) {
        if (steps == kMostSteps)
            journey().giveUp("Gets no further than stage " + std::to_string(countStagesWon()), place);
        takeStep();
        journey().wait(1);
        // Several answers in a row may be lost.
        journey().waitUntil([] { return !isWaiting(); }, 30);
    }
}

void GuidedPlayer::goToTown() {
    m_wantsTown = true;
    playUntil([&] { return isInTown() && (journey().wait(2), isInTown()); });
    m_wantsTown = false;
}

void GuidedPlayer::growTheTeam() {
    goToTown();
    if (!journey().isShown("skillBtn")) journey().tap("allZoomBtn");
    journey().tap("skillBtn");
    journey().tap("one-key-up-bwl");
    goToTown();
    journey().tap("qianghuaBtn");
    journey().tap("auto-up-bwl");
    goToTown();
}

void GuidedPlayer::takeStep() {
    // Some follow one another, and wait for slow answers.
    constexpr float kLongestLessons = 300;
    if (isInBattle() && !battle().getIsEnd()) return fightToTheEnd();
    expectPromisesKept();
    if (isDramaPlaying()) return fightUntil([] { return !isDramaPlaying(); }, kLongestLessons);
    if (topWindow()) return leaveWindow();
    if (tapOneOf({m_wantsTown ? "toMainBtn" : "toMapBtn"})) return;
    if (isInTown()) return m_wantsTown ? journey().wait(1) : journey().tap("stageChooseNode/fightBtn");
    if (m_wantsTown && tapOneOf({"closeBtn"})) return;
    if (!StageChoose::getInstance() || !StageChoose::getInstance()->isRunning())
        return journey().tapAt({20, 320});
    enterNextStage();
}

// Once the victory has been reported.
void GuidedPlayer::expectPromisesKept() {
    if (m_promised.empty() || countStagesWon() < m_stage || isInBattle()) return;
    const Counts owned = countOwned(m_promised);
    for (const auto& [name, count] : std::exchange(m_promised, {}))
        EXPECT_GE(owned.at(name) - m_before.at(name), count) << name << " of stage " << m_stage;
}

void GuidedPlayer::enterNextStage() {
    m_stage = countStagesWon() + 1;
    const std::string next = "stage" + std::to_string(m_stage);
    waitForMap();
    if (journey().isShown(next + "_btn")) return tapStage(next);
    // The tutorial ends on the hard map.
    journey().tap("NormalDifBtn");
    waitForMap();
    if (!journey().isShown(next + "_btn")) journey().tap("rightjiantouBtn");
}

void GuidedPlayer::leaveWindow() {
    if (topWindow<PrefightUI>() && journey().isShown("fightBtn")) {
        m_promised = readPromises();
        m_before = countOwned(m_promised);
    }
    if (!m_wantsTown && tapOneOf({"goFightBtn", "fightBtn", "Fight"})) return;
    if (!tapOneOf({"closeBtn", "close-btn", "rewardBoxBtn", "Btn2", "FileNode_1"}))
        journey().tapAt({20, 320});
}

}  // namespace Orvanta
