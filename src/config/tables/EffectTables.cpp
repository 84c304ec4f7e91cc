/*
 * Fills the tables of effects from XML. Each loader walks the elements of a file, reads their
 * attributes through lists that pair an attribute's name with a member, and stores the record
 * under its own name or id. A visual effect takes two records, one for its place and one for its
 * source, joined by SrcID. When a key comes twice, the visual and equipment tables keep the first
 * record, while the skill effects and head animations keep the last. Only loadVisualEffectDesc
 * empties its tables; the other loaders add to what is there.
 */
#include "config/tables/EffectTables.h"

#include <tinyxml.h>

#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// The optional third value is the one for a missing attribute. The two ByEntity flags need it
// because they are on unless the file turns them off. ScaleX and ScaleY have none and start at 0
// in the record, unlike the scales of a head frame, which start at 1.
const Fields<VisualEffectPosDesc> kPosDescFields{
    {"Name", &VisualEffectPosDesc::Name},
    {"PositionType", &VisualEffectPosDesc::PositionType},
    {"ParentBoneName", &VisualEffectPosDesc::ParentBoneName},
    {"DelayTime", &VisualEffectPosDesc::DelayTime},
    {"ExistTime", &VisualEffectPosDesc::ExistTime},
    {"AnchorX", &VisualEffectPosDesc::AnchorX},
    {"AnchorY", &VisualEffectPosDesc::AnchorY},
    {"OffsetX", &VisualEffectPosDesc::OffsetX},
    {"OffsetY", &VisualEffectPosDesc::OffsetY},
    {"ScaleX", &VisualEffectPosDesc::ScaleX},
    {"ScaleY", &VisualEffectPosDesc::ScaleY},
    {"Rotation", &VisualEffectPosDesc::Rotation},
    {"SrcID", &VisualEffectPosDesc::SrcID},
    {"relativeZOrder", &VisualEffectPosDesc::relativeZOrder},
    {"autoScaleX", &VisualEffectPosDesc::autoScaleX},
    {"autoScaleY", &VisualEffectPosDesc::autoScaleY},
    {"isAutoScaleScaleByEntity", &VisualEffectPosDesc::isAutoScaleScaleByEntity, true},
    {"isAutoScaleOffsetByEntity", &VisualEffectPosDesc::isAutoScaleOffsetByEntity, true},
    {"isGroundEffect", &VisualEffectPosDesc::isGroundEffect},
};

// Attribute names match by case: the key is "name" here but "Name" in the list above. SrcID of a
// position record has to equal this name for the two to be joined.
const Fields<VisualEffectSrcDesc> kSrcDescFields{
    {"name", &VisualEffectSrcDesc::name},
    {"type", &VisualEffectSrcDesc::type},
    {"filename", &VisualEffectSrcDesc::filename},
    {"renderImg", &VisualEffectSrcDesc::renderImg},
    {"inActName", &VisualEffectSrcDesc::inActName},
    {"outActName", &VisualEffectSrcDesc::outActName},
    {"action", &VisualEffectSrcDesc::action},
    {"armaturePath", &VisualEffectSrcDesc::armaturePath},
    {"plistPath", &VisualEffectSrcDesc::plistPath},
    {"particalPosType", &VisualEffectSrcDesc::particalPosType},
    {"isLoop", &VisualEffectSrcDesc::isLoop},
    {"interval", &VisualEffectSrcDesc::interval},
    {"var", &VisualEffectSrcDesc::var},
    {"defaultX", &VisualEffectSrcDesc::defaultX, 1},
    {"defaultY", &VisualEffectSrcDesc::defaultY, 1},
};

// The file's "group" is not used: every effect belongs to the same one.
const Fields<SkillEffectInfo> kSkillEffectFields{
    {"type", &SkillEffectInfo::type, -1},
    {"id", &SkillEffectInfo::id, -1},
    {"className", &SkillEffectInfo::className},
    {"linepr", &SkillEffectInfo::linepr},
    {"bodyar", &SkillEffectInfo::bodyar},
    {"bodypr", &SkillEffectInfo::bodypr},
    {"desc", &SkillEffectInfo::desc},
    {"equip_desc", &SkillEffectInfo::equip_desc},
    {"effDx", &SkillEffectInfo::effDx},
    {"effDy", &SkillEffectInfo::effDy},
    {"isNotClearOnDie", &SkillEffectInfo::isNotClearOnDie},
};

// A parameter that gives only strVal still has type 2 and value 2, the same numbers that
// EffectProperty starts with. Change them in both places.
const Fields<EffectProperty> kPropertyFields{
    {"type", &EffectProperty::type, 2},
    {"value", &EffectProperty::value, 2},
    {"strVal", &EffectProperty::strVal},
};

// The scales fall back to 1, so a frame that names no scale shows its armature at its own size.
const Fields<AnimationFrameInfo> kFrameFields{
    {"typeName", &AnimationFrameInfo::typeName}, {"src", &AnimationFrameInfo::src},
    {"clip", &AnimationFrameInfo::clip},         {"initAct", &AnimationFrameInfo::initAct},
    {"posX", &AnimationFrameInfo::posX},         {"posY", &AnimationFrameInfo::posY},
    {"scaleX", &AnimationFrameInfo::scaleX, 1},  {"scaleY", &AnimationFrameInfo::scaleY, 1},
};

