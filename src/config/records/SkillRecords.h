#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// Where a skill object hits.
struct CollisionInfo {
    std::string hasCollision;
    std::string posType;
    std::string target;
    std::string boxType;
    float anchorX = 0;
    float anchorY = 0;
    float width = 0;
    float height = 0;
    float posX = 0;
    float posY = 0;
};

// What a skill object sends out.
struct SendObjInfo {
    std::string hasSendObj;
    std::string sendType;
    std::string sendObjSrc;
    std::string sendObjSrcType;
    float offsetX = 0;
    float offsetY = 0;
    float anchorX = 0;
    float anchorY = 0;
    bool isAutoScaleScaleByEntity = false;
    bool isAutoScaleOffsetByEntity = false;
};

// What a skill object checks and how it flies.
struct CheckType {
    std::string type;
    std::string damageType;
    int hitEffType = 0;
    float interval = 0;
    float delayTime = 0;
    CollisionInfo collision;
    SendObjInfo sendObj;
    std::string pathType;
    std::string groundType;
    float speedX = 0;
    float speedY = 0;
    float wx = 0;
    float wy = 0;
    float flyTime = 0;
    float rotate = 0;
    float speed = 0;
    bool isCanTriggerBuff = true;
};

// What a skill object does to what it hits. Each type reads its own members, the others stay empty.
struct Respond {
    std::string type;
    std::string shakeWhen;
    std::string scaleWhen;

    // "decreaseHP"
    int paramType = 0;
    int value = 0;
    float fixFactor = 0;
    float balanceFactor = 0;
    float criRate = 0;
    float criFactor = 0;

    // Of all that last: "shake", the slow motions, "involveMove" and "removeSelf".
    float time = 0;
    float amplitudeX = 0;
    float amplitudeY = 0;
    float speed = 0;
    float scale = 0;
    float x = 0;
    float y = 0;

    // "break"
    float breakProbability = 0;
    float knockBackProbability = 0;
    float knockFlyProbability = 0;
    float nothingProbability = 0;
    float knockBackDis = 0;
    float knockFlyHeight = 0;
    float knockFlyVelocityX = 0;
    float inBreakTime = 0;
    float actionPriorityVal = 0;
    bool isIgnoreResist = false;

    std::string summon;
    int maxNum = 0;
    std::vector<int> buffIds;
    // One for each buff, then the probability of none.
    std::vector<float> buffProbs;

    // The rest is of types that no battle acts on. The amount is the value of "increaseHP" and "blink".
    float amount = 0;
    int scriptParam = 0;
    int triggerTime = 0;
    float width = 0;
    float height = 0;
    std::string shape;
    std::string AIID;
    float hp = 0;
    int level = 0;
    int dropId = 0;
    std::string grab;
    float scaleX = 0;
    float scaleY = 0;
    float anchorX = 0;
    float anchorY = 0;
    float offsetX = 0;
    float offsetY = 0;
    float rotate = 0;
    int maxGrabCount = 0;
};

// A shared skill object that another one spawns.
struct ChildObjDesc {
    std::string type;
    float createTime = 0;
    std::string objName;
};

// One moving, hitting or spawning piece of a skill.
struct SkillObjInfo {
    std::string name;
    std::string type;
    // The objects that an object of a list type picks from.
    std::vector<std::string> skillLists;
    float segBeforeDelay = 0;
    float segEndDelay = 0;
    bool isCanThrough = false;
    bool isFixGround = false;
    std::string endType;
    bool isEndReverse = false;
    bool isUpdateToAniPos = true;
    std::string respondType;

    struct StartAction {
        std::string name;
        bool isLoop = false;
        float withDarkFrameTime = 0;
        float darkFrameOpa = 0;
        float totalTime = 0;
        float castTriggerTime = 0;
        std::vector<float> moveTriggerStartTime;
        std::vector<float> moveTriggerEndTime;
        std::vector<float> inActMoveDis;
    } startAction;

    struct CastAction {
        std::string name;
        std::string isLoop;
    } castAction;

    CheckType check;
    std::vector<Respond> responds;
    std::vector<ChildObjDesc> children;
    std::string playEffect;
    std::string flyEffect;
    std::string hitGroundEffect;
    std::string hitEntityEffect;
    std::vector<std::string> playSound;
    std::string flySound;
    std::string hitGroundSound;
    std::string hitEntitySound;
    bool isAutoScaleStartPosByEntity = false;
    bool isAutoScaleHitBoxByEnitity = false;
    bool isRandomSpeed = false;
    std::string entityType;
    bool isFreeObj = false;
    bool isChangeDirWithEnt = true;
    float actEndTime = -1;
    std::vector<float> detectBreakStartTimes;
    std::vector<float> detectBreakEndTimes;
    // The skill that holds the object; empty for a shared one.
    std::string ownerSkillName;
};

// One skill with the objects that it fires.
struct SkillCompositeInfo {
    std::string SkillName;
    std::string title;
    int levelUpCost = 0;
    int levelUpCostType = 1;
    int unlockLevel = 0;
    std::string triggerType;
    std::string isCanBreak;
    int breakPower = 1;
    float probability = 1;
    float cdTime = 0;
    float attackRange = 100;
    float minAttackRange = 0;
    bool isDash = false;
    bool autoCombo = true;
    bool isCanMove = false;
    int skillPerLevAdd = 0;
    std::string skillType;
    std::string description;
    std::string iconFileName;
    float visualDamageFactor = 100;
    std::string bgm;
    float bgmTime = 0;
    std::vector<SkillObjInfo> skillObjs;
    std::vector<std::string> skillTalkStrs;
    std::vector<float> skillTalkProbs;
    // The buffs of all its objects.
    std::vector<int> buffIds;
};

}  // namespace Orvanta
