#pragma once

#include <memory>
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace Orvanta {

class VisualEffectRender;
struct VisualEffectPosDesc;

// A flash, spark or glow: waits for its delay, shows for its time, and ends.
class VisualEffect : public Ref {
public:
    VisualEffect(const VisualEffectPosDesc& posDesc, std::unique_ptr<VisualEffectRender> render);
    ~VisualEffect() override;

    void update(float dt);
    void pause();
    void resume();
    virtual void showEffect();
    // Takes it off the screen; its manager drops it at the next update.
    void end();

    void setPosition(const Vec2& position);
    void setGlobalZOrder(float order);

    const VisualEffectPosDesc& getPosDesc() const { return m_posDesc; }
    bool getIsShown() const { return m_isShown; }
    bool getIsEnd() const { return m_isEnd; }

protected:
    virtual void _update(float /*dt*/) {}
    VisualEffectRender& render() const { return *m_render; }

private:
    const VisualEffectPosDesc& m_posDesc;
    std::unique_ptr<VisualEffectRender> m_render;
    float m_existTimer = 0;
    float m_delayTimer = 0;
    bool m_isEnd = false;
    bool m_isShown = false;
    bool m_isPaused = false;
};

}  // namespace Orvanta
