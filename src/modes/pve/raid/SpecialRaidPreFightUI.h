#pragma once

#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;
struct TrialMode;

// One stage of a trial for experience or copper: to be fought, or finished at once for gold.
class SpecialRaidPreFightUI : public ModuleUI, public GuideHelper {
public:
    static SpecialRaidPreFightUI* create(bool isExp, int index) {
        return createObject<SpecialRaidPreFightUI>(isExp, index);
    }
    using ModuleUI::init;
    bool init(bool isExp, int index);
    void registerNeedToGuideNode() override;
    void showEntries();

private:
    void showStage();
    void updateEnterTimesInfo();
    void countToNextEntry();
    void enterStage();
    void oneKeyDoneStage();

    const TrialMode* m_mode = nullptr;
    // Empty when the server has named none.
    std::string m_stageName;

    ButtonWithLabel* m_fightButton = nullptr;
    ButtonWithLabel* m_oneKeyButton = nullptr;
    OrvantaRichLabel* m_leftTimesLabel = nullptr;
    Node* m_coolDown = nullptr;
    Label* m_timeLabel = nullptr;
};

}  // namespace Orvanta
