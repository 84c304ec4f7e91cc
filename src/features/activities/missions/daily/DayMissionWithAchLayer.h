#pragma once

#include <functional>
#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LocalTriggerTimer.h"
#include "core/base/Singleton.h"
#include "core/widgets/CheckBoxTabs.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/missions/IDayMissionObserver.h"
#include "features/activities/missions/daily/DayMissionList.h"
#include "features/activities/missions/daily/VitalityChests.h"

namespace Orvanta {

class AchievementTabLayer;

// The mission window: the day's missions with their chests in one tab, the achievements in the other.
class DayMissionWithAchLayer : public ModuleUI,
                               public Singleton<DayMissionWithAchLayer>,
                               public GuideHelper,
                               public IDayMissionObserver {
public:
    DayMissionWithAchLayer() { ModuleUI::init(); }

    // Calls back when what it shows is loaded.
    void showAsync(const std::function<void(DayMissionWithAchLayer*)>& ready);
    void updateView();
    void followRecord();

    void preparePreload() override;
    void afterPreloaded() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    // The achievements' tab follows the window to its guide parent.
    void registerNeedToGuideNode() override;
    void OBS_OnRefreshDayMissionData(bool isOk) override;

private:
    enum Tab { kDaily, kAchievements };

    void bindTabs();
    void switchTab(Tab tab);
    void onArrowBtnClicked(float steps);
    void showVitality();

    std::optional<DayMissionList> m_missions;
    std::optional<VitalityChests> m_chests;
    Node* m_vitalityNode = nullptr;
    AchievementTabLayer* m_achievements = nullptr;
    CheckBoxTabs m_tabs;
    LocalTriggerTimer m_refreshTimer{5};
    bool m_isFailureTold = false;
};

}  // namespace Orvanta
