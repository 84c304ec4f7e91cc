#pragma once

#include "engine/net/HttpClient.h"
#include "journeys/deeds/Deed.h"
#include "journeys/support/Town.h"
#include "journeys/support/WaysOut.h"
#include "server/pending/WaitingBattles.h"

namespace Orvanta {

// Who does the deeds of the table, with hands that its rows can lead.
class Doer : public Journey {
public:
    // Most of a long time passes unwatched.
    void rest(float seconds);

    // Into the town, with what the row prepares.
    void prepare(const Deed& deed);
    // And as far as its last tap.
    void approach(const Deed& deed);
    // After an earlier run.
    void returnFor(const Deed& deed);
    void watch(const Deed& deed) { m_functions = deed.functions; }
    void follow(const std::vector<Step>& steps);

    // How often this function has changed anything on the server, in earlier runs, too.
    int countChanges(const std::string& function) const;
    // What the server isn't known to have.
    static const WaitingBattles& waiting() { return *WaitingBattles::getInstance(); }
    // The game ends as the phone kills it, once the server has done what the deed asks for.
    void dieOnceServed() { m_diesOnceServed = true; }
    [[noreturn]] static void die();
    // Whether the server would do what it was asked last once more.
    bool isLastRequestGranted();
    // No request reaches the server.
    void setReachable(bool isReachable) { m_isReachable = isReachable; }

    void nextFrame() override;
    // What a row has prepared.
    virtual void onRecord(Value& /*player*/) {}
    virtual void onRequest(const std::string& /*function*/) {}
    // Only of replies without a cipher.
    virtual void onReply(const std::string& /*function*/, const std::string& /*code*/) {}

private:
    using Files = std::map<std::string, std::string>;

    // What it keeps of this player, of others and of their guilds.
    Files readServer() const;
    bool hasServerChangedSince(const Files& before) const;
    void carry(const HttpRequest& request, const HttpClient::Answer& answer);
    std::string changesFile() const { return writablePath() + "changes.txt"; }

    std::vector<std::string> m_functions;
    RefPtr<HttpRequest> m_lastRequest = HttpRequest::create();
    bool m_isWatching = false;
    bool m_diesOnceServed = false;
    bool m_isReachable = true;
};

// Until the player has what was paid for.
Step awaitPayment();
// Of a battle.
Step fallUntil(const Target& sight);
// The boss has felt something by then.
Step strikeAndFallUntil(const Target& sight);
Step fellAllUntil(const Target& sight);
Step fellAllUntil(const std::function<bool()>& isOver);
template <class Window>
Step fellAllUntil() {
    return fellAllUntil([] { return topWindow<Window>() != nullptr; });
}

}  // namespace Orvanta
