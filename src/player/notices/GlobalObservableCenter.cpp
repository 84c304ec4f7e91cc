#include "player/notices/GlobalObservableCenter.h"

#include "app/platform/services/KTPlayAdapter.h"
#include "app/platform/services/PushKit.h"
#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/OnlineConfig.h"
#include "config/tables/getWholeParam.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/activities/missions/MissionManager.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/policy/PolicyMgr.h"
#include "features/social/chat/ChatMgr.h"
#include "features/social/chat/ChatUI.h"
#include "player/notices/RecordNotices.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "server/ServerSession.h"
#include "server/record/RecordWatch.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

// The first line of the chat's system channel.
void greet() {
    const auto say = [](const std::string& sender, const std::string& text) {
        ChatMgr::getInstance()->pushSystemMessage(sender, "[]" + text, ChatMessageType::Text);
    };
    const OnlineConfig& online = *OnlineConfig::getInstance();
    if (online.hasValue("id_init_system_msg")) {
        return say(online.getString("id_init_gm_name", localized("id_init_gm_name")),
                   online.getString("id_init_system_msg", ""));
    }
    switch (g_titleIndex) {
        case 1:
            return say(localized("id_init_gm_name"), localized("id_init_system_msg"));
        case 2:
            return say(localized("id_init_qe_name"), localized("id_init_system_qe"));
        default:
            return say(localized("id_init_xw_name"), localized("id_init_system_xw"));
    }
}

// The formation chart that the mission grants, or null.
PolicyDataInfo* findPolicyReward(const Mission& mission) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    for (const std::string& reference : mission.rewards) {
        const RewardDataInfo& reward = config.getRewardInfoMapByName(reference);
        if (reward.Type != ItemType::Policy) continue;
        if (PolicyDataInfo* policy = config.getPolicyInfoByName(reward.ItemId)) return policy;
    }
    return nullptr;
}

void linkPoliciesToMissions() {
    for (const auto& [type, mission] : MissionManager::getInstance()->m_allAchievementMap) {
        if (PolicyDataInfo* policy = findPolicyReward(mission)) policy->unlockMissionType = type;
    }
}

// The town looks after push commands itself, once the player is free to follow them.
bool isTownFree() {
    const MainTownScene* town = MainTownScene::getSelf();
    const auto& windows = ModuleUI::s_waitingStack;
    return town && town->getScene() == Director::instance().runningScene() && getIsGuideDramaDone() &&
           (windows.empty() || !windows.back());
}

void dropPushCommand(const std::string&) {
    if (!isTownFree()) PushKit::getInstance()->fetchCacheCommand();
}

void enterCommunity() {
    const bool isEnabled = getWholeParam("ktplay_enable", 1) != 0;
    KTPlayAdapter::setHasShequBtn(isEnabled);
    if (isEnabled) KTPlayAdapter::loginWithGameUser(serverSession().getAccountName(), nullptr);
}

}  // namespace

// The red dots are always up to date before any window asks for them.
GlobalObservableCenter::GlobalObservableCenter() {
    AddObserver(NoticeManager::getInstance());
}

void GlobalObservableCenter::notifyGameInited() {
    if (std::exchange(s_isGameInited, true)) return;
    notify(&IGlobalObserver::OBS_gameInited);
    m_isNotifyEnabled = true;

    showVisibleBattlePointChangeEffect(false);
    ConfigDataManager::getInstance()->rebuildEquipSetInfo();
    ChatUI::getInstance();
    greet();
    linkPoliciesToMissions();
    localFixedRecord();
    showVisibleBattlePointChangeEffect(false);
    PushKit::getInstance()->setHandler(dropPushCommand);
    PolicyMgr::getInstance()->onGameInited();
    CharFriendshipMgr::getInstance()->onGameInited();
    EquipFuncMgr::getInstance()->onGameInited();
    RecordWatch::getInstance()->start();
    enterCommunity();
}

void GlobalObservableCenter::resetLoginState() {
    s_isGameInited = false;
    m_isNotifyEnabled = false;
}

void GlobalObservableCenter::notifyRecordMoneyChanged() {
    if (!m_isNotifyEnabled) return;
    notify(&IGlobalObserver::OBS_RecordMoneyChanged);
    Director::instance().scheduler().runOnMainThread([] { TopFrameNode::getInstance()->refreshCoinNum(); });
}

void GlobalObservableCenter::notifyCharacterLevelChanged() {
    notifyGated(&IGlobalObserver::OBS_characterLevelChanged);
}

void GlobalObservableCenter::notifyEquipCreated(const EquipData* equip) {
    notifyGated(&IGlobalObserver::OBS_equipCreated, equip);
}

void GlobalObservableCenter::notifyEquipReinforeced(const EquipData* equip) {
    notifyGated(&IGlobalObserver::OBS_equipReinforeced, equip);
}

void GlobalObservableCenter::notifyPolicyRoleCreated(const PolicyEntData* role) {
    notifyGated(&IGlobalObserver::OBS_policyRoleCreated, role);
}

void GlobalObservableCenter::notifyPolicyChartCreated(const PolicyChartData* chart) {
    notifyGated(&IGlobalObserver::OBS_policyChartCreated, chart);
}

void GlobalObservableCenter::notifyPlayerCreated(const CharacterData* character) {
    notifyGated(&IGlobalObserver::OBS_playerCreated, character);
}

void GlobalObservableCenter::notifyAidCreated(const AidEntData* aid) {
    notifyGated(&IGlobalObserver::OBS_aidCreated, aid);
}

void GlobalObservableCenter::notifyEnergyChanged() {
    notifyGated(&IGlobalObserver::OBS_energyChanged);
}
void GlobalObservableCenter::notifySweepChanged() {
    notifyGated(&IGlobalObserver::OBS_sweepChanged);
}

void GlobalObservableCenter::notifyFragmentChanged(const std::string& itemId) {
    notifyGated(&IGlobalObserver::OBS_fragmentChanged, itemId);
}

void GlobalObservableCenter::notifyMaterialChanged(const std::string& itemId) {
    notifyGated(&IGlobalObserver::OBS_materialChanged, itemId);
}

void GlobalObservableCenter::notifyTalentPointChanged() {
    notifyGated(&IGlobalObserver::OBS_talentPointChanged);
}

void GlobalObservableCenter::notifyRecordReloaded() {
    notifyGated(&IGlobalObserver::OBS_recordReloaded);
}

void GlobalObservableCenter::notifyEnterTimesChanged() {
    notify(&IGlobalObserver::OBS_enterTimesChanged);
}
void GlobalObservableCenter::notifyResetDuelTimes() {
    notify(&IGlobalObserver::OBS_resetPveDuelTimes);
}
void GlobalObservableCenter::notifyRefreshWantedDataMap() {
    notify(&IGlobalObserver::OBS_refreshWantedDataMap);
}
void GlobalObservableCenter::notifyResetTowerTimes() {
    notify(&IGlobalObserver::OBS_resetTowerTimes);
}

}  // namespace Orvanta
