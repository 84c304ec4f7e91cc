// What comes over night to guilds whose master doesn't play: the townsfolk's masters do their work, and who
// stays away loses the guild.
#include "testing/server/memberOf.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/ServerGuild.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/today.h"

namespace Orvanta {
namespace {

constexpr int kLongestAbsence = 7;

const KeptTime kLastLogin("serverCurTime");

bool isTownsperson(ServerCall& call, const std::string& account) {
    return memberOf(call.playerOf(account), "isTownsperson").asBool();
}

int lastDayOf(ServerCall& call, const std::string& account) {
    const Value& player = call.playerOf(account);
    return dayOf(
        std::max(memberOf(player, "serverCurTime").asInt(), memberOf(player, "createRecordTime").asInt()));
}

// Who was there when the master's week was over, and had given most; empty when nobody was. The townsfolk
// take no player's guild.
std::string findHeir(ServerCall& call, ServerGuild& guild) {
    const int lastDay = lastDayOf(call, guild["master"].asString());
    std::vector<std::string> present = guild.listMembers();
    std::erase_if(present, [&](const std::string& account) {
        return isTownsperson(call, account) || lastDayOf(call, account) <= lastDay;
    });
    const auto merit = [&](const std::string& account) {
        return std::pair(-guild.member(account)["give"].asInt(), guild.getRole(account));
    };
    return present.empty() ? "" : std::ranges::min(present, {}, merit);
}

// Also several times, when nobody has come to the server for long.
void replaceAbsentMaster(ServerCall& call, ServerGuild& guild) {
    const std::string master = guild["master"].asString();
    if (isTownsperson(call, master) || today() - lastDayOf(call, master) < kLongestAbsence) return;
    const std::string heir = findHeir(call, guild);
    if (heir.empty()) return;
    guild.passTo(heir);
    guild.writeTo(master,
                  "You were away for a week, and somebody else leads the guild " + guild.getName() + " now.");
    guild.writeTo(heir, "Its master was away for a week: you lead the guild " + guild.getName() + " now.");
    replaceAbsentMaster(call, guild);
}

void answerRequests(ServerGuild& guild) {
    std::set<std::string> accounts;
    for (const auto& [account, message] : guild["requests"].asMap()) accounts.insert(account);
    for (const std::string& account : accounts)
        guild.isFull() ? guild.turnDown(account) : guild.accept(account);
}

// The cheapest first, so that each building has begun before one gets its next level.
void build(ServerGuild& guild) {
    std::set<std::pair<int, std::string>> offers;
    for (const std::string& building : guild.listBuildings()) {
        const int level = guild.getBuildingLevel(building);
        if (!ServerGuild::findBuildingRow(building, level + 1).isNone())
            offers.emplace(ServerGuild::findBuildingRow(building, level)["cost"].asInt(), building);
    }
    if (offers.empty() || offers.begin()->first > guild["money"].asInt()) return;
    guild.upgrade(offers.begin()->second);
    build(guild);
}

const Settlement kNights([](ServerCall& call) {
    const Value settledDay = std::exchange(call.shared()["guildsDay"], today());
    if (settledDay.isNone() || today() <= settledDay.asInt()) return;
    for (const std::string& name : ServerGuild::listNames(call)) {
        ServerGuild guild = ServerGuild::named(call, name);
        replaceAbsentMaster(call, guild);
        if (!isTownsperson(call, guild["master"].asString())) continue;
        answerRequests(guild);
        build(guild);
    }
});

}  // namespace
}  // namespace Orvanta
