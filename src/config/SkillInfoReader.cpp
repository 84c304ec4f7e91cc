/*
 * Reads the skills and the shared child objects from XML into two maps, by name. parseSkillInfo()
 * empties both maps and then reads the main file, while the overload with a path adds to what is
 * there. Each skill is read in one go: its plain fields through a table of names and members, then
 * its objects, whose buffs are gathered in the skill. findSkill is the way in for other code.
 */
#include "config/SkillInfoReader.h"

#include <tinyxml.h>

#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"
#include "core/files/ResourceFiles.h"

namespace Orvanta {
namespace {

const Fields<SkillCompositeInfo> kSkillFields{
    {"SkillName", &SkillCompositeInfo::SkillName},
    {"title", &SkillCompositeInfo::title},
    {"levelUpCost", &SkillCompositeInfo::levelUpCost},
    {"levelUpCostType", &SkillCompositeInfo::levelUpCostType, 1},
    {"triggerType", &SkillCompositeInfo::triggerType},
    {"isCanBreak", &SkillCompositeInfo::isCanBreak, "no"},
    {"breakPower", &SkillCompositeInfo::breakPower, 1},
    {"probability", &SkillCompositeInfo::probability, 1},
    {"cdTime", &SkillCompositeInfo::cdTime},
    {"attackRange", &SkillCompositeInfo::attackRange, 100},
    {"minAttackRange", &SkillCompositeInfo::minAttackRange},
    {"isDash", &SkillCompositeInfo::isDash},
    {"skillPerLevAdd", &SkillCompositeInfo::skillPerLevAdd},
    {"skillType", &SkillCompositeInfo::skillType},
    {"description", &SkillCompositeInfo::description},
    {"iconFileName", &SkillCompositeInfo::iconFileName},
    {"bgm", &SkillCompositeInfo::bgm},
    {"bgmTime", &SkillCompositeInfo::bgmTime},
    {"skillTalkStrs", &SkillCompositeInfo::skillTalkStrs},
    {"skillTalkProbs", &SkillCompositeInfo::skillTalkProbs},
};

// The server may change these.
const Fields<SkillCompositeInfo> kSkillValueFields{
    {"skillPerLevAdd", &SkillCompositeInfo::skillPerLevAdd},
    {"cdTime", &SkillCompositeInfo::cdTime},
    {"attackRange", &SkillCompositeInfo::attackRange},
};

SkillCompositeInfo readSkill(const TiXmlElement& element) {
    SkillCompositeInfo skill;
    // Has to come before the objects are read, because they copy SkillName as their owner.
    kSkillFields.read(&element, skill);
    // The file writes these as numbers of another kind.
    skill.unlockLevel = Value(getFloatValue(&element, "unlockLevel", 0)).asInt();
    skill.visualDamageFactor = static_cast<float>(getIntValue(&element, "visualDamageFactor", 100));
    // These two are numbers in the file: 0 means no, and any other number means yes.
    skill.autoCombo = getIntValue(&element, "autoCombo", 1) != 0;
    skill.isCanMove = getIntValue(&element, "isCanMove", 0) != 0;

    // The reference into skillObjs holds only until the next object is appended, so everything
    // done with an object is done within this one call.
    forEachChild(&element, "SkillObj", [&](const TiXmlElement& child) {
        SkillObjInfo& object = skill.skillObjs.emplace_back();
        SkillInfoReader::parseSkillObjInfo(&child, object);
        object.ownerSkillName = skill.SkillName;
        // The buffs of all responses are joined in file order, and duplicates stay: responses with
        // A, B and with B give A, B, B.
        for (const Respond& respond : object.responds)
            skill.buffIds.insert(skill.buffIds.end(), respond.buffIds.begin(), respond.buffIds.end());
    });
    return skill;
}

}  // namespace

template <>
RecordFields<SkillCompositeInfo> describe() {
    // Only the three value fields are described for online records, so the skill's other members
    // can't be changed that way.
    return describeBy<OnlineFields>(kSkillValueFields);
}

SkillInfoReader::SkillInfoReader() = default;
SkillInfoReader::~SkillInfoReader() = default;

void SkillInfoReader::parseSkillInfo() {
    // Both maps are emptied first because emplace keeps existing entries: without this, a second
    // reading would leave the old skills in place.
    m_childSkillObjInfoMap.clear();
    m_skillCompositeInfoMap.clear();
    parseSkillInfo("data/skill/SkillConfig.xml");
}

bool SkillInfoReader::parseSkillInfo(const std::string& path) {
    TiXmlDocument document;
    loadFileToDoc(path, document);
    // Without a root element nothing has been changed. True means only that there was one, not
    // that any skill was found.
    if (!document.RootElement()) return false;
    parseChildSkillObjLists(firstChild(document.RootElement(), "ChildSkillObjLists"));
    parseSkillInfoList(firstChild(document.RootElement(), "Skill"));
    return true;
}

void SkillInfoReader::parseChildSkillObjLists(const TiXmlElement* element) {
    forEachChild(element, "SkillObj", [this](const TiXmlElement& child) {
        SkillObjInfo object;
        parseSkillObjInfo(&child, object);
        // The first object of a name wins. Unlike the objects inside a skill, these get no owner's
        // name here.
        m_childSkillObjInfoMap.emplace(object.name, object);
    });
}

void SkillInfoReader::parseSkillInfoList(const TiXmlElement* element) {
    // Starts at the given element itself, which is the first "Skill" under the root and not a
    // parent of the skills.
    forEachFrom(element, [this](const TiXmlElement& child) {
        const SkillCompositeInfo skill = readSkill(child);
        m_skillCompositeInfoMap.emplace(skill.SkillName, skill);
    });
}

void SkillInfoReader::setSkillCompositeInfoMap(std::map<std::string, SkillCompositeInfo> skills) {
    // Replaces all skills at once, so pointers that findSkill gave out before must not be used any
    // more.
    m_skillCompositeInfoMap = std::move(skills);
}

// Null for an unknown name. The pointer leads into the reader's map and is no copy, so it
// shouldn't be kept across a new reading.
const SkillCompositeInfo* findSkill(const std::string& name) {
    return findRecord(SkillInfoReader::getInstance()->m_skillCompositeInfoMap, name);
}

}  // namespace Orvanta
