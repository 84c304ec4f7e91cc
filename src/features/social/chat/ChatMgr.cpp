#include "features/social/chat/ChatMgr.h"

#include "config/LocaleManager.h"
#include "core/text/KeywordStringVerifier.h"
#include "engine/base/Clock.h"
#include "engine/director/Scheduler.h"
#include "features/guild/GuildMgr.h"
#include "features/social/chat/ChatBody.h"
#include "features/social/chat/ChatKit.h"
#include "features/social/friends/FriendMgr.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "server/ServerSession.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

constexpr std::size_t kLongestWorldLine = 4096;
constexpr int kLongestLine = 2048;
constexpr const char* kRetryTimer = "ChatMgr_autoLogin";
constexpr const char* kResultTimer = "ChatMgr_result";
constexpr const char* kTableTimer = "ChatMgr_broadcastTable";

ChatKit& kit() {
    return *ChatKit::getInstance();
}

int currentServerId() {
    return serverSession().getCurrentServerId();
}

bool isForThisServer(const ChatBody& table) {
    return table.serverId < 0 || table.serverId == currentServerId();
}

bool isTypedByPlayers(ChatMessageType type) {
    return type < ChatMessageType::Raw;
}

// With an error it is the echo of a failed send.
ChatBody readLine(const std::string& json, const std::string& error, bool own, int mostBytes) {
    ChatBody line = ChatBody::decode(json);
    if (!error.empty() && line.type != ChatMessageType::Raw)
        line = {"send error:" + error, line.type, {line.sender.senderName}};
    line.sender.isOwn = own;
    if (!own) line.fit(mostBytes);
    return line;
}

// A parameter counts in the world only.
ChatBody readAddressedLine(const std::string& json, const std::string& error, bool own, int mostBytes) {
    ChatBody line = readLine(json, error, own, mostBytes);
    line.sender.param = 0;
    return line;
}

std::string errorOfEcho(bool isOk, const std::string& error) {
    if (isOk) return "";
    return error.empty() ? "unknown" : error;
}

}  // namespace

void ChatMgr::tryLogin(Text worldConversationId, Text accountName, Text broadcastConversationId) {
    if (std::exchange(m_loginTried, true)) return;
    kit().logout();
    m_broadcastConversationId = broadcastConversationId;
    installHandlers();
    endSending();
    AddObserver(FriendMgr::getInstance());
    AddObserver(GuildMgr::getInstance());
    AddObserver(PubBossMgr::getInstance());
    autoLogin(worldConversationId, accountName);
}

void ChatMgr::installHandlers() {
    kit().setWorldMessageHandler([this](Text body) { onChatKitWorldMessage(body, "", false); });
    kit().setSysMessageHandler(std::bind_front(&ChatMgr::onChatKitSysMessage, this));
    kit().setSendWorldMessageResultHandler(std::bind_front(&ChatMgr::onChatKitWorldSendResult, this));
    kit().setStatusHandler(std::bind_front(&ChatMgr::onChatKitStatusChanged, this));
    kit().setPlayerMessageHandler([this](Text from, Text body) { onChatKitPlayerMessage(from, body, ""); });
    kit().setSendPlayerMessageResultHandler(std::bind_front(&ChatMgr::onChatKitPlayerSendResult, this));
    kit().setGroupMessageHandler(
        [this](Text group, Text from, Text body) { onChatKitGroupMessage(group, from, body, ""); });
    kit().setKickedHandler(std::bind_front(&ChatMgr::onChatKitKicked, this));
    kit().setSendGroupMessageResultHandler(std::bind_front(&ChatMgr::onChatKitGroupSendResult, this));
}

void ChatMgr::autoLogin(Text worldConversationId, Text accountName) {
    m_worldConversationId = worldConversationId;
    m_loginAccount = accountName;
    if (kit().isLogging()) return;
    kit().login(m_worldConversationId, accountIdToChatId(m_loginAccount),
                std::bind_front(&ChatMgr::onLoginDone, this, m_resetCount));
}

void ChatMgr::onLoginDone(int resetCount, bool isOk, Text text) {
    constexpr std::size_t kLongestInvalidId = 8;
    constexpr float kRetryDelay = 5;
    const auto again = [this](float) { autoLogin(m_worldConversationId, m_loginAccount); };
    if (resetCount != m_resetCount) {
        kit().logout();
        if (m_loginTried) again(0);
        return;
    }
    notify(&IChatObserver::OBS_OnLogin, isOk, text);
    if (!isOk) return Node::scheduler().schedule(again, this, 0, 0, kRetryDelay, false, kRetryTimer);
    if (m_broadcastConversationId.size() > kLongestInvalidId)
        kit().joinConversation(m_broadcastConversationId);
}

