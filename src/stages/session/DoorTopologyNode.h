#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

struct TopologyNodeParam;

// A door on the diagram of a stage: an arrow with one head or two.
class DoorTopologyNode : public Layer {
public:
    static DoorTopologyNode* create(const TopologyNodeParam& param) {
        return createObject<DoorTopologyNode>(param);
    }
    using Layer::init;
    bool init(const TopologyNodeParam& param);
};

}  // namespace Orvanta
