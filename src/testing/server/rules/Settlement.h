#pragma once

#include <map>
#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// What ends by itself, such as an event, a card or a boss's day. It pays by mail, so that it also reaches who
// isn't there. An object at file scope is enough.
class Settlement {
public:
    using ForServer = void (*)(ServerCall& call);
    using ForPlayer = void (*)(ServerCall& call, const std::string& account);

    explicit Settlement(ForServer settle) { all().push_back({settle, nullptr}); }
    explicit Settlement(ForPlayer settle) { all().push_back({nullptr, settle}); }
    Settlement(const Settlement&) = delete;

    // Whatever has ended by now. The first call of a day does it for all players: their ranks are still those
    // of the night.
    static void settleAll(ServerCall& call);

    // The "Reward" or "Reward1" of the row that has this rank between "MinRank" and "MaxRank"; empty when
    // none has.
    static std::string findPrize(const std::string& file, int rank);

private:
    struct Rule {
        ForServer forServer;
        ForPlayer forPlayer;
    };
    static std::vector<Rule>& all();
};

// Rewards that the player had earned and not claimed when their time was over. They come in one mail.
class Leftovers {
public:
    void add(const std::string& rewards);
    void mailTo(Value& player) const;

private:
    std::map<std::string, int> m_counts;
};

}  // namespace Orvanta
