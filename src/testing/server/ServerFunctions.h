#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// The functions that the stand-in for the servers knows. Each file in functions/ has one object of this type,
// which adds its own:
//     const ServerFunctions kFunctions{{"sellItem", sellItem}, {"payment/getSaleInfo", listProducts}};
// Those of the account server begin with "account/", those of the payment server with "payment/". One
// named "won expRaid" is no request: it adds its rules to each reported win of that type of stage, "entering
// TYPE" and "swept TYPE" to each entry and sweep. Likewise "config NAME" adds to the online configuration,
// "record NAME" to the record that a login delivers, "custom ID" answers that message of "on_custom", and
// "board ID" puts the rows of that leaderboard, unranked, into the reply's "data".
// "after NAME" runs after every function that has succeeded: there NAME only has to differ from other files'.
class ServerFunctions {
public:
    using Function = void (*)(ServerCall& call);

    ServerFunctions(std::initializer_list<std::pair<const std::string, Function>> functions);

    // Null when there is none.
    static Function find(const std::string& name);
    static std::vector<std::string> listNames();
    // Those whose names begin like this.
    static void runAll(const std::string& prefix, ServerCall& call);

private:
    static std::map<std::string, Function>& all();
};

}  // namespace Orvanta