void ChatMgr::resetLoginState() {
    m_loginTried = false;
    m_controls.clear();
    endSending();
    ++m_resetCount;
    for (const char* timer : {kRetryTimer, kTableTimer}) Node::scheduler().unschedule(timer, this);
    kit().logout();
}

bool ChatMgr::isLogin() const {
    return kit().isLogin();
}

bool ChatMgr::isValid() const {
    return kit().isValid();
}

bool ChatMgr::isForbidChat(ChatMessageType type) const {
    return GameRecord::getInstance()->getIsForbidChat() && isTypedByPlayers(type);
}

std::string ChatMgr::accountIdToChatId(Text account) {
    if (account.find(':') != std::string::npos) log("accountIdToChatId:error:" + account);
    return std::to_string(currentServerId()) + ":" + account;
}

std::string ChatMgr::chatIdToAccountId(Text chatId) {
    const std::size_t colon = chatId.find(':');
    return colon == std::string::npos ? chatId : chatId.substr(colon + 1);
}

bool ChatMgr::sendMessageToWorld(std::string text, ChatMessageType type, int param) {
    const auto handOver = [=, this](Text body) {
        m_lastMessageType = type;
        kit().sendMessageToWorld(body);
    };
    const auto refuse = [=, this](Text error) {
        m_lastMessageType = type;
        onChatKitWorldSendResult(false, error);
    };
    return sendLine(std::move(text), type,
                    {{}, kLongestWorldLine, isTypedByPlayers(type), param, handOver, refuse});
}

bool ChatMgr::sendMessageToPlayer(Text account, std::string text, ChatMessageType type) {
    const std::string chatId = accountIdToChatId(account);
    return sendLine(std::move(text), type,
                    {{ChatReceiver::Kind::player, chatId},
                     kLongestLine,
                     true,
                     std::nullopt,
                     [=](Text body) { kit().sendMessageToPlayer(chatId, body, false); },
                     [=, this](Text error) { onChatKitPlayerSendResult(chatId, false, error); }});
}

bool ChatMgr::sendMessageToGroup(Text groupId, std::string text, ChatMessageType type) {
    return sendLine(std::move(text), type,
                    {{ChatReceiver::Kind::group, groupId},
                     kLongestLine,
                     true,
                     std::nullopt,
                     [=](Text body) { kit().sendMessageToGroup(groupId, body, false); },
                     [=, this](Text error) { onChatKitGroupSendResult(groupId, false, error); }});
}

bool ChatMgr::sendLine(std::string text, ChatMessageType type, const Route& route) {
    if (isForbidChat(type)) {
        notify(&IChatObserver::OBS_OnWorldMessage, localized("id_forbid_chat"), ChatMessageType::Text,
               ExtraInfo{.isOwn = true}, true);
        return false;
    }
    if (m_sending) return false;
    m_receiver = route.receiver;
    if (!isValid() || text.size() > route.mostBytes) {
        m_lastSentBody = ChatBody::encodeLine("", type, route.param);
        route.refuse(localized(isValid() ? "msg is too long" : "channel don't valid"));
        return false;
    }
    if (route.isMasked) KeywordStringVerifier::getInstance()->replace(text, '*');
    m_lastSentBody = ChatBody::encodeLine(text, type, route.param);
    beginSending([refuse = route.refuse] { refuse(""); });
    route.handOver(m_lastSentBody);
    return true;
}

// The service may have lost it, and nobody would hear the player again.
void ChatMgr::beginSending(const std::function<void()>& giveUp) {
    constexpr float kPatience = 10;
    m_sending = true;
    Node::scheduler().schedule([giveUp](float) { giveUp(); }, this, 0, 0, kPatience, false, kResultTimer);
}

std::string ChatMgr::endSending() {
    m_sending = false;
    Node::scheduler().unschedule(kResultTimer, this);
    return std::exchange(m_lastSentBody, {});
}

std::string ChatMgr::endSendingTo(const ChatReceiver& receiver) {
    return receiver == m_receiver ? endSending() : "";
}

bool ChatMgr::sendControlMessageToPlayer(Text account, const ValueMap& values) {
    const std::string chatId = accountIdToChatId(account);
    m_controls.add({ChatReceiver::Kind::player, chatId}, [chatId, body = ChatBody::encodeControl(values)] {
        kit().sendMessageToPlayer(chatId, body, true);
    });
    return true;
}

