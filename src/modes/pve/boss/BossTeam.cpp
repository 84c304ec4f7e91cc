/*
 * Connects the role slots of a window with the team kept in the record. Each change in the slots
 * rewrites that team, and prepareBattle sets the leader before it prepares the stage. bindSlots
 * must have run before any other method, since they all read m_slots.
 */
#include "modes/pve/boss/BossTeam.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "core/base/FindRecord.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "modes/pve/prepareModeBattle.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

bool isSomebody(int id) {
    return id >= 0;
}

}  // namespace

ChildBinding BossTeam::bindSlots() {
    return [this](const ChildBinder& children) {
        children(&m_slots, "chooseRoleNode");
        m_slots->initWithInfo(RoleType::Character, StageType::PubBoss, false);
        m_slots->m_roleChangeCallback = [this](int, int, int, int) { storeInRecord(); };
        // Stored once at the start too, so the record matches the slots even if the player changes
        // nothing.
        storeInRecord();
    };
}

void BossTeam::followRecord() const {
    m_slots->followRecord();
}

bool BossTeam::isEmpty() const {
    return std::ranges::none_of(m_slots->getRoleIds(), isSomebody);
}

bool BossTeam::isWithoutGap() const {
    // Ids of 5, 7, -1 pass; 5, -1, 7 do not, because somebody stands behind an empty slot.
    return !isEmpty() && std::ranges::is_partitioned(m_slots->getRoleIds(), isSomebody);
}

StageGlobalInfoManager& BossTeam::prepareBattle() const {
    ArmatureCache::getInstance()->clearWorldCache();
    const std::vector<int>& ids = m_slots->getRoleIds();
    if (const auto leader = std::ranges::find_if(ids, isSomebody); leader != ids.end())
        GameRecord::getInstance()->setCurRoleId(*leader, StageType::PubBoss, 0);
    return prepareModeBattle(StageType::PubBoss);
}

void BossTeam::storeInRecord() const {
    GameRecord& record = *GameRecord::getInstance();
    record.m_slotTeamCharMap.clear();
    for (int slot = 1; const int id : m_slots->getRoleIds()) {
        if (const CharacterData* character = findRecord(record.m_characterDataMap, id))
            record.m_slotTeamCharMap[slot] = *character;
        // Empty slots count as well: 5, -1, 7 fills keys 1 and 3.
        ++slot;
    }
}

}  // namespace Orvanta
