#include "features/social/chat/ChatKit_Android.h"

#include "app/platform/java/JavaClass.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

JavaClass chatClass() {
    return JavaClass::ofApp("SimpleLeanChat");
}

// By a copy: a handler may replace itself.
template <class Handler, class... Arguments>
void tell(Handler handler, const Arguments&... arguments) {
    if (handler) handler(arguments...);
}

void logEntry(const char* name) {
    log(std::string("native ") + name);
}

template <class Handler, class... Arguments>
void post(const char* name, Handler ChatKit_Android::*handler, const Arguments&... arguments) {
    logEntry(name);
    Node::scheduler().runOnMainThread([=] { tell(ChatKit_Android::instance().*handler, arguments...); });
}

}  // namespace

ChatKit* ChatKit::getInstance() {
    return &ChatKit_Android::instance();
}

ChatKit_Android& ChatKit_Android::instance() {
    static ChatKit_Android kit;
    return kit;
}

void ChatKit_Android::login(Text conversationId, Text clientId, Result done) {
    if (m_loggedIn || m_logging) return tell(done, false, "alerady login or logging");
    m_loginCallback = std::move(done);
    m_logging = true;
    m_valid = false;
    chatClass().call("login", conversationId, clientId);
}

void ChatKit_Android::logout() {
    if (!m_loggedIn) return;
    m_loggedIn = m_logging = false;
    chatClass().call("logout");
}

void ChatKit_Android::joinConversation(Text conversationId) {
    handOver("joinConversation", conversationId);
}

template <class... Arguments>
std::optional<std::string> ChatKit_Android::handOver(const char* method,
                                                     const Arguments&... arguments) const {
    if (!isValid()) return "channel not valid or not login";
    if (!chatClass().call(method, arguments...)) return std::string("no method ") + method;
    return std::nullopt;
}

void ChatKit_Android::sendMessageToWorld(Text body) {
    if (const auto error = handOver("sendMessageToWorld", body))
        tell(m_sendWorldResultHandler, false, *error);
}

void ChatKit_Android::sendMessageToPlayer(Text chatId, Text body, bool isControl) {
    if (const auto error = handOver("sendMessageToPlayer", chatId, body, isControl))
        tell(m_sendPlayerResultHandler, chatId, false, *error);
}

void ChatKit_Android::sendMessageToGroup(Text groupId, Text body, bool isControl) {
    if (const auto error = handOver("sendMessageToGroup", groupId, body, isControl))
        tell(m_sendGroupResultHandler, groupId, false, *error);
}

void ChatKit_Android::sendMessageToPvpPlayer(Text id, Text body, bool isControl) {
    if (const auto error = handOver("sendMessageToPvpPlayer", id, body, isControl))
        tell(m_sendPlayerResultHandler, id, false, *error);
}

void ChatKit_Android::nativeOnLoginDone(bool isOk, Text text) {
    logEntry(__func__);
    Node::scheduler().runOnMainThread([isOk, text] {
        ChatKit_Android& kit = instance();
        kit.m_loggedIn = kit.m_valid = isOk;
        kit.m_logging = false;
        tell(std::exchange(kit.m_loginCallback, nullptr), isOk, text);
    });
}

void ChatKit_Android::nativeOnStatusChanged(bool isValid) {
    logEntry(__func__);
    Node::scheduler().runOnMainThread([isValid] {
        instance().m_valid = isValid;
        tell(instance().m_statusHandler, isValid);
    });
}

void ChatKit_Android::nativeOnTextMessage(Text body) {
    post(__func__, &ChatKit_Android::m_worldMessageHandler, body);
}

void ChatKit_Android::nativeOnSysMessage(Text body) {
    post(__func__, &ChatKit_Android::m_sysMessageHandler, body);
}

void ChatKit_Android::nativeOnPlayerTextMessage(Text fromChatId, Text body) {
    post(__func__, &ChatKit_Android::m_playerMessageHandler, fromChatId, body);
}

void ChatKit_Android::nativeOnGroupTextMessage(Text groupId, Text fromChatId, Text body) {
    post(__func__, &ChatKit_Android::m_groupMessageHandler, groupId, fromChatId, body);
}

void ChatKit_Android::nativeOnPvpTextMessage(Text id, Text fromChatId, Text body) {
    post(__func__, &ChatKit_Android::m_pvpMessageHandler, id, fromChatId, body);
}

void ChatKit_Android::nativeOnKicked(Text conversationId, Text text) {
    post(__func__, &ChatKit_Android::m_kickedHandler, conversationId, text);
}

void ChatKit_Android::nativeOnSendResult(bool isOk, Text error) {
    post(__func__, &ChatKit_Android::m_sendWorldResultHandler, isOk, error);
}

void ChatKit_Android::nativeOnSendPlayerResult(Text chatId, bool isOk, Text error) {
    post(__func__, &ChatKit_Android::m_sendPlayerResultHandler, chatId, isOk, error);
}

void ChatKit_Android::nativeOnSendGroupResult(Text groupId, bool isOk, Text error) {
    post(__func__, &ChatKit_Android::m_sendGroupResultHandler, groupId, isOk, error);
}

// The game waits for no such result.
void ChatKit_Android::nativeOnSendPvpResult(Text, Text, Text) {
    logEntry(__func__);
}

}  // namespace Orvanta
