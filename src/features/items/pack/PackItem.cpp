#include "features/items/pack/PackItem.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "core/layout/showChild.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"

namespace Orvanta {

void PackItem::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    bindChildren(this, {bind("ButtonBack", m_closeButton), bind("ScorllItem", m_list)});
    createLabels();
    listenToTabs();
}

void PackItem::createLabels() {
    constexpr std::array kCaptions{"Equip", "Material", "Item"};
    for (std::size_t i = 0; i < m_tabs.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        Label* label = labelIn(this, "markLabel" + number);
        TTFLabelHelper::setShrinkString(label, localized(kCaptions[i]), 80);
        label->getParent()->setLocalZOrder(10);
        m_tabs[i] = {ChildBinder(this).g<Sprite*>("mark" + number), label};
    }
    Label* caption = labelIn(this, "ButtonBack", {.fontSize = 30});
    TTFLabelHelper::setShrinkString(caption, localized("Close"), 120);
    const Size button = m_closeButton->getContentSize();
    caption->setPosition(button.width / 2, button.height / 2);
}

// A touch on the tab of the touch before is refused, the one after it taken again.
void PackItem::listenToTabs() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        const int tab = findTabAt(touch);
        if (tab == kNoTab || !m_isTouchEnabled) return false;
        m_pendingTab = tab == m_pendingTab ? kNoTab : tab;
        return m_pendingTab != kNoTab;
    };
    listener->onTouchMoved = [this](Touch* touch, Event*) {
        const Vec2 delta = touch->getDelta();
        if (std::max(std::abs(delta.x), std::abs(delta.y)) > 20) m_pendingTab = kNoTab;
    };
    listener->onTouchEnded = [this](Touch* touch, Event*) {
        if (m_pendingTab == kNoTab || findTabAt(touch) != m_pendingTab) return;
        if (const auto callback = m_tabCallback) callback(kTabTypes[m_pendingTab]);
    };
    events().addListener(listener, this);
}

int PackItem::findTabAt(Touch* touch) const {
    const auto found = std::ranges::find_if(m_tabs, [point = convertTouchToNodeSpace(touch)](const Tab& tab) {
        return tab.mark->isVisible() && tab.mark->getBoundingBox().containsPoint(point);
    });
    return found == m_tabs.end() ? kNoTab : static_cast<int>(found - m_tabs.begin());
}

void PackItem::setPackItemsWithPackListByType(ItemType type, const std::string& filter,
                                              PackDataSortType sortType) {
    m_list->setPackItemsWithPackListByType(type, filter, sortType);
    if (std::ranges::find(kTabTypes, type) == kTabTypes.end()) return;
    for (std::size_t i = 0; i < m_tabs.size(); ++i) {
        const bool isChosen = kTabTypes[i] == type;
        m_tabs[i].mark->setPicture(isChosen ? "UI/Common/UI_Label1.png" : "UI/Common/UI_Label2.png");
        m_tabs[i].mark->setLocalZOrder(isChosen ? 1 : 0);
    }
}

void PackItem::setTouchEnabled(bool isEnabled) {
    m_isTouchEnabled = isEnabled;
    m_list->setTouchEnabled(isEnabled);
    m_closeButton->setTouchEnabled(isEnabled);
}

void PackItem::setBtnsVisible(bool isVisible) {
    showChild(*this, "heading", !isVisible);
    for (const Tab& tab : m_tabs) {
        tab.mark->setVisible(isVisible);
        tab.label->setVisible(isVisible);
    }
}

}  // namespace Orvanta
