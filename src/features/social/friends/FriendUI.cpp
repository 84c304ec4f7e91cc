#include "features/social/friends/FriendUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/ListView.h"
#include "features/social/friends/FriendInfoTab.h"
#include "features/social/friends/FriendNoticeUI.h"
#include "features/social/friends/SuggestFriendUI.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {
namespace {

const FollowsRecord<FriendUI> kFollows(&FriendUI::updateFriendsData);

using Color = ButtonWithLabel::ColorType;

FriendMgr& friends() {
    return *FriendMgr::getInstance();
}

void enable(ButtonWithLabel& button, bool isEnabled, Color color) {
    button.setTouchEnabled(isEnabled);
    button.setColorType(isEnabled ? color : Color::gray);
}

}  // namespace

bool FriendUI::init() {
    if (!initWithLayout("UI/FriendUI/FriendLayer.csb",
                        {
                            onTap("close-btn", [this] { closeWindow(); }),
                            bind("friend-node", m_listFace),
                            bind("friend-node/friend-listview", m_list),
                            bind("private-chat-node", m_chatFace),
                            bind("empty-tip-node", m_emptyTip),
                            bind("notice-bwl", m_noticeBtn),
                            bind("private-chat-bwl", m_chatBtn),
                            bind("one-key-give-bwl", m_giveAllBtn),
                            bind("one-key-get-bwl", m_getAllBtn),
                            labelledButton("notice-bwl", "notice", Color::gold,
                                           [] { showWindow(FriendNoticeUI::create()); }),
                            labelledButton("private-chat-bwl", "private chat", Color::gold,
                                           [this] { togglePrivateChat(); }),
                            labelledButton("add-friend-bwl", "add friend", Color::blue,
                                           [] { showWindow(SuggestFriendUI::create()); }),
                            labelledButton("one-key-get-bwl", "one key get", Color::gold,
                                           [] { friends().getAllEnergy(); }),
                            labelledButton("one-key-give-bwl", "one key give", Color::gold,
                                           [] { friends().giftAllEnergy(); }),
                        }))
        return false;
    m_chats.emplace(*m_chatFace, [this] { switchToPrivateChatMode(false); });
    snapToRows(*m_list);
    return true;
}

void FriendUI::onEnter() {
    ObservesOnStage::onEnter();
    updateFriendsData();
}

void FriendUI::updateFriendsData() {
    m_friendTabs.clear();
    m_list->removeAllItems();
    for (const auto& [account, data] : friends().m_friends) addRow(data);
    refresh();
}

void FriendUI::addRow(const FriendData& data) {
    FriendInfoTab* row = m_friendTabs.contains(data.ac) ? nullptr : FriendInfoTab::create();
    if (!row) return;
    m_friendTabs[data.ac] = row;
    m_list->pushBackCustomItem(row);
}

void FriendUI::refresh() {
    for (const auto& [account, row] : m_friendTabs)
        if (const FriendData* data = friends().getFriendData(account)) row->setData(*data);
    refreshGetEnergyTimesLabel();
    refreshMainBtns();
    switchToPrivateChatMode(m_isChatMode);
}

void FriendUI::refreshOrTell(bool isOk, Text message) {
    if (isOk)
        refresh();
    else
        showNotice(message);
}

void FriendUI::refreshMainBtns() {
    enable(*m_noticeBtn, friends().hasNotice(), Color::blue);
    enable(*m_giveAllBtn, friends().hasGiveableEnergy(), Color::gold);
    enable(*m_getAllBtn, friends().hasGetableEnergy(), Color::gold);
}

void FriendUI::refreshGetEnergyTimesLabel() {
    const std::string text =
        createStringFromFormat("%d/%d", friends().getEnergyTimes(), FriendMgr::getSenderEnergyMaxTimes());
    bindChildren(m_rootNode, {showText("get-label", text)});
}

void FriendUI::togglePrivateChat() {
    if (!m_isChatMode) {
        for (const auto& [account, chat] : friends().m_privateChats) m_chats->addChatTab(account);
    }
    switchToPrivateChatMode(!m_isChatMode);
}

void FriendUI::switchToPrivateChatMode(bool isChatMode) {
    m_isChatMode = isChatMode;
    const bool isEmpty = isChatMode ? m_chats->isEmpty() : m_friendTabs.empty();
    m_chatFace->setVisible(isChatMode && !isEmpty);
    m_listFace->setVisible(!isChatMode && !isEmpty);
    m_emptyTip->setVisible(isEmpty);
    m_chatBtn->setBtnLabelString(localized(isChatMode ? "friend" : "private chat"));
}

void FriendUI::showGetEnergyEffect(int amount) {
    if (amount > 0) OverlapHint::showGetItem("", "Energy", amount);
}

void FriendUI::OBS_OnDelFriend(Text account, bool isOk, Text message) {
    if (isOk)
        if (const auto row = m_friendTabs.extract(account)) m_list->removeItem(row.mapped());
    refreshOrTell(isOk, message);
}

void FriendUI::OBS_OnAddFriend(Text account, bool isOk, Text message) {
    if (const FriendData* added = friends().getFriendData(account); added && isOk) addRow(*added);
    // Takes the conversation's add button away.
    if (isOk && account == m_chats->getPartner()) m_chats->switchChatTab(account);
    refreshOrTell(isOk, message);
}

void FriendUI::OBS_OnGetFriendList(bool isOk, const Players&) {
    if (isOk) return updateFriendsData();
    refreshOrTell(false, localized("get the friend list failed!"));
}

void FriendUI::OBS_OnGiftEnergy(Text, bool isOk, Text message) {
    refreshOrTell(isOk, message);
}

void FriendUI::OBS_OnGetEnergy(Text, bool isOk, int energy, Text message) {
    if (isOk) showGetEnergyEffect(energy);
    refreshOrTell(isOk, message);
}

void FriendUI::OBS_OnGiftAllEnergy(bool isOk) {
    if (isOk) refresh();
}

void FriendUI::OBS_OnGetAllEnergy(bool isOk, Text message, const std::vector<std::string>&, int energy) {
    if (isOk) showGetEnergyEffect(energy);
    refreshOrTell(isOk, localized(message));
}

void FriendUI::OBS_OnPrivateMessage(Text account) {
    if (account == m_chats->getPartner())
        m_chats->refreshChatTab(account);
    else
        m_chats->addChatTab(account);
    switchToPrivateChatMode(m_isChatMode);
}

void FriendUI::OBS_OnPrivateChatWith(Text account) {
    m_chats->addChatTab(account);
    m_chats->switchChatTab(account);
    switchToPrivateChatMode(true);
}

}  // namespace Orvanta
