/*
 * Offers small pieces that several windows use: a row layout, a picture popup, list rows that lead
 * elsewhere, and the feedback mail. Popups pass through one function that raises them to the
 * common order before adding them.
 */
#include "town/windows/SharedPopups.h"

#include "app/platform/java/AndroidHelpers.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/lists/ListRows.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/PopupZOrder.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

Widget* createReverseLinkRow(const std::string& name, const Widget::ClickHandler& onClick) {
    Widget* row = loadListRow("UI/ReverseLinkRes/" + name + "ListItemNode.csb", "root-layout");
    // A row that couldn't be loaded is returned as null, without a search for its button.
    if (Widget* button = row ? ChildBinder(row).g<Widget*>("touch-btn") : nullptr)
        button->addClickEventListener(onClick);
    return row;
}

}  // namespace

// Puts the children side by side, centred on x = 0. Widths of 100 and 60 first give 0 and 100,
// then, shifted by half of 160, -80 and 20. The second pass is needed because the total is known
// only after the first.
void applyHorizontalLayout(Node* node) {
    Size total;
    for (const auto& child : node->getChildren()) {
        const Size size = child->getBoundingBox().size;
        child->setPositionX(total.width);
        total = {total.width + size.width, std::max(total.height, size.height)};
    }
    node->setContentSize(total);
    for (const auto& child : node->getChildren()) {
        child->setPositionX(child->getPositionX() - total.width / 2);
        // With the anchor on the left edge, the computed x is where the child begins.
        child->setAnchorPoint({0, 0.5f});
    }
}

ModuleUI* showImageUI(const std::string& file) {
    ModuleUI* window = ModuleUI::createDummy();
    // If the picture can't be created, the window still appears, empty, and a tap closes it.
    if (Sprite* picture = Sprite::create(file)) {
        picture->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
        window->addChild(picture);
    }
    window->swallowAllTouchEvent(ModuleUI::popWindowAtOnce);
    window->setInOutMode(InOutType::Fade, 0.14f);
    return showPopup(window);
}

ModuleUI* showPopup(ModuleUI* window) {
    // The order is set on the finished window, so its content should be in place before this call.
    if (window) window->setAllGlobalZOrder(kPopupZOrder);
    ModuleUI::addAfterPrevious(window);
    return window;
}

Widget* createReverseForgeListItem(const Widget::ClickHandler& onClick) {
    return createReverseLinkRow("Forge", onClick);
}

Widget* createReverseEntHandbookListItem(const Widget::ClickHandler& onClick) {
    return createReverseLinkRow("EntHandbook", onClick);
}

Widget* createReverseZBGListItem(const Widget::ClickHandler& onClick) {
    return createReverseLinkRow("ZBG", onClick);
}

void composeFeedbackMail() {
    sendEMail(localized("FeedbackTitle"), getStringParam("feedbackAddress"), localized("feedbackHint"), "");
}

}  // namespace Orvanta
