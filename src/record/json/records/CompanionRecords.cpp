/*
 * Lists which JSON keys fill pets, pet gems, property slots and artifacts. Most entries are plain
 * pairs of a key and a member without a default. Two differ: the unlock list of a pet is split
 * from one text, and the highest level of an artifact can be borrowed from its current level.
 */
#include "config/records/ItemRecords.h"
#include "record/json/DescribeRecord.h"
#include "record/types/PetData.h"
#include "record/types/ShenqiData.h"

namespace Orvanta {

// Pets, their gems, and artifacts.

template <>
RecordFields<PetData> describe() {
    // slot_unlock is one text in the JSON but a list in the record: "5,10" becomes two pieces.
    return {
        {"infoId", &PetData::infoId},
        {"titleFile", &PetData::titleFile},
        {"iconFile", &PetData::iconFile},
        {"curLevel", &PetData::curLevel},
        {"curExp", &PetData::curExp},
        {"maxExp", &PetData::maxExp},
        {"atk", &PetData::atk},
        {"def", &PetData::def},
        {"hp", &PetData::hp},
        {"skill", &PetData::skill},
        {"unlock_level", &PetData::unlock_level},
        {"isUnlocked", &PetData::isUnlocked},
        {"gemMap", &PetData::gemMap},
        {"gemTypeMap", &PetData::gemTypeMap},
        {"slot_unlock", &PetData::slot_unlock, splitText},
    };
}

template <>
RecordFields<PetGemInfo> describe() {
    return {
        {"infoId", &PetGemInfo::infoId},     {"gemType", &PetGemInfo::gemType},
        {"gemLevel", &PetGemInfo::gemLevel}, {"atk", &PetGemInfo::atk},
        {"def", &PetGemInfo::def},           {"hp", &PetGemInfo::hp},
        {"skill", &PetGemInfo::skill},       {"lvUpCost", &PetGemInfo::lvUpCost},
    };
}

// Each property has a second member ending in Per, such as atk and atkPer. The two have separate
// keys, so one can arrive without the other.
template <>
RecordFields<PropSlotData> describe() {
    return {
        {"atk", &PropSlotData::atk},
        {"def", &PropSlotData::def},
        {"hp", &PropSlotData::hp},
        {"skill", &PropSlotData::skill},
        {"atkPer", &PropSlotData::atkPer},
        {"defPer", &PropSlotData::defPer},
        {"hpPer", &PropSlotData::hpPer},
        {"skillPer", &PropSlotData::skillPer},
        {"isUnlocked", &PropSlotData::isUnlocked},
    };
}

template <>
RecordFields<ShenqiData> describe() {
    // Without a maxLevel the artifact takes its curLevel for it: with curLevel 7 and no maxLevel
    // both are 7, so it looks fully levelled. Keep curLevel ahead of maxLevel in the list, since
    // the fallback needs the level that was just read.
    return {
        {"curLevel", &ShenqiData::curLevel},
        {"maxLevel", &ShenqiData::maxLevel, &ShenqiData::curLevel},
        {"curExp", &ShenqiData::curExp},
        {"infoId", &ShenqiData::infoId},
        {"iconFile", &ShenqiData::iconFile},
        {"titleFile", &ShenqiData::titleFile},
        {"beforeUnlockId", &ShenqiData::beforeUnlockId},
        {"unlockLevel", &ShenqiData::unlockLevel},
        {"atk", &ShenqiData::atk},
        {"def", &ShenqiData::def},
        {"hp", &ShenqiData::hp},
        {"skill", &ShenqiData::skill},
        {"isUnlocked", &ShenqiData::isUnlocked},
        {"levUpCost", &ShenqiData::levUpCost},
        {"levUpCostType", &ShenqiData::levUpCostType},
        {"costMtId", &ShenqiData::costMtId},
        {"costMtNum", &ShenqiData::costMtNum},
        {"slotDataVec", &ShenqiData::slotDataVec},
    };
}

}  // namespace Orvanta
