#pragma once

#include <set>
#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// A guild of the game server, for the time of one call. Its members are known by their accounts; their
// records hold "guildId", "guildChatId", their coins as "guildMoney", and what the buildings add as
// "guildAdds".
class ServerGuild {
public:
    // The text is a locale key.
    static Refusal refusal(const char* text) { return {ReturnCodes::RET_NOT_OK, text}; }

    // By name. A game server begins with three of the townsfolk.
    static Value& getAll(ServerCall& call);
    static std::set<std::string> listNames(ServerCall& call);
    static bool isInGuild(ServerCall& call, const std::string& account);
    // These two refuse when there is none.
    static ServerGuild named(ServerCall& call, const std::string& name);
    static ServerGuild ofCaller(ServerCall& call);
    // 0 without a guild.
    static int getLevelOfCaller(ServerCall& call);
    static ServerGuild found(ServerCall& call, const std::string& name, const std::string& icon,
                             const std::string& master);

    Value& operator[](const std::string& key) { return m_data[key]; }
    std::string getName() { return m_data["name"].asString(); }
    // The row of its level in the level table.
    Value getLevelRow();
    void addExperience(int experience);
    int getPower();

    // Sorted.
    std::vector<std::string> listMembers();
    // Refuses when there is none.
    Value& member(const std::string& account);
    std::string getRole(const std::string& account) { return member(account)["role"].asString(); }
    bool isFull();
    // Ends the player's requests to all guilds.
    void admit(const std::string& account, const std::string& role);
    // Who has asked to join is told by mail, in these two. The first refuses when the guild is full.
    void accept(const std::string& account);
    void turnDown(const std::string& account);
    // The former master becomes a plain member.
    void passTo(const std::string& heir);
    // The guild ends with its last member.
    void dismiss(const std::string& account);
    void requirePermission(const std::string& permission);

    // Those that the guild's level allows.
    std::set<std::string> listBuildings();
    int getBuildingLevel(const std::string& building);
    // The building's row of a level; none beyond its top.
    static Value findBuildingRow(const std::string& building, int level);
    // Refuses what its level or its money doesn't allow.
    void upgrade(const std::string& building);
    // "atk", "def", "hp" and "skill" of all buildings.
    Value getBuildingAdds();

    // A mail from the guild.
    void writeTo(const std::string& account, const std::string& text);

private:
    ServerGuild(ServerCall& call, Value& data) : m_call(call), m_data(data) {}
    static void settle(ServerCall& call);
    void shareBuildingAdds();

    ServerCall& m_call;
    Value& m_data;
};

}  // namespace Orvanta
