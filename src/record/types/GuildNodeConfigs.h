#pragma once

#include <map>
#include <set>
#include <string>

namespace Orvanta {

// What a guild has at one level.
struct GuildLevelNodeConfig {
    int level = 0;
    int total_exp = 0;
    int member_count = 0;
    // How many members may have each role.
    std::map<std::string, int> role_limit;
    std::set<std::string> permissions;
    std::set<std::string> all_build;
};

// What members of a role may do.
struct GuildRoleNodeConfig {
    std::string role;
    std::string role_name;
    std::set<std::string> permissions;
    int fortInspireTimes = 0;
};

// What a building costs and adds at one level.
struct GuildBuildLevelNodeConfig {
    int cost = 0;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
};

// The same as the server lists it, all buildings in one.
struct NwGuildBuildLevelNodeData : GuildBuildLevelNodeConfig {
    std::string build;
};

}  // namespace Orvanta
