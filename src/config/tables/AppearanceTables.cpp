/*
 * Loads skins, the bone names of body parts and head icons from data files. Each child element of
 * a skin is a picture, and its values are spread over parallel lists: entry i of each list filled
 * here belongs to picture i. That holds because addPicture appends exactly one value to each of
 * them, whether or not the attribute is there.
 */
#include "config/tables/AppearanceTables.h"

#include <tinyxml.h>

#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"

namespace Orvanta {
namespace {

const Fields<SkinInfo> kSkinFields{
    {"ApartType", &SkinInfo::ApartType},
    {"JobType", &SkinInfo::JobType},
    {"IsHideHair", &SkinInfo::IsHideHair},
    {"IsChangeHair", &SkinInfo::IsChangeHair},
};

// The numbers of a skin's picture, each with the list that it goes to.
struct PictureNumber {
    const char* name;
    std::vector<float> SkinInfo::*list;
    float missing;
};

// The last number stands in for a missing attribute: 0.5 for anchors, 1 for scales, 0 for
// positions and rotations. A new row needs a float list in SkinInfo, and addPicture then fills it.
constexpr PictureNumber kPictureNumbers[] = {
    {"AnchorPointX", &SkinInfo::AnchorPointX, 0.5f}, {"AnchorPointY", &SkinInfo::AnchorPointY, 0.5f},
    {"SkinPositionX", &SkinInfo::SkinPositionX, 0},  {"SkinPositionY", &SkinInfo::SkinPositionY, 0},
    {"SkinScaleX", &SkinInfo::SkinScaleX, 1},        {"SkinScaleY", &SkinInfo::SkinScaleY, 1},
    {"SkinRotation", &SkinInfo::SkinRotation, 0},    {"BonePositionX", &SkinInfo::BonePositionX, 0},
    {"BonePositionY", &SkinInfo::BonePositionY, 0},  {"BoneRotation", &SkinInfo::BoneRotation, 0},
};

// Only the presence of the X attributes counts, not their value: SkinPositionX="0" still places
// the skin, while a picture with SkinPositionY alone is "onlyPic".
const char* placementOf(const TiXmlElement& picture) {
    const bool placesSkin = picture.Attribute("SkinPositionX");
    const bool placesBone = picture.Attribute("BonePositionX");
    if (placesSkin && placesBone) return "both";
    if (placesBone) return "onlyBone";
    return placesSkin ? "onlySkin" : "onlyPic";
}

void addPicture(const TiXmlElement& picture, SkinInfo& skin) {
    for (const auto& [name, list, missing] : kPictureNumbers)
        (skin.*list).push_back(getFloatValue(&picture, name, missing));
    skin.Src.push_back(getStringValue(&picture, "Src", ""));
    skin.Idx.push_back(getIntValue(&picture, "Idx", 0));
    skin.ZOrder.push_back(getIntValue(&picture, "ZOrder", 0));
    skin.placement.push_back(placementOf(picture));
    skin.skinSrcType.push_back(getIntValue(&picture, "skinSrcType", 0));
    skin.visualEffect.push_back(getStringValue(&picture, "visualEffect", ""));
}

}  // namespace

void AppearanceTables::loadSkinXML() {
    m_skinInfoMap.clear();
    forEachElement("data/skin/skinInfo.xml", "ItemInfo", [this](const TiXmlElement& element) {
        SkinInfo info;
        kSkinFields.read(&element, info);
        // The null name takes child elements of any tag, so each one inside a skin counts as a
        // picture.
        forEachChild(&element, nullptr, [&](const TiXmlElement& picture) { addPicture(picture, info); });
        addSkinInfo(getStringValue(&element, "Name", ""), info);
    });
}

void AppearanceTables::addSkinInfo(const std::string& name, const SkinInfo& info) {
    m_skinInfoMap.emplace(name, info);
}

void AppearanceTables::loadBoneXML() {
    forEachElement("data/bone/apartInfo.xml", "ApartInfo", [this](const TiXmlElement& element) {
        BoneInfo info;
        info.ApartType = getStringValue(&element, "ApartType", "");
        info.JobType = getStringValue(&element, "JobType", "");
        // Bones keep the order of the file, and children of other names are skipped.
        forEachChild(&element, "BoneInfo", [&](const TiXmlElement& bone) {
            info.bones.push_back(getStringValue(&bone, "Name", ""));
        });
        addBoneInfo(getStringValue(&element, "Name", ""), info);
    });
}

void AppearanceTables::addBoneInfo(const std::string& name, const BoneInfo& info) {
    m_boneInfoMap.emplace(name, info);
}

void AppearanceTables::loadHeadIconVec() {
    // The returned vector lives until the loop ends and nobody else holds it, so its strings can
    // be moved out.
    for (std::string& icon : readLineList("data/other/headIconList", LineEdges::trimmed))
        m_headIconVec.push_back(std::move(icon));
}

}  // namespace Orvanta
