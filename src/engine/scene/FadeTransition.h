#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Scene.h"

namespace engine {

class ColorLayer;

// Given to `replaceScene`: the last picture darkens under a cover, then the new scene clears. The incoming
// scene runs from the first moment; no touch is delivered until the end.
class FadeTransition : public Scene {
public:
    // Null without a scene.
    static FadeTransition* create(float duration, Scene* scene, const Color3B& color = Color3B(0, 0, 0));
    using Node::init;
    virtual bool init(float duration, Scene* scene, const Color3B& color);

    Scene* getIncomingScene() const { return m_incoming; }
    // True while the old picture still shows.
    bool isFirstHalf() const { return m_elapsed < m_duration / 2; }
    bool isDone() const { return m_elapsed >= m_duration; }
    // The colour that lies over the whole picture now.
    Color4B getCover() const;
    // Moves the cover; the director calls it once a turn.
    void advance(float dt);

private:
    RefPtr<Scene> m_incoming;
    ColorLayer* m_cover = nullptr;
    float m_duration = 0;
    float m_elapsed = 0;
};

}  // namespace engine
