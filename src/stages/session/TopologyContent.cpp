/*
 * Builds a stage's diagram out of node descriptions, then marks it from the stage's configuration
 * and the running battle. insertNode keeps each room in m_rooms under its id, and later calls find
 * rooms through that map, so nodes have to be inserted before anything is marked. updateDoorState
 * decides which rooms show, while updateMapState frames the player's room and passes hints on to
 * the rooms.
 */
#include "stages/session/TopologyContent.h"

#include "battle/world/files/StageInfo.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "record/StageRecordManager.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/DoorTopologyNode.h"

namespace Orvanta {

namespace {

enum NodeType { kRoom = 0, kOneWayDoor = 1, kTwoWayDoor = 2 };

}  // namespace

bool TopologyContent::init() {
    setContentSize({1000, 1000});
    return true;
}

void TopologyContent::insertNode(const TopologyNodeParam& param) {
    // Doors become children and nothing more; rooms also go into the map, as later calls must find
    // them by id. An unknown type adds nothing.
    if (param.type == kOneWayDoor || param.type == kTwoWayDoor) {
        addChild(DoorTopologyNode::create(param));
    } else if (param.type == kRoom) {
        StageTopologyNode* room = StageTopologyNode::create(param);
        addChild(room);
        m_rooms.insert(param.id, room);
    }
}

void TopologyContent::setCurrentNode(const std::string& mapId) {
    for (const auto& [id, room] : m_rooms) room->setChoose(id == mapId);
}

void TopologyContent::setNodeTopologyHintType(const std::string& mapId, TopologyHintType type) {
    if (StageTopologyNode* room = getRoom(mapId)) room->setTopologyHintType(type);
}

void TopologyContent::updateDoorState() {
    // Showing every room first lets a repeated call start afresh. Without stage info they all stay
    // visible.
    for (const auto& [id, room] : m_rooms) room->setVisible(true);
    const StageInfo* stage = findStageInfo();
    if (!stage) return;
    for (const auto& [name, door] : stage->door) {
        StageTopologyNode* behind = getRoom(door.toMapId);
        // One such door is enough to hide the room, even when another door leads there too.
        if (behind && door.isHide && !door.isBidirectional) behind->setVisible(false);
    }
}

void TopologyContent::updateMapState() {
    const StageInfo* stage = findStageInfo();
    GameWorld* here = GameFrame::currentWorld();
    if (!stage || !here) return;
    const StageGlobalInfoManager& session = stageSession();

    setCurrentNode(here->getMapId());
    for (const BossInfo& boss : stage->boss) {
        // A room without a world gets no boss hint, nor does one where no NPC bears the boss's
        // name any more.
        GameWorld* world = here->getMapId() == boss.mapId ? here : session.getWorldByMapId(boss.mapId);
        if (world && world->getNPCByName(boss.bossName))
            setNodeTopologyHintType(boss.mapId, TopologyHintType::Boss);
    }
    for (const auto& [name, door] : stage->door)
        if (door.isHide) setNodeTopologyHintType(door.fromMapId, TopologyHintType::HiddenDoor);
    hintAtTreasures(*stage, session.getStageName());
}

void TopologyContent::hintAtTreasures(const StageInfo& stage, const std::string& stageName) {
    const StageRecordInfo* record = StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageName);
    for (const TreasurePutInfo& treasure : stage.treasure) {
        // Without a record no treasure counts as found, so each one is hinted at.
        const bool isFound = record && std::ranges::count(record->getTreasureIds, treasure.id) > 0;
        if (!isFound) setNodeTopologyHintType(treasure.putMapId, TopologyHintType::Treasure);
    }
}

}  // namespace Orvanta
