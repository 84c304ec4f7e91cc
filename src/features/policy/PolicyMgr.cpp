#include "features/policy/PolicyMgr.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "features/policy/PolicySlotPrompts.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/KeptFormation.h"
#include "record/PlayerScoped.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonReader.h"
#include "record/types/PolicyEntData.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"

namespace Orvanta {

namespace {

using enum PolicySlotCriteriaType;

const PlayerScoped kForget([] { PolicyMgr::getInstance()->forgetPlayer(); });

constexpr int kPositions = 3;

// The elements of a member that is an array.
std::span<const JsonValue> elementsOf(const JsonValue& object, const char* key) {
    const JsonValue* member = JsonReader::find(object, key);
    if (!member || !member->IsArray()) return {};
    return {member->Begin(), member->Size()};
}

int numberOf(const JsonValue& value) {
    Value number;
    JsonReader::getCustomValue(value, number);
    return value.IsNumber() || value.IsString() ? number.asInt() : 0;
}

std::vector<int> numbersOf(const JsonValue& object, const char* key) {
    std::vector<int> numbers;
    for (const JsonValue& element : elementsOf(object, key)) numbers.push_back(numberOf(element));
    return numbers;
}

std::array<int, 4> readColorCounts(const JsonValue& row) {
    std::array<int, 4> counts{};
    for (unsigned color = 0; row.IsArray() && color < row.Size() && color < counts.size(); ++color)
        counts[color] = numberOf(row[color]);
    return counts;
}

std::map<int, int> readBoard(const JsonValue& board) {
    std::map<int, int> content;
    if (!board.IsObject()) return content;
    for (const auto& slot : board.GetObject())
        content[JsonReader::toInt(slot.name.GetString())] = numberOf(slot.value);
    return content;
}

template <class Entry>
void readByPosition(std::span<const JsonValue> values, Entry (*read)(const JsonValue&),
                    std::array<Entry, kPositions>& out) {
    for (std::size_t i = 0; i < std::min(values.size(), out.size()); ++i) out[i] = read(values[i]);
}

// In the main team, which is the first, or else in another one; -1 in none.
int findTeamPosition(int charInstanceId) {
    const auto positionIn = [charInstanceId](const std::vector<int>& team) {
        const int position = static_cast<int>(std::ranges::find(team, charInstanceId) - team.begin());
        return position < std::min(static_cast<int>(team.size()), kPositions) ? position : -1;
    };
    const GameRecord& record = *GameRecord::getInstance();
    if (const int position = positionIn(record.getCurRoleIds(StageType::Normal)); position >= 0)
        return position;
    for (const auto& [stage, team] : record.m_curRoleIdMap)
        if (const int position = positionIn(team); position >= 0) return position;
    return -1;
}

template <class Entry>
const Entry& atPosition(const std::array<Entry, kPositions>& entries, int position) {
    static const Entry kNone{};
    const Entry* entry = findRecordAt(entries, position);
    return entry ? *entry : kNone;
}

bool isConditionMet(const PolicySlotCfg& rule) {
    const GameRecord& record = *GameRecord::getInstance();
    switch (rule.type) {
        case Stage: {
            const StageRecordInfo* progress =
                StageRecordManager::getInstance()->getStageRecodeInfoByStageIdWithDif(
                    rule.targetStr, SectionDifficulty::Normal);
            return progress && progress->passLevel > 0;
        }
        case TeamLevel:
            return GameRecord::getUserLevel() >= rule.targetNum;
        case VipLevel:
            return record.getVipLev() >= rule.targetNum;
        case CharacterCount:
            return std::ssize(record.m_characterDataMap) >= rule.targetNum;
        case PieceCount:
            return std::ssize(record.m_policyEntDataMap) >= rule.targetNum;
        default:
            return false;
    }
}

}  // namespace

PolicyMgr* PolicyMgr::getInstance() {
    static PolicyMgr instance;
    return &instance;
}

void PolicyMgr::loadConfig(const JsonValue& config) {
    m_slotRules.clear();
    for (const JsonValue& rule : elementsOf(config, "policy_slot"))
        m_slotRules.push_back({
            .type = static_cast<PolicySlotCriteriaType>(
                JsonReader::getInt(rule, "type", static_cast<int>(Never))),
            .targetNum = JsonReader::getInt(rule, "target_num", 0),
            .targetStr = JsonReader::getString(rule, "target_str", ""),
            .prevs = numbersOf(rule, "prevs"),
        });
}

void PolicyMgr::loadRecord(JsonValue& record, JsonAllocator&) {
    m_slotStates.clear();
    const JsonValue* policy = JsonReader::find(record, "policy");
    if (!policy) return;
    m_slotStates = numbersOf(*policy, "policy_info");
    readByPosition(elementsOf(*policy, "policy_color_nums"), readColorCounts, m_policyColorNums);
    readByPosition(elementsOf(*policy, "policy_maps"), readBoard, m_policyMaps);
    readByPosition(elementsOf(*policy, "policy_maps"), readBoard, KeptFormation::getInstance()->boards = {});
}

void PolicyMgr::forgetPlayer() {
    m_policyProps = {};
    m_policyColorNums = {};
    m_policyMaps = {};
    *KeptFormation::getInstance() = {};
    m_slotStates.clear();
    m_curEditIdx = m_knownAidSlotCount = 0;
}

const PolicySlotCfg* PolicyMgr::findRule(int slot) const {
    return findRecordAt(m_slotStates, slot) ? findRecordAt(m_slotRules, slot) : nullptr;
}

bool PolicyMgr::isSlotActived(int slot) {
    const PolicySlotCfg* rule = findRule(slot);
    if (rule && rule->type == Free) m_slotStates[slot] = 1;
    return rule && m_slotStates[slot] > 0;
}

void PolicyMgr::checkSlotAndTryDirectActiveAll() {
    for (int slot = 0; slot < std::ssize(m_slotStates); ++slot) isSlotActived(slot);
}

bool PolicyMgr::canUnlockSlot(int slot) {
    const PolicySlotCfg* rule = findRule(slot);
    return rule && (isSlotActived(slot) || isConditionMet(*rule));
}

bool PolicyMgr::isSlotPrevsActived(int slot) {
    const PolicySlotCfg* rule = findRule(slot);
    return rule && std::ranges::all_of(rule->prevs, [this](int earlier) { return isSlotActived(earlier); });
}

int PolicyMgr::getActivedSlotCount() {
    int open = 0;
    for (int slot = 0; slot < std::ssize(m_slotStates); ++slot) open += isSlotActived(slot) ? 1 : 0;
    return std::max(open - 1, 0);
}

bool PolicyMgr::requestActivePolicySlot(int slot) {
    if (DeedQueue::isBusy()) return false;
    if (!findRule(slot) || isSlotActived(slot)) {
        showAlert(localized(findRule(slot) ? "id_policy_slot_actived" : "id_policy_slot_not_exist"));
        return false;
    }
    const auto takeReply = [this, slot](bool isOk, const Value&) {
        // A new record may have replaced the states meanwhile.
        if (!isOk || !findRule(slot)) return;
        m_slotStates[slot] = 1;
        notify(&IPolicyRuleObserver::OBS_OnPolicySlotChanged, slot);
    };
    const PolicySlotCfg& rule = *findRule(slot);
    const int price = rule.type == Gold || rule.type == Copper ? rule.targetNum : 0;
    const CoinType coin = rule.type == Gold ? CoinType::Gold : CoinType::Copper;
    WebServersCustom::sendCustomMsg("buyPolicySlot", ValueMap{{"index", slot}},
                                    afterPaying(price, coin, takeReply), false);
    return true;
}

void PolicyMgr::tryShowUnlockUIInPolicyLayer(int slot) {
    static const std::map<PolicySlotCriteriaType, void (PolicyMgr::*)(int)> kPrompts{
        {Gold, &PolicyMgr::showUnlockByGold},
        {Copper, &PolicyMgr::showUnlockByCopper},
        {Stage, &PolicyMgr::showUnlockByStage},
        {TeamLevel, &PolicyMgr::showUnlockByTeamLevel},
        {VipLevel, &PolicyMgr::showUnlockByVipLevel},
        {CharacterCount, &PolicyMgr::showUnlockByRoleCount},
        {PieceCount, &PolicyMgr::showUnlockByRoleCount},
    };
    const PolicySlotCfg* rule = findRule(slot);
    if (!rule) return;
    if (!isSlotPrevsActived(slot)) return showAlert(localized("NetworkError_1291"));
    if (const auto* show = findRecord(kPrompts, rule->type)) (this->**show)(slot);
}

void PolicyMgr::showUnlockByGold(int slot) {
    slot_prompts::offerPurchase(m_slotRules.at(slot), CoinType::Gold,
                                [this, slot] { requestActivePolicySlot(slot); });
}

void PolicyMgr::showUnlockByCopper(int slot) {
    slot_prompts::offerPurchase(m_slotRules.at(slot), CoinType::Copper,
                                [this, slot] { requestActivePolicySlot(slot); });
}

void PolicyMgr::showUnlockByStage(int slot) {
    slot_prompts::tellStage(m_slotRules.at(slot));
}

void PolicyMgr::showUnlockByTeamLevel(int slot) {
    slot_prompts::tellTeamLevel(m_slotRules.at(slot));
}

void PolicyMgr::showUnlockByVipLevel(int slot) {
    slot_prompts::tellVipLevel(m_slotRules.at(slot));
}

void PolicyMgr::showUnlockByRoleCount(int slot) {
    slot_prompts::tellRoleCount(m_slotRules.at(slot));
}

int PolicyMgr::getActivedAidSlotCount() {
    const int open = getActivedSlotCount();
    const auto level = [](const char* name) { return getWholeParam(name, 1); };
    return (open >= level("aidLockLevel1")) + (open > level("aidLockLevel2")) +
           (open > level("aidLockLevel3"));
}

const std::map<int, int>& PolicyMgr::getCharPolicyContentMap(int charInstanceId) const {
    return atPosition(m_policyMaps, findTeamPosition(charInstanceId));
}

const std::array<int, 4>& PolicyMgr::getCharPolicyColorNum(int charInstanceId) const {
    return atPosition(m_policyColorNums, findTeamPosition(charInstanceId));
}

const CharPropsData& PolicyMgr::getPolicyProps(int position) const {
    return atPosition(m_policyProps, position);
}

void PolicyMgr::fixedActivedPolicy(StageType) {
    std::set<int> seen;
    for (std::map<int, int>& board : m_policyMaps)
        std::erase_if(board, [&seen](const auto& entry) {
            const auto& [slot, piece] = entry;
            return slot < 0 || (slot > 0 && !seen.insert(piece).second);
        });
}

bool PolicyMgr::curEditMutexWithOther(int pieceInstanceId) const {
    for (int position = 0; position < kPositions; ++position)
        for (const auto& [slot, piece] : m_policyMaps[position])
            if (position != m_curEditIdx && slot != 0 && piece == pieceInstanceId) return true;
    return false;
}

}  // namespace Orvanta
