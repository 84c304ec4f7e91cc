#include "journeys/whole/Crowd.h"

#include "journeys/support/Chance.h"
#include "journeys/support/Chat.h"
#include "testing/server/OtherPlayers.h"

namespace Orvanta {
namespace {

using Account = const std::string&;

constexpr const char* kGuild = "Otters";

void tellFriend(Account who, const ValueMap& values) {
    ChatService::instance().deliverFromPlayer(who, control(values));
}

void tellGuild(Account who, const ValueMap& values) {
    ChatService::instance().deliverToGroup(journey().onServer()["guildChatId"].asString(), who,
                                           control(values));
}

void write(Account who) {
    const std::string text = anyOf(
        std::array<std::string, 5>{"Anyone for the forts?", std::string(4000, 'm'), "[b]%s%n[/", "河边的小镇",
                                   "one\ntwo\nthree\nfour\nfive\nsix\nseven\neight\nnine\nten"});
    ChatService& chat = ChatService::instance();
    const std::string line = lineOf(who, text);
    if (happens(0.3)) return chat.deliverToWorld(line);
    if (happens(0.5)) return chat.deliverFromPlayer(who, line);
    chat.deliverToGroup(journey().onServer()["guildChatId"].asString(), who, line);
}

void partOrMeet(Account who) {
    if (journey().callAs(who, "delFriend", {{"to_ac", kVeteran}}) == "done")
        return tellFriend(who, {{"c", "d"}});
    if (journey().callAs(who, "addFriend", {{"to_ac", kVeteran}}) != "done") return;
    const ValueMap data{
        {"ac", who}, {"name", who}, {"icon", "UI/avatar/MASTER_1.png"}, {"level", 20}, {"power", 900}};
    tellFriend(who, {{"c", "a"}, {"data", data}});
}

void giveEnergy(Account who) {
    if (journey().callAs(who, "giftFriendEnergy", {{"to_ac", kVeteran}}) == "done")
        tellFriend(who, {{"c", "g"}});
}

void rob(Account who) {
    ValueMap raid{{"user_id", kVeteran}, {"user_name", "Rowan"}, {"ore_id", anyOf(std::array{1, 2})}};
    if (journey().callAs(who, "oreSteal", raid) != ReturnCodes::RET_ORE_STEAL_GUARDING) return;
    raid["is_win"] = happens(0.5) ? 1 : 0;
    journey().callAs(who, "oreGetStealReward", raid);
}

void work(Account who) {
    for (const int mine : {1, 2})
        if (journey().callAs(who, "oreHarvest", {{"ore_id", mine}}) != "done")
            journey().callAs(who, "oreMining", {{"ore_id", mine}});
}

void send(Account who) {
    journey().changeOnServer([&](Value& player) {
        sendMail(player, {"A gift", "From me.", who, "Gold_Coin:5"});
    });
}

void fight(Account who) {
    constexpr int kHit = 8;
    const int damage = 2000;
    journey().callAs(who, "startHitPubBoss", {{"type", 1}, {"is_pay", 0}});
    journey().callAs(who, "hitPubBoss", {{"type", 1}, {"hit", damage}});
    ChatService::instance().deliverToWorld(lineOf(who, jsonOfValue(ValueMap{{"t", 1}, {"d", damage}}), kHit));
    const int fort = anyOf(std::array{0, 1, 2, 3, 4});
    journey().callAs(who, "enterFortStage", {{"fortIndex", fort}});
    journey().callAs(who, "reportFortStageResult", {{"fortIndex", fort}, {"damage", 50000}});
}

void leaveOrJoin(Account who) {
    if (who == kOther) return;
    if (journey().callAs(who, "exitGuild") == "done") return tellGuild(who, {{"c", "e"}, {"ac", who}});
    journey().callAs(who, "requestJoinGuild", {{"id", kGuild}, {"msg", "Let me in."}});
    const ValueMap data{{"name", who}, {"level", 20}, {"power", 900}, {"msg", "Let me in."}};
    tellGuild(who, {{"c", "j"}, {"ac", who}, {"data", data}});
}

void kickOrAdmit(Account) {
    const std::string group = journey().onServer()["guildChatId"].asString();
    if (journey().callAs(kOther, "kickGuildMember", {{"id", kVeteran}}) == "done") {
        tellGuild(kOther, {{"c", "e"}, {"ac", kVeteran}});
        return ChatService::instance().kick(group);
    }
    journey().actAs(kOther, [](ServerCall& call) {
        call.shared()["guilds"][kGuild]["requests"][kVeteran] = "As I have asked before.";
    });
    journey().callAs(kOther, "addGuildMember", {{"id", kVeteran}});
}

void changeRole(Account) {
    const char* role = anyOf(std::array{"r2", "r3", "r4"});
    if (journey().callAs(kOther, "changeGuildRole", {{"id", kVeteran}, {"role", role}}) == "done")
        tellGuild(kOther, {{"c", "r"}, {"ac", kVeteran}, {"role", role}});
}

void upgrade(Account) {
    journey().callAs(kOther, "guildDonate", {{"type", 0}});
    journey().callAs(kOther, "upgradeGuildBuildLevel", {{"id", anyOf(std::array{"b1", "b2", "b3", "b4"})}});
}

}  // namespace

void gatherCrowd() {
    journey().bringHazel();
    journey().callAs(kOther, "createGuild", {{"id", kGuild}, {"icon", "4"}});
    kickOrAdmit(kOther);
    journey().actAs(kOther, [](ServerCall& call) { call.shared()["guilds"][kGuild]["money"] = 5000; });
    for (const char* account : {kOther, "odo", "mira"})
        journey().callAs(account, "addFriend", {{"to_ac", kVeteran}});
}

void letSomebodyAct() {
    using Deed = std::pair<const char*, void (*)(Account)>;
    static const std::vector<Deed> kDeeds{{"writes", write},
                                          {"parts or meets", partOrMeet},
                                          {"gives energy", giveEnergy},
                                          {"robs", rob},
                                          {"works", work},
                                          {"sends a mail", send},
                                          {"fights", fight},
                                          {"leaves or joins", leaveOrJoin},
                                          {"kicks or admits", kickOrAdmit},
                                          {"changes a role", changeRole},
                                          {"upgrades", upgrade}};
    const std::string who = anyOf(std::array{kOther, "juno", "odo", "mira", "pike"});
    const auto& [name, act] = anyOf(kDeeds);
    log("The crowd: " + who + " " + name);
    act(who);
}

}  // namespace Orvanta
