#include "town/notices/NoticeManager.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "engine/director/Scheduler.h"
#include "record/FreeDraws.h"
#include "record/PlayerScoped.h"
#include "record/countJoinableFragments.h"
#include "record/types/EquipData.h"
#include "record/types/PolicyChartData.h"
#include "town/notices/ActivityNotices.h"
#include "town/notices/CharacterNotices.h"
#include "town/notices/EquipNotices.h"
#include "town/notices/EquipProposer.h"
#include "town/notices/FeatureNotices.h"
#include "town/notices/HandbookNotices.h"

namespace Orvanta {
namespace {

constexpr char kClock[] = "followClock";

const PlayerScoped forget([] {
    if (NoticeManager* notices = NoticeManager::m_self) notices->forgetPlayer();
});

}  // namespace

// The rules that remember something.
struct NoticeManager::Rules {
    using Update = void (NoticeManager::*)();

    // One claim may bring many rewards: what they change is worked out once, in the next turn.
    void updateSoon(Update update) {
        if (std::ranges::find(due, update) != due.end()) return;
        due.push_back(update);
        if (due.size() == 1) Node::scheduler().runOnMainThread(updateDue);
    }
    static void updateDue() {
        NoticeManager* notices = m_self;
        if (!notices) return;
        for (const Update update : std::exchange(notices->m_rules->due, {})) (notices->*update)();
    }

