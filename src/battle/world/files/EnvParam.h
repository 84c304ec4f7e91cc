#pragma once

#include <string>
#include <unordered_map>
#include <vector>

namespace Orvanta {

struct WorldConfigInfo;

// One object of the scenery.
struct EnvParam {
    // 0 sprite, 1 armature, 2 particle system, 3 made of parts.
    int type = -1;
    float posX = 0;
    float posY = 0;
    float scaleX = 1;
    float scaleY = 1;
    float rotate = 0;
    int width = 0;
    int height = 0;
    float skewX = 0;
    float skewY = 0;
    float sceneMoveSpeedX = -1;
    float sceneMoveSpeedY = -1;
    float speed = 0;
    float speedVar = 0;
    float posVarX = 0;
    float posVarY = 0;
    float interval = 0;
    float intervalVar = 0;
    float anchorX = 0.5f;
    float anchorY = 0.5f;
    int layerTag = 30;
    int zOrder = -600;
    std::string logicName;
    std::string fileName;
    std::string specialParam1;
    std::string respondParam;
    std::string armatureConfigFile;
    std::vector<std::string> randomArs;
    bool isUseScript = false;
    std::string scriptFile;
    bool isCanbeTouch = false;
    bool isCanbeHit = false;
    bool isCanbeCrashed = false;
    bool isCanbeThrough = true;
    std::unordered_map<std::string, EnvParam> childParams;
    // The map that the object stands on, set when it enters the world.
    const WorldConfigInfo* worldConfigInfo = nullptr;
    int moveType = 0;
    float triggerStartX = 0;
    float triggerEndX = 0;
    float idleTime = 0;
    float idleTimeVar = 0;
    float touchBoxX = 0;
    float touchBoxY = 0;
    float touchBoxWidth = 0;
    float touchBoxHeight = 0;
};

}  // namespace Orvanta
