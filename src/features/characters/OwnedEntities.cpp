/*
 * Finds what the player owns by config id and derives ids from it. The owned maps are keyed by
 * instance id, so a search by config id has to walk them.
 */
#include "features/characters/OwnedEntities.h"

#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// With several of the same config id, the lowest instance id wins, because std::map iterates in
// key order. The result points into the record's own map, so writes through it change the record.
template <class Entity>
Entity* findFirst(std::map<int, Entity>& owned, const std::string& infoId) {
    for (auto& [instanceId, entity] : owned)
        if (entity.m_infoId == infoId) return &entity;
    return nullptr;
}

}  // namespace

CharacterData* findOwnedCharacter(const std::string& infoId) {
    return findFirst(GameRecord::getInstance()->m_characterDataMap, infoId);
}

AidEntData* findOwnedAid(const std::string& infoId) {
    return findFirst(GameRecord::getInstance()->m_aidEntDataMap, infoId);
}

PolicyEntData* findOwnedPolicyEnt(const std::string& infoId) {
    return findFirst(GameRecord::getInstance()->m_policyEntDataMap, infoId);
}

bool isCollectableCharacter(const std::string& infoId) {
    return infoId.find("Demo_") == std::string::npos && infoId != CharacterData::kPlaceholderId;
}

std::string getFragmentIdOf(const std::string& infoId) {
    return "Fragment_" + infoId;
}

}  // namespace Orvanta
