#pragma once

#include "engine/scene/Layer.h"
#include "stages/session/DoorInfo.h"

namespace Orvanta {

// The picture that marks a door of the map.
class InOutHintUI : public Layer {
public:
    static InOutHintUI* create(const DoorInfo& door) { return createObject<InOutHintUI>(door); }
    using Layer::init;
    bool init(const DoorInfo& door);

    const DoorInfo& getDoor() const { return m_door; }
    // A hidden door has been unlocked.
    void reveal() {
        m_door.isHide = false;
        setVisible(true);
    }

private:
    DoorInfo m_door;
};

}  // namespace Orvanta
