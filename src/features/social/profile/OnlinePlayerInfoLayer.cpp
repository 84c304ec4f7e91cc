/*
 * Fills another player's card from the data passed to init() and follows a friend request from tap
 * to answer. The blocks are those of the player's own profile, with the controls for changing name
 * and icon hidden. A tap on the add button sends the request through FriendMgr and notes the
 * account; OBS_OnAddFriend() later compares the answer with that note and tells the player.
 */
#include "features/social/profile/OnlinePlayerInfoLayer.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/ListView.h"
#include "features/social/profile/HeadIcons.h"
#include "features/social/profile/ProfileBlocks.h"
#include "record/types/OnlineFakePlayerInfo.h"

namespace Orvanta {
namespace {

void addBlocks(ListView& list, const OnlineFakePlayerInfo& player) {
    Node* basics = addBasicBlock(
        list, {getHeadIconOrNearest(player.icon_id), player.name, player.power, player.level, player.exp});
    for (const char* ownOnly : {"changeIconText", "gaimingBtn"})
        if (Node* node = ChildBinder(basics).optional<Node*>(ownOnly)) node->setVisible(false);
    std::vector<ProfileCharacter> characters;
    for (const auto& [infoId, starLevel] : player.unlock_chars) characters.push_back({infoId, starLevel});
    addCharacterBlock(list, characters, {.pitch = 105, .scale = 0.9f});
}

}  // namespace

bool OnlinePlayerInfoLayer::init(const OnlineFakePlayerInfo& player) {
    constexpr auto kGold = ButtonWithLabel::ColorType::gold;
    ListView* list = nullptr;
    ButtonWithLabel* fightBtn = nullptr;
    // The account is copied, as player is only a reference and the tap comes after init() has
    // returned.
    const auto addFriend = [this, account = player.ac] {
        FriendMgr::getInstance()->addFriend(account);
        m_pendingFriendId = account;
    };
    if (!initWithLayout("UI/PlayerProfileUI/OnlinePlayerInfoLayer.csb",
                        {
                            onTap("close-btn", [this] { closeWindow(); }),
                            labelledButton("add-friend-btn", "id_add_to_friend", kGold, addFriend),
                            bind("fight-btn", fightBtn),
                            bind("add-friend-btn", m_addFriendBtn),
                            bind("listView", list),
                        }))
        return false;
    fightBtn->setBtnLabelString(localized("id_qiecuo"));
    fightBtn->setColorType(kGold);
    fightBtn->setVisible(false);
    // Offered only while FriendMgr has no data for this account.
    m_addFriendBtn->setVisible(!FriendMgr::getInstance()->getFriendData(player.ac));
    addBlocks(*list, player);
    return true;
}

// A success counts when the new friend's account or name is the one noted, a failure only when the
// account is. Other answers, and a success without friend data, change nothing here.
void OnlinePlayerInfoLayer::OBS_OnAddFriend(Text account, bool isOk, Text message) {
    const FriendData* added = isOk ? FriendMgr::getInstance()->getFriendData(account) : nullptr;
    if (added && (added->ac == m_pendingFriendId || added->name == m_pendingFriendId)) {
        showNotice(withoutMarkup(localized("id_add_friend_%s", getNoname(added->name))));
        m_addFriendBtn->setVisible(false);
    } else if (!isOk && account == m_pendingFriendId) {
        showNotice(localized(message));
    }
}

}  // namespace Orvanta
