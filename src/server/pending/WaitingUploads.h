#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "server/transport/ServerReply.h"

namespace Orvanta {

// Brings all that waits to the server, one request after the other. What fails waits on, for the next time.
class WaitingUploads : public Singleton<WaitingUploads> {
public:
    // In this order. The changes are all that a reply about the player's wealth would undo.
    enum class Part { battles, changes, achievements, counters, dayMissions };
    using Listener = std::function<void(const ServerReply&)>;

    // `done` hears when this part and those before it have arrived, or of the first failure.
    void send(Part last, const Listener& done);
    // Sends all that has to go before the end of another battle, or before any other deed.
    void sendBeforeReport(const Listener& done);
    void sendBeforeDeed(const Listener& done);
    bool isUnderWay() const { return m_awaited != Awaited::nothing; }

    // The record that was asked for doesn't come any more. A request that is on its way ends as usual.
    void stopAwaitingRecord();
    void forgetPlayer();

private:
    enum class Awaited { nothing, record, answer };
    struct Waiting {
        Part last;
        Listener done;
    };

    void sendBattles(const Listener& done);
    void sendBefore(Part last, const Listener& done);
    void begin();
    void askForRecord(const std::function<void()>& goOn);
    void postBattle();
    void giveUpRound(const ServerReply& reply);
    void postChanges();
    void onChangesRefused();
    void postProgress(const char* function, Part part, const std::string& body);
    void post(const std::string& function, Part part, const std::string& body, const Listener& settle);
    void goOnAfter(Part part);
    void end();
    void tell(const ServerReply& reply, Part last);

    std::vector<Waiting> m_listeners;
    // Callers from amid a round, which may not carry what they have changed.
    std::vector<Waiting> m_nextListeners;
    Awaited m_awaited = Awaited::nothing;
    // In this round the server has answered all but the report of a battle.
    bool m_isReportStuck = false;
    // How often the changes were refused since they were last accepted.
    int m_refusals = 0;
};

}  // namespace Orvanta
