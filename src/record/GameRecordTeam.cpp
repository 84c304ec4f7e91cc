#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "features/activities/missions/MissionManager.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/UnsentChoice.h"
#include "record/storage/OnlineLocalStorage.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr int kNoOne = -1;
constexpr std::size_t kTeamSize = 3;
// Who is taken for a slot that a lineup doesn't have.
constexpr int kFirstCharInstanceId = 1;

int slotOf(const auto& slots, int instanceId) {
    const auto found = std::find(slots.begin(), slots.end(), instanceId);
    return found == slots.end() ? -1 : static_cast<int>(found - slots.begin());
}

// Puts someone into a slot, and whoever is there into the slot that becomes free. A negative slot is the one
// that they hold, else the first empty one, else the first. Returns the two slots that changed.
std::pair<int, int> placeInSlot(auto& slots, int instanceId, int slot) {
    const int former = instanceId >= 0 ? slotOf(slots, instanceId) : -1;
    if (slot < 0) slot = former >= 0 ? former : std::max(slotOf(slots, kNoOne), 0);
    if (slot >= static_cast<int>(slots.size())) return {-1, -1};
    if (former < 0) {
        slots[slot] = instanceId;
        return {slot, slot};
    }
    std::swap(slots[slot], slots[former]);
    return {slot, former};
}

int entryOf(const std::vector<int>& lineup, std::size_t slot) {
    return slot < lineup.size() ? lineup[slot] : kNoOne;
}

// The slot itself; an empty first slot gives the next one that is taken.
int chosenFor(const std::vector<int>& lineup, std::size_t slot) {
    if (slot > 0) return entryOf(lineup, slot);
    for (; slot < kTeamSize; ++slot) {
        if (entryOf(lineup, slot) != kNoOne) return lineup[slot];
    }
    return kNoOne;
}

int newestOf(const std::map<int, CharacterData>& characters) {
    return characters.empty() ? kNoOne : characters.rbegin()->first;
}

// Over the main team, but for the one who only stands in for the first character.
int sumOverTeam(GameRecord& record, int (CharacterData::*getPoint)() const) {
    int sum = 0;
    for (const int instanceId : record.getCurRoleIds(StageType::Normal)) {
        const CharacterData* character = findRecord(record.m_characterDataMap, instanceId);
        if (instanceId < 0 || !character || character->m_infoId == CharacterData::kPlaceholderId) continue;
        sum = clampedSum(sum, (character->*getPoint)());
    }
    return sum;
}

const UnsentChoice kDisplacedAids([] {
    return [displaced = GameRecord::getInstance()->m_displacedAidId](const FormerIds& former) {
        GameRecord::getInstance()->m_displacedAidId = former.aids.followAll(displaced);
    };
});
const UnsentChoice kItem([] {
    return [item = GameRecord::s_curItemId](const FormerIds&) { GameRecord::s_curItemId = item; };
});

// `WaitingFormation` keeps the main one.
const UnsentChoice kLineups([] {
    return [lineups = GameRecord::getInstance()->m_curRoleIdMap](const FormerIds& former) {
        for (const auto& [stage, lineup] : lineups)
            if (stage != StageType::Normal)
                GameRecord::getInstance()->m_curRoleIdMap[stage] = former.heroes.followAll(lineup);
    };
});

}  // namespace

void GameRecord::setCurRoleId(int charInstanceId, StageType stage, int slot) {
    std::vector<int>& lineup = m_curRoleIdMap[stage];
    if (lineup.size() < kTeamSize) lineup.resize(kTeamSize, kNoOne);
    const int former = lineup.front();
    placeInSlot(lineup, charInstanceId, slot);
    if (stage != StageType::Normal) return;
    // Nobody aids himself.
    if (const int leader = lineup.front(); leader != former && leader != kNoOne)
        unequipAidByRelatedId(leader);
    NoticeManager::getInstance()->updatePolicyUINotice();
}

int GameRecord::getCurRoleId(StageType stage, int slot) const {
    const std::vector<int>* own = findRecord(m_curRoleIdMap, stage);
    const std::vector<int>& lineup = own ? *own : getCurRoleIds(StageType::Normal);
    if (slot < 0 || lineup.empty()) return kNoOne;
    if (slot >= static_cast<int>(lineup.size())) return lineup.back();
    const int chosen = chosenFor(lineup, slot);
    return chosen == kNoOne && slot == 0 && !own ? newestOf(m_characterDataMap) : chosen;
}

const std::vector<int>& GameRecord::getCurRoleIds(StageType stage) const {
    static const std::vector<int> none;
    if (const auto* lineup = findRecord(m_curRoleIdMap, stage)) return *lineup;
    const auto* mainTeam = findRecord(m_curRoleIdMap, StageType::Normal);
    return mainTeam ? *mainTeam : none;
}

