/*
 * Sorts the unworn equipment once by job and part, keeping the strongest of each, and then
 * compares these with what a character wears. Proposals are pointers into GameRecord and rest on
 * that one sorting, so changed equipment calls for a new object.
 */
#include "town/notices/EquipProposer.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

using Outfit = EquipProposer::Outfit;

constexpr int kAnyJob = -1;

Outfit getWorn(const CharacterData& character) {
    Outfit worn{};
    for (const auto& [part, instanceId] : character.m_saveEquipInstanceIdMap) {
        if (const EquipData** place = findRecordAt(worn, static_cast<int>(part)))
            *place = GameRecord::getInstance()->getEquipDataByInstanceId(instanceId);
    }
    return worn;
}

// Of two that are equal the older one counts.
bool isStronger(const EquipData* piece, const EquipData* other) {
    if (!piece || !other) return piece;
    // With equal power the smaller instance id wins: of 7 and 12 it is piece 7, whichever is
    // visited first.
    const int power = piece->getVisualBattlePoint(), otherPower = other->getVisualBattlePoint();
    return power > otherPower || (power == otherPower && piece->m_saveInstanceId < other->m_saveInstanceId);
}

}  // namespace

EquipProposer::EquipProposer() {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    for (auto& [instanceId, equip] : GameRecord::getInstance()->m_equipDataMap) {
        const EquipBaseDataInfo* info = config.getEquipDataInfoById(equip.m_infoId);
        if (!info) continue;
        equip.m_noticeSlotIdx = static_cast<int>(config.getCharEquipTypeByTypeStr(info->ApartName));
        equip.m_noticeGroupKey = info->equipSetId;
        // Worn pieces get their slot and group too, but do not enter the choice.
        if (equip.m_equipCharInstanceId >= 0) continue;
        for (const int job : info->CharacterType) {
            // A new job starts with an outfit of nulls, and any piece beats a null.
            const EquipData*& best = m_free[job][equip.m_noticeSlotIdx];
            if (isStronger(&equip, best)) best = &equip;
        }
    }
}

Outfit EquipProposer::propose(const CharacterData& character) const {
    const Outfit worn = getWorn(character);
    // The comparison below reads each worn piece, so none may be null.
    if (std::ranges::count(worn, nullptr) > 0) return worn;
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    Outfit proposal{};
    for (const int job : {kAnyJob, info ? static_cast<int>(info->CharacterType) : kAnyJob}) {
        const Outfit* free = findRecord(m_free, job);
        for (std::size_t part = 0; free && part < worn.size(); ++part) {
            const EquipData* piece = (*free)[part];
            // Worn 100, any job 120, own job 150: the second list replaces 120 with 150. A piece
            // only as strong as the worn one is not proposed.
            if (piece && piece->getVisualBattlePoint() > worn[part]->getVisualBattlePoint() &&
                isStronger(piece, proposal[part]))
                proposal[part] = piece;
        }
    }
    return proposal;
}

}  // namespace Orvanta
