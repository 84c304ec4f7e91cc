#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "player/rules/RuleNames.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"

namespace Orvanta {

namespace {

enum Kind { kCharacter = 0, kJob = 1, kAid = 2, kLevel = 3, kCopper = 4 };

bool owns(const auto& entities, const auto& fits) {
    return std::ranges::any_of(entities, [&](const auto& entry) { return fits(entry.second); });
}

bool hasJob(const CharacterData& character, JobType job) {
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    return info && info->CharacterType == job;
}

}  // namespace

std::string LimitInfo::getDesc() const {
    switch (type) {
        case kCharacter:
            return "use " + name + " enter stage.";
        case kJob:
            return "use " + getStringByJobType(static_cast<JobType>(value)) + " enter stage.";
        case kAid:
            return "use " + name + " aid.";
        case kLevel:
            return "level higher than " + std::to_string(value) + ".";
        case kCopper:
            return "silver more than " + std::to_string(value) + ".";
        default:
            return {};
    }
}

bool LimitInfo::checkIsMatch() const {
    const GameRecord& record = *GameRecord::getInstance();
    const auto& characters = record.m_characterDataMap;
    const auto isNamed = [this](const auto& entity) { return entity.m_infoId == name; };
    switch (type) {
        case kCharacter:
            return owns(characters, isNamed);
        case kJob:
            return owns(characters,
                        [this](const auto& each) { return hasJob(each, static_cast<JobType>(value)); });
        case kAid:
            return owns(record.m_aidEntDataMap, isNamed);
        case kLevel:
            return owns(characters, [this](const auto& each) { return each.m_saveLevel >= value; });
        case kCopper:
            return record.m_saveCopper >= value;
        default:
            return false;
    }
}

}  // namespace Orvanta