CharacterData* GameRecord::getCurRoleData(StageType stage, int slot) {
    const std::vector<int>& lineup = getCurRoleIds(stage);
    int instanceId = kFirstCharInstanceId;
    if (slot >= 0 && slot < static_cast<int>(lineup.size())) {
        instanceId = chosenFor(lineup, slot);
        const bool isOwn = m_curRoleIdMap.contains(stage);
        if (instanceId == kNoOne && slot == 0 && isOwn) instanceId = newestOf(m_characterDataMap);
    }
    return findRecord(m_characterDataMap, instanceId);
}

int GameRecord::getCurRoleDataIdx(const CharacterData* character, StageType stage) const {
    const std::vector<int>* lineup = findRecord(m_curRoleIdMap, stage);
    return character && lineup ? slotOf(*lineup, character->m_saveInstanceId) : -1;
}

void GameRecord::setCurAidId(int aidInstanceId, int slot) {
    const auto [first, second] = placeInSlot(m_curAidId, aidInstanceId, slot);
    if (first < 0) return;
    m_displacedAidId[first] = m_displacedAidId[second] = kNoOne;
    OnlineLocalStorage::getInstance()->SetValueT("cur_aid_id", aidInstanceId, false);
}

int GameRecord::getCurAidId(int slot) const {
    if (slot >= 0) return slot < static_cast<int>(m_curAidId.size()) ? m_curAidId[slot] : kNoOne;
    const auto found = std::find_if(m_curAidId.begin(), m_curAidId.end(), [](int id) { return id >= 0; });
    return found == m_curAidId.end() ? kNoOne : *found;
}

int GameRecord::getChooseAidCount() const {
    return static_cast<int>(
        std::count_if(m_curAidId.begin(), m_curAidId.end(), [](int id) { return id >= 0; }));
}

int GameRecord::getChooseAidIndex(int aidInstanceId) const {
    return slotOf(m_curAidId, aidInstanceId);
}

bool GameRecord::unequipAidByInstanceId(int aidInstanceId) {
    const int slot = getChooseAidIndex(aidInstanceId);
    if (slot >= 0) m_curAidId[slot] = kNoOne;
    return slot >= 0;
}

bool GameRecord::unequipAidByRelatedId(int charInstanceId) {
    int emptied = -1;
    bool hasChanged = false;
    for (std::size_t slot = 0; slot < m_curAidId.size(); ++slot) {
        const AidEntData* aid = findRecord(m_aidEntDataMap, m_curAidId[slot]);
        if (!aid || aid->m_saveRelatedInstanceId != charInstanceId) continue;
        m_displacedAidId[slot] = std::exchange(m_curAidId[slot], kNoOne);
        emptied = static_cast<int>(slot);
        hasChanged = true;
    }
    // Those whose characters have left come back.
    for (std::size_t slot = 0; slot < m_curAidId.size(); ++slot) {
        if (static_cast<int>(slot) == emptied || m_displacedAidId[slot] < 0 || m_curAidId[slot] >= 0)
            continue;
        m_curAidId[slot] = std::exchange(m_displacedAidId[slot], kNoOne);
        hasChanged = true;
    }
    return hasChanged;
}

void GameRecord::changeCurChooseAidRole(const std::string& infoId) {
    for (const auto& [instanceId, aid] : m_aidEntDataMap) {
        if (aid.m_infoId == infoId) setCurAidId(instanceId, 0);
    }
}

std::string GameRecord::getAidHeadIconByAidIdx(int aidInstanceId) const {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const AidEntData* aid = findRecord(m_aidEntDataMap, aidInstanceId);
    if (!aid) return {};
    if (aid->m_saveRelatedInstanceId < 0) {
        const AidEntInfo* info = config.getAidEntInfoById(aid->m_infoId);
        return info ? info->visual.HeadIcon : "";
    }
    const CharacterData* character = findRecord(m_characterDataMap, aid->m_saveRelatedInstanceId);
    const CharacterEntInfo* info = character ? config.getCharacterEntInfoById(character->m_infoId) : nullptr;
    return info ? info->visual.HeadIcon : "";
}

void GameRecord::setTmpCurPolicyCenterRoleId(int charInstanceId) {
    m_tmpCurPolicyCenterRoleId = charInstanceId;
    for (const auto& [instanceId, entity] : m_policyEntDataMap) {
        if (entity.m_saveRelatedInstanceId != charInstanceId) continue;
        m_tmpCurPolicyCenterPolicyRoleId = instanceId;
        return;
    }
}

int GameRecord::getVisualBattlePoint(bool updateMax) {
    const int point = sumOverTeam(*this, &CharacterData::getVisualBattlePoint);
    if (updateMax) updateMaxCharPower(point);
    MissionManager::getInstance()->finishAchievementRow(2700, point);
    return point;
}

int GameRecord::clientFakeVisualBattlePoint() {
    return sumOverTeam(*this, &CharacterData::clientFakeVisualBattlePoint);
}

void GameRecord::updateMaxCharPower(int power) {
    if (power <= statistics_maxCharPower) return;
    statistics_maxCharPower = power;
    if (!isOfflineVer()) setTmpCacheStatisticsMap("statistics_maxCharPower", power);
}

}  // namespace Orvanta
