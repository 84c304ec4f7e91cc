#include "features/social/chat/ChatUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "core/audio/audio_utils.h"
#include "core/layout/showChild.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/TextField.h"
#include "features/guild/GuildMgr.h"
#include "features/social/chat/BroadcastMessageUI.h"
#include "features/social/chat/ChatConversationContainer.h"
#include "features/social/chat/ChatInput.h"
#include "features/social/chat/ChatMgr.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonParser.h"
#include "server/functions/WebServersItems.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {
namespace {

using Channel = ConversationChannel;

constexpr Vec2 kOutside{-1000, 0};
constexpr float kGlobalZOrder = 1000;

struct TabNames {
    Channel channel;
    const char* background;
    const char* button;
};
constexpr TabNames kTabs[] = {{Channel::World, "world-bg-sprite", "world-btn"},
                              {Channel::Guild, "family-bg-sprite", "family-btn"}};

// In these the account is the member that they are about; in all others it is the sender.
bool namesMember(const std::string& command) {
    return command == "a" || command == "e" || command == "r" || command == "j";
}

void passGuildControl(const std::string& sender, const std::string& text) {
    ValueMap values;
    JsonParser::parseCustomDict(text, values);
    if (!values.contains("ac") || !namesMember(values["c"].asString())) values["ac"] = sender;
    GuildMgr::getInstance()->onChatKitNotify(values);
}

const PlayerScoped kForget([] {
    if (ChatUI* chat = ChatUI::m_self) chat->clearMessages();
});

}  // namespace

ChatUI::ChatUI() {
    if (ChatUI::init()) ChatMgr::getInstance()->AddObserver(this);
}

ChatUI::~ChatUI() {
    ChatMgr::getInstance()->RemoveObserver(this);
}

bool ChatUI::init() {
    if (!buildMainPanel() || !buildMiniBar()) return false;
    showChannel(Channel::World);
    setAllGlobalZOrder(kGlobalZOrder);
    return true;
}

bool ChatUI::buildMainPanel() {
    constexpr int kTapLock = 800;
    m_mainPanel = layout_loader::load("UI/ChatUI/ChatUI.csb");
    if (!m_mainPanel) return false;
    m_mainPanel->setPosition(kOutside);
    addChild(m_mainPanel, 2);
    Node* pattern = nullptr;
    bindChildren(m_mainPanel,
                 {
                     onTap("pack-up-btn", [this] { onPackupClicked(); }),
                     onTap("speaker-btn",
                           [this] {
                               if (m_speakerLock.Lock(kTapLock)) onSpeekerClicked();
                           }),
                     labelledButton("send-bwl", "LC_SEND", ButtonWithLabel::ColorType::gold,
                                    [this] { onSendBtnClicked(); }),
                     bind("send-bwl", m_sendButton),
                     bindTypingField("input-textfield", m_inputField, "click for input,50 words limits"),
                     bind("pattern-listview", pattern),
                 });
    for (const TabNames& names : kTabs) {
        Tab& tab = m_tabs[names.channel];
        tab.list = ChatConversationContainer::createLike(*pattern);
        tab.list->setName(std::string(names.button) + "-list");
        bindChildren(m_mainPanel, {bind(names.background, tab.background),
                                   onClick(names.button, [this, names] { showChannel(names.channel); })});
    }
    return true;
}

bool ChatUI::buildMiniBar() {
    Node* bar = layout_loader::load("UI/ChatUI/MiniChatNode.csb");
    if (!bar) return false;
    bar->setPositionY(0);
    addChild(bar, 1);
    Node* ground = nullptr;
    const auto open = [this] {
        if (!m_touchEnabled) return;
        audio_utils::playUISound("chat_show_main");
        showMain(true);
    };
    bindChildren(bar, {bind("bg-btn", ground), onTap("bg-btn", open)});
    m_miniList = ChatConversationContainer::create();
    m_miniList->setContentSize({ground->getContentSize().width - 14, ground->getContentSize().height - 52});
    m_miniList->setPosition(8, 10);
    m_miniList->setCascadeOpacityEnabled(true);
    m_miniList->setTouchEnabled(false);
    m_miniList->m_maxItems = 5;
    bar->addChild(m_miniList, 0, "miniList");
    return true;
}

void ChatUI::onExit() {
    if (m_mainPanel) m_mainPanel->setPosition(kOutside);
    m_ready = true;
    Node::onExit();
}

void ChatUI::showMain(bool show) {
    if (!std::exchange(m_ready, false)) return;
    showChannel(m_currentChannel);
    m_mainPanel->stopAllActions();
    m_mainPanel->runAction(actions::sequence(
        {actions::moveTo(0.25f, show ? Vec2() : kOutside), actions::call([this] { m_ready = true; })}));
}

