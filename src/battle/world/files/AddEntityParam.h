#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// How an entity enters the battle.
struct EntityEnterWorldParam {
    float startPosX = 0;
    float startPosY = 0;
    float endPosX = 0;
    float endPosY = 0;
    float startScaleX = 1;
    float startScaleY = 1;
    float endScaleX = 1;
    float endScaleY = 1;
    float startOpacity = 0;
    float activatePos = -1;
    float activateTime = 0;
    float prepareActTime = 0;
    float fallDownVelocityY = 0;
    float fallDownGravityRate = 1;
    float shakeTime = 0;
    float shakeSpeed = 0;
    float showDinggeTime = 0;
    bool isShowNotice = false;
    bool isShowDingge = false;
    bool independentShow = true;
    bool canBeBreak = false;
    std::string dinggeSound;
    std::string fallDownIngActName;
    std::string waitActName;
    std::string prepareActName;
    std::string showActName;
    std::string playSound;
    std::string themeSound;
    std::string showDoneMovieFile;
    // -1 at once, 0 on screen, 1 near the player, 2 after a time, 4 in the wave queue, 5 by other code.
    int activateType = -1;
    int appearType = 0;
};

// What the map tells an entity's AI and its drops.
struct EntityMapAIParam {
    bool ignoreSeekRange = false;
    std::vector<std::string> targetTypes;
    std::vector<std::string> targetNames;
    bool haveBati = false;
    bool perHitDrop = false;
    bool isCoinDrop = false;
    float BatiPerHp = 0;
    int BatiPerBeHitTimes = 0;
    float BatiDuration = 0;
    float minLimitHp = 0;
    float sufferHpPerDrop = 0;
    float sufferHpValDrop = 0;
    float dropCD = 0;
    int maxDropTimes = 0;
    std::vector<std::string> BoundarySkillIds;
};

// One entity to spawn.
struct AddEntityParam {
    std::string id;
    std::string name;
    float posX = 0;
    float posY = 0;
    int zOrder = 0;
    float globalDZOrder = 0;
    float scaleX = 1;
    float scaleY = 1;
    int level = -1;
    int campType = 0;
    int dropId = -1;
    std::string AIDataId;
    std::string scriptName;
    bool isCanBeAttack = true;
    bool isCanBeTouch = false;
    bool isSkillThrough = true;
    bool isNoAttackColMove = false;
    float collisionResis = 0.5f;
    bool hasHpStrip = false;
    bool isLimitPos = false;
    bool isLimitDoor = false;
    bool isBoss = false;
    bool isBgNpc = false;
    int faceDir = 0;
    EntityEnterWorldParam enterParam;
    EntityMapAIParam mapAIParam;
    int queueIdx = 0;
    std::string groupId;
};

}  // namespace Orvanta
