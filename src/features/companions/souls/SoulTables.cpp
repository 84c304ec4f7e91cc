/*
 * Keeps the tables of souls by soul id and answers lookups in them. The packaged files and the
 * server's lists run through the same loaders, so the later load wins. Level and advance rows are
 * put at the index of their level or quality and overwrite one by one, while decompose rows and
 * lights are replaced as a whole. Loaders create missing souls through takeCfg; lookups create
 * none and fall back on a default row, so callers needn't check for null.
 */
#include "features/companions/souls/SoulTables.h"

#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

namespace {

// Stands in when regainTime is missing or comes to less than one second.
constexpr int kUsualRestoreSeconds = 900;
constexpr float kUsualMostFights = 10;
// These prices count only while no lights are loaded at all; otherwise getLightCfg puts those of
// the last row in their place.
constexpr SoulLightCfg kMissingLight{.light = -1, .probability = 0, .cost1 = 1, .cost2 = 10};

template <class Row>
std::vector<Row> readRows(const JsonValue& json) {
    std::vector<Row> rows;
    JsonReader::getVectorValue(json, rows);
    return rows;
}

// The index must not be negative, which the callers check. Putting index 3 into a list of one row
// makes it four long, with default rows at 1 and 2. Growing may move the rows, so references to
// them from earlier lookups don't outlive a load.
template <class Row>
void putAt(std::vector<Row>& rows, int index, const Row& row) {
    if (std::ssize(rows) <= index) rows.resize(static_cast<std::size_t>(index) + 1);
    rows[index] = row;
}

template <class Row>
const Row& orDefault(const Row* row) {
    // One shared row for each type, alive until the program ends, so a reference to it can be
    // returned.
    static const Row missing;
    return row ? *row : missing;
}

}  // namespace

void SoulTables::loadSoulCfgFromFile() {
    loadSoulVariableCfgFromFile();
    loadSoulLevelCfgFromFile();
    loadSoulAdvanceLevelCfgFromFile();
    loadSoulDecomposeCfgFromFile();
    loadSoulLightFromFile();
    loadSoulUICfgFromFile();
}

void SoulTables::loadSoulVariableCfgFromFile() {
    m_variables.loadVariableCfgFromFile("data/soul/soulVariable.json");
}

void SoulTables::loadSoulLevelCfgFromFile() {
    loadSoulLevelCfgList(readPackagedJson("data/soul/soulUpgrade.json"));
}

void SoulTables::loadSoulAdvanceLevelCfgFromFile() {
    loadSoulAdvanceLevelCfgList(readPackagedJson("data/soul/soulAdvance.json"));
}

void SoulTables::loadSoulDecomposeCfgFromFile() {
    loadSoulDecomposeCfgList(readPackagedJson("data/soul/soulDecompose.json"));
}

void SoulTables::loadSoulLightFromFile() {
    loadLights(readPackagedJson("data/soul/soulSummon.json"));
}

void SoulTables::loadSoulUICfgFromFile() {
    loadSoulUICfg(readPackagedJson("data/soul/soulUi.json"));
}

void SoulTables::loadOnlineConfig(const JsonValue& config) {
    // A missing key gives a default value instead of a null pointer. The return type is written
    // out because a deduced one would be a copy, not a reference.
    const auto list = [&config](const char* key) -> const JsonValue& {
        return orDefault(JsonReader::find(config, key));
    };
    loadSoulLevelCfgList(list("soulUpgradeList"));
    loadSoulAdvanceLevelCfgList(list("soulAdvanceList"));
    loadSoulDecomposeCfgList(list("soulDecomposeList"));
    loadLights(list("soulSummonList"));
    loadSoulUICfg(list("soulUiList"));
    m_variables.loadVariableCfg(list("soulVariableList"));
}

void SoulTables::loadSoulLevelCfgList(const JsonValue& rows) {
    loadSoulLevelCfgList(readRows<SoulLevelCfg>(rows));
}

// The limit keeps a stray level from stretching putAt's list far beyond the data. It counts the
// rows of all souls together: ten rows let levels up to 9 pass, and a list of a single row lets
// none above 0 pass.
void SoulTables::loadSoulLevelCfgList(const std::vector<SoulLevelCfg>& rows) {
    for (const SoulLevelCfg& row : rows)
        if (row.level < std::ssize(rows)) appendSoulLevelCfg(row);
}

void SoulTables::loadSoulAdvanceLevelCfgList(const JsonValue& rows) {
    loadSoulAdvanceLevelCfgList(readRows<SoulAdvanceLevelCfg>(rows));
}

// The same limit as for levels, here on the quality: of three rows, one with quality 3 is dropped.
void SoulTables::loadSoulAdvanceLevelCfgList(const std::vector<SoulAdvanceLevelCfg>& rows) {
    for (const SoulAdvanceLevelCfg& row : rows)
        if (row.quality < std::ssize(rows)) appendSoulAdvanceLevelCfg(row);
}

void SoulTables::loadSoulDecomposeCfgList(const JsonValue& rows) {
    loadSoulDecomposeCfgList(readRows<SoulDecomposeCfg>(rows));
}

