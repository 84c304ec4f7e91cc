#include "app/platform/services/ShareMgr.h"
#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "core/text/KeywordStringVerifier.h"
#include "engine/io/FileUtils.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/growth/CollectPropMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "features/policy/PolicyMgr.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "features/shop/offers/VipGiftManager.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {

namespace {

void parseKeywordsData(const JsonValue& config) {
    std::vector<std::string> words;
    JsonReader::getValueByKey(config, "keywords", words);
    KeywordStringVerifier::getInstance()->resetKeywords(words);
}

// No file has them.
void parseCharExpData(const JsonValue& config) {
    std::map<int, int> levels;
    JsonReader::getIntKeyValueMap(config, "charExpConfig", levels);
    for (const auto& [level, exp] : levels) ConfigDataManager::getInstance()->setNwCharExpInfo(level, exp);
}

// Composite skills come before the skill objects in them.
constexpr void (*kTables[])(const JsonValue& config) = {
    JsonParser::parseStageConfigData,
    JsonParser::parseSectionConfigData,
    JsonParser::parseItemInfoConfigData,
    JsonParser::parseMagicItemConfigData,
    JsonParser::parseTeamExpConfigData,
    parseCharExpData,
    JsonParser::parseVipExpConfigData,
    JsonParser::parseDropConfigData,
    JsonParser::parseCommonFloatConfigData,
    JsonParser::parseCommonStringConfigData,
    JsonParser::parseEquipSetInfoConfigData,
    JsonParser::parseLocaleInfoData,
    JsonParser::parseCharInfoData,
    JsonParser::parseNpcInfoData,
    JsonParser::parsePolicyEntInfoData,
    JsonParser::parseAidEntInfoData,
    JsonParser::parseEquipInfoData,
    JsonParser::parseSkillCompositeInfoData,
    JsonParser::parseSkillInfoData,
    JsonParser::parseFragmentInfoData,
    JsonParser::parseVitalityPayData,
    JsonParser::parseGachaScoreRewardData,
    JsonParser::parseGachaLimitCharRewardData,
    JsonParser::parsePvpRankActivityRewardData,
    JsonParser::parseGuildBossRewardData,
    JsonParser::parseWorldBossRewardData,
    JsonParser::parsePvpRewardData,
    JsonParser::parseGuildInfoData,
    JsonParser::parseGiftInfoData,
    JsonParser::parseRewardInfoData,
    JsonParser::parseSignDaysInfo,
    JsonParser::parseSignRewardInfo,
    JsonParser::parseVipInfo,
    JsonParser::parseSignInVipGifts,
    JsonParser::parseFuncUnlockData,
    JsonParser::parseWorldMatchRewardData,
    JsonParser::parseTowerFightRewardData,
    JsonParser::parseGoldGetWayInfoData,
    JsonParser::parseSkillAdvanceInfoData,
    JsonParser::parseFortInfoData,
    parseKeywordsData,
    JsonParser::parseShopInfoData,
};

void loadManagers(const JsonValue& config) {
    OnlineFileCache::getInstance()->loadFixedFiles(config);
    VipGiftManager::getInstance()->loadConfig(config);
    TitleMgr::getInstance()->loadConfig(config);
    PolicyMgr::getInstance()->loadConfig(config);
    CopperTreeMgr::getInstance()->loadConfig(config);
    CharAdvanceRarityMgr::getInstance()->loadConfig(config);
    EquipFuncMgr::getInstance()->loadConfig(config);
    CollectPropMgr::getInstance()->loadOnlineConfig(config);
    SoulMgr::getInstance()->loadOnlineConfig(config);
    GoldMineMgr::getInstance()->loadOnlineConfig(config);
    PubBossMgr::getInstance()->loadOnlineCfg(config);
    CharFriendshipMgr::getInstance()->reloadCharFriendship(config, "characterPolicySetList");
    DayMissionManager::getInstance()->loadChestInfoConfig(config, "dayMissionChestList");
    TalentManager::getInstance()->loadOnlineConfig(config);
    ShareMgr::getInstance()->loadOnlineCfg(config);
}

// The offer that pays money back.
void loadCashBack(const JsonValue& config) {
    GameRecord& record = *GameRecord::getInstance();
    const ReplyObject offer = ReplyObject(config).object("cashBack");
    record.setCashBackChargeNum(offer.get("charge", record.getCashBackChargeNum()));
    record.setCashBackReturnNum(offer.get("back", record.getCashBackReturnNum()));
    record.setCashBackTimeStr(offer.get("openBeta", record.getCashBackTimeStr()));
}

}  // namespace

void JsonParser::parseNetworkConfigData(const std::string& text) {
    Reply reply(text);
    if (!reply) return;
    const JsonValue& config = reply.forManagers();
    if (isDebugMode) FileUtils::instance().writeFile("networkLog/online_cfg.txt", text);
    for (const auto parse : kTables) parse(config);
    loadManagers(config);
    loadCashBack(config);
}

}  // namespace Orvanta
