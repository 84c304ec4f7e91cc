#pragma once

#include <string>

#include "engine/base/RefMap.h"
#include "engine/scene/Layer.h"
#include "stages/session/StageTopologyNode.h"

namespace Orvanta {

struct StageInfo;

// The diagram of the session's stage: rooms as points, doors as arrows, and what waits where.
class TopologyContent : public Layer {
public:
    static TopologyContent* create() { return createObject<TopologyContent>(); }
    bool init() override;

    void insertNode(const TopologyNodeParam& param);
    void setCurrentNode(const std::string& mapId);
    void setNodeTopologyHintType(const std::string& mapId, TopologyHintType type);
    // Rooms behind a hidden one-way door are not shown.
    void updateDoorState();
    // The player's room, and the bosses, hidden doors and treasures that are left. Hints are never taken
    // back.
    void updateMapState();

    // Null when the diagram lacks it.
    StageTopologyNode* getRoom(const std::string& mapId) const { return m_rooms.at(mapId); }

private:
    void hintAtTreasures(const StageInfo& stage, const std::string& stageName);

    RefMap<std::string, StageTopologyNode> m_rooms;
};

}  // namespace Orvanta