bool ChatMgr::sendControlMessageToGroup(Text groupId, const ValueMap& values) {
    if (groupId.empty()) return false;
    m_controls.add({ChatReceiver::Kind::group, groupId}, [groupId, body = ChatBody::encodeControl(values)] {
        kit().sendMessageToGroup(groupId, body, true);
    });
    return true;
}

bool ChatMgr::pushSystemMessage(Text senderName, Text text, ChatMessageType type) {
    notify(
        &IChatObserver::OBS_OnSystemMessage, text, type,
        ExtraInfo{.senderName = senderName, .charInfoId = ChatBody::getOwnCharInfoId(), .hasMarkup = true});
    return true;
}

void ChatMgr::onChatKitWorldMessage(Text body, Text error, bool own) {
    const ChatBody line = readLine(body, error, own, kLongestTypedLine);
    if (line.type != ChatMessageType::BroadcastTable) return deliverToWorld(line);
    if (!own && isForThisServer(line)) askForBroadcastTable();
}

// Players write to the world, too, so the table itself comes with the record, and not too often.
void ChatMgr::askForBroadcastTable() {
    constexpr double kPause = 600;
    const double wait = std::max(m_nextTableAt - uptime(), 0.0);
    const auto ask = [this](float) {
        m_nextTableAt = uptime() + kPause;
        RecordWatch::getInstance()->noteOld();
        // One that is under way may be from before.
        RecordWatch::getInstance()->noteRequest();
    };
    Node::scheduler().schedule(ask, this, 0, 0, static_cast<float>(wait), false, kTableTimer);
}

void ChatMgr::onChatKitSysMessage(Text body) {
    ChatBody line = ChatBody::decode(body);
    line.sender.hasMarkup = true;
    if (line.type != ChatMessageType::BroadcastTable) return deliverToWorld(line);
    if (isForThisServer(line)) JsonParser::parseSystemBroadcast(line.text);
}

void ChatMgr::deliverToWorld(const ChatBody& line) {
    notify(&IChatObserver::OBS_OnWorldMessage, line.text, line.type, line.sender, line.sender.isOwn);
}

void ChatMgr::onChatKitPlayerMessage(Text fromChatId, Text body, Text error, bool own) {
    const ChatBody line = readAddressedLine(body, error, own, kLongestLine);
    notify(&IChatObserver::OBS_OnPlayerMessage, chatIdToAccountId(fromChatId), line.text, line.type,
           line.sender);
}

void ChatMgr::onChatKitGroupMessage(Text groupId, Text fromChatId, Text body, Text error, bool own) {
    const ChatBody line = readAddressedLine(body, error, own, kLongestTypedLine);
    notify(&IChatObserver::OBS_OnGroupMessage, groupId, chatIdToAccountId(fromChatId), line.text, line.type,
           line.sender);
}

void ChatMgr::onChatKitWorldSendResult(bool isOk, Text error) {
    const std::string body = endSendingTo({});
    if (body.empty()) return;
    const ChatMessageType type = m_lastMessageType;
    onChatKitWorldMessage(body, errorOfEcho(isOk, error), true);
    notify(&IChatObserver::OBS_OnWorldSendResult, isOk, error, type);
}

void ChatMgr::onChatKitPlayerSendResult(Text toChatId, bool isOk, Text error) {
    const ChatReceiver receiver{ChatReceiver::Kind::player, toChatId};
    const std::string body = m_controls.takeResult(receiver, isOk) ? "" : endSendingTo(receiver);
    if (!body.empty()) onChatKitPlayerMessage(toChatId, body, errorOfEcho(isOk, error), true);
    notify(&IChatObserver::OBS_OnPlayerSendResult, chatIdToAccountId(toChatId), isOk, error);
}

void ChatMgr::onChatKitGroupSendResult(Text groupId, bool isOk, Text error) {
    const ChatReceiver receiver{ChatReceiver::Kind::group, groupId};
    const std::string body = m_controls.takeResult(receiver, isOk) ? "" : endSendingTo(receiver);
    if (!body.empty()) onChatKitGroupMessage(groupId, m_loginAccount, body, errorOfEcho(isOk, error), true);
    notify(&IChatObserver::OBS_OnGroupSendResult, groupId, isOk, error);
}

void ChatMgr::onChatKitStatusChanged(bool isValid) {
    notify(&IChatObserver::OBS_OnValidStatusChanged, isValid);
}

void ChatMgr::onChatKitKicked(Text conversationId, Text text) {
    notify(&IChatObserver::OBS_OnKicked, chatIdToAccountId(conversationId), text);
}

}  // namespace Orvanta
