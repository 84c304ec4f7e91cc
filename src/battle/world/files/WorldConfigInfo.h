#pragma once

#include <list>
#include <map>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/world/files/AddEntityParam.h"
#include "battle/world/files/EnvParam.h"
#include "battle/world/files/FZParam.h"
#include "battle/world/files/LandPoint.h"
#include "battle/world/files/TriggerParam.h"

namespace Orvanta {

// How a layer of scenery scrolls, and after which length it repeats.
struct LayerParam {
    float speedRatio = 0;
    float speedRatioY = 1;
    float length = 0;
};

// The parts of composite scenery objects, by the name of their file.
using CustomParts = std::unordered_map<std::string, std::list<EnvParam>>;

// One map, as its map file, logic file and spawn groups describe it.
struct WorldConfigInfo {
    bool isLoop = false;
    float mapScale = 1;
    float roleScale = 1;
    float baseSkillScale = 1;
    std::map<int, LayerParam> layer;
    std::list<EnvParam> envObj;
    CustomParts customParts;
    std::vector<TriggerParam> trigger;
    std::vector<AddEntityParam> entity;
    // By spawn point.
    std::map<int, std::vector<AddEntityParam>> spawnGroup;
    std::string worldTriggerFile;
    std::vector<LandPoint> road;
    int roadOffSet = 0;
    // NPCs and armature files to load although nothing on the map names them.
    std::set<std::string> entities;
    std::set<std::string> configFiles;
    std::vector<FZParam> fz;
    std::vector<std::string> randWeatherSet;
    std::vector<std::string> randWeatherNightSet;
    std::vector<std::string> randDayAndNightSet;
};

}  // namespace Orvanta
