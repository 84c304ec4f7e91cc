#include "journeys/whole/Crowd.h"

#include "journeys/support/Chat.h"
#include "testing/server/OtherPlayers.h"

namespace Orvanta {
namespace {

constexpr const char* kGuild = "Otters";

}  // namespace

void Crowd::gather() {
    bringHazel();
    callAs(kOther, "createGuild", {{"id", kGuild}, {"icon", "4"}});
    kickOrAdmit(kOther);
    actAs(kOther, [](ServerCall& call) { call.shared()["guilds"][kGuild]["money"] = 5000; });
    for (const char* account : {kOther, "odo", "mira"}) callAs(account, "addFriend", {{"to_ac", kVeteran}});
}

void Crowd::letSomebodyAct() {
    using Deed = std::pair<const char*, void (Crowd::*)(Account)>;
    static const std::vector<Deed> kDeeds{{"writes", &Crowd::write},
                                          {"parts or meets", &Crowd::partOrMeet},
                                          {"gives energy", &Crowd::giveEnergy},
                                          {"robs", &Crowd::rob},
                                          {"works", &Crowd::work},
                                          {"sends a mail", &Crowd::send},
                                          {"fights", &Crowd::fight},
                                          {"leaves or joins", &Crowd::leaveOrJoin},
                                          {"kicks or admits", &Crowd::kickOrAdmit},
                                          {"changes a role", &Crowd::changeRole},
                                          {"upgrades", &Crowd::upgrade}};
    const std::string who = anyOf(std::array{kOther, "juno", "odo", "mira", "pike"});
    const auto& [name, act] = anyOf(kDeeds);
    log("The crowd: " + who + " " + name);
    (this->*act)(who);
}

void Crowd::write(Account who) {
    const std::string text = anyOf(
        std::array<std::string, 5>{"Anyone for the forts?", std::string(4000, 'm'), "[b]%s%n[/", "河边的小镇",
                                   "one\ntwo\nthree\nfour\nfive\nsix\nseven\neight\nnine\nten"});
    ChatService& chat = ChatService::instance();
    const std::string line = lineOf(who, text);
    if (happens(0.3)) return chat.deliverToWorld(line);
    if (happens(0.5)) return chat.deliverFromPlayer(who, line);
    chat.deliverToGroup(onServer()["guildChatId"].asString(), who, line);
}

void Crowd::partOrMeet(Account who) {
    if (callAs(who, "delFriend", {{"to_ac", kVeteran}}) == "done") return tellFriend(who, {{"c", "d"}});
    if (callAs(who, "addFriend", {{"to_ac", kVeteran}}) != "done") return;
    const ValueMap data{
        {"ac", who}, {"name", who}, {"icon", "UI/avatar/MASTER_1.png"}, {"level", 20}, {"power", 900}};
    tellFriend(who, {{"c", "a"}, {"data", data}});
}

void Crowd::giveEnergy(Account who) {
    if (callAs(who, "giftFriendEnergy", {{"to_ac", kVeteran}}) == "done") tellFriend(who, {{"c", "g"}});
}

void Crowd::rob(Account who) {
    ValueMap raid{{"user_id", kVeteran}, {"user_name", "Rowan"}, {"ore_id", anyOf(std::array{1, 2})}};
    if (callAs(who, "oreSteal", raid) != ReturnCodes::RET_ORE_STEAL_GUARDING) return;
    raid["is_win"] = happens(0.5) ? 1 : 0;
    callAs(who, "oreGetStealReward", raid);
}

void Crowd::work(Account who) {
    for (const int mine : {1, 2})
        if (callAs(who, "oreHarvest", {{"ore_id", mine}}) != "done")
            callAs(who, "oreMining", {{"ore_id", mine}});
}

void Crowd::send(Account who) {
    changeOnServer([&](Value& player) { sendMail(player, {"A gift", "From me.", who, "Gold_Coin:5"}); });
}

void Crowd::fight(Account who) {
    constexpr int kHit = 8;
    const int damage = 2000;
    callAs(who, "startHitPubBoss", {{"type", 1}, {"is_pay", 0}});
    callAs(who, "hitPubBoss", {{"type", 1}, {"hit", damage}});
    ChatService::instance().deliverToWorld(lineOf(who, jsonOfValue(ValueMap{{"t", 1}, {"d", damage}}), kHit));
    const int fort = anyOf(std::array{0, 1, 2, 3, 4});
    callAs(who, "enterFortStage", {{"fortIndex", fort}});
    callAs(who, "reportFortStageResult", {{"fortIndex", fort}, {"damage", 50000}});
}

void Crowd::leaveOrJoin(Account who) {
    if (who == kOther) return;
    if (callAs(who, "exitGuild") == "done") return tellGuild(who, {{"c", "e"}, {"ac", who}});
    callAs(who, "requestJoinGuild", {{"id", kGuild}, {"msg", "Let me in."}});
    const ValueMap data{{"name", who}, {"level", 20}, {"power", 900}, {"msg", "Let me in."}};
    tellGuild(who, {{"c", "j"}, {"ac", who}, {"data", data}});
}

void Crowd::kickOrAdmit(Account) {
    const std::string group = onServer()["guildChatId"].asString();
    if (callAs(kOther, "kickGuildMember", {{"id", kVeteran}}) == "done") {
        tellGuild(kOther, {{"c", "e"}, {"ac", kVeteran}});
        return ChatService::instance().kick(group);
    }
    actAs(kOther, [](ServerCall& call) {
        call.shared()["guilds"][kGuild]["requests"][kVeteran] = "As I have asked before.";
    });
    callAs(kOther, "addGuildMember", {{"id", kVeteran}});
}

void Crowd::changeRole(Account) {
    const char* role = anyOf(std::array{"r2", "r3", "r4"});
    if (callAs(kOther, "changeGuildRole", {{"id", kVeteran}, {"role", role}}) == "done")
        tellGuild(kOther, {{"c", "r"}, {"ac", kVeteran}, {"role", role}});
}

void Crowd::upgrade(Account) {
    callAs(kOther, "guildDonate", {{"type", 0}});
    callAs(kOther, "upgradeGuildBuildLevel", {{"id", anyOf(std::array{"b1", "b2", "b3", "b4"})}});
}

void Crowd::tellFriend(Account who, const ValueMap& values) {
    ChatService::instance().deliverFromPlayer(who, control(values));
}

void Crowd::tellGuild(Account who, const ValueMap& values) {
    ChatService::instance().deliverToGroup(onServer()["guildChatId"].asString(), who, control(values));
}

}  // namespace Orvanta
