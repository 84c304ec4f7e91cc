#include "features/activities/missions/achievements/AchievementTabLayer.h"

#include "core/layout/StandIns.h"
#include "core/lists/ListRows.h"
#include "engine/ui/ListView.h"

namespace Orvanta {

bool AchievementTabLayer::init() {
    if (!Layer::init()) return false;
    Node* root = loadPart("UI/AchievementUI/AchievementTabLayer.csb");
    addChild(root);
    m_list.emplace(*root, AchievementList::Host::tab);
    m_list->m_claimedCallback = [this] { finishGuideStep(); };
    m_list->getView().setSwallowTouches(true);
    snapToRows(m_list->getView());
    return true;
}

void AchievementTabLayer::registerNeedToGuideNode() {
    Widget* firstRow = m_list->getView().getItem(0);
    if (m_parentGuideHelper && firstRow) registerNodeToGuideMap(firstRow, "guide_achReward1", "achReward1");
}

}  // namespace Orvanta
