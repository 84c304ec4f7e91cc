/*
 * Gathers the equipment kinds of the tables into the sets of one job. Each kind goes into the slot
 * of its part, along with an instance the player owns, and the finished sets are then filtered by
 * their body piece and sorted.
 */
#include "features/equipment/handbook/HandbookSet.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "features/equipment/EquipLookups.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

// The order gives the slot in m_pieces, and kBodySlot depends on it. Kinds with other parts are
// left out.
const std::vector<std::string> kParts{"Weapon", "Hat", "Body", "Acc"};
constexpr int kBodySlot = 2;

bool namesJob(const EquipBaseDataInfo& kind, JobType job) {
    return isInVector(kind.CharacterType, static_cast<int>(job)) >= 0;
}

// Wider than namesJob: an empty list or a first entry of 0 or less lets any job join.
bool joinsSetOf(const EquipBaseDataInfo& kind, JobType job) {
    return kind.CharacterType.empty() || kind.CharacterType.front() <= 0 || namesJob(kind, job);
}

}  // namespace

int HandbookSet::countOwned() const {
    return static_cast<int>(
        std::ranges::count_if(m_pieces, [](const HandbookPiece& piece) { return piece.m_owned >= 0; }));
}

std::vector<HandbookSet> listHandbookSets(JobType job) {
    std::unordered_map<std::string, int> firstOwned;
    for (const auto& [instanceId, equip] : GameRecord::getInstance()->m_equipDataMap)
        firstOwned.try_emplace(equip.m_infoId, instanceId);

    std::map<std::string, HandbookSet> byId;
    for (const auto& [id, kind] : ConfigDataManager::getInstance()->m_equipInfoMap) {
        const EquipSetInfo* set = findEquipSet(kind.equipSetId);
        const int slot = isInVector(kParts, kind.ApartName);
        if (!set || slot < 0 || !joinsSetOf(kind, job)) continue;
        const int* owned = findRecord(firstOwned, id);
        byId[set->Id].m_equipSet = set;
        byId[set->Id].m_pieces[slot] = {&kind, owned ? *owned : -1};
    }

    std::vector<HandbookSet> sets;
    for (const auto& [id, set] : byId) {
        // Pieces open to any job also start sets meant for others, so the body must name this job
        // outright.
        const EquipBaseDataInfo* body = set.m_pieces[kBodySlot].m_baseInfo;
        if (body && namesJob(*body, job)) sets.push_back(set);
    }
    // Stable, so sets of equal rarity stay in the id order of the map.
    std::stable_sort(sets.begin(), sets.end(), [](const HandbookSet& a, const HandbookSet& b) {
        return a.m_equipSet->Rarity > b.m_equipSet->Rarity;
    });
    return sets;
}

}  // namespace Orvanta
