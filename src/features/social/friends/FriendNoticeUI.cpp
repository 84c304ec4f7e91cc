#include "features/social/friends/FriendNoticeUI.h"

#include "core/layout/showChild.h"
#include "core/widgets/ButtonBinding.h"
#include "features/social/friends/FriendMgr.h"
#include "features/social/friends/FriendRequestTab.h"
#include "features/social/friends/StripedList.h"

namespace Orvanta {

bool FriendNoticeUI::init() {
    if (!initWithLayout("UI/FriendUI/NoticeLayer.csb",
                        {
                            labelledButton("close-bwl", "close", ButtonWithLabel::ColorType::blue,
                                           [this] { closeWindow(); }),
                            bind("content-listview", m_list),
                        }))
        return false;
    updateData();
    return true;
}

void FriendNoticeUI::updateData() {
    fillStripedList<FriendRequestTab>(*m_list, FriendMgr::getInstance()->m_friends,
                                      [](const FriendData& data) { return data.req_time != 0; });
    showChild(*m_rootNode, "none-label", m_list->getItemCount() == 0);
}

}  // namespace Orvanta
