#pragma once

#include <string>
#include <vector>

namespace Orvanta {

class StageChoose;

// What the map shows when the player comes back from a stage: its new stars, then the stages or the chapter
// that it has opened. At the end the stage's session goes.
class UnlockSequence {
public:
    explicit UnlockSequence(StageChoose& scene) : m_scene(scene) {}

    void showUnlockStageUI();
    // One after the other, from this one of the list on. They may be named by their record ids.
    void unlockStagesWithAnimation(const std::vector<std::string>& stages, std::size_t next = 0);
    void unlockSectionWithAnimation(int chapter);
    bool isPlaying() const { return m_isPlaying; }

private:
    void begin();
    void showWhatOpened(const std::string& playedStage);
    // False when the record has none.
    bool showPendingUnlocks();
    void showFollowers(const std::string& playedStage);
    void finish();

    StageChoose& m_scene;
    bool m_isPlaying = false;
};

}  // namespace Orvanta
