#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Orvanta {

// Stands in for the app's chat class where there is no phone. It answers as that does; the townsfolk reply to
// lines for the world and for them. Its members are the script that it follows.
class ChatService {
public:
    struct Sent {
        // Empty for the world; else a chat id or a group's id.
        std::string to;
        std::string body;
        bool isControl = false;
    };

    static ChatService& instance();
    void install();

    // The results that were held back, in their order.
    void releaseSends();
    void setStatus(bool isValid);
    void kick(const std::string& conversationId);
    void deliverToWorld(const std::string& body);
    void deliverFromSystem(const std::string& body);
    void deliverFromPlayer(const std::string& account, const std::string& body);
    void deliverToGroup(const std::string& groupId, const std::string& account, const std::string& body);

    int refusedLogins = 0;
    // Not empty: sends fail with it.
    std::string sendError;
    bool holdsSends = false;

    // Who is logged in, or empty.
    std::string clientId;
    std::vector<std::string> joined;
    // The newest ones.
    std::deque<Sent> sent;

private:
    void login(const std::string& id);
    void send(const Sent& message, const std::function<void(bool, const std::string&)>& tellResult);
    void sendToWorld(const std::string& body);
    void sendToPlayer(const Sent& message);
    std::string chatIdOf(const std::string& account) const;

    std::vector<std::function<void()>> m_heldResults;
    // By chat id: the sender and the body of what waits for that player's login.
    std::map<std::string, std::vector<std::pair<std::string, std::string>>> m_waiting;
};

}  // namespace Orvanta
