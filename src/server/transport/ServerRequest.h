#pragma once

#include <functional>
#include <map>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>

#include "server/transport/DeedQueue.h"
#include "server/transport/ServerReply.h"
#include "server/transport/Silence.h"
#include "server/transport/callCloudCode.h"

namespace Orvanta {

// Where a server function lives. The game server's need their name only.
struct ServerFunction {
    enum class Server { game, account, payment };

    ServerFunction(const char* name) : name(name) {}
    ServerFunction(std::string name, Server server = Server::game) : name(std::move(name)), server(server) {}
    std::string url() const;

    std::string name;
    Server server = Server::game;
};

// What a refusal does, and silence when the record shows that nothing was done, or none comes. "Tells" means:
// calls the caller back. A reply that ends the game shows the exit alert in place of all this, and tells
// nobody: no caller goes on behind it.
enum class Failure {
    silent,  // tells, nothing else
    notice,  // shows a short notice, then tells
    alert,   // tells, then shows an alert
    alertFirst,
    // An alert, too. In a tutorial, which could not go on, a tap on it sends the request again a second
    // later.
    alertOnly,  // tells nobody
    alertToldAtOnce,
    alertToldOnTap,             // at once while another alert is in the way
    alertToldOnTapIfUnreached,  // when a server has answered, nobody
    // A tap on the alert always sends the request again. Whom a server has refused may also give up the first
    // two, which tells:
    retryAlways,  // a second later, a deed at once
    retryAtOnce,
    // At once; while another alert is in the way, its own waits. Anybody may give it up, who leaves the
    // server.
    retryOrLeave,
    // Sends again unseen, a few times, then tells.
    resend,
    // There is none: every reply is read and told like a success.
    readAnyway,
};

// Each function says both: what its refusal does, and what silence means.
struct OnFailure {
    Failure refusal;
    Silence silence;
};

// For replies that say nothing but their code.
inline constexpr auto ignoreBody = [](const std::string&, auto&...) {};

// One call of a server function, from its arguments to what the caller hears. Usually
//     ServerRequest("sellItem", JsonCreator::getSellItemJson(id, count), {Failure::alertOnly, deed},
//                   JsonParser::getSellPrice, done).send();
// `done` takes the outcome, as a bool or as the return code, and then what the parser read from a success.
// The last argument gives these values before they are read and after a failure, where they aren't 0.
class ServerRequest {
public:
    using Handler = std::function<void(const ServerReply&)>;

    template <class Parser, class Outcome, class... Values>
    [[nodiscard]] ServerRequest(ServerFunction function, std::string body, OnFailure onFailure, Parser parse,
                                const std::function<void(Outcome, Values...)>& done,
                                const std::tuple<std::decay_t<Values>...>& start = {})
        : ServerRequest(
              std::move(function), std::move(body), std::move(onFailure),
              [parse, done, start](const ServerReply& reply) {
                  auto values = start;
                  std::apply([&](auto&... value) { parse(reply.body, value...); }, values);
                  tell(done, reply, values);
              },
              [done, start](const ServerReply& reply) { tell(done, reply, start); }) {
        m_readsBody = !std::is_same_v<Parser, std::remove_cv_t<decltype(ignoreBody)>>;
        if constexpr (sizeof...(Values) == 0)
            m_tellArrival = [done] { tell(done, {ReturnCodes::RET_OK, ""}, {}); };
    }
    // For what doesn't fit that shape.
    [[nodiscard]] ServerRequest(ServerFunction function, std::string body, OnFailure onFailure,
                                Handler onSuccess, Handler tellFailure = nullptr);

    // Failures that are answers of their own: the handler takes the place of what a failure does.
    [[nodiscard]] ServerRequest& on(const std::string& code, Handler handler);
    // An alert with the text of this key, then the caller hears of the failure.
    [[nodiscard]] ServerRequest& alertOn(const std::string& code, const std::string& textKey);
    // The same with a short notice.
    [[nodiscard]] ServerRequest& noticeOn(const std::string& code, const std::string& textKey);
    // An answer, too: its body is read, then the caller hears of the failure.
    [[nodiscard]] ServerRequest& readOn(const std::string& code,
                                        std::function<void(const std::string&)> parse);
    // What an alert adds when the reply had no code at all.
    [[nodiscard]] ServerRequest& explainEmptyCode(std::string text);
    // In place of the same body once more: for bodies that change with the player's record.
    [[nodiscard]] ServerRequest& sendAgainBy(std::function<void()> again);

