#pragma once

#include "battle/ui/results/WinReport.h"
#include "core/windows/ModuleUI.h"
#include "stages/MainRoad.h"

namespace Orvanta {

class OrvantaRichLabel;
struct StageTextConfig;

// The end of a stage won with its preset character: the story, line by line, and then who has helped.
class UseNpcResultUI : public ModuleUI {
public:
    static UseNpcResultUI* create();
    bool init() override;

    void setStoryHint(const StageTextConfig& story);
    void startAction();

private:
    void tellStory();
    void _showGetNoticeArm();
    void askForTouch();
    void leave();

    std::array<OrvantaRichLabel*, 6> m_storyLabels{};
    // The entrance of each line that is told.
    std::vector<RefPtr<Action>> m_storyActions;
    std::string m_storySound;
    bool m_readyToLeave = false;
    WinReport m_report{kMaxStars};
};

}  // namespace Orvanta
