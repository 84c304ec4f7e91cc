#include "stages/prefight/AidSlot.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/policy/PolicyMgr.h"

namespace Orvanta {

AidSlot::AidSlot(Node& node, int lockLevel)
    : m_node(node),
      m_lockLevel(lockLevel),
      m_isOpen(PolicyMgr::getInstance()->getActivedSlotCount() >= lockLevel) {
    OrvantaRichLabel* lockText = nullptr;
    bindChildren(&node, {bind("choosed", m_item), bind("locked/lock-desc-richlabel", lockText)});
    lockText->setString(localized("id_policy_slot_for_unlock_%d", lockLevel));
    ChildBinder(&node).g<Node*>("locked")->setVisible(!m_isOpen);
    setAid(-1);
    setSelected(false);
}

int AidSlot::lockLevelOf(int slot) {
    constexpr std::array kUsual{1, 2, 5};
    const int level = getWholeParam("aidLockLevel" + std::to_string(slot + 1), 1);
    return level == 1 ? kUsual.at(slot) : level;
}

void AidSlot::setAid(int aidInstanceId) {
    const bool isTaken = m_isOpen && aidInstanceId >= 0;
    ChildBinder(&m_node).g<Node*>("idle")->setVisible(m_isOpen && !isTaken);
    m_item->setVisible(isTaken);
    if (isTaken) m_item->initByInstanceId(aidInstanceId, RoleType::Aid);
}

void AidSlot::setSelected(bool isSelected) {
    for (const char* mark : {"idle/arm_bg", "idle/arm_here"})
        ChildBinder(&m_node).g<Node*>(mark)->setVisible(isSelected);
    m_item->setIsChecked(isSelected);
}

}  // namespace Orvanta
