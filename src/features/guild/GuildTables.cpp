/*
 * Holds the lookups over the guild's level, role and building tables, which loadConfigs fills from
 * JSON files and the server's tables may replace. A level is a row's position in its vector, so
 * the order of the rows matters. Level and building lookups that miss return a shared static row,
 * so callers always get a valid reference.
 */
#include "features/guild/GuildTables.h"

#include "config/reading/TableFiles.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

namespace {

template <class Row>
std::vector<Row> readTable(const std::string& file) {
    std::vector<Row> rows;
    forEachObject(file, [&](const JsonValue& row) { JsonReader::autoConvert(row, rows.emplace_back()); });
    return rows;
}

}  // namespace

// Level and building rows are appended in file order, so this expects empty tables; a second call
// would double them, while roles are overwritten by key.
void GuildTables::loadConfigs() {
    for (const auto& row : readTable<NwGuildBuildLevelNodeData>("data/guild/guild_build.json"))
        m_buildingConfigs[row.build].push_back(row);
    for (const auto& row : readTable<GuildRoleNodeConfig>("data/guild/guild_default_permissions.json"))
        m_roleConfigs[row.role] = row;
    for (const auto& row : readTable<GuildLevelNodeConfig>("data/guild/guild_level_property.json"))
        m_levelConfigs.push_back(row);
}

void GuildTables::setNwRoleConfigs(const std::vector<GuildRoleNodeConfig>& roles) {
    // Roles that the server does not list must not linger from the files.
    m_roleConfigs.clear();
    for (const GuildRoleNodeConfig& role : roles) m_roleConfigs[role.role] = role;
}

const GuildLevelNodeConfig& GuildTables::getLevelConfig(int level) const {
    // The level of -1 lets callers recognise the fallback, which still grants 20 members.
    static const GuildLevelNodeConfig beyond{.level = -1, .member_count = 20};
    const GuildLevelNodeConfig* row = findRecordAt(m_levelConfigs, level);
    return row ? *row : beyond;
}

const GuildRoleNodeConfig& GuildTables::getRoleConfig(const std::string& role) {
    // The map's operator adds an empty row for an unknown role, which is why this method is not
    // const.
    return m_roleConfigs[role.empty() ? kMemberRole : role];
}

const GuildBuildLevelNodeConfig& GuildTables::getBuildingConfig(const std::string& name, int level) const {
    static const GuildBuildLevelNodeConfig beyond;
    const auto* rows = findRecord(m_buildingConfigs, name);
    const GuildBuildLevelNodeConfig* row = rows ? findRecordAt(*rows, level) : nullptr;
    return row ? *row : beyond;
}

int GuildTables::getBuildingMaxLevel(const std::string& name) const {
    const auto* rows = findRecord(m_buildingConfigs, name);
    // Levels start at 0, so six rows give 5. An unknown building and one with a single row both
    // give 0.
    return rows ? std::max(0, static_cast<int>(rows->size()) - 1) : 0;
}

BaseAdds GuildTables::calTotalBuffByLevel(const std::string& name, int level) const {
    const GuildBuildLevelNodeConfig& row = getBuildingConfig(name, level);
    return {row.atk, row.def, row.hp, row.skill};
}

std::optional<int> GuildTables::findUnlockLevel(const std::string& building) const {
    constexpr std::size_t kBuildings = 4;
    std::set<std::string> listed;
    // The level counts rows and does not read the row's own level field. Each row is searched
    // before its names are collected, so the row that completes the four is still checked. If row
    // 0 lists two buildings and row 2 the other two, a search for a fifth name ends at row 2
    // without a result.
    for (int level = 0; const GuildLevelNodeConfig& row : m_levelConfigs) {
        if (row.all_build.contains(building)) return level;
        listed.insert(row.all_build.begin(), row.all_build.end());
        if (listed.size() >= kBuildings) break;
        ++level;
    }
    return std::nullopt;
}

}  // namespace Orvanta
