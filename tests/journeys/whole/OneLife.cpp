#include "journeys/whole/OneLife.h"

#include "record/StageRecordManager.h"
#include "server/transport/WebServerWaitUI.h"
#include "stages/prefight/PrefightUI.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

int OneLife::countStagesWon() {
    int won = 0;
    while (won < kLastStage && StageRecordManager::getInstance()->checkStageIsPassWithDif(
                                   "stage" + std::to_string(won + 1), SectionDifficulty::Normal))
        ++won;
    return won;
}

bool OneLife::isInTown() {
    return MainTownScene::getHost() && !topWindow() && !isDramaPlaying();
}

void OneLife::playUntil(const std::function<bool()>& isSo, Place place) {
    constexpr int kMostSteps = 60;
    for (int steps = 0; !isSo(); ++steps) {
        if (steps == kMostSteps)
            giveUp("Gets no further than stage " + std::to_string(countStagesWon()), place);
        takeStep();
        wait(1);
        // Several answers in a row may be lost.
        waitUntil([] { return WebServerWaitUI::getUI()->getRequestCount() == 0; }, 30);
    }
}

void OneLife::goToTown() {
    m_wantsTown = true;
    playUntil([&] { return isInTown() && (wait(2), isInTown()); });
    m_wantsTown = false;
}

void OneLife::growTheTeam() {
    goToTown();
    if (!isShown("skillBtn")) tap("allZoomBtn");
    tap("skillBtn");
    tap("one-key-up-bwl");
    goToTown();
    tap("qianghuaBtn");
    tap("auto-up-bwl");
    goToTown();
}

void OneLife::takeStep() {
    if (isInBattle() && !battle().getIsEnd()) return fightToTheEnd();
    expectPromisesKept();
    if (isDramaPlaying()) return sitThroughDramas();
    if (topWindow()) return leaveWindow();
    if (tapOneOf({m_wantsTown ? "toMainBtn" : "toMapBtn"})) return;
    if (isInTown()) return m_wantsTown ? wait(1) : tap("stageChooseNode/fightBtn");
    if (m_wantsTown && tapOneOf({"closeBtn"})) return;
    if (!StageChoose::getInstance() || !StageChoose::getInstance()->isRunning()) return tapAt({20, 320});
    enterNextStage();
}

// Once the victory has been reported.
void OneLife::expectPromisesKept() {
    if (m_promised.empty() || countStagesWon() < m_stage || isInBattle()) return;
    const Counts owned = countOwned(m_promised);
    for (const auto& [name, count] : std::exchange(m_promised, {}))
        EXPECT_GE(owned.at(name) - m_before.at(name), count) << name << " of stage " << m_stage;
}

void OneLife::enterNextStage() {
    m_stage = countStagesWon() + 1;
    const std::string next = "stage" + std::to_string(m_stage);
    waitForMap();
    if (isShown(next + "_btn")) return tapStage(next);
    // The tutorial ends on the hard map.
    tap("NormalDifBtn");
    waitForMap();
    if (!isShown(next + "_btn")) tap("rightjiantouBtn");
}

void OneLife::leaveWindow() {
    if (topWindow<PrefightUI>() && isShown("fightBtn")) {
        m_promised = readPromises();
        m_before = countOwned(m_promised);
    }
    if (!m_wantsTown && tapOneOf({"goFightBtn", "fightBtn", "Fight"})) return;
    if (!tapOneOf({"closeBtn", "close-btn", "rewardBoxBtn", "Btn2", "FileNode_1"})) tapAt({20, 320});
}

}  // namespace Orvanta
