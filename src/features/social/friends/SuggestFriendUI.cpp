#include "features/social/friends/SuggestFriendUI.h"

#include "config/LocaleManager.h"
#include "core/layout/showChild.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "features/social/friends/FindedDownAddFriendUI.h"
#include "features/social/friends/StripedList.h"
#include "features/social/friends/SuggestFriendTab.h"
#include "server/transport/ScreenWait.h"

namespace Orvanta {

bool SuggestFriendUI::init() {
    using Color = ButtonWithLabel::ColorType;
    return initWithLayout("UI/FriendUI/AddFriendLayer.csb",
                          {
                              labelledButton("close-bwl", "Close", Color::blue, [this] { closeWindow(); }),
                              labelledButton("search-bwl", "search", Color::gold,
                                             [] { showWindow(FindedDownAddFriendUI::create()); }),
                              bind("content-listview", m_list),
                          });
}

void SuggestFriendUI::onEnter() {
    ObservesOnStage::onEnter();
    FriendMgr& friends = *FriendMgr::getInstance();
    if (friends.m_suggestions.empty()) friends.getSuggestList();
    scheduleOnce([this, wait = ScreenWait()](float) { updateData(); }, 0.01f, "updateData");
}

void SuggestFriendUI::updateData() {
    fillStripedList<SuggestFriendTab>(*m_list, FriendMgr::getInstance()->m_suggestions,
                                      [](const FriendData& player) { return player.req_time == 0; });
}

void SuggestFriendUI::OBS_OnGetSuggestList(bool isOk, const Players&) {
    if (!isOk) return;
    updateData();
    tellIfEmpty();
}

void SuggestFriendUI::tellIfEmpty() {
    showChild(*m_rootNode, "none-label", m_list->getItemCount() == 0);
}

void SuggestFriendUI::OBS_OnAddFriend(Text account, bool isOk, Text) {
    if (!isOk) return;
    for (Widget* row : m_list->getItems()) {
        if (static_cast<SuggestFriendTab*>(row)->getPlayerId() != account) continue;
        m_list->removeItem(row);
        tellIfEmpty();
        showNotice(localized("id_tjcg"));
        return;
    }
}

}  // namespace Orvanta
