/*
 * Reads what characters and NPCs have in common, from an XML element or from a server's JSON
 * object. In XML the values are spread over child elements, so there is a list of fields for each
 * group, and readBaseEntity applies each list to its element before readVisual fills in looks and
 * action names. The server's object is flat: readOnlineEntity runs some of the same lists over it
 * and keeps whatever it doesn't name. An entry added to one of those shared lists is therefore
 * read from both sources.
 */
#include "config/tables/EntityFields.h"

#include <tinyxml.h>

#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"

namespace Orvanta {
namespace {

// The child elements of an entity, each with its attributes.

const Fields<BaseEntityInfo> kEntityFields{
    {"Id", &BaseEntityInfo::Id},
    {"EntityType", &BaseEntityInfo::EntityType},
    {"EntitySex", &BaseEntityInfo::EntitySex},
    {"ArmaturePath", &BaseEntityInfo::ArmaturePath},
    {"dieSound", &BaseEntityInfo::dieSound},
    {"rebornSound", &BaseEntityInfo::rebornSound},
    {"isForgeMan", &BaseEntityInfo::isForgeMan},
};

// The server can change all of these, as readOnlineEntity reads this list too. BaseParam holds
// more than this: the touch flags and the visual scales come from the same element but have lists
// of their own, which the server's object is not read with.
const Fields<BaseEntityInfo> kBaseParamFields{
    {"Hp", &BaseEntityInfo::Hp},
    {"Attack", &BaseEntityInfo::Attack},
    {"Defence", &BaseEntityInfo::Defence},
    {"Skill", &BaseEntityInfo::Skill},
    {"HpAdd", &BaseEntityInfo::HpAdd},
    {"AttackAdd", &BaseEntityInfo::AttackAdd},
    {"DefenceAdd", &BaseEntityInfo::DefenceAdd},
    {"SkillAdd", &BaseEntityInfo::SkillAdd},
    {"SeekRange", &BaseEntityInfo::SeekRange},
    {"MoveSpeed", &BaseEntityInfo::MoveSpeed},
    {"JumpHeight", &BaseEntityInfo::JumpHeight},
    {"AttackSpeed", &BaseEntityInfo::AttackSpeed},
};

// Kept out of kBaseParamFields, so these flags come from the XML alone. An entity can be passed
// through unless its file says otherwise.
const Fields<BaseEntityInfo> kTouchFields{
    {"isCanbeTouch", &BaseEntityInfo::isCanbeTouch},
    {"isCanbeThrough", &BaseEntityInfo::isCanbeThrough, true},
};

// A list of its own because the server may give skills only to a new entity, while the numbers can
// change at any time.
const Fields<BaseEntityInfo> kSkillParamFields{{"SkillList", &BaseEntityInfo::SkillList}};

// The size and offset of the collision box, which the server may also change.
const Fields<BaseEntityInfo> kCollisionFields{
    {"width", &BaseEntityInfo::width},
    {"height", &BaseEntityInfo::height},
    {"dx", &BaseEntityInfo::dx},
    {"dy", &BaseEntityInfo::dy},
};

// Shared with the server's object like the base numbers, so a resistance can be changed by itself.
const Fields<BaseEntityInfo> kResistFields{
    {"breakResistVal", &BaseEntityInfo::breakResistVal},
    {"breakFloatResistVal", &BaseEntityInfo::breakFloatResistVal},
    {"breakBackResistVal", &BaseEntityInfo::breakBackResistVal},
    {"breakDownResistVal", &BaseEntityInfo::breakDownResistVal},
    {"palsyResistVal", &BaseEntityInfo::palsyResistVal},
    {"inFireResistVal", &BaseEntityInfo::inFireResistVal},
    {"freezeResistVal", &BaseEntityInfo::freezeResistVal},
    {"poisonResistVal", &BaseEntityInfo::poisonResistVal},
};

const Fields<BaseEntityInfo> kEmotionFields{
    {"isChange", &BaseEntityInfo::isChange},
    {"eyeDir", &BaseEntityInfo::eyeDir},
    {"mouthDir", &BaseEntityInfo::mouthDir},
};

// One list for the drops of both BeHitGenEp and OnDieGenEp, in XML and online.
const Fields<EntEpDrop> kEpDropFields{{"genEp", &EntEpDrop::genEp}, {"prob", &EntEpDrop::prob}};

// These attributes stand on the entity's own element. The server sends Rarity under another
// spelling, "rarity", so readOnlineEntity handles it apart from the lists.
const Fields<EntityBaseVisualInfo> kVisualFields{
    {"Title", &EntityBaseVisualInfo::Title},       {"Nickname", &EntityBaseVisualInfo::Nickname},
    {"Intro", &EntityBaseVisualInfo::Intro},       {"Desc", &EntityBaseVisualInfo::Desc},
    {"Rarity", &EntityBaseVisualInfo::Rarity},     {"SourceFile", &EntityBaseVisualInfo::SourceFile},
    {"HeadIcon", &EntityBaseVisualInfo::HeadIcon}, {"EquipList", &EntityBaseVisualInfo::EquipList},
};

// Read from BaseParam as well. The scales are 1 when the attribute is missing, so an entity is not
// shrunk to nothing.
const Fields<EntityBaseVisualInfo> kVisualBaseParamFields{
    {"ScaleX", &EntityBaseVisualInfo::ScaleX, 1},
    {"ScaleY", &EntityBaseVisualInfo::ScaleY, 1},
    {"flyHeight", &EntityBaseVisualInfo::flyHeight},
};

const Fields<EntityBaseVisualInfo> kApartFields{
    {"ApartList", &EntityBaseVisualInfo::ApartList},
    {"SkinList", &EntityBaseVisualInfo::SkinList},
};

const Fields<MouthTalkParam> kMouthTalkFields{{"idx", &MouthTalkParam::idx}, {"time", &MouthTalkParam::time}};

// The third values are the usual action names and dash numbers, so an entity needs to name only
// what differs. One that gives just run="Run" still has idle "Idle1" and dashDis 500. An armature
// that lacks a usual action needs its own name for it here.
const Fields<EntityActionInfo> kActionFields{
    {"dashType", &EntityActionInfo::dashType, "Normal"},
    {"dieDisappearTime", &EntityActionInfo::dieDisappearTime, 1},
    {"dashVelocityX", &EntityActionInfo::dashVelocityX, 1800},
    {"dashDis", &EntityActionInfo::dashDis, 500},
    {"breakFrameIdx", &EntityActionInfo::breakFrameIdx},
    {"canChangeFaceDir", &EntityActionInfo::canChangeFaceDir, true},
    {"hideShadow", &EntityActionInfo::hideShadow},
    {"idle", &EntityActionInfo::idle, "Idle1"},
    {"run", &EntityActionInfo::run, "Move"},
    {"walk", &EntityActionInfo::walk, "Walk"},
    {"beBreak", &EntityActionInfo::beBreak, "Break"},
    {"death", &EntityActionInfo::death, "Death"},
    {"jumpStart", &EntityActionInfo::jumpStart, "Jump_Start"},
    {"jumpUp", &EntityActionInfo::jumpUp, "Jump_Up"},
    {"jumpDown", &EntityActionInfo::jumpDown, "Jump_Down"},
    {"dashStart", &EntityActionInfo::dashStart, "Dash_Start"},
    {"dashLoop", &EntityActionInfo::dashLoop, "Dash_Loop"},
    {"dashEnd", &EntityActionInfo::dashEnd, "Dash_End"},
    {"dashBack", &EntityActionInfo::dashBack, "DashBack"},
    {"breakFloatStart", &EntityActionInfo::breakFloatStart, "Overkill_Start"},
    {"breakFloating", &EntityActionInfo::breakFloating, "Overkill_Loop"},
    {"standUp", &EntityActionInfo::standUp, "StandUp"},
    {"backStart", &EntityActionInfo::backStart, "Back_Start"},
    {"backing", &EntityActionInfo::backing, "Back_Loop"},
    {"backEnd", &EntityActionInfo::backEnd, "Back_End"},
    {"backFrontStart", &EntityActionInfo::backFrontStart, "BreakFront_Start"},
    {"backFronting", &EntityActionInfo::backFronting, "BreakFront_Loop"},
    {"backFrontEnd", &EntityActionInfo::backFrontEnd, "BreakFront_End"},
};

// The two files spell the disappear type differently.
const Fields<EntityActionInfo> kCharacterActionFields{
    {"disapperType", &EntityActionInfo::disappearType, 0},
    {"rebornCastSkillTime", &EntityActionInfo::rebornCastSkillTime, 0.5f},
    {"rebornCastSkillId", &EntityActionInfo::rebornCastSkillId, "Common_Float"},
    {"useItemCastSkillId", &EntityActionInfo::useItemCastSkillId, "Common_Float"},
};

// The fallback differs too: 1 for an NPC, 0 for a character.
const Fields<EntityActionInfo> kNpcActionFields{{"disappearType", &EntityActionInfo::disappearType, 1}};

// Fills the looks, mostly the same way for both files; the file decides the fallback for perHpOne,
// whether SpecialDesc is read, and which extra action fields apply.
void readVisual(const TiXmlElement& element, EntityFile file, EntityBaseVisualInfo& visual) {
    kVisualFields.read(&element, visual);
    kVisualBaseParamFields.read(element.FirstChildElement("BaseParam"), visual);
    kApartFields.read(element.FirstChildElement("ApartParam"), visual);
    if (const TiXmlElement* mouth = element.FirstChildElement("talkMouth")) {
        visual.mouthBoneName = getStringValue(mouth, "mouthBoneName", "");
        readChildren(mouth, "info", kMouthTalkFields, visual.mouthTalks);
    }
    // The bones are one attribute split at commas: bones="Body,Head" gives two names.
    if (const TiXmlElement* bones = element.FirstChildElement("mainBones"))
        splitField(getStringValue(bones, "bones", ""), ",", visual.mainBones);

    const bool isCharacter = file == EntityFile::characters;
    if (isCharacter) visual.SpecialDesc = getStringValue(&element, "SpecialDesc", "");
    // Without the attribute a character gets 800 and an NPC 1600.
    visual.perHpOne = getFloatValue(&element, "perHpOne", isCharacter ? 800 : 1600);

    const TiXmlElement* actions = element.FirstChildElement("ActionNameParam");
    // Both lists read the same element. They have no member in common, so the second reading
    // doesn't undo anything from the first.
    kActionFields.read(actions, visual.actions);
    (isCharacter ? kCharacterActionFields : kNpcActionFields).read(actions, visual.actions);
}

}  // namespace

// Lets online drops be read with the same names as those in the XML. A specialization has to be
// declared before the first use that would instantiate the template, so keep it above
// readOnlineEntity.
template <>
RecordFields<EntEpDrop> describe() {
    return describeBy<OnlineFields>(kEpDropFields);
}

// The lists fill separate members, so their order is free. What an entity has beyond this is read
// by the caller into the same record.
void readBaseEntity(const TiXmlElement& element, EntityFile file, BaseEntityInfo& info) {
    kEntityFields.read(&element, info);
    kBaseParamFields.read(element.FirstChildElement("BaseParam"), info);
    kTouchFields.read(element.FirstChildElement("BaseParam"), info);
    kSkillParamFields.read(element.FirstChildElement("SkillParam"), info);
    kCollisionFields.read(element.FirstChildElement("CollisionDesc"), info);
    kResistFields.read(element.FirstChildElement("ResistParam"), info);
    kEmotionFields.read(element.FirstChildElement("EmotionParam"), info);
    // The null tag takes every child as a drop, whatever it is called.
    readChildren(element.FirstChildElement("BeHitGenEp"), nullptr, kEpDropFields, info.BeHitGenEp);
    readChildren(element.FirstChildElement("OnDieGenEp"), nullptr, kEpDropFields, info.OnDieGenEp);
    readVisual(element, file, info.visual);
}

void readOnlineEntity(const rapidjson::Value& object, BaseEntityInfo& info) {
    const OnlineFields source(object);
    // An empty Id is the only sign of a new record, and this branch ends that state by setting it.
    // A caller that treats new records differently has to test the Id before calling.
    if (info.Id.empty()) {
        info.Id = source.getString("Id", "");
        // Zeroed before the lists are read, so that a new entity has the Hp it was sent, or 0 if
        // none came.
        info.Hp = 0;
        kSkillParamFields.read(source, info);
    }
    // A missing name leaves the member alone instead of giving the list's fallback. With Hp 500
    // and Attack 40 in the record, an object with only Attack 60 leaves Hp 500 and sets Attack to
    // 60.
    for (const auto* fields : {&kBaseParamFields, &kCollisionFields, &kResistFields})
        fields->read(source, info, IfMissing::keep);
    // The present value serves as the fallback, which has the same effect as IfMissing::keep
    // above.
    info.visual.Rarity = source.getInt("rarity", info.visual.Rarity);
    updateRecords(object, "BeHitGenEp", info.BeHitGenEp);
    updateRecords(object, "OnDieGenEp", info.OnDieGenEp);
}

}  // namespace Orvanta
