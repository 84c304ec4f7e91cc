#include "engine/scene/FadeTransition.h"

#include "engine/scene/ColorLayer.h"

namespace engine {

FadeTransition* FadeTransition::create(float duration, Scene* scene, const Color3B& color) {
    return createObject<FadeTransition>(duration, scene, color);
}

bool FadeTransition::init(float duration, Scene* scene, const Color3B& color) {
    if (!scene) return false;
    m_incoming = scene;
    m_duration = duration;
    m_cover = ColorLayer::create(Color4B(color, 0));
    addChild(m_cover);
    return true;
}

Color4B FadeTransition::getCover() const {
    return Color4B(m_cover->getColor(), m_cover->getOpacity());
}

void FadeTransition::advance(float dt) {
    m_elapsed += dt;
    const float share = m_duration > 0 ? std::min(m_elapsed / m_duration, 1.0f) : 1.0f;
    m_cover->setOpacity(static_cast<int>(255 * (share < 0.5f ? 2 * share : 2 - 2 * share)));
}

}  // namespace engine
