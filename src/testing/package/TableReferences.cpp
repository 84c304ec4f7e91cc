#include "testing/package/TableReferences.h"

#include <cstdlib>

#include "app/Navigation.h"
#include "battle/actors/effects/EffectKinds.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/titles/Criteria.h"
#include "features/shop/shops/ShopLayer.h"
#include "record/types/StoreProductData.h"
#include "testing/package/TableCells.h"

namespace Orvanta {
namespace {

// What an id can point to, with the test whether there is such a thing.
struct Target {
    const char* name;
    bool (*exists)(const std::string& id);
};

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

bool isFile(const std::string& name) {
    return isPackageFile(name);
}
bool isCharacter(const std::string& id) {
    return config().m_characterEntInfoMap.contains(id);
}
// No other is offered before a battle.
bool isNameOfAid(const std::string& id) {
    return id.starts_with("Aid") || id.starts_with("aid");
}
bool isEntity(const std::string& id) {
    return isCharacter(id) || config().m_npcEntInfoMap.contains(id);
}
bool isAi(const std::string& id) {
    return config().m_aiDataInfoMap.contains(id);
}
bool isSkin(const std::string& id) {
    return config().m_skinInfoMap.contains(id);
}
bool isPart(const std::string& id) {
    return config().m_boneInfoMap.contains(id);
}
bool isSkill(const std::string& id) {
    return findSkill(id);
}
bool isSkillObject(const std::string& id) {
    return SkillInfoReader::getInstance()->m_childSkillObjInfoMap.contains(id);
}
bool isSkillEffect(const std::string& id) {
    return config().m_skillEffectInfoMap.contains(std::atoi(id.c_str()));
}
bool isDropTable(const std::string& id) {
    return config().getDropTableByID(std::atoi(id.c_str()));
}
bool isEffect(const std::string& id) {
    return config().m_visualEffectPosDescMap.contains(id);
}
bool isEffectSource(const std::string& id) {
    return config().m_visualEffectSrcDescMap.contains(id);
}
bool isStage(const std::string& id) {
    return StageInfoConfigManager::getInstance()->findSectionIndexByStageName(id) >= 0;
}
bool isStageFile(const std::string& id) {
    return isFile("data/stage/" + id + ".xml");
}

bool isItem(const std::string& id) {
    return config().m_itemInfoMap.contains(id);
}
// "3:Ore_1"
bool isCountedItem(const std::string& text) {
    return isItem(text.substr(text.find(':') + 1));
}
// Sets of equipment are no items themselves.
bool isItemOrSet(const std::string& id) {
    return isItem(id) || config().m_equipSetInfoMap.contains(id);
}
bool isEquip(const std::string& id) {
    return config().m_equipInfoMap.contains(id);
}
// Some skins exist in numbered variants only.
bool isEquipSkin(const std::string& id) {
    return isSkin(id) || isSkin(id + "_1");
}
bool isEquipEffect(const std::string& id) {
    return config().m_equipVisualEffectIdMap.contains(id);
}
bool hasWhole(const std::string& fragmentId) {
    const FragmentDataInfo* fragment = config().getFragmentInfoByName(fragmentId);
    return fragment && (fragment->getRelateCharacterEntInfo() || fragment->getRelateAidEntInfo() ||
                        fragment->getRelatePolicyEntInfo() || isItem(fragment->relateId));
}
// The game would read a count up to the first letter behind it.
bool isReward(const std::string& reference) {
    const RewardDataInfo reward = config().getFormatRewardInfo(reference);
    const std::size_t colon = reference.find(':');
    const bool isWhole = colon == std::string::npos ||
                         reference.find_first_not_of("0123456789", colon + 1) == std::string::npos;
    return isItem(reward.ItemId) && reward.RewardNum > 0 && isWhole;
}
// A weight may follow the last colon.
bool isStageReward(const std::string& text) {
    return isReward(text.substr(0, text.rfind(':')));
}
bool isPictureWithoutEnding(const std::string& name) {
    return isFile(name + ".png");
}

bool isSoldForMoney(const std::string& type) {
    return ShopLayer::isIapGoods({.ItemType = std::atoi(type.c_str())});
}

// Whether anything that the game counts or names can complete such a mission.
bool isCounted(const std::string& type) {
    Mission mission{.m_type = std::atoi(type.c_str()), .m_strTarget = "name", .m_countTarget = 1};
    return mission.isComplete(1) || mission.isComplete("name");
}

bool isStageTask(const std::string& type) {
    return MissionManager::getInstance()->getMissionDesc(std::atoi(type.c_str()));
}

bool isCriterion(const std::string& type) {
    return &Criteria::forType(static_cast<CriteriaType>(std::atoi(type.c_str()))) != &Criteria::GetDummy();
}

bool isScreen(const std::string& name) {
    constexpr std::string_view kStage = "stage:";
    return isNavigationTarget(name) && (!name.starts_with(kStage) || isStage(name.substr(kStage.size())));
}

// The one before it must be done first.
bool isFeat(const std::string& type) {
    static const std::set<std::string> types = [] {
        std::set<std::string> found{"-1"};
        visitCells("data/mission/achievement.json", [&](const TableCell& cell) {
            if (cell.attribute == "type") found.insert(cell.text);
        });
        return found;
    }();
    return types.contains(type);
}

bool isMusic(const std::string& name) {
    return isFile("wav_sound/background/" + name + ".mp3");
}

bool isSound(const std::string& name) {
    return isFile(fullFileOfSoundEffect(name, false));
}

bool isSkillSound(const std::string& name) {
    return isFile("wav_sound/skill_sound/" + name + ".ogg");
}

bool isEffectClass(const std::string& name) {
    return buffKinds().contains(name) || debuffKinds().contains(name);
}

bool isSlot(const std::string& name) {
    return std::ranges::count(EQUIP_SUB_TYPE_STR, name) > 0;
}

bool isWantedStage(const std::string& id) {
    return isFile("stand-in/wanted/" + id + ".xml");
}

bool isText(const std::string& key) {
    return localized(key) != key;
}

// The English words are the key. A lone value, such as "%s", needs no translation.
bool hasChinese(const std::string& words) {
    return words.starts_with('%') || isText(replaceAllStr(words, "\\n", "\n"));
}

constexpr Target kFile{"file", isFile};
constexpr Target kCharacter{"character", isCharacter};
constexpr Target kHero{"hero", isHero};
constexpr Target kNameOfAid{"\"Aid\" before", isNameOfAid};
constexpr Target kEntity{"entity", isEntity};
constexpr Target kAi{"AI profile", isAi};
constexpr Target kSkin{"skin", isSkin};
constexpr Target kPart{"part of the body", isPart};
constexpr Target kSkill{"skill", isSkill};
constexpr Target kSkillObject{"shared skill object", isSkillObject};
constexpr Target kSkillEffect{"skill effect", isSkillEffect};
constexpr Target kDropTable{"drop table", isDropTable};
constexpr Target kEffect{"visual effect", isEffect};
constexpr Target kEffectSource{"source of a visual effect", isEffectSource};
constexpr Target kItem{"item", isItem};
constexpr Target kCountedItem{"item", isCountedItem};
constexpr Target kItemOrSet{"item", isItemOrSet};
constexpr Target kEquip{"equipment", isEquip};
constexpr Target kEquipSkin{"skin", isEquipSkin};
constexpr Target kEquipEffect{"effect of equipment", isEquipEffect};
constexpr Target kWhole{"whole for the fragment", hasWhole};
constexpr Target kReward{"reward", isReward};
constexpr Target kStageReward{"reward", isStageReward};
constexpr Target kPictureWithoutEnding{"picture", isPictureWithoutEnding};
constexpr Target kText{"text", isText};
constexpr Target kChinese{"Chinese text for", hasChinese};
constexpr Target kMusic{"music", isMusic};
constexpr Target kSound{"sound", isSound};
constexpr Target kSkillSound{"sound of skills", isSkillSound};
constexpr Target kEffectClass{"class of effects", isEffectClass};
constexpr Target kSlot{"slot for equipment", isSlot};
constexpr Target kWantedStage{"stage in stand-in/wanted/", isWantedStage};
constexpr Target kCountedType{"count for type", isCounted};
constexpr Target kScreen{"screen", isScreen};
constexpr Target kFeat{"feat", isFeat};
constexpr Target kStageTask{"text for stage task", isStageTask};
constexpr Target kCriterion{"criterion", isCriterion};
constexpr Target kStage{"stage", isStage};
constexpr Target kProductType{"place in the shop for type", isSoldForMoney};
constexpr Target kStageFile{"stage with a file", isStageFile};

// A value that holds ids: a file or folder; the XML element, or nothing for any and for JSON; the attribute
// or member without the number at its end, or nothing for all of them.
struct Reference {
    std::string_view file;
    std::string_view element;
    std::string_view attribute;
    const Target& target;
    const char* separator = ",";
    // Counts only in XML elements of this "type" and in JSON objects of this "id".
    std::string_view type = "";
};

// Texts have commas in them.
constexpr const char* kUndivided = "\x1f";

constexpr Reference kReferences[] = {
    {"data/common/Item.json", "", "ItemName", kChinese, kUndivided},
    {"data/common/Item.json", "", "Introduction", kChinese, kUndivided},
    {"data/equip/EquipSetInfo.json", "", "Title", kChinese, kUndivided},
    {"data/equip/EquipSetInfo.json", "", "Desc", kChinese, "\\n"},
    {"data/mission/", "", "title", kChinese, kUndivided},
    {"data/mission/", "", "desc", kChinese, kUndivided},
    {"data/object/", "EntInfo", "Title", kChinese, kUndivided},
    {"data/object/", "EntInfo", "Nickname", kChinese, kUndivided},
    {"data/object/", "EntInfo", "Intro", kChinese, kUndivided},
    {"data/object/", "EntInfo", "Desc", kChinese, kUndivided},
    {"data/skill/SkillConfig.xml", "Skill", "title", kChinese, kUndivided},
    {"data/skill/SkillConfig.xml", "Skill", "description", kChinese, kUndivided},
    {"data/stage/", "simpleInfo", "stageTitle", kChinese, kUndivided},
    {"data/stage/", "simpleInfo", "stageDesc", kChinese, kUndivided},
    {"data/stage/sectionInfo.xml", "", "uiName", kChinese, kUndivided},
    {"data/unlock/", "", "unlockDesc", kChinese, kUndivided},
    {"stand-in/tables/activities.json", "", "title", kChinese, kUndivided},
    {"stand-in/tables/activities.json", "", "desc", kChinese, kUndivided},
    {"stand-in/tables/activities.json", "", "icon", kFile},
    {"stand-in/tables/activities.json", "", "rewardIds", kReward},
    {"stand-in/tables/products.json", "", "ItemType", kProductType},
    {"stand-in/tables/products.json", "", "ItemName", kChinese, kUndivided},
    {"stand-in/tables/products.json", "", "desc", kChinese, kUndivided},
    {"stand-in/tables/products.json", "", "descSpec", kText},
    {"data/mission/", "", "unlockStage", kStage},
    {"data/mission/", "", "navto", kScreen, kUndivided},
    {"data/map/", "enterParam", "showDoneMovieFile", kFile},
    {"data/map/", "enterParam", "themeSound", kMusic},
    {"data/entityGroup/", "enterParam", "showDoneMovieFile", kFile},
    {"data/entityGroup/", "enterParam", "themeSound", kMusic},
    {"data/object/", "EntInfo", "dieSound", kSound},
    {"data/object/", "EntInfo", "rebornSound", kSound},
    {"data/object/", "BurstParam", "soundFileName", kSkillSound},
    {"data/object/aidEntInfo.json", "", "appearSound", kSound},
    {"data/object/aidEntInfo.json", "", "aidSingleDesc", kChinese, kUndivided},
    {"data/object/policyEntInfo.json", "", "Title", kChinese, kUndivided},
    {"data/object/policyEntInfo.json", "", "Intro", kChinese, kUndivided},
    {"data/object/policyEntInfo.json", "", "Desc", kChinese, kUndivided},
    {"data/object/policyEntInfo.json", "", "HeadIcon", kFile},
    {"data/object/characterPolicySet.json", "", "Title", kChinese, kUndivided},
    {"data/object/characterPolicySet.json", "", "Desc", kChinese, kUndivided},
    {"data/object/characterPolicySet.json", "", "BuffDesc", kChinese, kUndivided},
    {"data/skill/SkillConfig.xml", "Skill", "skillTalkStrs", kText},
    {"data/skill/SkillConfig.xml", "SoundEffect", "", kSkillSound},
    {"data/skill/skillEffect.xml", "effect", "className", kEffectClass},
    {"data/skill/skillEffect.xml", "effect", "desc", kChinese, kUndivided},
    {"data/skill/skillEffect.xml", "effect", "equip_desc", kChinese, kUndivided},
    {"data/goldMine/", "", "extraReward", kItem},
    {"data/goldMine/", "", "upgradeItem", kItem},
    {"data/other/loadingTips.json", "", "stageNames", kStage},
    {"data/reward/RewardInfo.json", "", "Title", kChinese, kUndivided},
    {"data/stage/", "simpleInfo", "useNpcCharId", kCharacter},
    {"data/stage/", "simpleInfo", "useNpcTitle", kFile},
    {"data/stage/", "simpleInfo", "useNpcTitleImg", kFile},
    {"data/stage/", "simpleInfo", "useNpcNamePic", kFile},
    {"data/stage/", "info", "fromSrc", kFile},
    {"data/stage/", "info", "toSrc", kFile},
    {"stand-in/treasureBoxes.json", "", "id", kItem},
    {"stand-in/treasureBoxes.json", "", "rewards", kReward},
    {"stand-in/policySlots.json", "", "target_str", kStage},
    {"stand-in/tables/", "", "reward", kReward},
    {"stand-in/tables/carnival.json", "", "rewards", kReward},
    {"stand-in/tables/copperChests.json", "", "rewards", kReward},
    {"stand-in/tables/hangupTasks.json", "", "rewards", kReward},
    {"stand-in/tables/onlineRewards.json", "", "rewards", kReward},
    {"stand-in/tables/soulSpoils.json", "", "rewards", kReward},
    {"stand-in/tables/", "", "Reward", kReward},
    {"stand-in/tables/", "", "rewardId", kReward},
    {"stand-in/tables/", "", "limitRewardId", kReward},
    {"stand-in/tables/", "", "buy_reward", kReward},
    {"stand-in/tables/", "", "day_reward", kReward},
    {"stand-in/tables/firstCharges.json", "", "rewardIds", kReward},
    {"stand-in/tables/duelLadder.json", "", "rewardIds", kReward},
    {"stand-in/tables/duelLadder.json", "", "stageId", kStageFile},
    {"stand-in/tables/duelLadder.json", "", "bossIcon", kFile},
    {"stand-in/tables/duelLadder.json", "", "bossTitle", kFile},
    {"stand-in/tables/duelLadder.json", "", "defeatIcon", kFile},
    {"stand-in/tables/forts.json", "", "r", kReward},
    {"stand-in/tables/forts.json", "", "title", kText},
    {"stand-in/tables/forts.json", "", "fortIcon", kFile},
    {"stand-in/tables/forts.json", "", "stageId", kStageFile},
    {"stand-in/tables/forts.json", "", "bossId", kEntity},
    {"stand-in/tables/titles.json", "", "title", kChinese, kUndivided},
    {"stand-in/tables/titles.json", "", "desc", kChinese, kUndivided},
    {"stand-in/tables/titles.json", "", "icon", kFile},
    {"stand-in/tables/titles.json", "", "str_target", kStage},
    {"stand-in/tables/wanted.json", "", "title", kText},
    {"stand-in/tables/wanted.json", "", "desc", kText},
    {"stand-in/tables/wanted.json", "", "headIcon", kFile},
    {"stand-in/tables/wanted.json", "", "stage", kWantedStage},
    {"stand-in/tables/stories.json", "", "charInfoId", kCharacter},
    {"stand-in/tables/stories.json", "", "stageId", kStageFile},
    {"stand-in/tables/stories.json", "", "stageIcon", kFile},
    {"stand-in/tables/pets.json", "", "iconFile", kFile},
    {"stand-in/tables/pets.json", "", "titleFile", kFile},
    {"stand-in/tables/artifacts.json", "", "iconFile", kFile},
    {"stand-in/tables/artifacts.json", "", "titleFile", kFile},
    {"stand-in/tables/artifacts.json", "", "costMtId", kItem},
    {"stand-in/tables/vipGifts.json", "", "giftSrc", kFile},
    {"stand-in/tables/hangupTasks.json", "", "need_set", kHero},
    {"stand-in/tables/hangupTasks.json", "", "title", kText},
    {"stand-in/tables/hangupTasks.json", "", "desc", kText},
    {"stand-in/tables/sevenDayTargets.json", "", "desc", kText},
    {"stand-in/tables/carnival.json", "", "title", kChinese, kUndivided},
    {"stand-in/tables/carnival.json", "", "desc", kChinese, kUndivided},
    {"stand-in/tables/studyLevels.json", "", "uploadNeedItems", kReward},
    {"stand-in/tables/studyLevels.json", "", "getItemIds", kItem},
    {"data/mission/dayMission.json", "", "type", kCountedType},
    {"data/mission/achievement.json", "", "type", kCountedType},
    {"data/mission/achievement.json", "", "preType", kFeat},
    {"data/mission/commonTask.xml", "info", "type", kStageTask},
    {"data/stage/", "info", "randomList", kStageTask},
    {"data/stage/", "info", "seqList", kStageTask},
    {"stand-in/tables/titles.json", "", "type", kCriterion},
    {"data/mission/", "", "reward", kReward},
    {"data/mission/", "", "rewards", kReward},
    {"data/mission/", "", "iconSrc", kFile},
    {"data/stage/", "simpleInfo", "bgMusicId", kMusic},
    {"data/object/", "SkillParam", "SkillList", kSkill},
    {"data/object/", "BurstParam", "SkillId", kSkill},
    {"data/object/", "ActionNameParam", "rebornCastSkillId", kSkill},
    {"data/object/", "ActionNameParam", "useItemCastSkillId", kSkill},
    {"data/object/", "ApartParam", "ApartList", kPart},
    {"data/object/", "ApartParam", "SkinList", kSkin},
    {"data/object/", "EntInfo", "HeadIcon", kFile},
    {"data/object/", "EntInfo", "aiDataId", kAi},
    {"data/object/", "EntInfo", "EquipList", kEquip},
    {"data/object/", "info", "DropTable", kDropTable},
    {"data/object/npcInfo.xml", "", "AIDataId", kAi},
    {"data/object/npcInfo.xml", "info", "id", kEntity},
    {"data/object/aidEntInfo.json", "", "Id", kNameOfAid},
    {"data/object/aidEntInfo.json", "", "RelateId", kEntity},
    {"data/object/aidEntInfo.json", "", "SkillId", kSkill},
    {"data/object/policyEntInfo.json", "", "RelateId", kCharacter},
    {"data/ai/", "RegularSkillData", "skillIds", kSkill},
    {"data/skin/", "", "Src", kPictureWithoutEnding},
    {"data/other/headIconList", "", "", kFile},
    {"data/other/loadingTips.json", "", "tipsId", kText},
    {"data/common/Item.json", "", "SrcName", kFile},
    {"data/common/Item.json", "", "combine", kCountedItem},
    {"data/common/CellConfig.xml", "", "Path", kFile},
    {"data/common/commonStringFactor.json", "", "value", kCharacter, ",", "charIdList"},
    {"data/common/commonStringFactor.json", "", "value", kItem, ",", "Consumables_sweep"},
    {"data/common/commonStringFactor.json", "", "value", kItem, ",", "Consumables_speaker"},
    {"data/common/commonStringFactor.json", "", "value", kItem, ",", "Consumables_exp"},
    {"data/magicItem/", "", "ID", kItem},
    {"data/magicItem/", "", "buffIds", kSkillEffect},
    {"data/fragment/", "", "id", kItem},
    {"data/fragment/", "", "id", kWhole},
    {"data/equip/", "", "Id", kItemOrSet},
    {"data/equip/", "", "ApartName", kSlot},
    {"data/equip/", "", "SkinId", kEquipSkin},
    {"data/equip/", "", "visualEffectId", kEquipEffect},
    {"data/equip/", "", "BuffIds", kSkillEffect, "_"},
    {"data/equip/", "", "SrcName", kFile},
    {"data/equip/", "", "equips", kEquip},
    {"data/reward/", "", "ItemId", kItem},
    {"data/reward/", "", "ItemIcon", kPictureWithoutEnding},
    {"data/reward/", "", "Reward", kReward},
    {"data/wulinMeeting/", "", "Reward", kReward},
    {"data/activity/", "", "Reward", kReward},
    {"data/activity/", "", "rewardIds", kReward},
    {"data/pvpActivity/", "", "rewardId", kReward},
    {"data/dropTable/", "", "drop", kReward},
    {"data/gacha/", "", "ItemID", kItem},
    {"data/pay_first/", "", "rewardIds", kReward},
    {"data/signIn/", "", "reward", kReward},
    {"data/vip/", "", "rewardId", kReward},
    {"data/shop/", "", "ItemId", kItem},
    {"data/shop/", "", "itemId", kItem},
    {"data/shop/", "", "RewardIds", kReward},
    {"data/guild/", "", "ItemId", kItem},
    {"data/entityGroup/", "param", "id", kEntity},
    {"data/skill/SkillConfig.xml", "Skill", "iconFileName", kFile},
    {"data/skill/SkillConfig.xml", "Child", "objName", kSkillObject},
    {"data/skill/SkillConfig.xml", "SkillObj", "skillLists", kSkillObject},
    {"data/skill/SkillConfig.xml", "VisualEffect", "", kEffect},
    {"data/skill/SkillConfig.xml", "Respond", "value", kSkillEffect, ",", "buff"},
    {"data/visualEffect/EquipVisualEffectId.xml", "", "effects", kEffect},
    {"data/visualEffect/", "Effect", "SrcID", kEffectSource},
    {"data/visualEffect/", "Desc", "filename", kFile, ",", "sprite"},
    {"data/visualEffect/", "Desc", "filename", kFile, ",", "spriteAnimate"},
    {"data/visualEffect/", "Desc", "filename", kFile, ",", "particle"},
    {"data/visualEffect/", "Desc", "filename", kFile, ",", "pu"},
    {"data/visualEffect/", "Desc", "armaturePath", kFile},
    {"data/object/", "EntInfo", "ArmaturePath", kFile},
    {"data/object/", "EntInfo", "MountArmaturePath", kFile},
    {"data/object/", "EntInfo", "dyingBuffId", kSkillEffect},
    {"data/object/", "BurstParam", "chooseTargetVisualEffId", kEffect},
    {"data/object/", "trapInfo", "skillId", kSkill},
    {"data/object/", "trapInfo", "diedSkillId", kSkill},
    {"data/object/", "trapInfo", "buffId", kSkillEffect},
    {"data/entityGroup/", "param", "AIDataId", kAi},
    {"data/map/", "param", "AIDataId", kAi},
    {"data/skill/skillEffect.xml", "skillId", "strVal", kSkill},
    {"data/skill/skillEffect.xml", "effect", "linepr", kFile},
    {"data/skill/skillEffect.xml", "effect", "bodypr", kFile},
    {"data/animationHead/", "", "clip", kFile},
    {"data/pet/", "", "infoId", kItem},
    {"data/soul/", "", "item", kItem},
    {"data/soul/", "", "decompose", kItem},
    {"data/soul/", "", "reward", kItem},
    {"data/soul/", "", "ui", kFile},
    {"data/soul/", "", "buffId", kSkillEffect, "_"},
    {"data/unlock/", "", "unlockStage", kStage},
    {"data/stage/sectionInfo.xml", "stage", "name", kStageFile},
    {"data/stage/sectionInfo.xml", "stage", "next", kStage},
    {"data/stage/sectionInfo.xml", "stage", "icon", kFile},
    {"data/stage/sectionInfo.xml", "", "rewardIds", kReward},
    {"data/stage/sectionInfo.xml", "", "totalRewards", kReward},
    {"data/stage/sectionInfo.xml", "", "totalHardRewards", kReward},
    {"data/stage/", "", "winRewards", kStageReward},
    {"data/stage/", "", "firstWinRewards", kStageReward},
    {"data/stage/", "", "npcTypeId", kEntity},
    {"data/stage/", "", "bossName", kEntity},
    {"data/stage/", "", "bossIcon", kFile},
    {"data/stage/", "", "equipIcon", kFile},
    {"data/stage/", "", "extraRewards", kReward},
    {"data/stage/", "", "extraPassReward", kReward},
};

std::string withoutNumber(const std::string& name) {
    return name.substr(0, name.find_last_not_of("0123456789") + 1);
}

void checkCell(const TableCell& cell, const Reference& reference, std::vector<TableFault>& faults) {
    if (!reference.element.empty() && reference.element != cell.element) return;
    if (!reference.attribute.empty() && reference.attribute != withoutNumber(cell.attribute)) return;
    if (!reference.type.empty() && reference.type != cell.type) return;
    const std::string where = cell.attribute.empty() ? "" : cell.attribute + ": ";
    for (const std::string& id : splitToStringVector(cell.text, reference.separator))
        if (!id.empty() && id != "null" && !reference.target.exists(id))
            faults.push_back({cell.line, where + "no " + reference.target.name + " \"" + id + "\""});
}

}  // namespace

bool isHero(const std::string& id) {
    return isCharacter(id) || config().getAidEntInfoById(id) || config().getPolicyEntInfoById(id);
}

std::vector<TableFault> findDanglingIds(const std::string& file) {
    std::vector<TableFault> faults;
    visitCells(file, [&](const TableCell& cell) {
        for (const Reference& reference : kReferences)
            if (file.starts_with(reference.file)) checkCell(cell, reference, faults);
        // Some rewards count by id.
        if (cell.path.ends_with("reward/" + cell.attribute) && !isItem(cell.attribute))
            faults.push_back({cell.line, "reward: no item \"" + cell.attribute + '"'});
    });
    return faults;
}

}  // namespace Orvanta