    ActivityNotices activities;
    EquipNotices equipment;
    HandbookNotices handbook;
    std::vector<Update> due;
};

NoticeManager::NoticeManager() : m_rules(std::make_unique<Rules>()) {}

NoticeManager::~NoticeManager() {
    Node::scheduler().unschedule(kClock, this);
}

void NoticeManager::updateImp() {
    if (std::exchange(m_inited, true)) return;
    updateSkillNotice();
    updateEquipNotice();
    updateDMNotice();
    updateAchNotice();
    updateEntHandbook();
    updateMail();
    updateDhammaNotice();
    updateTalentNotice();
    updateFriendNotice();
    updateActivity();
    updateFirstCash();

    // A free draw, a meal or a new day comes without any reply.
    const auto followClock = [this](float) {
        const FreeDraws& draws = *FreeDraws::getInstance();
        updateFreeGacha(draws.getWait(GachaType::Normal), draws.getWait(GachaType::Rare));
        m_rules->activities.updateByClock(*this);
        letAbandonedNodesGo();
    };
    followClock(0);
    Node::scheduler().schedule(followClock, this, 1, kClock);
}

void NoticeManager::forgetPlayer() {
    Node::scheduler().unschedule(kClock, this);
    hideAllNotices();
    m_newEquip.clear();
    m_newPolicy.clear();
    m_newBagEquip.clear();
    *m_rules = {};
    m_inited = m_dhammaPaused = false;
}

void NoticeManager::OBS_recordReloaded() {
    m_inited = false;
    updateImp();
}

void NoticeManager::OBS_RecordMoneyChanged() {
    m_rules->updateSoon(&NoticeManager::updateSkillNotice);
}

void NoticeManager::OBS_characterLevelChanged() {
    m_rules->updateSoon(&NoticeManager::updateSkillNotice);
}

void NoticeManager::OBS_materialChanged(const std::string& itemId) {
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
    if (!item) return;
    m_rules->updateSoon(&NoticeManager::updateDhammaNotice);
    if (item->SubType.find("Advance") != std::string::npos)
        m_rules->updateSoon(&NoticeManager::updateCharRarityNotice);
}

void NoticeManager::OBS_equipCreated(const EquipData* equip) {
    if (!equip) return;
    m_newEquip.push_back({.instanceId = equip->m_saveInstanceId});
    if (const int part = EquipNotices::getBagPart(*equip); part >= 0) m_newBagEquip[part] = 1;
}

void NoticeManager::OBS_policyChartCreated(const PolicyChartData* chart) {
    if (!chart) return;
    m_newPolicy.push_back({.instanceId = chart->m_saveInstanceId});
    m_rules->updateSoon(&NoticeManager::updatePolicyNotice);
}

void NoticeManager::registerUnseen(std::vector<NoticeOnceData>& unseen, int instanceId,
                                   const std::string& key, Node* node, const Vec2& anchor) {
    const auto entry = std::ranges::find(unseen, instanceId, &NoticeOnceData::instanceId);
    if (entry == unseen.end()) return;
    entry->isRegistered = true;
    entry->noticeKey = key;
    registerNode(key, node, anchor);
}

void NoticeManager::dropRegistered(std::vector<NoticeOnceData>& unseen) {
    for (const NoticeOnceData& entry : unseen)
        if (entry.isRegistered) unregisterNode(entry.noticeKey);
    std::erase_if(unseen, [](const NoticeOnceData& entry) { return entry.isRegistered; });
}

void NoticeManager::registerEquipNode(int charInstanceId, const EquipData* equip, Node* node,
                                      const Vec2& anchor) {
    if (equip)
        registerUnseen(m_newEquip, equip->m_saveInstanceId, getCharUIEqupKey(charInstanceId, equip), node,
                       anchor);
}

void NoticeManager::hadShowEquip(int charInstanceId, const EquipData* equip) {
    if (!equip) return;
    unregisterNode(getCharUIEqupKey(charInstanceId, equip));
    const auto entry = std::ranges::find(m_newEquip, equip->m_saveInstanceId, &NoticeOnceData::instanceId);
    if (entry == m_newEquip.end()) return;
    m_newEquip.erase(entry);
    updateEquipNotice();
}

void NoticeManager::hadShowEquip() {
    if (m_newEquip.empty()) return;
    dropRegistered(m_newEquip);
    updateEquipNotice();
}

void NoticeManager::registerPolicyNode(int chartInstanceId, Node* node, const Vec2& anchor) {
    registerUnseen(m_newPolicy, chartInstanceId, getPolicyChartKey(chartInstanceId), node, anchor);
}

void NoticeManager::hadShowPolicy(int chartInstanceId) {
    unregisterNode(getPolicyChartKey(chartInstanceId));
}

void NoticeManager::hadShowPolicy() {
    if (m_newPolicy.empty()) return;
    dropRegistered(m_newPolicy);
    updatePolicyNotice();
}

void NoticeManager::hadShowBagEquip(int part) {
    m_newBagEquip[part] = 0;
    updateBagEquipNotice();
}

void NoticeManager::hadShowActivityTrailer(const std::string& name) {
    m_rules->activities.markTrailerSeen(name);
    updateActivity(name);
}

void NoticeManager::updateCharUINotice() {
    character_notices::updateHeads(*this, m_rules->handbook);
}

void NoticeManager::updateCharUICharTabNotice() {
    character_notices::updateListEntries(*this);
}

void NoticeManager::updateSkillNotice() {
    character_notices::updateSkills(*this);
    updateCharUICharTabNotice();
    updateCharUINotice();
}

void NoticeManager::updateCharUpgradeNotice() {
    character_notices::updateLevelUp(*this);
}

void NoticeManager::updateCharRarityNotice() {
    character_notices::noteAdvances();
    updateCharUINotice();
}

void NoticeManager::updateEquipNotice() {
    EquipNotices::updateProposals(*this, m_newEquip);
    updateCharUICharTabNotice();
    updateCharUINotice();
}

void NoticeManager::updateEquipRefinceNotice() {
    m_rules->equipment.updateReinforce(*this);
}

void NoticeManager::updateBagEquipNotice() {
    m_rules->equipment.updateBagTabs(*this, m_newBagEquip);
}

void NoticeManager::updateBagUINotice() {
    m_rules->equipment.updateBag(*this);
}

std::array<const EquipData*, 4> NoticeManager::calcNewMaxPower4Equip(const CharacterData& character) {
    return EquipProposer().propose(character);
}

void NoticeManager::updateBagFragment(int count) {
    switchNotice(getBagFragmentBtnKey(), count >= 1);
    updateBagUINotice();
}

void NoticeManager::updateEntHandbook() {
    m_rules->handbook.updateAll(*this);
    updateCharRarityNotice();
    updateBagFragment(countJoinableFragments());
}

void NoticeManager::updateFragment(const std::string& id, int count) {
    m_rules->handbook.update(*this, id, count);
    m_rules->updateSoon(&NoticeManager::updateCharUINotice);
}

bool NoticeManager::isCharCanZM(const std::string& characterId) const {
    return m_rules->handbook.canRecruit(characterId);
}

void NoticeManager::updateDhammaNotice() {
    if (!m_dhammaPaused) character_notices::updateDhammas(*this);
}

void NoticeManager::updateTalentNotice() {
    character_notices::updateTalents(*this);
}

void NoticeManager::updatePolicyNotice() {
    hidenNotice(getPolicyChartBtnKey());
    updatePolicyUINotice();
}

void NoticeManager::updatePolicyUINotice() {
    character_notices::updatePolicy(*this);
}

void NoticeManager::updateDMNotice() {
    feature_notices::updateDayMissions(*this);
}

void NoticeManager::updateAchNotice() {
    feature_notices::updateAchievements(*this);
}

void NoticeManager::updateActivity() {
    m_rules->activities.updateAll(*this);
}

void NoticeManager::updateActivity(const std::string& name) {
    m_rules->activities.update(*this, name);
}

void NoticeManager::completeActivity(const std::string& name) {
    m_rules->activities.complete(*this, name);
}

void NoticeManager::hadClaimActivity(const std::string& name) {
    m_rules->activities.claim(*this, name);
}

void NoticeManager::updateMail() {
    feature_notices::updateMail(*this);
}

void NoticeManager::updateFreeGacha(int normalWait, int rareWait) {
    feature_notices::updateFreeGacha(*this, normalWait, rareWait);
}

void NoticeManager::updateTravel() {
    feature_notices::updateTravel(*this);
}

void NoticeManager::updateGuildNotice() {
    feature_notices::updateGuild(*this);
}

void NoticeManager::updatePet() {
    feature_notices::updatePet(*this);
}

void NoticeManager::updateFriendNotice() {
    feature_notices::updateFriends(*this);
}

void NoticeManager::updateFirstCash() {
    feature_notices::updateFirstCash(*this);
}

void NoticeManager::updateTitleNotice() {
    feature_notices::updateTitles(*this);
}

}  // namespace Orvanta
