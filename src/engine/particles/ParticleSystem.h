#pragma once

#include <string>
#include <vector>

#include "engine/particles/ParticleSettings.h"
#include "engine/render/GLProgramState.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

// Emits particles from creation on, as a property list describes. Steps on stage, also while hidden.
class ParticleSystem : public Node {
public:
    // The numbers are data.
    enum class PositionType { free = 0, relative = 1, grouped = 2 };

    // A missing file gives an inert system and a log line, never null.
    static ParticleSystem* create(const std::string& file);
    using Node::init;
    virtual bool init(const std::string& file);

    void setPositionType(PositionType type) { m_positionType = type; }
    // Seconds; -1 is endless.
    void setDuration(float seconds) { m_settings.duration = seconds; }
    float getDuration() const { return m_settings.duration; }
    void setTexture(Texture* texture) { m_material.texture = texture; }
    void setBlend(Blend blend) { m_material.blend = blend; }
    // Drops living particles and emits again.
    void restart();
    // Ends emission only.
    void stop() { m_active = false; }
    bool isActive() const { return m_active; }
    std::size_t getParticleCount() const { return m_particles.size(); }
    // Off by default: a finished system can be started again.
    void setRemoveWhenFinished(bool remove) { m_removeWhenFinished = remove; }

    // The engine's clock; multiplied by the own update time scale.
    void step(float dt);
    void onEnter() override;
    void onExit() override;
    void draw(Renderer& renderer) override;

private:
    // Place and speed count in the space that the position type names.
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        float age;
        float life;
    };

    AffineTransform toParticleSpace() const;
    void emit(float dt);
    void emitOne(const AffineTransform& toSpace);
    void move(float dt);
    void addQuad(const Particle& particle, const AffineTransform& toNode);

    ParticleSettings m_settings;
    Material m_material;
    PositionType m_positionType = PositionType::free;
    std::vector<Particle> m_particles;
    std::vector<Vertex> m_vertices;
    float m_elapsed = 0;
    float m_due = 0;  // particles to emit, with the fraction left over
    bool m_active = true;
    bool m_removeWhenFinished = false;
};

}  // namespace engine
