#pragma once

#include <optional>
#include <string>

#include "engine/scene/Layer.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

struct TopologyNodeParam;

// What waits in a room, the most important first.
enum class TopologyHintType : int { Boss = 0, HiddenDoor = 1, Treasure = 2 };

// A room on the diagram of a stage.
class StageTopologyNode : public Layer {
public:
    static StageTopologyNode* create(const TopologyNodeParam& param) {
        return createObject<StageTopologyNode>(param);
    }
    using Layer::init;
    bool init(const TopologyNodeParam& param);

    const std::string& getMapId() const { return m_mapId; }
    void setMapId(const std::string& mapId) { m_mapId = mapId; }
    // The player's room has a blinking frame.
    void setChoose(bool isChosen);
    // A more important hint stays.
    void setTopologyHintType(TopologyHintType type);
    std::optional<TopologyHintType> getHint() const { return m_hint; }

private:
    Sprite* addPicture(const std::string& name, const TopologyNodeParam& param);

    Sprite* m_chooseBox = nullptr;
    // By the type of hint.
    std::array<Sprite*, 3> m_icons{};
    std::optional<TopologyHintType> m_hint;
    std::string m_mapId;
};

}  // namespace Orvanta
