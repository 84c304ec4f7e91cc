#include "stages/session/StageRooms.h"

#include "battle/world/files/StageInfo.h"
#include "battle/world/model/GameWorld.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Random.h"
#include "stages/session/TopologyContent.h"

namespace Orvanta {

namespace {

StageRooms::File chooseFile(const StageInfo& stage, const std::string& mapId, std::string MapMapping::*kind) {
    const MapMapping* map = findRecord(stage.mapMapping, mapId);
    if (!map) {
        LogError("the stage has no map", mapId.c_str());
        return {};
    }
    if (!map->useRandomMap) return {map->*kind};
    const std::vector<std::string> names = splitToStringVector(map->*kind, ",");
    if (names.empty()) return {};
    const int drawn = Random::between(0, static_cast<int>(names.size()) - 1);
    return {"data/map/" + names[drawn] + ".xml", drawn};
}

DoorInfo wayThere(const StageInOutDesc& door) {
    return {.name = door.name,
            .isHide = door.isHide,
            .posX = door.fromPosX,
            .posY = door.fromPosY,
            .rotate = door.fromRotate,
            .targetMapId = door.toMapId,
            .targetPosX = door.toPosX,
            .src = door.fromSrc,
            .isLeftRight = door.fromIsLeftRight};
}

DoorInfo wayBack(const StageInOutDesc& door) {
    return {.name = door.name,
            .isHide = door.isHide,
            .posX = door.toPosX,
            .posY = door.toPosY,
            .rotate = door.toRotate,
            .targetMapId = door.fromMapId,
            .targetPosX = door.fromPosX,
            .src = door.toSrc,
            .isLeftRight = door.toIsLeftRight};
}

}  // namespace

StageRooms::StageRooms() = default;
StageRooms::~StageRooms() = default;

StageRooms::File StageRooms::chooseMapFile(const StageInfo& stage, const std::string& mapId) {
    return chooseFile(stage, mapId, &MapMapping::mapFile);
}

StageRooms::File StageRooms::chooseLogicFile(const StageInfo& stage, const std::string& mapId) {
    return chooseFile(stage, mapId, &MapMapping::logicFile);
}

std::vector<DoorInfo> StageRooms::findDoors(const StageInfo& stage, const std::string& mapId) {
    std::vector<DoorInfo> doors;
    for (const auto& [name, door] : stage.door) {
        if (door.fromMapId == mapId) {
            doors.push_back(wayThere(door));
        } else if (door.toMapId == mapId && door.isBidirectional) {
            doors.push_back(wayBack(door));
        }
    }
    return doors;
}

void StageRooms::keep(GameWorld* world) {
    m_worlds.insert(world->getMapId(), world);
}

GameWorld* StageRooms::find(const std::string& mapId) const {
    return m_worlds.at(mapId);
}

void StageRooms::drawDiagram(const StageInfo& stage) {
    m_diagram = TopologyContent::create();
    for (const TopologyNodeParam& node : stage.topology) m_diagram->insertNode(node);
    m_diagram->updateDoorState();
}

void StageRooms::clear() {
    m_worlds.clear();
    m_diagram = nullptr;
}

}  // namespace Orvanta
