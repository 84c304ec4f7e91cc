/*
 * Shows one fort with its holder and lets the player claim its reward. The button sends the claim
 * with the fort's index, and a successful answer goes to m_claimedCallback. The row does not
 * change its own status after a claim; whoever set the callback calls refreshByStatus.
 */
#include "modes/pve/boss/FortInfoNode.h"

#include "config/LocaleManager.h"
#include "config/tables/FeatureTables.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/layout/LayoutLoader.h"
#include "server/functions/WebServersBosses.h"

namespace Orvanta {

bool FortInfoNode::init(int fortIndex, int rewardStatus, const FortData& fort, const std::string& guildName) {
    m_fortIndex = fortIndex;
    Node* layout = layout_loader::load("UI/FortUI/FortInfoNode.csb");
    if (!layout) return false;
    addChild(layout);
    Node* icon = nullptr;
    bindChildren(layout, {
                             bind("bg", m_background),
                             bind("getBtn", m_getButton),
                             bind("yilingquIcon", m_claimedMark),
                             bind("fortIcon", icon),
                             showPicture("fortIcon", fort.fortIcon),
                             showText("fortName", localized(fort.title)),
                             showText("guildName", guildName.empty() ? localized("id_not_hold") : guildName),
                             onTap("getBtn", [this] { claim(); }),
                         });
    // Must follow bindChildren, which sets the icon pointer and gives it the fort's picture.
    scaleToFit(icon, icon->getContentSize(), {86, 96});
    refreshByStatus(rewardStatus);
    return true;
}

void FortInfoNode::refreshByStatus(int rewardStatus) {
    // An unknown status leaves the row as it is, while -1 hides both the button and the mark.
    if (rewardStatus < -1 || rewardStatus > 1) return;
    m_getButton->setVisible(rewardStatus == 0);
    m_claimedMark->setVisible(rewardStatus == 1);
}

void FortInfoNode::claim() {
    // The reference keeps the row alive until the answer, even if its list has closed. A failed
    // claim leaves the button for another try.
    WebServersBosses::getFortReward(m_fortIndex, [row = RefPtr(this)](bool isOk, const std::string& rewards) {
        if (isOk && row->m_claimedCallback) row->m_claimedCallback(rewards);
    });
}

}  // namespace Orvanta
