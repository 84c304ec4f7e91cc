#include "testing/phone/ChatService.h"

#include "app/platform/java/JavaClass.h"
#include "config/LocaleManager.h"
#include "features/social/chat/ChatBody.h"
#include "features/social/chat/ChatKit_Android.h"
#include "testing/Townsfolk.h"
#include "testing/phone/answerJava.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

using Kit = ChatKit_Android;

constexpr std::size_t kMostKept = 100;

// In the player's language.
std::string lineOf(const Townsperson& person, const char* text) {
    return jsonOfValue(ValueMap{
        {"m", localized(text)}, {"t", 0}, {"n", person.name}, {"c", person.leader}, {"i", person.headIcon}});
}

bool isTypedLine(const std::string& body) {
    return ChatBody::decode(body).type == ChatMessageType::Text;
}

const std::string& textAt(const JavaArguments& arguments, std::size_t index) {
    return std::get<std::string>(arguments[index]);
}

ChatService::Sent addressed(const JavaArguments& arguments) {
    return {textAt(arguments, 0), textAt(arguments, 1), std::get<bool>(arguments[2])};
}

void answer(const char* method, const char* signature, std::function<void(const JavaArguments&)> action) {
    answerJava(JavaClass::ofApp("SimpleLeanChat"), method, signature, std::move(action));
}

}  // namespace

ChatService& ChatService::instance() {
    static ChatService instance;
    return instance;
}

void ChatService::install() {
    using Arguments = const JavaArguments&;
    constexpr const char* kOneText = "(Ljava/lang/String;)V";
    constexpr const char* kAddressed = "(Ljava/lang/String;Ljava/lang/String;Z)V";
    answer("login", "(Ljava/lang/String;Ljava/lang/String;)V",
           [this](Arguments given) { login(textAt(given, 1)); });
    answer("logout", "()V", [this](Arguments) { clientId.clear(); });
    answer("joinConversation", kOneText, [this](Arguments given) { joined.push_back(textAt(given, 0)); });
    answer("sendMessageToWorld", kOneText, [this](Arguments given) { sendToWorld(textAt(given, 0)); });
    answer("sendMessageToPlayer", kAddressed, [this](Arguments given) { sendToPlayer(addressed(given)); });
    answer("sendMessageToGroup", kAddressed, [this](Arguments given) {
        send(addressed(given), std::bind_front(Kit::nativeOnSendGroupResult, textAt(given, 0)));
    });
    answer("sendMessageToPvpPlayer", kAddressed, [this](Arguments given) {
        send(addressed(given), [id = textAt(given, 0)](bool, const std::string& error) {
            Kit::nativeOnSendPvpResult(id, "", error);
        });
    });
}

void ChatService::login(const std::string& id) {
    if (refusedLogins > 0) {
        --refusedLogins;
        return Kit::nativeOnLoginDone(false, "refused");
    }
    clientId = id;
    joined.clear();
    Kit::nativeOnLoginDone(true, "");
    for (const auto& [sender, body] : std::exchange(m_waiting[id], {}))
        Kit::nativeOnPlayerTextMessage(sender, body);
}

void ChatService::send(const Sent& message, const std::function<void(bool, const std::string&)>& tellResult) {
    if (sent.size() == kMostKept) sent.pop_front();
    sent.push_back(message);
    m_heldResults.push_back([tellResult, error = sendError] { tellResult(error.empty(), error); });
    if (!holdsSends) releaseSends();
}

void ChatService::releaseSends() {
    for (const auto& tellResult : std::exchange(m_heldResults, {})) tellResult();
}

void ChatService::sendToWorld(const std::string& body) {
    send({"", body}, [this, body](bool isOk, const std::string& error) {
        Kit::nativeOnSendResult(isOk, error);
        if (isOk && isTypedLine(body)) deliverToWorld(lineOf(kTownsfolk.front(), "Well said!"));
    });
}

void ChatService::sendToPlayer(const Sent& message) {
    send(message, [this, message, sender = clientId](bool isOk, const std::string& error) {
        Kit::nativeOnSendPlayerResult(message.to, isOk, error);
        if (!isOk) return;
        const auto person = std::ranges::find(
            kTownsfolk, message.to, [this](const Townsperson& one) { return chatIdOf(one.account); });
        if (person == kTownsfolk.end())
            m_waiting[message.to].emplace_back(sender, message.body);
        else if (isTypedLine(message.body))
            deliverFromPlayer(person->account, lineOf(*person, "Good to hear from you."));
    });
}

// On the game server of who is logged in.
std::string ChatService::chatIdOf(const std::string& account) const {
    return clientId.substr(0, clientId.find(':') + 1) + account;
}

void ChatService::setStatus(bool isValid) {
    Kit::nativeOnStatusChanged(isValid);
}

void ChatService::kick(const std::string& conversationId) {
    Kit::nativeOnKicked(conversationId, "");
}

void ChatService::deliverToWorld(const std::string& body) {
    Kit::nativeOnTextMessage(body);
}

void ChatService::deliverFromSystem(const std::string& body) {
    Kit::nativeOnSysMessage(body);
}

void ChatService::deliverFromPlayer(const std::string& account, const std::string& body) {
    Kit::nativeOnPlayerTextMessage(chatIdOf(account), body);
}

void ChatService::deliverToGroup(const std::string& groupId, const std::string& account,
                                 const std::string& body) {
    Kit::nativeOnGroupTextMessage(groupId, chatIdOf(account), body);
}

}  // namespace Orvanta
