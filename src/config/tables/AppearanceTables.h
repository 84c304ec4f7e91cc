#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

// The pictures of a skin and their places on the armature: the lists are in step, an entry for each picture.
struct SkinInfo {
    std::string ApartType;
    std::string JobType;
    bool IsHideHair = false;
    bool IsChangeHair = false;
    std::vector<std::string> Src;
    std::vector<int> Idx;
    std::vector<float> AnchorPointX;
    std::vector<float> AnchorPointY;
    std::vector<float> SkinPositionX;
    std::vector<float> SkinPositionY;
    std::vector<float> SkinScaleX;
    std::vector<float> SkinScaleY;
    std::vector<float> SkinRotation;
    std::vector<float> BonePositionX;
    std::vector<float> BonePositionY;
    std::vector<float> BoneRotation;
    std::vector<int> ZOrder;
    // "onlyBone", "onlySkin", "onlyPic" or "both".
    std::vector<std::string> placement;
    std::vector<int> skinSrcType;
    std::vector<std::string> visualEffect;
};

// The bones of a part of the body.
struct BoneInfo {
    std::vector<std::string> bones;
    std::string ApartType;
    std::string JobType;
};

// Skins, parts of the body, and the pictures to choose a head icon from. The first record of a name stays.
class AppearanceTables {
public:
    void loadSkinXML();
    void addSkinInfo(const std::string& name, const SkinInfo& info);
    void loadBoneXML();
    void addBoneInfo(const std::string& name, const BoneInfo& info);
    void loadHeadIconVec();
    // A player's icon is kept as the position in this list.
    const std::vector<std::string>& getHeadIconVec() const { return m_headIconVec; }

    std::map<std::string, SkinInfo> m_skinInfoMap;
    std::map<std::string, BoneInfo> m_boneInfoMap;
    std::vector<std::string> m_headIconVec;
};

}  // namespace Orvanta
