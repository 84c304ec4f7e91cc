#include "features/activities/v3/ActivityUIV3.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/v3/LevelRewardsTabV3.h"
#include "features/activities/v3/TabHeadItemNode.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool ActivityUIV3::init() {
    if (!initWithLayout("UI/ActivityUI/GrowupGiftLayer.csb", {onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    buildModel();
    switchTab(0);
    return true;
}

void ActivityUIV3::buildModel() {
    if (const ActivityInfo* levels =
            ActivityRecord::getInstance()->getActivityByType(ActivityType::LevelRewards))
        addEntry("id_lvl_gift_pkg", LevelRewardsTabV3::create(levels), levels);
}

void ActivityUIV3::addEntry(const std::string& titleKey, ActivityTabV3* tab, const ActivityRef& activity) {
    TabHeadItemNode* head = TabHeadItemNode::createFromCSB("UI/ActivityUI2/TabHeadItemNode.csb");
    if (!head || !tab) return;
    head->setTitle(localized(titleKey));
    head->m_clickCallback = [this, index = static_cast<int>(m_model.size())] { switchTab(index); };
    const ChildBinder children(m_rootNode);
    children.g<ListView*>("head-listview")->pushBackCustomItem(head);
    children.g<Node*>("attach-node")->addChild(tab);
    m_model.push_back({head, tab, activity});
}

void ActivityUIV3::switchTab(int index) {
    const Entry* chosen = findRecordAt(m_model, index);
    if (!chosen) return;
    for (const Entry& entry : m_model) {
        entry.head->setChosen(&entry == chosen);
        entry.tab->setVisible(&entry == chosen);
    }
    m_activity = chosen->activity;
    m_curTab = chosen->tab;
    m_curTab->switchTo();
}

void ActivityUIV3::onClaimed(int step, bool isOk, const std::string& text) {
    if (m_curTab) m_curTab->onClaimed(step, isOk, text);
}

}  // namespace Orvanta
