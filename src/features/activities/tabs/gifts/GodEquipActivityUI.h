#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/activities/ActivityRef.h"

namespace Orvanta {

// The activity that gives the best equipment, in a window of its own.
class GodEquipActivityUI : public ModuleUI, public GuideHelper {
public:
    // Null without such an activity.
    static GodEquipActivityUI* create() { return createObject<GodEquipActivityUI>(); }
    bool init() override;

    void onBtnClicked();
    void registerNeedToGuideNode() override;

    // It comes by itself once in a run.
    static inline bool s_isHintShown = false;

private:
    void onCloseBtnClicked();

    ActivityRef m_activity;
};

// Also when there is nothing to get.
bool isGodEquipGeted();
// Opens the window when that is due, and answers whether it did.
bool checkAndShowGodEquipHintUI(bool isForced);

}  // namespace Orvanta
