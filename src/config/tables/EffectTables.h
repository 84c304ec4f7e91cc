#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

namespace Orvanta {

// Where an effect shows and for how long.
struct VisualEffectPosDesc {
    std::string Name;
    // "Bone", "World_bySkill", "World_byOnceSkill", "World_byEntity", "Entity" or "HitEntity".
    std::string PositionType;
    std::string ParentBoneName;
    float DelayTime = 0;
    float ExistTime = 0;
    float AnchorX = 0;
    float AnchorY = 0;
    float OffsetX = 0;
    float OffsetY = 0;
    float ScaleX = 0;
    float ScaleY = 0;
    float Rotation = 0;
    // The key of its source.
    std::string SrcID;
    int relativeZOrder = 0;
    bool autoScaleX = false;
    bool autoScaleY = false;
    bool isAutoScaleScaleByEntity = true;
    bool isAutoScaleOffsetByEntity = true;
    bool isGroundEffect = false;
};

// What an effect is made of.
struct VisualEffectSrcDesc {
    std::string name;
    // "particle", "pu", "sprite", "armature" or "spriteAnimate".
    std::string type;
    std::vector<std::string> filename;
    std::string renderImg;
    std::string inActName;
    std::string outActName;
    std::string action;
    std::string armaturePath;
    std::string plistPath;
    char particalPosType = 0;
    bool isLoop = false;
    float interval = 0;
    float var = 0;
    float defaultX = 1;
    float defaultY = 1;
};

struct EffectProperty {
    int type = 2;
    float value = 2;
    std::string strVal;
};

// A buff or debuff that skills and items can apply.
struct SkillEffectInfo {
    int type = -1;
    std::string className;
    int id = -1;
    std::unordered_map<std::string, EffectProperty> params;
    int group = 3;
    std::string desc;
    std::string equip_desc;
    std::string linepr;
    std::string bodyar;
    std::string bodypr;
    float effDx = 0;
    float effDy = 0;
    bool isNotClearOnDie = false;
};

struct FrameBoneInfo {
    bool isOut = false;
    // Shows the bone with all that hangs on it.
    bool isRecursion = false;
};

// How an armature shows in a head frame.
struct AnimationFrameInfo {
    std::string typeName;
    std::string src;
    std::string clip;
    std::string initAct;
    float posX = 0;
    float posY = 0;
    float scaleX = 1;
    float scaleY = 1;
    std::unordered_map<std::string, FrameBoneInfo> bones;
};

struct AnimationHeadInfo {
    std::string animation;
    std::unordered_map<std::string, AnimationFrameInfo> frames;
};

// How effects look and what they do.
class EffectTables {
public:
    // Empties both tables first. An empty name loads the game's two files.
    void loadVisualEffectDesc(const std::string& fileName);
    // Adds to both tables; the first description of a name stays.
    void loadVisualEffectByFileName(const char* path);
    void loadEquipVisualEffectIds();
    void loadSkillEffectInfo();
    void loadAnimationHeadIconInfo();

    std::map<std::string, VisualEffectPosDesc> m_visualEffectPosDescMap;
    std::map<std::string, VisualEffectSrcDesc> m_visualEffectSrcDescMap;
    std::unordered_map<std::string, std::vector<std::string>> m_equipVisualEffectIdMap;
    std::map<int, SkillEffectInfo> m_skillEffectInfoMap;
    std::unordered_map<std::string, AnimationHeadInfo> m_animationHeadInfoMap;
};

}  // namespace Orvanta