const Fields<FrameBoneInfo> kFrameBoneFields{
    {"isOut", &FrameBoneInfo::isOut},
    {"isRecursion", &FrameBoneInfo::isRecursion},
};

// Reads the frame's own attributes first, then takes every child element as a bone, whatever its
// tag.
AnimationFrameInfo readFrame(const TiXmlElement& element) {
    AnimationFrameInfo frame;
    kFrameFields.read(&element, frame);
    forEachChild(&element, nullptr, [&](const TiXmlElement& bone) {
        // The index operator makes the entry on a bone's first mention, and the flags are read
        // straight into it. A bone named twice has one entry, read again by the later element, and
        // bones without a name share the empty key.
        kFrameBoneFields.read(&bone, frame.bones[getStringValue(&bone, "name", "")]);
    });
    return frame;
}

}  // namespace

void EffectTables::loadVisualEffectDesc(const std::string& fileName) {
    // Both tables must be emptied before a reload: the loader below uses emplace, which would
    // leave the old descriptions in place.
    m_visualEffectPosDescMap.clear();
    m_visualEffectSrcDescMap.clear();
    if (!fileName.empty()) return loadVisualEffectByFileName(fileName.c_str());
    // The order matters: if both files describe the same name, the description in this first file
    // is the one that stays.
    loadVisualEffectByFileName("data/visualEffect/visualEffect.xml");
    loadVisualEffectByFileName("data/visualEffect/visualEffect_equip.xml");
}

void EffectTables::loadVisualEffectByFileName(const char* path) {
    TiXmlDocument document;
    loadFileToDoc(path, document);
    // The sources are looked for from this element, so a file without Effectdata adds nothing, not
    // even its sources.
    const TiXmlElement* effects = firstChild(document.RootElement(), "Effectdata");
    if (!effects) return;
    forEachChild(effects, "Effect", [this](const TiXmlElement& element) {
        VisualEffectPosDesc desc;
        kPosDescFields.read(&element, desc);
        m_visualEffectPosDescMap.emplace(desc.Name, desc);
    });
    // NextSiblingElement only looks forward, so Effectresource has to come after Effectdata under
    // the root; placed before it, its sources would not be found.
    forEachChild(effects->NextSiblingElement("Effectresource"), "Desc", [this](const TiXmlElement& element) {
        VisualEffectSrcDesc desc;
        kSrcDescFields.read(&element, desc);
        m_visualEffectSrcDescMap.emplace(desc.name, desc);
    });
}

// Maps an id to its effects, written as one attribute with commas: effects="a,b" becomes a vector
// of "a" and "b". The splitter returns a list, so the strings are copied into the vector that the
// table holds.
void EffectTables::loadEquipVisualEffectIds() {
    forEachElement("data/visualEffect/EquipVisualEffectId.xml", nullptr, [this](const TiXmlElement& element) {
        const std::list<std::string> effects =
            splitToStringList(getStringValue(&element, "effects", ""), ",");
        // An id that is already in the table keeps its first list of effects, also when this
        // loader runs again.
        m_equipVisualEffectIdMap.emplace(getStringValue(&element, "id", ""),
                                         std::vector<std::string>(effects.begin(), effects.end()));
    });
}

void EffectTables::loadSkillEffectInfo() {
    forEachElement("data/skill/skillEffect.xml", nullptr, [this](const TiXmlElement& element) {
        SkillEffectInfo info;
        kSkillEffectFields.read(&element, info);
        // The tag of a child is the parameter's key. For example, <speed value="5"/> becomes
        // params["speed"] with value 5 and the default type 2. Of two children with the same tag,
        // the first stays.
        forEachChild(&element, nullptr, [&](const TiXmlElement& param) {
            EffectProperty property;
            kPropertyFields.read(&param, property);
            info.params.emplace(param.ValueStr(), property);
        });
        // Assignment replaces the whole record, parameters included, so a later element with the
        // same id wins. Effects without an id all land on -1, where the last one remains.
        m_skillEffectInfoMap[info.id] = info;
    });
}

void EffectTables::loadAnimationHeadIconInfo() {
    forEachElement("data/animationHead/animationHeadConfig.xml", "headInfo",
                   [this](const TiXmlElement& element) {
                       AnimationHeadInfo info;
                       info.animation = getStringValue(&element, "animation", "");
                       forEachChild(&element, nullptr, [&](const TiXmlElement& child) {
                           const AnimationFrameInfo frame = readFrame(child);
                           // Frames are found by typeName within their animation, and a later
                           // frame of the same type replaces the earlier one with all its bones.
                           info.frames[frame.typeName] = frame;
                       });
                       // An animation that appears in two headInfo elements has the frames of the
                       // last one only; the two sets are not merged.
                       m_animationHeadInfoMap[info.animation] = info;
                   });
}

}  // namespace Orvanta
