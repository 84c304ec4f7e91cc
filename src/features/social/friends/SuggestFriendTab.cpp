#include "features/social/friends/SuggestFriendTab.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "features/social/friends/FriendMgr.h"
#include "features/social/friends/FriendQuestion.h"

namespace Orvanta {

bool SuggestFriendTab::init() {
    return initWithLayout("UI/FriendUI/recommendNode.csb", 8, {onTap("add-btn", [this] { askToAdd(); })});
}

void SuggestFriendTab::setData(const FriendData& player) {
    m_playerId = player.ac;
    m_playerName = player.name;
    bindChildren(m_root, {showText("nameLabel", getNoname(player.name)),
                          showText("highFightLabel", localized("id_char_max_power_%d", player.power))});
}

void SuggestFriendTab::askToAdd() const {
    askToAddFriend(getNoname(m_playerName), [account = m_playerId] {
        audio_utils::playUISound("add_friend_clicked");
        FriendMgr::getInstance()->addFriend(account);
    });
}

}  // namespace Orvanta
