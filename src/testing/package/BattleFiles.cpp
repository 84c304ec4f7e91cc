// Stages, maps, logic files, spawn groups and weathers: whatever they name must exist.
#include <filesystem>

#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/files/WorldIO.h"
#include "battle/world/model/scenery/EnvObjectTypes.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/WeatherConfigManager.h"
#include "battle/world/script/WinFailedChecker.h"
#include "config/ConfigDataManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "stages/chapters/StageSpot.h"
#include "testing/package/PackageCheck.h"
#include "testing/package/StoryReferences.h"
#include "testing/package/TableCells.h"

using namespace Orvanta;

namespace {

ConfigDataManager& tables() {
    return *ConfigDataManager::getInstance();
}

void expect(bool exists, const std::string& kind, const std::string& name) {
    if (!exists) log("no such " + kind + ": " + name);
}

void expectFile(const std::string& file) {
    expect(file.empty() || isPackageFile(file), "file", file);
}

void expectSound(const std::string& name) {
    expect(name.empty() || isPackageFile(fullFileOfSoundEffect(name, false)), "sound", name);
}

void expectNpc(const std::string& id) {
    expect(tables().getNPCEntInfoById(id), "NPC", id);
}

void expectArmature(const std::string& file, const std::string& name) {
    if (!file.empty()) ArmatureDataManager::instance().addFile(file);
    expect(ArmatureDataManager::instance().getData(name) != nullptr, "armature", name);
}

void expectLayer(int tag) {
    expect(GameWorldRender::create()->getLayer(tag), "layer", std::to_string(tag));
}

void checkScenery(const EnvParam& object) {
    const auto type = static_cast<EnvObjectTypes>(object.type);
    if (object.type < 0 || type > EnvObjectTypes::Custom)
        log("no such kind of scenery: " + std::to_string(object.type));
    else if (type == EnvObjectTypes::Armature)
        expectArmature(object.armatureConfigFile, object.fileName);
    else if (object.fileName.empty())
        log(object.logicName + " has no file, or is a part of itself");
    else
        expectFile(object.fileName);

    if (type == EnvObjectTypes::Sprite) expectFile(object.respondParam);
    if (object.isUseScript)
        expectFile(object.scriptFile);
    else if (!object.scriptFile.empty())
        expect(tables().getDropTableByID(std::atoi(object.scriptFile.c_str())), "drop table",
               object.scriptFile);
}

void checkEntities(const std::vector<AddEntityParam>& entities) {
    for (const AddEntityParam& entity : entities) {
        expectNpc(entity.id);
        expectFile(entity.scriptName);
    }
}

void checkRoad(const WorldConfigInfo& map) {
    if (!std::ranges::is_sorted(map.road, {}, &LandPoint::x)) log("the road doesn't run from left to right");
    // Half a round to either side of its middle must fill the widest screen, too.
    constexpr int kShortestRing = 2 * 1136;
    if (map.isLoop && (map.road.empty() || map.road.back().x <= kShortestRing)) log("the ring is too short");
}

void checkMap(const std::string& file) {
    WorldConfigInfo map;
    WorldIO::parseWorldConfigInfoFromXMLFile(file, map);
    checkRoad(map);
    for (const EnvParam& object : map.envObj) {
        checkScenery(object);
        expectLayer(object.layerTag);
    }
    for (const auto& [partsFile, parts] : map.customParts) std::ranges::for_each(parts, checkScenery);
    for (const auto* set : {&map.randWeatherSet, &map.randWeatherNightSet, &map.randDayAndNightSet})
        for (const std::string& name : *set)
            expect(WeatherConfigManager::getInstance()->getWeatherParamByName(name), "weather", name);
}

void checkLogic(const std::string& file) {
    WorldConfigInfo logic;
    WorldIO::parseWorldLogicInfoFromXMLFile(file, logic);
    checkEntities(logic.entity);
    expectFile(logic.worldTriggerFile);
    for (const TriggerParam& trigger : logic.trigger) expectFile(trigger.fileName);
    std::ranges::for_each(logic.entities, expectNpc);
    std::ranges::for_each(logic.configFiles, expectFile);
    for (const FZParam& sign : logic.fz) {
        expectArmature(sign.armatureConfigFile, sign.fileName);
        expectLayer(sign.layerTag);
        expect(tables().m_skillEffectInfoMap.contains(sign.buffId), "effect", std::to_string(sign.buffId));
    }
}

void checkGroups(const std::string& file) {
    const std::string name = std::filesystem::path(file).stem();
    if (name == "entityGroup") {
        for (const auto& [id, group] : tables().m_entityParamsMap) checkEntities(group.entities);
        return;
    }
    WorldConfigInfo info;
    WorldIO::parseWorldSpawnGroupXMLFile(name, 0, info);
    if (info.spawnGroup[0].empty()) log("the group has nobody in it");
    checkEntities(info.spawnGroup[0]);
}

// Nobody gets to who stands beyond the end.
void checkPlaces(const MapMapping& map) {
    WorldConfigInfo look, logic;
    WorldIO::parseWorldConfigInfoFromXMLFile(map.mapFile, look);
    WorldIO::parseWorldLogicInfoFromXMLFile(map.logicFile, logic);
    if (look.road.empty()) return;
    for (const AddEntityParam& entity : logic.entity)
        if (entity.posX > look.road.back().x) log(entity.name + " stands beyond the road of " + map.mapFile);
    for (const TriggerParam& trigger : logic.trigger)
        if (trigger.rect.getMinX() > look.road.back().x || trigger.rect.getMaxX() < 0)
            log(trigger.fileName + " waits beyond the road of " + map.mapFile);
}

void checkMapFiles(const MapMapping& map) {
    if (!map.useRandomMap) checkPlaces(map);
    for (const std::string& files : {map.mapFile, map.logicFile}) {
        if (!map.useRandomMap)
            expectFile(files);
        else
            for (const std::string& name : splitToStringVector(files, ","))
                expectFile(getMapCompletePath(name));
    }
}

bool isCondition(int type) {
    return type >= WinFailedChecker::PlayerDied && type <= WinFailedChecker::KillSpawnGroup;
}

// The names and groups of those who stand in its maps from the start.
std::set<std::string> listCast(const StageInfo& stage) {
    std::set<std::string> cast;
    for (const auto& [id, map] : stage.mapMapping) {
        std::vector<std::string> files{map.logicFile};
        if (map.useRandomMap) {
            files = splitToStringVector(map.logicFile, ",");
            for (std::string& file : files) file = getMapCompletePath(file);
        }
        for (const std::string& file : files) {
            WorldConfigInfo logic;
            WorldIO::parseWorldLogicInfoFromXMLFile(file, logic);
            for (const AddEntityParam& entity : logic.entity) cast.insert({entity.name, entity.groupId});
        }
    }
    return cast;
}

void checkCondition(const StageInfo& stage, const WinFailedParam& condition) {
    expect(isCondition(condition.type), "condition", std::to_string(condition.type));
    const bool hasArea =
        condition.type == WinFailedChecker::PlayerPos || condition.type == WinFailedChecker::NPCPos;
    if (hasArea && condition.rect.size.width * condition.rect.size.height <= 0) log("an area has no size");
    if (condition.type == WinFailedChecker::Timer && condition.time <= 0) log("a condition lacks its time");
    const std::set<std::string> cast = listCast(stage);
    if (condition.type == WinFailedChecker::KillSpawnGroup)
        return expect(cast.contains(condition.npcName) || isGroupCalled(condition.npcName), "group",
                      condition.npcName);
    for (const std::string& name : splitToStringVector(condition.npcName, ","))
        expect(cast.contains(name) || isNameCalled(name), "fighter", name);
}

// Only victories by an area, a count or a death need no `winOrFailed`.
bool canWin(const WinFailedParam& condition) {
    static const std::set<int> kEitherWay{WinFailedChecker::NPCDied, WinFailedChecker::NPCPos,
                                          WinFailedChecker::Timer};
    return condition.type != WinFailedChecker::PlayerDied && isCondition(condition.type) &&
           (!kEitherWay.contains(condition.type) || condition.winOrFailed == WinOrFailed::Win);
}

// How many can stand in a stage: those of its maps, and any number of those that come again or by a script.
std::map<std::string, int> countFighters(const StageInfo& stage) {
    constexpr int kAnyNumber = 1000;
    std::map<std::string, int> counts;
    const auto add = [&counts](const std::vector<AddEntityParam>& entities, int each) {
        for (const AddEntityParam& entity : entities) counts[entity.id] += each;
    };
    for (const auto& [id, map] : stage.mapMapping) {
        if (map.useRandomMap) continue;
        WorldConfigInfo logic;
        WorldIO::parseWorldLogicInfoFromXMLFile(map.logicFile, logic);
        const bool isScripted = !logic.worldTriggerFile.empty() || !logic.trigger.empty();
        add(logic.entity, isScripted ? kAnyNumber : 1);
        for (const std::string& id : logic.entities) counts[id] += kAnyNumber;
    }
    for (const SpawnGroupMapping& group : stage.spawnGroupMapping) {
        WorldConfigInfo info;
        WorldIO::parseWorldSpawnGroupXMLFile(group.groupFile, 0, info);
        add(info.spawnGroup[0], kAnyNumber);
    }
    return counts;
}

void checkDeaths(const StageInfo& stage, const WinFailedParam& condition) {
    const int present = countFighters(stage)[condition.npcTypeId];
    if (present < std::max(condition.count, 1))
        log("a victory wants " + std::to_string(condition.count) + " " + condition.npcTypeId + " dead, and " +
            std::to_string(present) + " are there");
}

void expectOnRoad(const StageInfo& stage, const std::string& mapId, float x, const std::string& what) {
    const MapMapping* map = findRecord(stage.mapMapping, mapId);
    if (!map || map->useRandomMap) return;
    WorldConfigInfo look;
    WorldIO::parseWorldConfigInfoFromXMLFile(map->mapFile, look);
    if (!look.road.empty() && (x < 0 || x > look.road.back().x))
        log(what + " beyond the road of " + map->mapFile);
}

// A door whose maps are exchanged leaves one of them out of reach.
void checkWays(const StageInfo& stage) {
    // The tower has none: each floor is a map.
    if (stage.door.empty()) return;
    std::set<std::string> reached{stage.simpleInfo.enterMapId};
    for (std::size_t before = 0; before != reached.size();) {
        before = reached.size();
        for (const auto& [name, door] : stage.door) {
            if (reached.contains(door.fromMapId)) reached.insert(door.toMapId);
            if (door.isBidirectional && reached.contains(door.toMapId)) reached.insert(door.fromMapId);
        }
    }
    for (const auto& [id, map] : stage.mapMapping)
        if (!reached.contains(id)) log("no door leads to map " + id);
}

void checkStage(const std::string& file) {
    StageInfo stage;
    WorldIO::loadStageInfo(file, stage);
    if (stage.name.empty()) return;
    const bool isOnMap = StageInfoConfigManager::getInstance()->findSectionIndexByStageName(stage.name) >= 0;
    if (isOnMap && std::ranges::none_of(stage.winFailed, canWin)) log("nothing wins this stage");
    const auto expectMap = [&](const std::string& id) {
        expect(stage.mapMapping.contains(id), "map id", id);
    };
    expectMap(stage.simpleInfo.enterMapId);
    expectFile(stage.stageScriptFile);
    for (const auto& [id, map] : stage.mapMapping) checkMapFiles(map);
    for (const auto& [name, door] : stage.door) {
        expectMap(door.fromMapId);
        expectMap(door.toMapId);
        expectOnRoad(stage, door.fromMapId, door.fromPosX, "the door " + name + " stands");
        expectOnRoad(stage, door.toMapId, door.toPosX, "the door " + name + " leads");
    }
    checkWays(stage);
    for (const SpawnGroupMapping& group : stage.spawnGroupMapping) {
        expectMap(group.id);
        expectFile(getSpawnGroupCompletePath(group.groupFile));
    }
    for (const TreasurePutInfo& treasure : stage.treasure) {
        expectMap(treasure.putMapId);
        expect(tables().getDropTableByID(treasure.dropId), "drop table", std::to_string(treasure.dropId));
        checkScenery(treasure.envEle);
    }
    for (const WinFailedParam& condition : stage.winFailed) {
        if (!condition.mapId.empty()) expectMap(condition.mapId);
        checkCondition(stage, condition);
        if (condition.type == WinFailedChecker::KillEnemy) checkDeaths(stage, condition);
        if (!condition.mapId.empty())
            expectOnRoad(stage, condition.mapId, condition.rect.getMinX(), "an area lies");
    }
    for (const BossInfo& boss : stage.boss) expectMap(boss.mapId);
    for (const auto& [slot, task] : stage.taskConfig)
        for (const int type : task.randomList)
            expect(stage.totalTask.contains(type), "task in totalTask", std::to_string(type));
    for (const auto& [mapId, hint] : stage.simpleInfo.posHint) expectMap(mapId);
}

// Each stage of a chapter stands on both its maps and has its hard form.
void checkChapters(const std::string& file) {
    StageInfoConfigManager& chapters = *StageInfoConfigManager::getInstance();
    std::set<std::string> reached;
    visitCells(file, [&](const TableCell& cell) {
        if (cell.attribute == "next")
            std::ranges::copy(splitToStringVector(cell.text, ","), std::inserter(reached, reached.end()));
    });
    visitCells(file, [&, maps = std::array<Node*, 2>()](const TableCell& cell) mutable {
        if (cell.attribute != "name") return;
        const auto fault = [&](const std::string& text) {
            log(file + ":" + std::to_string(cell.line) + ": " + text);
        };
        if (cell.element == "info") {
            const std::string map = "UI/StageChoose/" + cell.text;
            maps = {layout_loader::load(map + ".csb"), layout_loader::load(map + "_hard.csb")};
        } else if (cell.element == "stage") {
            if (!isPackageFile("data/stage/" + cell.text + "_Hard.xml"))
                fault("no file data/stage/" + cell.text + "_Hard.xml");
            const SectionInfo* chapter =
                chapters.getSectionInfoBySectionIdx(chapters.findSectionIndexByStageName(cell.text));
            if (chapter && chapter->firstStageName != cell.text && !reached.contains(cell.text))
                fault("no stage leads to " + cell.text);
            for (Node* map : maps) {
                Node* spot = map ? map->getChildByName(cell.text) : nullptr;
                if (!spot || !StageSpot(*spot, "").isComplete())
                    fault(cell.text + " has no place on the map" + (map ? " " + map->getName() : ""));
            }
        }
    });
}

void checkWeathers(const std::string&) {
    for (const auto& [name, weather] : WeatherConfigManager::getInstance()->getWeathers()) {
        expectSound(weather.sound);
        for (const DarkConfig& dark : weather.darks) {
            expectFile(dark.fileName);
            expectLayer(dark.layerTag);
        }
        for (const ParticleConfig& particles : weather.particles) {
            expectFile(particles.fileName);
            expectFile(particles.material);
        }
        std::ranges::for_each(weather.fogInfos, checkScenery);
        if (!weather.flash.enabled) continue;
        expectArmature(weather.flash.fileName, weather.flash.animationName);
        expectSound(weather.flash.thunderSound);
    }
}

const PackageCheck kBattleFiles[] = {
    {"data/stage/*.xml", checkStage},
    {"data/stage/sectionInfo.xml", checkChapters},
    {"data/map/*.xml", checkMap},
    {"data/map/*.xml", checkLogic},
    {"data/entityGroup/*.xml", checkGroups},
    {"data/weather/weatherConfig.xml", checkWeathers},
};

}  // namespace
