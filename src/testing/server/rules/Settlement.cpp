/*
 * Runs the registered rules that pay out what has ended. Each `Settlement` object adds its
 * function to one list, and `settleAll` goes through it, first per player and then for the server.
 * `Leftovers` gathers unclaimed rewards for such a rule and sends them as one mail.
 */
#include "testing/server/rules/Settlement.h"

#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

void Settlement::settleAll(ServerCall& call) {
    const Value settledDay = std::exchange(call.shared()["settledDay"], today());
    // On the very first call no day is stored, so only the caller is settled. The caller's rules
    // run again on each later call too, so a rule must bear being repeated within a day.
    const bool isNewDay = !settledDay.isNone() && settledDay.asInt() != today();
    const std::set<std::string> accounts = isNewDay ? call.listPlayers() : std::set{call.account()};
    for (const Rule& rule : all())
        if (rule.forPlayer)
            for (const std::string& account : accounts) rule.forPlayer(call, account);
    // Only now: a new day of the arena moves the ranks.
    for (const Rule& rule : all())
        if (rule.forServer) rule.forServer(call);
}

std::string Settlement::findPrize(const std::string& file, int rank) {
    const Value& rows = ServerTables::readJson(file);
    // Both ends of a range count, and the first match wins: with rows for 1 to 3 and 4 to 10, rank
    // 4 gets the second.
    for (Value row : rows.asList())
        if (row["MinRank"].asInt() <= rank && rank <= row["MaxRank"].asInt())
            return row[row.asMap().contains("Reward1") ? "Reward1" : "Reward"].asString();
    return "";
}

// Filled while the program's objects are built, in any order.
std::vector<Settlement::Rule>& Settlement::all() {
    static std::vector<Rule> rules;
    return rules;
}

void Leftovers::add(const std::string& rewards) {
    for (const auto& [item, count] : readRewards(rewards)) m_counts[item] += count;
}

void Leftovers::mailTo(Value& player) const {
    std::string rewards;
    // Writes the form that `readRewards` takes, such as "Ore_1:4" after adding 1 and 3. The counts
    // stay, so a second call would mail them again.
    for (const auto& [item, count] : m_counts)
        rewards += (rewards.empty() ? "" : ",") + item + ":" + std::to_string(count);
    if (!rewards.empty())
        sendMail(player,
                 {"Left behind", "You had earned this in events that are over now.", "The mayor", rewards});
}

}  // namespace Orvanta
