#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "features/characters/BaseAdds.h"
#include "record/types/GuildNodeConfigs.h"

namespace Orvanta {

inline constexpr char kMasterRole[] = "r1";
// Also what an empty role means.
inline constexpr char kMemberRole[] = "r4";

// The guild's levels, roles and buildings as the designers set them. Levels count from 0.
class GuildTables {
public:
    void loadConfigs();
    // The server's tables take the place of the files'.
    void setNwLevelConfigs(const std::vector<GuildLevelNodeConfig>& levels) { m_levelConfigs = levels; }
    void setNwRoleConfigs(const std::vector<GuildRoleNodeConfig>& roles);
    void setNwBuildingConfigs(
        const std::map<std::string, std::vector<GuildBuildLevelNodeConfig>>& buildings) {
        m_buildingConfigs = buildings;
    }

    // Beyond the table a row of level -1.
    const GuildLevelNodeConfig& getLevelConfig(int level) const;
    // An unknown role gets an empty row.
    const GuildRoleNodeConfig& getRoleConfig(const std::string& role);
    // Zeros beyond the building's rows.
    const GuildBuildLevelNodeConfig& getBuildingConfig(const std::string& name, int level) const;
    int getBuildingMaxLevel(const std::string& name) const;
    BaseAdds calTotalBuffByLevel(const std::string& name, int level) const;
    // The first guild level that lists the building, until all four have been listed.
    std::optional<int> findUnlockLevel(const std::string& building) const;

    std::vector<GuildLevelNodeConfig> m_levelConfigs;
    std::map<std::string, GuildRoleNodeConfig> m_roleConfigs;
    // The levels of each building.
    std::map<std::string, std::vector<GuildBuildLevelNodeConfig>> m_buildingConfigs;
};

}  // namespace Orvanta
