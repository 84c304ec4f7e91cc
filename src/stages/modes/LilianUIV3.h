#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/widgets/CheckBoxTabs.h"
#include "core/windows/ModuleUI.h"
#include "modes/pve/ICloseEventSource.h"
#include "player/notices/ObservesRecord.h"

namespace Orvanta {

class LilianItemNode;
class OrvantaRichLabel;
struct TrialMode;

// The daily trials: one tab for copper, one for experience.
class LilianUIV3 : public ObservesRecord<ModuleUI>, public GuideHelper, public ICloseEventSource {
public:
    static LilianUIV3* create() { return createObject<LilianUIV3>(); }
    bool init() override;
    void onEnter() override;
    void OBS_enterTimesChanged() override;

    void switchTo(int tab);
    void followRecord();

    // The experience trial has paid.
    std::function<void()> m_refreshListener;

private:
    struct Tab {
        const TrialMode* mode = nullptr;
        CheckBox* checkBox = nullptr;
        Node* page = nullptr;
        OrvantaRichLabel* entriesLabel = nullptr;
        std::vector<LilianItemNode*> slots;
    };

    void buildTab(int index, const TrialMode& mode);
    void onNeedRefresh(const Tab& tab);
    void refreshEnterTimes();

    std::array<Tab, 2> m_tabs;
    CheckBoxTabs m_tabButtons;
};

}  // namespace Orvanta
