#include "features/social/friends/FindedDownAddFriendUI.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/TextField.h"
#include "features/social/chat/ChatInput.h"
#include "features/social/friends/FriendMgr.h"
#include "features/social/friends/FriendQuestion.h"

namespace Orvanta {

bool FindedDownAddFriendUI::init() {
    constexpr int kLongestAccount = 32;
    return initWithLayout(
        "UI/FriendUI/AddFriendUI.csb",
        {
            labelledButton("add-bwl", "search", ButtonWithLabel::ColorType::gold, [this] { search(); }),
            bindTypingField("input-textfield", m_field, "id_click_input_friend_id", kLongestAccount),
            onTap("close-btn", [this] { closeWindow(); }),
        });
}

void FindedDownAddFriendUI::search() {
    const std::string account = m_field->getString();
    if (account.empty()) {
        showNotice(localized("the user account can't empty!"));
        return;
    }
    askToAddFriend(account, [window = RefPtr(this), account] {
        if (!window->isOnTop()) return;
        window->closeWindow();
        FriendMgr::getInstance()->addFriend(account);
    });
}

}  // namespace Orvanta
