#pragma once

#include "engine/ui/Widget.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class OperateLayer;
class ProgressActionStrip;

// The bar of the fighter's energy, and the button of the burst, which opens when the bar is full.
class BurstGauge {
public:
    static constexpr float kFull = 100;

    BurstGauge(OperateLayer& layer, const ControlsLayout& layout);

    void showSkillOf(const EntityObject& fighter);
    void _updateSpBar(const EntityObject& fighter);

private:
    void open();
    void close();
    void onTouch(Widget::TouchEventType type);
    void cast(EntityObject& fighter);

    OperateLayer& m_layer;
    // Both null until the burst is unlocked.
    ProgressActionStrip* m_spBar = nullptr;
    Node* m_fullGlow = nullptr;
    Node* m_burstNode;
    Armature* m_burstArmature;
    Node* m_burstParticle;
    bool m_isBurstReady = false;
};

}  // namespace Orvanta
