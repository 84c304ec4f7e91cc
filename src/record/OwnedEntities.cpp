#include "record/OwnedEntities.h"

#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

template <class Entity>
Entity* findFirst(std::map<int, Entity>& owned, const std::string& infoId) {
    for (auto& [instanceId, entity] : owned)
        if (entity.m_infoId == infoId) return &entity;
    return nullptr;
}

template <class Entity>
std::optional<int> starsOf(const Entity* entity, int Entity::*stars) {
    return entity ? std::optional(entity->*stars) : std::nullopt;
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

std::optional<int> findOwnedStars(ItemType type, const std::string& infoId) {
    if (type == ItemType::PlayRole)
        return starsOf(findOwnedCharacter(infoId), &CharacterData::m_saveStarLevel);
    if (type == ItemType::PolicyRole) return starsOf(findOwnedPolicyEnt(infoId), &PolicyEntData::m_starLevel);
    return starsOf(findOwnedAid(infoId), &AidEntData::m_starLevel);
}

int getLeaderPower() {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    return leader ? leader->getVisualBattlePoint() : 0;
}

bool isCollectableCharacter(const std::string& infoId) {
    return infoId.find("Demo_") == std::string::npos && infoId != CharacterData::kPlaceholderId;
}

std::string getFragmentIdOf(const std::string& infoId) {
    return "Fragment_" + infoId;
}

}  // namespace Orvanta
