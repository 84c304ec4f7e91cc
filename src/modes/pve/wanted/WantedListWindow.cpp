/*
 * Fills a horizontal list with a card for each wanted mission in the record and fits its width to
 * the cards. initWithList loads the layout and notes where the list stands; _initListView then
 * fills it, and may run again because it empties the list first. That happens after a successful
 * fetch and when the VIP level has changed. A failed fetch is tried again later.
 */
#include "modes/pve/wanted/WantedListWindow.h"

#include "core/lists/ListRows.h"
#include "engine/director/Director.h"
#include "engine/ui/ListView.h"
#include "modes/pve/wanted/WantedMissionNode.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/transport/askAgainSoon.h"

namespace Orvanta {

namespace {

constexpr float kCardGap = 60;
constexpr float kFrameWidth = 24;
// Of its own width, to the left of its place in the layout.
constexpr float kListShift = 0.34f;

}  // namespace

bool WantedListWindow::initWithList(const std::string& file, std::function<void()> close) {
    const auto closeAndGuideOn = [this, close = std::move(close)] {
        close();
        finishGuideStep();
    };
    if (!initWithLayout(file, {bind("listview", m_list), onTap("closeBtn", closeAndGuideOn)})) return false;
    // Has to be read before _initListView moves the list, or each refill would shift it further to
    // the left.
    m_listX = m_list->getPositionX();
    _initListView();
    return true;
}

void WantedListWindow::OBS_RecordMoneyChanged() {
    if (m_vipLevel != GameRecord::getInstance()->getVipLev()) _initListView();
}

void WantedListWindow::_initListView() {
    m_vipLevel = GameRecord::getInstance()->getVipLev();
    const Vec2 scrolled = m_list->getInnerPosition();
    m_list->removeAllItems();
    float total = 0;
    for (const auto& [id, mission] : GameRecord::getInstance()->m_wantedDataMap) {
        WantedMissionNode* card = WantedMissionNode::create(mission);
        if (!card) continue;
        card->setPosition(kCardGap, 0);
        card->m_refreshCallback = [this] { fetchMissions(); };
        const Size size = card->getCardSize();
        m_list->pushBackCustomItem(createListCell(card, {size.width + kCardGap, size.height}));
        total += size.width + kCardGap;
    }
    // On a screen 1136 wide the list gets at most 1136 - 48 = 1088. Cards of 1500 in total scroll
    // between 1088 - 1500 = -412 and 0, and the old scroll position is clamped to that range;
    // cards of 600 fit, and touch is turned off.
    const float width = std::min(total, Director::instance().getWinSize().width - 2 * kFrameWidth);
    m_list->setTouchEnabled(total > width);
    m_list->setContentSize({width, m_list->getContentSize().height});
    m_list->setPositionX(m_listX - kListShift * width);
    m_list->refreshView();
    m_list->setInnerPosition({std::clamp(scrolled.x, width - total, 0.0f), m_list->getInnerPosition().y});
}

void WantedListWindow::fetchMissions() {
    ServerSession::getWantedDataMap([window = RefPtr(this)](bool isOk) {
        isOk ? window->_initListView()
             : askAgainSoon(*window, [window = window.get()] { window->fetchMissions(); });
    });
}

}  // namespace Orvanta
