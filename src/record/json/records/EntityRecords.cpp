/*
 * Describes the JSON of characters, their equipment and other attached entities, as well as
 * offline opponents and raid teammates. Keys come partly from the constants of StringDefine and
 * partly from literals. Three records need a step after their fields: equipment may take its
 * rarity from the configuration and refresh its properties, character properties may compute their
 * power, and a raid teammate gathers its character data from members of its own object. Reading
 * equipment therefore depends on two shared instances, ConfigDataManager and
 * GlobalObservableCenter.
 */
#include "config/ConfigDataManager.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/StringDefine.h"
#include "record/json/DescribeRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/BattlePoint.h"
#include "record/types/CharPropsData.h"
#include "record/types/CharacterData.h"
#include "record/types/EquipData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/RaidTeammateData.h"

namespace Orvanta {

using namespace StringDefine;

// Characters, equipment and the other entities that the player owns or meets.

template <>
RecordFields<CharacterData> describe() {
    // The totals, the power and the policy colour numbers carry the onlyRead mark, while the
    // members with the prefix m_save don't. Keep that division when adding a field.
    return {
        {CH_INFOID, &CharacterData::m_infoId},
        {CH_ID, &CharacterData::m_saveInstanceId},
        {CH_TITLE, &CharacterData::m_saveTitle},
        {CH_LEVEL, &CharacterData::m_saveLevel},
        {CH_ADVANCE_LV, &CharacterData::m_advanceLv},
        {CH_EXP, &CharacterData::m_saveExp},
        {"atk", &CharacterData::m_totalAtk, onlyRead},
        {"def", &CharacterData::m_totalDef, onlyRead},
        {"hp", &CharacterData::m_totalHp, onlyRead},
        {"skill", &CharacterData::m_totalSkill, onlyRead},
        {"power", &CharacterData::m_power, onlyRead},
        {CH_EQUIPID_MAP, &CharacterData::m_saveEquipInstanceIdMap},
        {CH_STAR_LEVEL, &CharacterData::m_saveStarLevel},
        {CH_SKILL_MAP, &CharacterData::m_saveSkillMap},
        {CH_COLOR_MAP, &CharacterData::m_saveColorMap},
        {CH_POLICY_MAPS, &CharacterData::m_savePolicyContentDataMaps},
        {CH_CUR_USE_POLICY_ID, &CharacterData::m_saveUsePolicyDataInstanceIds},
        {CH_CUR_POLICY_COLOR_NUMS, &CharacterData::m_policyColorNums, onlyRead},
        {CH_CUR_POLICY_MAP_IDX, &CharacterData::m_savePolicyContentIdx},
    };
}

// Once the game runs, an item's properties are computed as soon as it arrives.
static void completeEquip(const JsonValue& object, EquipData& equip) {
    // The -1 is the default from the field list and means that no rarity came with the item. The
    // lookup uses m_infoId, so this step must run after the fields. If the configuration has no
    // entry or no itemData for that id, the rarity stays -1, and code that uses it as an index
    // must allow for that.
    if (equip.m_rarity == -1) {
        const EquipBaseDataInfo* info =
            ConfigDataManager::getInstance()->getEquipDataInfoById(equip.m_infoId);
        // The table's value serves only as the default for the JSON: an item without a rarity
        // whose entry has Rarity 4 gets 4.
        if (info && info->itemData)
            equip.m_rarity = JsonReader::getInt(object, "rarity", info->itemData->Rarity);
    }
    // Comes last so that refreshProperty sees the final rarity. While notifications are off, the
    // item leaves this step with the values that its fields gave it.
    if (GlobalObservableCenter::getInstance()->isNotifyEnabled()) equip.refreshProperty();
}

// The default of -1 for rarity is the signal that completeEquip tests. With another default the
// lookup in the configuration would no longer run for items that lack a rarity.
template <>
RecordFields<EquipData> describe() {
    return RecordFields<EquipData>{
        {EQ_INFOID, &EquipData::m_infoId},
        {EQ_ID, &EquipData::m_saveInstanceId},
        {EQ_TITLEA, &EquipData::m_titleA},
        {EQ_TITLEB, &EquipData::m_titleB},
        {EQ_LEVEL, &EquipData::m_level},
        {"exp", &EquipData::m_exp, onlyRead},
        {"refining_exp", &EquipData::m_refiningExp, 0, onlyRead},
        {"strengthening_lv", &EquipData::m_strengtheningLv, 0, onlyRead},
        {EQ_HP, &EquipData::m_hp},
        {EQ_HPTYPE, &EquipData::m_hpType},
        {EQ_ATK, &EquipData::m_atk},
        {EQ_ATKTYPE, &EquipData::m_atkType},
        {EQ_DEF, &EquipData::m_def},
        {EQ_DEFTYPE, &EquipData::m_defType},
        {"base_atk", &EquipData::m_baseAtk},
        {"base_def", &EquipData::m_baseDef},
        {"base_hp", &EquipData::m_baseHp},
        {"base_skill", &EquipData::m_baseSkill},
        {"skill", &EquipData::m_skill},
        {"skilltype", &EquipData::m_skillType},
        {EQ_RQLEVEL, &EquipData::m_requireLevel},
        {EQ_CH_ID, &EquipData::m_equipCharInstanceId},
        {EQ_BINDING_CH_ID, &EquipData::m_bindingCharInstanceId},
        {"rarity", &EquipData::m_rarity, -1, onlyRead},
    }
        .then(completeEquip);
}

template <>
RecordFields<AidEntData> describe() {
    return {
        {AE_INFOID, &AidEntData::m_infoId},
        {AE_ID, &AidEntData::m_saveInstanceId},
        {AE_RELATEDID, &AidEntData::m_saveRelatedInstanceId},
        {AE_SKILLID, &AidEntData::m_saveSkillId},
        {AE_SKILL_LEVEL, &AidEntData::m_saveSkillLevel},
        {"starLevel", &AidEntData::m_starLevel},
    };
}

template <>
RecordFields<PolicyEntData> describe() {
    return {
        {PE_INFOID, &PolicyEntData::m_infoId},
        {PE_ID, &PolicyEntData::m_saveInstanceId},
        {PE_RELATEDID, &PolicyEntData::m_saveRelatedInstanceId},
        {PE_LEVEL, &PolicyEntData::m_saveLevel},
        {"starLevel", &PolicyEntData::m_starLevel},
    };
}

template <>
RecordFields<ForgeEntData> describe() {
    return {
        {FE_INFOID, &ForgeEntData::m_infoId},
        {FE_ID, &ForgeEntData::m_saveInstanceId},
        {FE_RELATEDID, &ForgeEntData::m_saveRelatedInstanceId},
        {FE_ISCHAR, &ForgeEntData::m_isChar},
    };
}

template <>
RecordFields<PolicyChartData> describe() {
    return {
        {PD_INFOID, &PolicyChartData::m_infoId},
        {PD_ID, &PolicyChartData::m_saveInstanceId},
        {PD_LEVEL, &PolicyChartData::m_saveLevel},
    };
}

template <>
RecordFields<CharPropsData> describe() {
    return RecordFields<CharPropsData>{
        {"atk", &CharPropsData::atk, 0},     {"def", &CharPropsData::def, 0},
        {"hp", &CharPropsData::hp, 0},       {"skill", &CharPropsData::skill, 0},
        {"power", &CharPropsData::power, 0},
    }
        .then([](const JsonValue&, CharPropsData& props) {
            // A power of 0 or less counts as not given, and as the field defaults to 0, a missing
            // one ends up here too. A power of 1200 from the JSON is kept, even if the four
            // properties would give another number. The properties must be read first, since the
            // formula uses them.
            if (props.power <= 0) props.power = calcBattlePoint(props.atk, props.def, props.hp, props.skill);
        });
}

// Character, equipment, bonuses, pets and title travel together in one object. RaidTeammateData
// fills the same type from other keys, so a member added to this list reaches raid teammates only
// if their own step reads it as well.
template <>
RecordFields<OfflineOppEntData> describe() {
    return {
        {CH_CHARDATA, &OfflineOppEntData::charData},    {RC_EQUIP_MAP, &OfflineOppEntData::equipMap},
        {"policyAdds", &OfflineOppEntData::policyAdds}, {"tianfuAdds", &OfflineOppEntData::tianfuAdds},
        {"xinfaAdds", &OfflineOppEntData::xinfaAdds},   {"yxpuAdds", &OfflineOppEntData::yxpuAdds},
        {"titleAdds", &OfflineOppEntData::titleAdds},   {"petDataList", &OfflineOppEntData::petDataList},
        {"curTitle", &OfflineOppEntData::curTitle},
    };
}

// The name and the id are ordinary fields. The character data can't be one, because its parts lie
// directly in the teammate's object and not in an object of their own.
template <>
RecordFields<RaidTeammateData> describe() {
    return RecordFields<RaidTeammateData>{
        {"tmName", &RaidTeammateData::name},
        {"tmRecordId", &RaidTeammateData::recordId},
    }
        .then([](const JsonValue& object, RaidTeammateData& teammate) {
            // Clears everything first, so that a teammate object which is read again doesn't keep
            // equipment or bonuses from before. Of the character data, only the three members
            // below are then filled; the others, such as petDataList and curTitle, keep their
            // initial values.
            teammate.charData = {};
            // The character and the equipment have keys with the prefix tm here, while policyAdds
            // has the same key as in OfflineOppEntData.
            JsonReader::getValueByKey(object, "tmCharData", teammate.charData.charData);
            JsonReader::getValueByKey(object, "tmEquipDataMap", teammate.charData.equipMap);
            JsonReader::getValueByKey(object, "policyAdds", teammate.charData.policyAdds);
        });
}

}  // namespace Orvanta
