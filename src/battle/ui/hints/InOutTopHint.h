#pragma once

#include "engine/scene/Layer.h"
#include "record/types/Property.h"

namespace Orvanta {

// The entrance button above the player at a door: a touch leads into the next map.
class InOutTopHint : public Layer {
public:
    static InOutTopHint* create() { return createObject<InOutTopHint>(); }
    bool init() override;
    bool onTouchBegan(Touch* touch, Event* event) override;

    PROPERTY(std::string, MapId, "")
    // Where the player arrives there.
    PROPERTY(float, HeroPosX, 0)
    // The door's own picture; it turns dark once it is used.
    PROPERTY(RefPtr<Layer>, Hint, nullptr)

private:
    Node* m_sprite = nullptr;
};

}  // namespace Orvanta
