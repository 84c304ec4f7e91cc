#pragma once

#include "engine/scene/Layer.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

// Darkens the whole window, behind a popup or for an effect.
class DarkMaskLayer : public Layer {
public:
    static DarkMaskLayer* create() { return createObject<DarkMaskLayer>(); }
    bool init() override;

    void setLayerOpacity(int opacity);
    // Fades from one opacity to the other, unless it does so already.
    void setLayerOpacityWithAction(float seconds, int from, int to);
    // Fades out and leaves its parent; false when it has none or is leaving already.
    bool removeWithAction(float seconds);

private:
    Sprite* m_mask = nullptr;
};

}  // namespace Orvanta
