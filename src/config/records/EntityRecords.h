#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "config/GameTypes.h"

namespace Orvanta {

// One step of the mouth that talks.
struct MouthTalkParam {
    int idx = 0;
    float time = 0;
};

// How an entity moves, and the armature's movement for each of its actions.
struct EntityActionInfo {
    std::string dashType;
    int disappearType = 1;
    float dieDisappearTime = 0;
    float dashVelocityX = 0;
    float dashDis = 0;
    float rebornCastSkillTime = 0;
    std::string rebornCastSkillId;
    std::string useItemCastSkillId;
    int breakFrameIdx = 0;
    bool canChangeFaceDir = true;
    bool hideShadow = false;
    std::string idle;
    std::string run;
    std::string walk;
    std::string beBreak;
    std::string death;
    std::string jumpStart;
    std::string jumpUp;
    std::string jumpDown;
    std::string dashStart;
    std::string dashLoop;
    std::string dashEnd;
    std::string dashBack;
    std::string breakFloatStart;
    std::string breakFloating;
    std::string standUp;
    std::string backStart;
    std::string backing;
    std::string backEnd;
    std::string backFrontStart;
    std::string backFronting;
    std::string backFrontEnd;
};

// What an entity looks like and how it is described.
struct EntityBaseVisualInfo {
    std::string Title;
    std::string Nickname;
    std::string Intro;
    std::string Desc;
    std::string SpecialDesc;
    float ScaleX = 1;
    float ScaleY = 1;
    std::string SourceFile;
    std::string HeadIcon;
    // Read in step: each part with its skin.
    std::vector<std::string> ApartList;
    std::vector<std::string> SkinList;
    std::vector<std::string> EquipList;
    std::vector<CharacterEquipType> equipTypes;
    // Where a piece of EquipList is worn: as the list above says, else in the slot of its own number.
    CharacterEquipType getEquipSlot(std::size_t piece) const {
        return piece < equipTypes.size() ? equipTypes[piece] : static_cast<CharacterEquipType>(piece);
    }
    std::string mouthBoneName;
    std::vector<MouthTalkParam> mouthTalks;
    std::vector<std::string> mainBones;
    EntityActionInfo actions;
    float flyHeight = 0;
    int Rarity = 0;
    float perHpOne = 0;
};

// Points dropped on an event, with their probability.
struct EntEpDrop {
    float genEp = 0;
    float prob = 0;
};

// The drop table of an NPC for a range of levels.
struct EntObjDrop {
    int LowLevel = 0;
    int HighLevel = 0;
    int DropTable = 0;
};

// What characters and NPCs share.
struct BaseEntityInfo {
    std::string Id;
    std::string EntityType;
    std::string EntitySex;
    // At level 1; each further level adds the "Add" value.
    int Hp = 100;
    int Attack = 0;
    int Defence = 0;
    int Skill = 0;
    int HpAdd = 0;
    int AttackAdd = 0;
    int DefenceAdd = 0;
    int SkillAdd = 0;
    int SeekRange = 0;
    int MoveSpeed = 0;
    int JumpHeight = 0;
    float AttackSpeed = 0;
    std::vector<std::string> swapEquipSkillList;
    std::vector<std::string> SkillList;
    // The collision box and its offset.
    float width = 0;
    float height = 0;
    float dx = 0;
    float dy = 0;
    bool isCanbeTouch = false;
    bool isCanbeThrough = true;
    float breakResistVal = 0;
    float breakFloatResistVal = 0;
    float breakBackResistVal = 0;
    float breakDownResistVal = 0;
    float palsyResistVal = 0;
    float inFireResistVal = 0;
    float freezeResistVal = 0;
    float poisonResistVal = 0;
    std::unordered_map<std::string, float> boneZorders;
    std::vector<EntObjDrop> drops;
    bool isChange = false;
    std::string eyeDir;
    std::string mouthDir;
    std::vector<EntEpDrop> BeHitGenEp;
    std::vector<EntEpDrop> OnDieGenEp;

    EntityBaseVisualInfo visual;
    std::string ArmaturePath;
    std::string dieSound;
    std::string rebornSound;
    bool isForgeMan = false;
};

struct BurstSkillInfo {
    std::string SkillId;
    float cameraInDelayTime = 0;
    float cameraInPauseTime = 0;
    float bgShowDelayTime = 0;
    float bgExistTime = 0;
    float pauseTime = 0;
    float scale = 0;
    float enterScaleTime = 0;
    float exitScaleTime = 0;
    int burstSkillMode = 0;
    std::string prepareActName;
    std::string soundFileName;
    std::string chooseTargetVisualEffId;
};

// A character that the player can own.
struct CharacterEntInfo : BaseEntityInfo {
    JobType CharacterType = JobType::Sword;
    BurstSkillInfo burst;
    bool isNpcControl = false;
    int dyingBuffId = -1;
    int starHpAdd = 0;
    int starAttackAdd = 0;
    int starDefenceAdd = 0;
    int starSkillAdd = 0;
    int BaseStarLevel = 1;
    int advanceLv = 0;
    float personalRarityRatio = 0;
    std::string aiDataId;
};

struct ObjTimerParam {
    float interval = 0;
    float delay = 0;
    int repeatTimes = -1;
    int type = -1;
};

struct TrapInfo {
    int trapType = 0;
    bool isCanbeThrough = true;
    bool isCanbeAttack = false;
    std::vector<ObjTimerParam> timers;
    bool isInitEnable = true;
    bool isInitOpen = false;
    bool isAutoMove = false;
    float moveSpeed = 0;
    int touchEventType = -1;
    std::string diedSkillId;
    std::string skillId;
    int buffId = 0;
    std::string openAct;
    std::string closeAct;
    std::string openIdle;
    std::string closeIdle;
    float effectRangeWidth = 0;
    float effectRangeHeight = 0;
    bool isEffectWorld = false;
    bool isDirectDamange = false;
    float damageInterval = 0;
    float touchCDTime = 0;
};

// Something that an NPC can summon.
struct EntSummonObjInfo {
    std::string id;
    float prob = 0;
    std::string AIDataId;
    std::string AIScriptName;
    int CampID = 0;
    float desVal = 0;
    float scale = 0;
    int level = 0;
};

// Everything in a battle that no player owns: monsters, bosses, story figures, traps, summoned things.
struct NPCEntInfo : BaseEntityInfo {
    // A source file marks an NPC with a mount.
    std::string MountArmaturePath;
    std::vector<std::string> MountApartList;
    std::vector<std::string> MountSkinList;
    std::string MountSourceFile;
    bool hasTrap = false;
    TrapInfo trap;
    bool isBaseCharSrc = false;
    std::vector<EntSummonObjInfo> summonObjs;
    float desPosDx = 0;
    float PTAvg = 0;
    float PTVal = 0;
    std::string actName;
    int maxExistObjNum = 0;
    int totalObjNum = 0;
};

}  // namespace Orvanta
