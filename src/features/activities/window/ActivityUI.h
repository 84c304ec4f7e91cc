#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRef.h"

namespace engine {
class Label;
class ListView;
}  // namespace engine

namespace Orvanta {

class ActivityTab;
class RightItemUI;

// The activities in a list, and beside it the chosen one: in its own tab, or in a pane for all without one.
class ActivityUI : public ObservesOnStage<ModuleUI, ActivityMgr, IActivityObserver> {
public:
    static constexpr int kAnyType = -1;

    // It opens on the first activity of this type.
    static ActivityUI* create(int type) { return createObject<ActivityUI>(type); }
    // `ready` gets the window when it is built.
    static ActivityUI* createAsync(const std::function<void(ActivityUI*)>& ready, int type);
    using ModuleUI::init;
    bool init(int type) { return initImp(type); }
    void preparePreload() override;
    void afterPreloaded() override { initImp(m_requestedType); }

    void onActivityClick(const ActivityRef& activity);
    void selectActivity(const ActivityRef& activity);

    void onEnter() override;
    void onReShow() override;
    // Each tab is made anew when it next opens; the open one as soon as it isn't busy.
    void followRecord();
    void update(float dt) override;
    void OBS_OnClaimActivity(const std::string& id, int step, bool isOk, const std::string& text) override;

private:
    bool initImp(int type);
    void initPane();
    // Opens the wanted one, or else the first.
    void fillList(const std::function<bool(const ActivityInfo* activity)>& isWanted);
    // Built when it is first needed; null for an activity without one.
    ActivityTab* getTab(const ActivityRef& activity);
    void refreshExtTime(const ActivityRef& activity);
    bool isLocked() const;
    void close();

    int m_requestedType = kAnyType;
    ListView* m_leftList = nullptr;
    ListView* m_rightList = nullptr;
    Label* m_titleLabel = nullptr;
    RightItemUI* m_pane = nullptr;
    Node* m_paneArea = nullptr;
    Node* m_tabArea = nullptr;
    Node* m_attachNode = nullptr;
    // By the activity's id; they are children of the attach node.
    std::map<std::string, ActivityTab*> m_tabs;
    ActivityTab* m_curTab = nullptr;
    bool m_isOld = false;
    ActivityRef m_curActivity;
};

}  // namespace Orvanta
