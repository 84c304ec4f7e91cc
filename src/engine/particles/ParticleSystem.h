#pragma once

#include <memory>
#include <string>

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

// Emits particles from creation on, as a property list describes. Steps on stage, also while hidden.
class ParticleSystem : public Node {
public:
    // The numbers are data.
    enum class PositionType { free = 0, relative = 1, grouped = 2 };

    // A missing file gives an inert system and a log line, never null.
    static ParticleSystem* create(const std::string& file);
    ParticleSystem();
    ~ParticleSystem() override;
    using Node::init;
    virtual bool init(const std::string& file);

    void setPositionType(PositionType type);
    PositionType getPositionType() const;
    // Seconds; -1 is endless.
    void setDuration(float seconds);
    float getDuration() const;
    void setTexture(Texture* texture);
    void setBlend(Blend blend);
    // Drops living particles and emits again.
    void restart();
    // Ends emission only.
    void stop();
    bool isActive() const;
    std::size_t getParticleCount() const;
    void setRemoveWhenFinished(bool remove);

    // The engine's clock; multiplied by the own update time scale.
    virtual void step(float dt);
    void onEnter() override;
    void onExit() override;
    void draw(Renderer& renderer) override;

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
