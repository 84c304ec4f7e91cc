#include "features/items/fragmentDoSynthesis.h"

#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/commitPendingChanges.h"

namespace Orvanta {

namespace {

bool createCharacter(const std::string& infoId) {
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(infoId);
    if (!info || GameRecord::getInstance()->isRepeatPlayerRole(infoId)) return false;
    RecordHelper::getInstance()->createPlayerRole(infoId, -1);
    RecordHelper::getInstance()->checkGetNewRoleAchievement(info->CharacterType);
    return true;
}

bool createTarget(ItemType kind, const std::string& id) {
    RecordHelper& pending = *RecordHelper::getInstance();
    const GameRecord& record = *GameRecord::getInstance();
    switch (kind) {
        case ItemType::Consumables:
            return pending.createItem(id, 1) > 0;
        case ItemType::Material:
            return pending.createMaterial(id, 1) > 0;
        case ItemType::Equip:
            return ConfigDataManager::getInstance()->getEquipDataInfoById(id) && pending.createEquip(id);
        case ItemType::PlayRole:
            return createCharacter(id);
        case ItemType::PolicyRole:
            return !record.isRepeatPolicyRole(id) && pending.createPolicyRole(id);
        case ItemType::AidRole:
            return !record.isRepeatAidRole(id) && pending.createAidRole(id);
        default:
            return false;
    }
}

}  // namespace

bool fragmentDoSynthesis(const std::string& fragmentId) {
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    if (!fragment || GameRecord::getInstance()->getItemInfoItemCount(fragmentId) < fragment->requiredCount)
        return false;
    commitPendingChanges();
    if (!createTarget(fragment->type, fragment->relateId)) return false;
    RecordHelper::getInstance()->createFragment(fragmentId, -fragment->requiredCount);
    commitPendingChanges();
    return true;
}

}  // namespace Orvanta