    // Reads the body of every reply, also of a failure, before anything else happens.
    [[nodiscard]] ServerRequest& readFirst(std::function<void(const std::string& body)> parse);
    // Reads the body of a success after the caller has heard of it.
    [[nodiscard]] ServerRequest& readLast(std::function<void(const std::string& body)> parse);
    // How the caller hears of a failure, in place of the starting values; null keeps it from the caller.
    [[nodiscard]] ServerRequest& tellFailureBy(Handler tell);
    // The record shows that it was carried out, though the answer is lost. Whoever gets no values from the
    // answer hears of a success; others of a failure, to tidy up unseen, unless this tells them something
    // better. What they then add to the record goes again: the server's holds.
    [[nodiscard]] ServerRequest& tellArrivalBy(std::function<void()> tell);
    // For missions, whose progress the game alone counts: runs once it is carried out, heard or not.
    [[nodiscard]] ServerRequest& countBy(std::function<void()> count);
    // The game asks by itself, and nobody waits for the answer.
    [[nodiscard]] ServerRequest& unseen();

    void send() const;

private:
    template <class Outcome, class... Values>
    static void tell(const std::function<void(Outcome, Values...)>& done, const ServerReply& reply,
                     const std::tuple<std::decay_t<Values>...>& values) {
        if (!done) return;
        const auto call = [&](const auto&... value) {
            if constexpr (std::is_same_v<Outcome, bool>)
                done(reply.isOk(), value...);
            else
                done(reply.code, value...);
        };
        std::apply(call, values);
    }

    using Turn = std::shared_ptr<DeedQueue::Turn>;

    void ask() const;
    void askAnew() const;
    void post(const Handler& take) const;
    void beginDeed(const Turn& turn) const;
    void sendDeed(const Turn& turn) const;
    int keepBattle() const;
    Silence::Question watch() const;
    void findOut(const Turn& turn, const Silence::Question& isDone,
                 const std::function<void(bool isKnown, const std::string& record)>& ifNot) const;
    void failUnlessDone(const Turn& turn, const ServerReply& reply, const Silence::Question& isDone) const;
    void leaveInDoubt(const Silence::Question& isDone);
    void endDeed(const Turn& turn, const ServerReply& reply, const std::string& record = "") const;
    void arrive(const Turn& turn, const std::string& record) const;
    void drop(const Turn& turn, const std::string& record, const char* code) const;
    void tellUnseen(const char* code) const;

    void handle(const ServerReply& reply) const;
    // Whether an alert has opened.
    bool showFailure(const ServerReply& reply, const std::function<void()>& onTap, bool isAlert) const;
    void fail(const ServerReply& reply) const;
    void offerRetry(const ServerReply& reply) const;
    bool canBeGivenUp(const ServerReply& reply) const;
    // The player has left the game since.
    bool isOutdated() const;
    void sendAgain() const;
    void resend(const ServerReply& reply) const;
    void tellFailure(const ServerReply& reply) const;

    ServerFunction m_function;
    std::string m_body;
    Failure m_failure;
    Silence m_silence;
    Handler m_onSuccess;
    Handler m_tellFailure;
    std::map<std::string, Handler> m_codeHandlers;
    std::string m_emptyCodeText;
    std::function<void()> m_again;
    std::function<void(const std::string&)> m_readFirst;
    std::function<void()> m_tellArrival;
    std::function<void()> m_count;
    bool m_readsBody = true;
    // Among `WaitingBattles`, or 0.
    int m_battle = 0;
    // After a silence, until a record tells.
    Silence::Question m_isDone;
    Asker m_asker = Asker::player;
    int m_resends = 0;
    int m_visit;
};

}  // namespace Orvanta
