#include <cmath>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "config/records/LocaleInfoData.h"
#include "core/text/TextHelpers.h"
#include "features/guild/GuildMgr.h"
#include "record/json/JsonParser.h"

namespace Orvanta {

namespace {

ConfigDataManager& tables() {
    return *ConfigDataManager::getInstance();
}

// Hands each record of a list to its table.
template <class Tables, class Record>
void setEach(const JsonValue& config, const char* key, void (Tables::*set)(const Record&)) {
    for (const Record& record : readRecords<Record>(config, key)) (tables().*set)(record);
}

// The list takes the place of the whole table, unless it is empty.
template <class Tables, class Record>
void replaceAll(const JsonValue& config, const char* key, void (Tables::*set)(const std::vector<Record>&)) {
    const std::vector<Record> records = readRecords<Record>(config, key);
    if (!records.empty()) (tables().*set)(records);
}

// The same for a table by id. The first record of an id stays.
template <class Tables, class Record>
void replaceAll(const JsonValue& config, const char* key, std::string Record::*id,
                void (Tables::*set)(const std::map<std::string, Record>&)) {
    std::map<std::string, Record> records;
    for (const Record& record : readRecords<Record>(config, key)) records.emplace(record.*id, record);
    if (!records.empty()) (tables().*set)(records);
}

// Reads over the record that is known under the id, or adds one.
template <class Tables, class Record>
void patchEach(const JsonValue& config, const char* key, Record* (Tables::*find)(const std::string&),
               void (Tables::*add)(const std::string&, const Record&)) {
    forEachObject(config, key, [&](const JsonValue& object) {
        const std::string id = JsonReader::getString(object, "Id", "");
        if (id.empty()) return;
        if (Record* known = (tables().*find)(id)) return JsonReader::autoConvert(object, *known);
        Record record;
        JsonReader::autoConvert(object, record);
        (tables().*add)(id, record);
    });
}

template <class Visit>
void forEachMember(const JsonValue& config, const char* key, Visit visit) {
    const JsonValue* members = JsonReader::find(config, key);
    if (!members || !members->IsObject()) return;
    for (const auto& member : members->GetObject()) visit(member.name.GetString(), member.value);
}

void setLevels(const JsonValue& config, const char* key, void (ParameterTables::*set)(int level, int exp)) {
    forEachMember(config, key, [&](const char* level, const JsonValue& exp) {
        if (exp.IsInt()) (tables().*set)(JsonReader::toInt(level), exp.GetInt());
    });
}

// What the server says of skills, or of the objects in them, by name.
using OnlineSkills = std::map<std::string, const JsonValue*>;

OnlineSkills findSkills(const JsonValue& config, const char* key) {
    OnlineSkills skills;
    forEachMember(config, key,
                  [&](const char* name, const JsonValue& skill) { skills.emplace(name, &skill); });
    return skills;
}

template <class Skill>
void patchSkill(const OnlineSkills& online, const std::string& name, Skill& skill) {
    if (const JsonValue* const* value = findRecord(online, name)) JsonReader::autoConvert(**value, skill);
}

}  // namespace

void JsonParser::parseStageConfigData(const JsonValue& config) {
    for (const NetworkStageInfo& stage : readRecords<NetworkStageInfo>(config, "stageInfo"))
        StageInfoConfigManager::getInstance()->addNetworkStageInfo(stage.name, stage);
}

// Without sections there are none.
void JsonParser::parseSectionConfigData(const JsonValue& config) {
    std::unordered_map<int, SectionInfo> sections;
    JsonReader::getIntKeyValueMap(config, "sectionInfo", sections);
    StageInfoConfigManager::getInstance()->setNetworkSectionInfos(std::move(sections));
}

void JsonParser::parseItemInfoConfigData(const JsonValue& config) {
    setEach(config, "itemList", &ItemTables::setNwItemDataInfo);
}

void JsonParser::parseMagicItemConfigData(const JsonValue& config) {
    forEachMember(config, "magicItem", [](const char* itemId, const JsonValue& buffIds) {
        if (buffIds.IsString())
            tables().setNwConsumablesInfoBuffIds(itemId, splitToIntVector(buffIds.GetString(), ","));
    });
}

void JsonParser::parseTeamExpConfigData(const JsonValue& config) {
    setLevels(config, "teamExpConfig", &ParameterTables::setNwTeamExpInfo);
}

void JsonParser::parseVipExpConfigData(const JsonValue& config) {
    setLevels(config, "vipExpConfig", &ParameterTables::setNwVipExpInfo);
}

// All or nothing: a row without a drop would leave a hole in its table.
void JsonParser::parseDropConfigData(const JsonValue& config) {
    std::vector<NetWorkDropInfo> rows;
    JsonReader::getVectorOrList(config, "dropTableList", rows);
    const auto isEmpty = [](const NetWorkDropInfo& row) { return row.drop.empty(); };
    if (rows.empty() || std::ranges::any_of(rows, isEmpty)) return;
    tables().clearDropTable();
    for (const NetWorkDropInfo& row : rows)
        tables().setNwDropInfo(row.id, {.drop = row.drop, .probability = row.probability});
}

void JsonParser::parseCommonFloatConfigData(const JsonValue& config) {
    forEachMember(config, "commonFloatFactor", [](const char* name, const JsonValue& value) {
        float number = NAN;
        JsonReader::autoConvert(value, number);
        if (std::isfinite(number)) tables().m_commonFormulaParam.addParamByKey(name, number);
    });
}

void JsonParser::parseCommonStringConfigData(const JsonValue& config) {
    forEachMember(config, "commonStringFactor", [](const char* name, const JsonValue& text) {
        if (text.IsString()) tables().m_commonStringParam.addParamByKey(name, text.GetString());
    });
}

void JsonParser::parseEquipSetInfoConfigData(const JsonValue& config) {
    setEach(config, "EquipSetInfoList", &EquipTables::setNwEquipSetInfo);
}

void JsonParser::parseLocaleInfoData(const JsonValue& config) {
    LocaleManager& locale = *LocaleManager::getInstance();
    for (const LocaleInfoData& text : readRecords<LocaleInfoData>(config, "LocalTextInfo"))
        if (!text.ID.empty()) locale.setNwStringMap(text.ID, locale.isChinese() ? text.ch : text.en);
}

void JsonParser::parseCharInfoData(const JsonValue& config) {
    patchEach(config, "charInfo", &EntityTables::getCharacterEntInfoById, &EntityTables::addCharacterEntInfo);
}

void JsonParser::parseNpcInfoData(const JsonValue& config) {
    patchEach(config, "npcInfo", &EntityTables::getNPCEntInfoById, &EntityTables::addNPCEntInfo);
}

void JsonParser::parsePolicyEntInfoData(const JsonValue& config) {
    patchEach(config, "policyEntInfoList", &PolicyTables::getPolicyEntInfoById,
              &PolicyTables::addPolicyEntInfo);
}

void JsonParser::parseAidEntInfoData(const JsonValue& config) {
    patchEach(config, "aidEntInfoList", &PolicyTables::getAidEntInfoById, &PolicyTables::addAidEntInfo);
}

void JsonParser::parseEquipInfoData(const JsonValue& config) {
    patchEach(config, "equipInfo", &EquipTables::getEquipDataInfoById, &EquipTables::addEquipInfo);
}

void JsonParser::parseSkillCompositeInfoData(const JsonValue& config) {
    const OnlineSkills online = findSkills(config, "skillCompositeInfoMap");
    if (online.empty()) return;
    auto skills = SkillInfoReader::getInstance()->getSkillCompositeInfoMap();
    for (auto& [name, skill] : skills) patchSkill(online, name, skill);
    SkillInfoReader::getInstance()->setSkillCompositeInfoMap(std::move(skills));
}

void JsonParser::parseSkillInfoData(const JsonValue& config) {
    const OnlineSkills online = findSkills(config, "skillObjInfoMap");
    if (online.empty()) return;
    auto skills = SkillInfoReader::getInstance()->getSkillCompositeInfoMap();
    for (auto& [name, skill] : skills)
        for (SkillObjInfo& object : skill.skillObjs) patchSkill(online, object.name, object);
    SkillInfoReader::getInstance()->setSkillCompositeInfoMap(std::move(skills));
}

void JsonParser::parseFragmentInfoData(const JsonValue& config) {
    forEachMember(config, "fragmentInfo", [](const std::string& name, const JsonValue& object) {
        if (name.empty() || !object.IsObject()) return;
        FragmentDataInfo info;
        JsonReader::autoConvert(object, info);
        info.id = name;
        FragmentDataInfo* known = tables().getFragmentInfoByName(name);
        if (!known) return tables().addFragmentInfo(name, info);
        known->requiredCount = info.requiredCount;
        known->type = info.type;
    });
}

void JsonParser::parseVitalityPayData(const JsonValue& config) {
    forEachMember(config, "vitalityPayList", [](const char* times, const JsonValue& object) {
        if (!object.IsObject()) return;
        EnergyChargeInfo info;
        JsonReader::autoConvert(object, info);
        EnergyChargeInfo* known = tables().getEnergyChargeInfoByTimes(JsonReader::toInt(times));
        if (!known) return tables().addEnergyChargeInfo(JsonReader::toInt(times), info);
        known->vitalityPay = info.vitalityPay;
        known->vitalityQuantity = info.vitalityQuantity;
    });
}

void JsonParser::parseGachaScoreRewardData(const JsonValue& config) {
    replaceAll(config, "gachaScoreRewardList", &RewardTables::setNwGachaScoreRewardList);
}

void JsonParser::parseGachaLimitCharRewardData(const JsonValue& config) {
    replaceAll(config, "gachaLimitCharRewardList", &RewardTables::setNwGachaLimitCharRewardList);
}

void JsonParser::parsePvpRankActivityRewardData(const JsonValue& config) {
    replaceAll(config, "pvpRankActivityRewardList", &RewardTables::setNwPvpRankActivityRewardList);
}

void JsonParser::parseGuildBossRewardData(const JsonValue& config) {
    replaceAll(config, "guildBossRewardList", &RewardTables::setNwGuildBossRewardList);
}

void JsonParser::parseWorldBossRewardData(const JsonValue& config) {
    replaceAll(config, "worldBossRewardList", &RewardTables::setNwWorldBossRewardList);
}

void JsonParser::parsePvpRewardData(const JsonValue& config) {
    replaceAll(config, "PvpRewardList", &RewardTables::setNwPvpRankRewardList);
}

void JsonParser::parseGuildInfoData(const JsonValue& config) {
    GuildMgr& guild = *GuildMgr::getInstance();
    const auto levels = readRecords<GuildLevelNodeConfig>(config, "guildLevelConfigList");
    if (!levels.empty()) guild.setNwLevelConfigs(levels);
    const auto roles = readRecords<GuildRoleNodeConfig>(config, "guildRoleConfigList");
    if (!roles.empty()) guild.setNwRoleConfigs(roles);

    std::map<std::string, std::vector<GuildBuildLevelNodeConfig>> buildings;
    for (const auto& level : readRecords<NwGuildBuildLevelNodeData>(config, "guildBuildingConfigList"))
        buildings[level.build].push_back(level);
    if (!buildings.empty()) guild.setNwBuildingConfigs(buildings);
}

void JsonParser::parseGiftInfoData(const JsonValue& config) {
    replaceAll(config, "giftInfo", &GiftInfo::id, &ShopTables::setNwGiftInfoMap);
}

void JsonParser::parseRewardInfoData(const JsonValue& config) {
    replaceAll(config, "rewardsInfo", &RewardDataInfo::Id, &RewardTables::setNwRewardInfoMap);
}

void JsonParser::parseSignDaysInfo(const JsonValue& config) {
    forEachObject(config, "sign_daysList", [](const JsonValue& object) {
        tables().setNwSignDaysInfo(JsonReader::getInt(object, "cumulant", 0),
                                   JsonReader::getString(object, "reward", ""));
    });
}

void JsonParser::parseSignRewardInfo(const JsonValue& config) {
    setEach(config, "sign_rewardList", &ShopTables::setNwSignInRewardsInfo);
}

void JsonParser::parseVipInfo(const JsonValue& config) {
    setEach(config, "vipInfoList", &ShopTables::setNwVipInfo);
}

void JsonParser::parseSignInVipGifts(const JsonValue& config) {
    setEach(config, "signInVipGifts", &ShopTables::setNwSignInVipGift);
}

void JsonParser::parseFuncUnlockData(const JsonValue& config) {
    setEach(config, "unlockFunctionList", &FeatureTables::setNwFuncUnlockInfo);
}

void JsonParser::parseWorldMatchRewardData(const JsonValue& config) {
    for (const auto& reward : readRecords<WorldMatchRewardData>(config, "wulinrewardList"))
        tables().setNwWorldMatchData(reward.Id, reward);
}

void JsonParser::parseTowerFightRewardData(const JsonValue& config) {
    for (const auto& reward : readRecords<TowerRewardConfig>(config, "TowerFightList"))
        tables().setNwTowerRewardData(reward.floor, reward);
}

void JsonParser::parseGoldGetWayInfoData(const JsonValue& config) {
    replaceAll(config, "GoldGetWayInfo", &FeatureTables::setNwGoldGetWatDataList);
}

void JsonParser::parseSkillAdvanceInfoData(const JsonValue& config) {
    SkillAdvanceDataMap stages;
    JsonReader::getStringKeyValueMap(config, "skillAdvancedDataMap", stages);
    if (!stages.empty()) tables().setNwSkillAdvanceDataMap(stages);
}

void JsonParser::parseFortInfoData(const JsonValue& config) {
    replaceAll(config, "FortDataList", &FeatureTables::setNwFortDataList);
}

void JsonParser::parseShopInfoData(const JsonValue& config) {
    replaceAll(config, "shopInfoList", &ShopTables::setNwShopSellDataVec);
    std::map<std::string, std::map<std::string, ShopChanneInfo>> channels;
    for (const ShopChanneInfo& info : readRecords<ShopChanneInfo>(config, "shopChannelInfoList"))
        channels[info.channelId][info.itemId] = info;
    if (!channels.empty()) tables().setNwShopItemMap(channels);
}

}  // namespace Orvanta
