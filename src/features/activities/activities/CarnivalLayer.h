#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

struct CarnivalTaskData;

// The carnival: up to five groups of tasks, and the way to its final reward.
class CarnivalLayer : public ModuleUI {
public:
    static CarnivalLayer* create() { return createObject<CarnivalLayer>(); }
    bool init() override;

    int getTab() const { return m_curTab; }
    void switchTab(int tab);

private:
    void _refreshSelArmPos();
    void _refreshBtnShow();
    void _refreshListView();
    Widget* _genTaskItem(int index, const CarnivalTaskData& task, bool isOpen);
    void _refreshFinalRewardData();
    void claimTask(int index);
    void showFinalReward();

    ListView* m_taskList = nullptr;
    // From 1; the groups' keys are these numbers.
    int m_curTab = 1;
};

}  // namespace Orvanta
