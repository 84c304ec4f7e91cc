/*
 * Builds the copper tree's small popups on dummy windows: one that leads to the charge shop, and
 * one that lists the hits of a purchase. Each is loaded and filled first and shown last, so a
 * missing layout shows nothing. createCopperHitLabel() makes a single hit's node and serves the
 * list as well as other callers.
 */
#include "features/shop/offers/CopperTreePopups.h"

#include "config/LocaleManager.h"
#include "core/windows/ModuleUI.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "features/shop/shops/ShopLayer.h"
#include "features/shop/shops/openChargeShop.h"

namespace Orvanta {

namespace {

constexpr std::size_t kHitsInColumn = 5;

// Does nothing while another window lies on top. Otherwise the popup closes before the shop is
// queued.
void goCharge(ModuleUI& popup) {
    if (!popup.isOnTop()) return;
    popup.closeWindow();
    ShopLayer* shop = prepareChargeShop("PolicyLayer");
    ModuleUI::addAfterPrevious(shop);
}

}  // namespace

void showUpVipLevel() {
    ModuleUI* popup = ModuleUI::createDummy();
    const bool isBuilt = popup->initWithLayout("UI/ReverseLinkRes/GotoVipLayer.csb",
                                               {
                                                   onTap("closeBtn", [popup] { popup->closeIfOnTop(); }),
                                                   onTap("fight-btn", [popup] { goCharge(*popup); }),
                                               });
    if (!isBuilt) return;
    popup->m_openSound = SoundID::SD_COMMON_ALERT;
    ModuleUI::addAfterPrevious(popup);
}

void showMoneyHits(const std::vector<MoneyHitsData>& hits) {
    ModuleUI* popup = ModuleUI::createDummy();
    Node* leftTop = nullptr;
    Node* leftBottom = nullptr;
    Node* rightTop = nullptr;
    if (!popup->initWithLayout("UI/ShopUI/MoneyHitsTenLayer.csb",
                               {bind("p1", leftTop), bind("p2", leftBottom), bind("p3", rightTop)}))
        return;
    // Five labels have four gaps between them. With p1 at 400 and p2 at 200 the step is -50,
    // giving 400, 350, 300, 250 and 200.
    const float step = (leftBottom->getPositionY() - leftTop->getPositionY()) / (kHitsInColumn - 1);
    // Hits past the tenth are not shown.
    for (std::size_t i = 0; i < std::min(hits.size(), 2 * kHitsInColumn); ++i) {
        Node* label = createCopperHitLabel(hits[i]);
        if (!label) continue;
        // The first five go under p1, the rest under p3. Index 7 lands in the right column, two
        // steps below p3.
        label->setPosition((i < kHitsInColumn ? leftTop : rightTop)->getPosition() +
                           Vec2(0, step * (i % kHitsInColumn)));
        leftTop->getParent()->addChild(label);
    }
    popup->swallowAllTouchEvent([popup] { popup->closeIfOnTop(); });
    showWindow(popup);
}

// Gives null when the layout can't be loaded, so callers must check it before placing the node.
Node* createCopperHitLabel(const MoneyHitsData& hit) {
    Node* node = layout_loader::load("UI/ShopUI/MoneyHitsCopperNode.csb");
    if (!node) return nullptr;
    const ChildBinder children(node);
    // The rate label is a child of "bg" and disappears with it, so a rate of 1 shows the copper
    // alone.
    children.g<Node*>("bg")->setVisible(hit.rate > 1);
    children.g<Label*>("bg/rate-label")->setString(std::to_string(hit.rate));
    children.g<Label*>("copper-label")->setString(localized("id_hit_copper_%d", hit.copper));
    return node;
}

}  // namespace Orvanta
