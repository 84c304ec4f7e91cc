/*
 * Fills the tables of characters and NPCs and tells how the server's objects change their records.
 * A loader empties its map, walks the EntInfo elements, has readBaseEntity fill the shared part,
 * reads the rest with the lists here, and adds the record under its Id. The describe functions do
 * the same for JSON: readOnlineEntity takes the shared part and the lists here add what belongs to
 * the kind. Traps are read by loadTrapInfo, which can also be called without an NPC.
 */
#include "config/tables/EntityTables.h"

#include <tinyxml.h>

#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "config/tables/EntityFields.h"
#include "core/files/AttributeValues.h"

namespace Orvanta {
namespace {

// The fallback of -1 keeps a character without a dyingBuffId apart from one that names buff 0.
const Fields<CharacterEntInfo> kCharacterFields{
    {"CharacterType", &CharacterEntInfo::CharacterType},
    {"swapEquipSkillList", &CharacterEntInfo::swapEquipSkillList},
    {"isNpcControl", &CharacterEntInfo::isNpcControl},
    {"dyingBuffId", &CharacterEntInfo::dyingBuffId, -1},
};

// Read from the entity's own element in XML and from the server's object. The fallback of 1 for
// BaseStarLevel holds for the XML only, as the online reading keeps what the record has.
const Fields<CharacterEntInfo> kAdvanceFields{
    {"BaseStarLevel", &CharacterEntInfo::BaseStarLevel, 1},
    {"advanceLv", &CharacterEntInfo::advanceLv},
    {"personalRarityRatio", &CharacterEntInfo::personalRarityRatio, 1},
    {"aiDataId", &CharacterEntInfo::aiDataId},
};

// In XML these belong to BaseParam, beside the base numbers; online they are in the same flat
// object as everything else.
const Fields<CharacterEntInfo> kStarFields{
    {"starHpAdd", &CharacterEntInfo::starHpAdd},
    {"starAttackAdd", &CharacterEntInfo::starAttackAdd},
    {"starDefenceAdd", &CharacterEntInfo::starDefenceAdd},
    {"starSkillAdd", &CharacterEntInfo::starSkillAdd},
};

// All of this comes from the single BurstParam element, so a character has one burst record.
const Fields<BurstSkillInfo> kBurstFields{
    {"SkillId", &BurstSkillInfo::SkillId},
    {"cameraInDelayTime", &BurstSkillInfo::cameraInDelayTime},
    {"cameraInPauseTime", &BurstSkillInfo::cameraInPauseTime},
    {"bgShowDelayTime", &BurstSkillInfo::bgShowDelayTime},
    {"bgExistTime", &BurstSkillInfo::bgExistTime},
    {"pauseTime", &BurstSkillInfo::pauseTime},
    {"scale", &BurstSkillInfo::scale},
    {"enterScaleTime", &BurstSkillInfo::enterScaleTime},
    {"exitScaleTime", &BurstSkillInfo::exitScaleTime},
    {"burstSkillMode", &BurstSkillInfo::burstSkillMode},
    {"prepareActName", &BurstSkillInfo::prepareActName},
    {"soundFileName", &BurstSkillInfo::soundFileName},
    {"chooseTargetVisualEffId", &BurstSkillInfo::chooseTargetVisualEffId},
};

const Fields<NPCEntInfo> kNpcFields{
    {"MountArmaturePath", &NPCEntInfo::MountArmaturePath},
    {"MountSourceFile", &NPCEntInfo::MountSourceFile},
    {"isBaseCharSrc", &NPCEntInfo::isBaseCharSrc},
};

// ApartParam also holds the lists for the NPC's own body, which readBaseEntity has read by then.
const Fields<NPCEntInfo> kMountFields{
    {"MountApartList", &NPCEntInfo::MountApartList},
    {"MountSkinList", &NPCEntInfo::MountSkinList},
};

// Attributes of SummonInfo itself, which hold for the summoning as a whole; its children say what
// is summoned.
const Fields<NPCEntInfo> kSummonFields{
    {"desPosDx", &NPCEntInfo::desPosDx},
    {"PTAvg", &NPCEntInfo::PTAvg},
    {"PTVal", &NPCEntInfo::PTVal},
    {"actName", &NPCEntInfo::actName},
    {"maxExistObjNum", &NPCEntInfo::maxExistObjNum},
    {"totalObjNum", &NPCEntInfo::totalObjNum},
};

// Scale and level are 1 unless given, so an entry can do with an id and a prob.
const Fields<EntSummonObjInfo> kSummonObjFields{
    {"id", &EntSummonObjInfo::id},
    {"prob", &EntSummonObjInfo::prob},
    {"AIDataId", &EntSummonObjInfo::AIDataId},
    {"AIScriptName", &EntSummonObjInfo::AIScriptName},
    {"CampID", &EntSummonObjInfo::CampID},
    {"scale", &EntSummonObjInfo::scale, 1},
    {"level", &EntSummonObjInfo::level, 1},
    {"desVal", &EntSummonObjInfo::desVal},
};

// Used for the XML and, through describe, for the server's drops.
const Fields<EntObjDrop> kObjDropFields{
    {"LowLevel", &EntObjDrop::LowLevel},
    {"HighLevel", &EntObjDrop::HighLevel},
    {"DropTable", &EntObjDrop::DropTable},
};

// A trap starts enabled and open unless the file says otherwise, and -1 stands for no
// touchEventType or buffId given. Three members are missing here because they need more than a
// plain reading: loadTrapInfo sets touchCDTime and timers, and readNpc sets moveSpeed.
const Fields<TrapInfo> kTrapFields{
    {"trapType", &TrapInfo::trapType},
    {"isCanbeThrough", &TrapInfo::isCanbeThrough},
    {"isCanbeAttack", &TrapInfo::isCanbeAttack},
    {"isInitEnable", &TrapInfo::isInitEnable, true},
    {"isInitOpen", &TrapInfo::isInitOpen, true},
    {"isAutoMove", &TrapInfo::isAutoMove},
    {"touchEventType", &TrapInfo::touchEventType, -1},
    {"diedSkillId", &TrapInfo::diedSkillId},
    {"skillId", &TrapInfo::skillId},
    {"buffId", &TrapInfo::buffId, -1},
    {"openAct", &TrapInfo::openAct},
    {"closeAct", &TrapInfo::closeAct},
    {"openIdle", &TrapInfo::openIdle},
    {"closeIdle", &TrapInfo::closeIdle},
    {"effectRangeWidth", &TrapInfo::effectRangeWidth},
    {"effectRangeHeight", &TrapInfo::effectRangeHeight},
    {"isEffectWorld", &TrapInfo::isEffectWorld},
    {"isDirectDamange", &TrapInfo::isDirectDamange},
    {"damageInterval", &TrapInfo::damageInterval},
};

// Both repeatTimes and type are -1 when not given, which keeps them apart from a written 0.
const Fields<ObjTimerParam> kTimerFields{
    {"interval", &ObjTimerParam::interval},
    {"delay", &ObjTimerParam::delay},
    {"repeatTimes", &ObjTimerParam::repeatTimes, -1},
    {"type", &ObjTimerParam::type, -1},
};

// One element gives both: its attributes go to the NPC, and its children, whatever their tags,
// become the summoned objects.
void readSummons(const TiXmlElement* element, NPCEntInfo& info) {
    kSummonFields.read(element, info);
    readChildren(element, nullptr, kSummonObjFields, info.summonObjs);
}

// Builds a whole NPC from its element. The shared part comes first because the trap at the end
// takes its speed from it.
NPCEntInfo readNpc(const TiXmlElement& element) {
    NPCEntInfo info;
    readBaseEntity(element, EntityFile::npcs, info);
    kNpcFields.read(&element, info);
    kMountFields.read(element.FirstChildElement("ApartParam"), info);
    readSummons(element.FirstChildElement("SummonInfo"), info);
    // If a bone is listed twice, emplace keeps its first zorder.
    forEachChild(element.FirstChildElement("BoneZorder"), nullptr, [&](const TiXmlElement& bone) {
        info.boneZorders.emplace(getStringValue(&bone, "bone", ""), getFloatValue(&bone, "zorder", 0));
    });
    // Drops are two levels deep: Drop holds Obj elements, and the children of an Obj are the
    // records. They share one flat list, so a record doesn't show which Obj it came from.
    forEachChild(element.FirstChildElement("Drop"), "Obj", [&](const TiXmlElement& drops) {
        readChildren(&drops, nullptr, kObjDropFields, info.drops);
    });
    // hasTrap tells an NPC with a trap from one whose trap member merely has its starting values,
    // so test it before using the trap.
    if (const TiXmlElement* trap = element.FirstChildElement("trapInfo")) {
        info.hasTrap = true;
        loadTrapInfo(trap, &info.trap);
        // The trap's element has no speed of its own in kTrapFields; it takes a copy of the NPC's
        // MoveSpeed, which readBaseEntity must have set by now.
        info.trap.moveSpeed = static_cast<float>(info.MoveSpeed);
    }
    return info;
}

}  // namespace

// Gives the server's drops the same names as the attributes in the XML.
template <>
RecordFields<EntObjDrop> describe() {
    return describeBy<OnlineFields>(kObjDropFields);
}
// Uses no list directly but one step that does the whole reading, because the order within it
// matters.
template <>
RecordFields<CharacterEntInfo> describe() {
    return RecordFields<CharacterEntInfo>{}.then([](const JsonValue& object, CharacterEntInfo& info) {
        // Has to come before readOnlineEntity, which sets the Id and would make a new character
        // look like a known one. A new character thus has BaseStarLevel 0 unless the object names
        // it, while one from the XML falls back to 1.
        if (info.Id.empty()) info.BaseStarLevel = 0;
        readOnlineEntity(object, info);
        // Keeping missing values lets the server send only what changes: an object with just
        // starHpAdd leaves advanceLv and the other additions as they were.
        kAdvanceFields.read(OnlineFields(object), info, IfMissing::keep);
        kStarFields.read(OnlineFields(object), info, IfMissing::keep);
    });
}
// Beyond the shared part, only the drops of an NPC can be changed online, under the name "Drops";
// its summons, mount and trap are not read here.
template <>
RecordFields<NPCEntInfo> describe() {
    return RecordFields<NPCEntInfo>{}.then([](const JsonValue& object, NPCEntInfo& info) {
        readOnlineEntity(object, info);
        updateRecords(object, "Drops", info.drops);
    });
}

void EntityTables::loadCharacterEntXML() {
    // Emptied first because adding never replaces a record. This destroys the records, so no
    // pointer to one may be kept across a reload.
    m_characterEntInfoMap.clear();
    forEachElement("data/object/characterInfo.xml", "EntInfo", [this](const TiXmlElement& element) {
        CharacterEntInfo info;
        readBaseEntity(element, EntityFile::characters, info);
        kCharacterFields.read(&element, info);
        // The advance values stand on the entity's element, but the star values on its BaseParam;
        // the two lists can't share one call.
        kAdvanceFields.read(&element, info);
        kStarFields.read(element.FirstChildElement("BaseParam"), info);
        kBurstFields.read(element.FirstChildElement("BurstParam"), info.burst);
        addCharacterEntInfo(info.Id, info);
    });
}

// With an id that is already there, emplace changes nothing and the caller isn't told. To change
// such a record, get it by its id and write to it.
void EntityTables::addCharacterEntInfo(const std::string& id, const CharacterEntInfo& info) {
    m_characterEntInfoMap.emplace(id, info);
}

// The pointer is not const, so that callers can change a character in place.
CharacterEntInfo* EntityTables::getCharacterEntInfoById(const std::string& id) {
    return findRecord(m_characterEntInfoMap, id);
}

void EntityTables::loadNpcEntXML() {
    // As with the characters, old records have to go first, or they would win over those of the
    // file.
    m_npcEntInfoMap.clear();
    forEachElement("data/object/npcInfo.xml", "EntInfo", [this](const TiXmlElement& element) {
        const NPCEntInfo info = readNpc(element);
        addNPCEntInfo(info.Id, info);
    });
}

// Like addCharacterEntInfo, this doesn't overwrite.
void EntityTables::addNPCEntInfo(const std::string& id, const NPCEntInfo& info) {
    m_npcEntInfoMap.emplace(id, info);
}

NPCEntInfo* EntityTables::getNPCEntInfoById(const std::string& id) {
    return findRecord(m_npcEntInfoMap, id);
}

// Writes into the caller's trap and leaves moveSpeed alone, so a caller that needs a speed sets it
// afterwards, as readNpc does.
void loadTrapInfo(const TiXmlElement* element, TrapInfo* trap) {
    if (!element) return;
    kTrapFields.read(element, *trap);
    // A flag in the file, a number in the game.
    trap->touchCDTime = getBoolValue(element, "touchCDTime", true) ? 1 : 0;

    // Each timer is added at the end of the list and read in place, through the reference that
    // emplace_back returns. The list isn't emptied first, so pass a fresh trap: reading into the
    // same one twice would double its timers.
    forEachFrom(firstChild(firstChild(element, "timers"), "info"),
                [&](const TiXmlElement& timer) { kTimerFields.read(&timer, trap->timers.emplace_back()); });
}

}  // namespace Orvanta
