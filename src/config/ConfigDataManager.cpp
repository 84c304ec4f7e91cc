#include "config/ConfigDataManager.h"

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>

#include "app/platform/services/ShareMgr.h"
#include "battle/world/render/weather/WeatherConfigManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "core/files/NameLookups.h"
#include "engine/base/Missing.h"
#include "engine/base/StepTimer.h"
#include "engine/io/FileUtils.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/growth/CollectPropMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "modes/pve/boss/PubBossMgr.h"

namespace Orvanta {
namespace {

// Times the steps of the load and moves the loading bar.
class Loading {
public:
    explicit Loading(const std::function<void(float)>& progress) : m_progress(progress) {}

    template <class Load>
    void step(const char* label, Load load) {
        m_timer.start(label);
        load();
        m_timer.stop();
    }

    void moveBar() const {
        constexpr float kStep = 2;
        if (m_progress) m_progress(kStep);
    }

private:
    const std::function<void(float)>& m_progress;
    StepTimer m_timer{"init-config-data"};
};

void loadLooksAndEntities(ConfigDataManager& config, Loading& loading) {
    config.loadHeadIconVec();
    loading.step("item-info", [&] { config.loadItemInfoMap(); });
    loading.step("skin", [&] { config.loadSkinXML(); });
    loading.step("bone", [&] { config.loadBoneXML(); });
    loading.step("ai-data", [&] { config.loadAIDataXML(); });
    loading.moveBar();
    loading.step("char-ent", [&] { config.loadCharacterEntXML(); });
    loading.moveBar();
    loading.step("npc-ent", [&] { config.loadNpcEntXML(); });
    loading.moveBar();
    loading.step("aid-ent", [&] { config.loadAidEntXML(); });
    loading.moveBar();
    loading.step("policy", [&] { config.loadPolicyXML(); });
    loading.moveBar();
    loading.step("policy-set", [] { CharFriendshipMgr::getInstance()->reloadCharFriendshipFromFile(); });
    loading.step("policy-ent", [&] { config.loadPolicyEntXML(); });
}

// The rewards load before the numeric parameters that scale their counts: files are read as they stand.
void loadRewards(ConfigDataManager& config, Loading& loading) {
    loading.step("reward-info", [&] { config.loadRewardInfo(); });
    loading.step("pvp-reward", [&] { config.loadPvpRewardList(); });
    loading.moveBar();
    loading.step("world-boss-reward", [&] { config.loadWorldBossRewardList(); });
    loading.step("guild-boos-reward", [&] { config.loadGuildBossRewardList(); });
    config.loadWorldMatchRewardInfo();
    config.loadGachaScoreRewardList();
    config.loadPvpRankActivityRewardList();
    loading.moveBar();
}

void loadItemsAndEffects(ConfigDataManager& config, Loading& loading) {
    loading.step("equip-set", [&] { config.loadEquipSetXML(); });
    loading.step("equip-info", [&] { config.loadEquipInfo(); });
    loading.moveBar();
    loading.step("consumables-info", [&] { config.loadConsumablesInfo(); });
    loading.step("fragment-info", [&] { config.loadFragmentInfo(); });
    loading.step("anim-head-icon", [&] { config.loadAnimationHeadIconInfo(); });
    loading.step("skill-effect", [&] { config.loadSkillEffectInfo(); });
    loading.moveBar();
    loading.step("visual-effect", [&] { config.loadVisualEffectDesc(""); });
}

void loadParameters(ConfigDataManager& config, Loading& loading) {
    loading.step("cell-config", [&] { config.loadCellConfig(); });
    loading.step("formual", [&] { config.loadFormulaParam(); });
    loading.step("common-string", [&] { config.loadCommonStringParam(); });
    loading.step("entity-param", [&] { config.loadEntityParamGroup(); });
    loading.step("char-grow", [&] { config.loadCharGrowExp(); });
    loading.step("team-grow", [&] { config.loadTeamGrowExp(); });
    loading.step("vip-grow", [&] { config.loadVipGrowExp(); });
    loading.step("drop-table", [&] { config.loadDropTable(); });
    loading.moveBar();
}

void loadSkillsStagesAndMissions(Loading& loading) {
    loading.step("skill-info", [] { SkillInfoReader::getInstance()->parseSkillInfo(); });
    loading.step("weather", [] { WeatherConfigManager::getInstance()->loadWeatherConfig(); });
    loading.step("section", [] { StageInfoConfigManager::getInstance()->loadSectionInfo(); });
    loading.step("ach", [] { MissionManager::getInstance()->loadAchievementFromConfig(); });
    loading.step("dm", [] { DayMissionManager::getInstance()->loadDayMissionConfig(); });
    loading.step("talent", [] { TalentManager::getInstance()->loadConfig(); });
    loading.step("guild", [] { GuildMgr::getInstance()->loadConfigs(); });
    loading.step("pub-boss", [] { PubBossMgr::getInstance()->loadConfigFromFile(); });
    loading.moveBar();
    loading.step("common-task", [] { MissionManager::getInstance()->loadCommonTask(); });
    loading.step("task-desc", [] { MissionManager::getInstance()->loadTaskDesc(); });
}

void loadShops(ConfigDataManager& config, Loading& loading) {
    config.loadFirstGachaInfo();
    config.loadNormalGachaInfo();
    config.loadRareGachaInfo();
    config.loadRareTenGachaInfo();
    config.loadGiftInfoXML();
    loading.moveBar();
    config.loadSignInRewardsInfos();
    config.loadSignDaysInfo();
    config.loadShopInfo();
}

void loadTexts(ConfigDataManager& config, Loading& loading) {
    config.loadLoadingTipsInfo();
    config.loadLoadingCommonTips();
    loading.moveBar();
    for (const char* group : {"1", "2", "3", "4", "5", "6"}) config.loadRandomTalkId(group);
    config.loadMainSceneTalks1();
    config.loadMainSceneTalks2();
    config.loadMainSceneTalks3();
}

void loadFeatures(ConfigDataManager& config) {
    config.loadActivityConfig();
    config.loadEquipVisualEffectIds();
    config.loadTowerExtroInfo();
    config.loadNormalGachaDetailVec();
    config.loadRareGachaDetailVec();
    config.loadVipGachaDetailVec();
    config.loadVipInfo();
    config.loadFuncUnlockInfo();
    config.loadMainCharIdVec();
    CollectPropMgr::getInstance()->loadConfigFromFile();
    config.loadPetGemInfo();
    SoulMgr::getInstance()->loadSoulCfgFromFile();
    GoldMineMgr::getInstance()->loadCfgFromFile();
    ShareMgr::getInstance()->loadCfgFromFile();
}

}  // namespace

ConfigDataManager::ConfigDataManager() = default;
ConfigDataManager::~ConfigDataManager() = default;

void ConfigDataManager::init(const std::function<void(float)>& progress) {
    Loading loading(progress);
    loadLooksAndEntities(*this, loading);
    loadRewards(*this, loading);
    loadItemsAndEffects(*this, loading);
    loadParameters(*this, loading);
    loadSkillsStagesAndMissions(loading);
    loading.step("all-names", [&] { loadAllNames(); });
    loading.step("energy-charge-info", [&] { loadEnergyChargeInfo(); });
    loading.step("first-else", [&] {
        loadShops(*this, loading);
        loadTexts(*this, loading);
        loadFeatures(*this);
        loading.moveBar();
    });
}

void ConfigDataManager::getJsonFromFile(const std::string& path, rapidjson::Document& document) {
    if (NameLookups::listener) NameLookups::listener->onJsonFile(path);
    const std::string text = FileUtils::instance().readFile(path);
    if (text.empty()) reportBroken(path + ": missing or empty");
    if (!document.Parse(text.data(), text.size()).HasParseError() || text.empty()) return;
    const auto end = text.begin() + std::ptrdiff_t(std::min(document.GetErrorOffset(), text.size()));
    reportBroken(path + ":" + std::to_string(1 + std::count(text.begin(), end, '\n')) + ": " +
                 rapidjson::GetParseError_En(document.GetParseError()));
}

}  // namespace Orvanta