void SoulTables::loadSoulDecomposeCfgList(const std::vector<SoulDecomposeCfg>& rows) {
    if (rows.empty()) return;
    // Decompose rows have no index and are only appended, so without this a second load would list
    // each reward twice. A soul that the new rows don't name ends up with none.
    for (auto& [soulId, cfg] : m_cfgs) cfg.decomposes.clear();
    for (const SoulDecomposeCfg& row : rows) appendSoulDecomposeCfg(row);
}

void SoulTables::loadSoulUICfg(const JsonValue& rows) {
    for (const SoulUICfg& row : readRows<SoulUICfg>(rows)) {
        SoulCfg& cfg = takeCfg(row.soul);
        cfg.name = row.name;
        cfg.ui = row.ui;
        // The jobs are inserted one by one, so those of an earlier load have to go first.
        cfg.jobs.clear();
        // A negative number means no job, so a soul can have two, one or none.
        for (const int job : {row.job1, row.job2})
            if (job >= 0) cfg.jobs.insert(static_cast<JobType>(job));
    }
}

// The checks come before takeCfg, so a bad row doesn't leave an empty soul in the map.
void SoulTables::appendSoulLevelCfg(const SoulLevelCfg& row) {
    if (row.exists() && row.level >= 0) putAt(takeCfg(row.soul).levels, row.level, row);
}

void SoulTables::appendSoulAdvanceLevelCfg(const SoulAdvanceLevelCfg& row) {
    if (row.exists() && row.quality >= 0) putAt(takeCfg(row.soul).advances, row.quality, row);
}

void SoulTables::appendSoulDecomposeCfg(const SoulDecomposeCfg& row) {
    if (row.soul >= 0) takeCfg(row.soul).decomposes.push_back(row);
}

const SoulCfg& SoulTables::getSoulCfg(int soulId) const {
    return orDefault(findRecord(m_cfgs, soulId));
}

const SoulLevelCfg& SoulTables::getSoulLevelCfg(int soulId, int level) const {
    return orDefault(findRecordAt(getSoulCfg(soulId).levels, level));
}

const SoulAdvanceLevelCfg& SoulTables::getSoulAdvanceLevelCfg(int soulId, int advanceLevel) const {
    return orDefault(findRecordAt(getSoulCfg(soulId).advances, advanceLevel));
}

SoulLightCfg SoulTables::getLightCfg(int lights) const {
    // With three rows, 0 to 2 find their own. For 3 the result has light -1 and probability 0,
    // with the costs of row 2.
    if (const SoulLightCfg* row = findRecordAt(m_lights, lights)) return *row;
    SoulLightCfg missing = kMissingLight;
    if (m_lights.empty()) return missing;
    missing.cost1 = m_lights.back().cost1;
    missing.cost2 = m_lights.back().cost2;
    return missing;
}

bool SoulTables::canGetFromDecompose(const std::string& itemId) const {
    return std::ranges::any_of(m_cfgs, [&itemId](const auto& soul) {
        return std::ranges::count(soul.second.decomposes, itemId, &SoulDecomposeCfg::reward) > 0;
    });
}

// A count of zero or less gives an empty forecast, without even the item. Amounts are the least
// that a row gives: a count of 3 with a numberMin of 2 makes 6. Rows that aren't certain are
// reckoned in the same way but listed apart.
SoulDecomposeDopeOutResult SoulTables::calcDecomposeDopeOutResult(int soulId, int count) const {
    SoulDecomposeDopeOutResult result;
    if (count <= 0) return result;
    result.itemId = getDecomposeId(soulId);
    for (const SoulDecomposeCfg& row : getSoulCfg(soulId).decomposes)
        (row.isCertain() ? result.certain : result.possible)
            .push_back({row.reward, clampedProduct(count, row.numberMin)});
    return result;
}

std::vector<SoulBuffCfg> SoulTables::getEffectData(int soulId, int advanceLevel) const {
    const std::vector<SoulAdvanceLevelCfg>& rows = getSoulCfg(soulId).advances;
    std::vector<SoulBuffCfg> buffs;
    // Level 2 gathers the rows 0, 1 and 2 in that order. A level beyond the table gives what there
    // is, and a negative one gives nothing.
    for (int level = 0; level <= advanceLevel && level < std::ssize(rows); ++level)
        buffs.insert(buffs.end(), rows[level].buffs.begin(), rows[level].buffs.end());
    return buffs;
}

int SoulTables::getFightCountPerRestoreTime() const {
    // The variable is in minutes: 15 makes 900 seconds. The result is at least 1, so a division by
    // it can't meet zero.
    const int seconds = Value(m_variables.getVariable("regainTime", 0) * 60.0f).asInt();
    return seconds < 1 ? kUsualRestoreSeconds : seconds;
}

int SoulTables::getMaxFightCount() const {
    return Value(m_variables.getVariable("fightNumber", kUsualMostFights)).asInt();
}

// Creates the soul if it is new and gives it its id. References into a map stay valid when others
// are added, so a caller may hold on to the result while loading.
SoulCfg& SoulTables::takeCfg(int soulId) {
    SoulCfg& cfg = m_cfgs[soulId];
    cfg.soul = soulId;
    return cfg;
}

void SoulTables::loadLights(const JsonValue& rows) {
    // An empty list or one that is no array keeps the lights that are there.
    if (rows.IsArray() && !rows.Empty()) m_lights = readRows<SoulLightCfg>(rows);
}

}  // namespace Orvanta
