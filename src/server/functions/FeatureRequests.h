#pragma once

#include <string>
#include <tuple>

#include "core/base/SelfPlay.h"
#include "core/files/ResourceFiles.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/record/deed.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {

// What the requests of the features are written with.

inline constexpr char kRefusedPurchase[] = "Data is abnormal,Buy Failed!";

// A caller may leave its completion empty.
template <class Completion, class... Values>
void tell(const Completion& done, const Values&... values) {
    if (done) done(values...);
}

// The offline game tells these values at once; then nothing is to be sent.
template <class Completion, class... Values>
[[nodiscard]] bool answersOffline(const Completion& done, const Values&... values) {
    if (!isOfflineVer()) return false;
    tell(done, values...);
    return true;
}

// While the game plays by itself nobody is there to close an alert.
inline Failure unlessUnattended(Failure failure) {
    return playsWholeGame() ? Failure::silent : failure;
}

// A request whose caller shows failures itself, and gets the failed reply's words for that. The parser reads
// the values behind the message.
template <class Parser, class... Values>
void sendForStatus(const char* function, const std::string& body, const Silence& silence, Parser parse,
                   const std::function<void(bool, const std::string&, Values...)>& done,
                   const std::tuple<std::decay_t<Values>...>& start = {}) {
    const auto take = [=](const ServerReply& reply) {
        const auto readAndTell = [&](auto... values) {
            if (reply.isOk()) parse(reply.body, values...);
            tell(done, reply.isOk(), reply.isOk() ? "" : reply.getWords(), values...);
        };
        std::apply(readAndTell, start);
    };
    ServerRequest request(function, body, {Failure::silent, silence}, take, take);
    if constexpr (sizeof...(Values) == 0)
        request = request.tellArrivalBy([take] { take({ReturnCodes::RET_OK, ""}); });
    request.send();
}

}  // namespace Orvanta
