#include "features/social/friends/FriendInfoTab.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/windows/AlertViewUI.h"
#include "features/social/friends/FriendMgr.h"

namespace Orvanta {

bool FriendInfoTab::init() {
    return initWithLayout("UI/FriendUI/FriendInfoNode.csb", 10,
                          {
                              bind("give-btn", m_giveBtn),
                              bind("give-sprite", m_givenMark),
                              bind("get-btn", m_getBtn),
                              onTap("give-btn", [this] { onGiveBtnClicked(); }),
                              onTap("get-btn", [this] { onGetBtnClicked(); }),
                              onTap("chat-btn", [this] { onChatBtnClicked(); }),
                              onTap("delete-btn", [this] { onDelBtnClicked(); }),
                          });
}

void FriendInfoTab::setData(const FriendData& data) {
    m_friendId = data.ac;
    bindChildren(m_root, {
                             showPicture("icon-sprite", data.icon),
                             showText("name-Label", getNoname(data.name)),
                             showText("level-Label", localized("Lv%d", data.level)),
                             showText("number-Label", std::to_string(data.power)),
                         });
    if (data.get != "g") m_getBtn->setVisible(false);
    m_givenMark->setVisible(data.gift == "g");
    m_giveBtn->setTouchEnabled(data.gift != "g");
}

void FriendInfoTab::onGiveBtnClicked() {
    FriendMgr::getInstance()->giftEnergy(m_friendId);
    audio_utils::playUISound(SoundID::SD_FRIEND_GIVE_ENERGY);
}

void FriendInfoTab::onGetBtnClicked() {
    FriendMgr::getInstance()->getEnergy(m_friendId);
    audio_utils::playUISound(SoundID::SD_FRIEND_GET_ENERGY);
}

void FriendInfoTab::onChatBtnClicked() {
    audio_utils::playUISound("chat_friend_clicked");
    FriendMgr::getInstance()->privateChatWith(m_friendId);
}

// The row may be gone by the time that the player answers.
void FriendInfoTab::onDelBtnClicked() {
    audio_utils::playUISound("del_friend_clicked");
    AlertViewUI* question = showWindow(AlertViewUI::create(
        {.title = "tishi", .text = localized("id_confirm_del_friend"), .fontSize = 25, .hasCancel = true}));
    if (question) question->onOk([account = m_friendId] { FriendMgr::getInstance()->delFriend(account); });
}

}  // namespace Orvanta