void ChatUI::showChannel(Channel channel) {
    m_currentChannel = channel;
    for (const auto& [own, tab] : m_tabs) {
        tab.list->setVisible(own == channel);
        tab.background->setVisible(own == channel);
    }
    const bool hasNoGuild = GuildMgr::getInstance()->m_guildData.chat_id.empty();
    showChild(*m_mainPanel, "no-guild-label", channel == Channel::Guild && hasNoGuild);
}

void ChatUI::onPackupClicked() {
    if (!m_ready) return;
    audio_utils::playUISound("chat_show_main");
    showMain(false);
}

void ChatUI::onSpeekerClicked() {
    if (m_ready) showWindow(BroadcastMessageUI::create());
}

void ChatUI::onSendBtnClicked() {
    if (ChatMgr::getInstance()->isSending() || !checkTypedLine(*m_inputField)) return;
    const std::string text = m_inputField->getString();
    m_inputField->setString("");
    if (m_currentChannel == Channel::Guild)
        GuildMgr::getInstance()->sendMessage(text);
    else
        ChatMgr::getInstance()->sendMessageToWorld(text, ChatMessageType::Text, 0);
}

void ChatUI::showLine(Channel tab, const ChatMessageData& line) {
    m_tabs[tab].list->pushMessage(line);
    pushMiniMessage(line);
}

void ChatUI::pushMiniMessage(const ChatMessageData& line) {
    if (m_miniList) m_miniList->pushMiniMessage(line);
}

void ChatUI::clearMessages() {
    m_banners.clear();
    if (!m_miniList) return;
    for (const auto& [channel, tab] : m_tabs) tab.list->clearMessages();
    m_miniList->clearMessages();
    m_inputField->setString("");
    showChannel(Channel::World);
}

int ChatUI::getSpeakerCount() {
    return GameRecord::getInstance()->getItemInfoItemCount(AppointConfigId::getSpeakerItemId());
}

void ChatUI::showBroadcastMessage(const ChatMessageData& line) {
    m_banners.add(line);
    processBroadcastCache();
}

void ChatUI::OBS_OnWorldMessage(Text text, ChatMessageType type, const ExtraInfo& sender, bool own) {
    if (type == ChatMessageType::Broadcast && !own) {
        OverlapHint::showRollText(text, sender.param);
    } else if (type == ChatMessageType::Text) {
        showLine(Channel::World, ChatMessageData::create(Channel::World, text, sender));
    } else if (type == ChatMessageType::Speaker) {
        ChatMessageData line = ChatMessageData::create(Channel::Speaker, text, sender);
        showBroadcastMessage(line);
        line.isSpeaker = true;
        line.channel = Channel::World;
        pushMiniMessage(line);
    }
}

void ChatUI::OBS_OnSystemMessage(Text text, ChatMessageType type, const ExtraInfo& sender) {
    const ChatMessageData line = ChatMessageData::create(Channel::System, text, sender);
    if (type == ChatMessageType::Text) showLine(Channel::World, line);
    if (type == ChatMessageType::Speaker) showBroadcastMessage(line);
}

void ChatUI::OBS_OnGroupMessage(Text groupId, Text account, Text text, ChatMessageType type,
                                const ExtraInfo& sender) {
    if (groupId != GuildMgr::getInstance()->m_guildData.chat_id) return;
    if (type == ChatMessageType::Control) passGuildControl(account, text);
    if (type == ChatMessageType::Text)
        showLine(Channel::Guild, ChatMessageData::create(Channel::Guild, text, sender));
}

void ChatUI::OBS_OnWorldSendResult(bool isOk, Text, ChatMessageType type) {
    if (!isOk || type != ChatMessageType::Speaker) return;
    WebServersItems::useTLItem(AppointConfigId::getSpeakerItemId(), 1, [](Text code, const auto&...) {
        if (ReturnCodes::checkRetCodeIsOk(code))
            GameRecord::getInstance()->addItems(AppointConfigId::getSpeakerItemId(), -1);
    });
}

void ChatUI::OBS_OnValidStatusChanged(bool isValid) {
    m_sendButton->setTouchEnabled(isValid);
    m_sendButton->setColorType(isValid ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
    m_sendButton->setAllGlobalZOrder(getGlobalZOrder());
}

// A new login brings no word of the status: the button would stay grey from the last one.
void ChatUI::OBS_OnLogin(bool isOk, Text) {
    if (isOk) OBS_OnValidStatusChanged(true);
}

}  // namespace Orvanta
