#include "engine/particles/ParticleSystem.h"

#include <random>

#include "engine/director/Scheduler.h"
#include "engine/render/TextureCache.h"

namespace engine {
namespace {

constexpr float kDegree = 3.14159265358979f / 180;

// Glitter draws from its own source: how much of it there is must not change the game's chances.
float stray(float value, float by) {
    static std::minstd_rand source;
    return std::uniform_real_distribution<float>(value - std::fabs(by), value + std::fabs(by))(source);
}

// A direction: turned and scaled, not moved.
Vec2 turn(const AffineTransform& t, const Vec2& v) {
    return {t.a * v.x + t.c * v.y, t.b * v.x + t.d * v.y};
}

int mix(int from, int to, float share) {
    return from + static_cast<int>(static_cast<float>(to - from) * share);
}

}  // namespace

ParticleSystem* ParticleSystem::create(const std::string& file) {
    return createObject<ParticleSystem>(file);
}

bool ParticleSystem::init(const std::string& file) {
    m_settings = ParticleSettings::load(file);
    m_particles.reserve(m_settings.max);
    m_material.blend = m_settings.additive ? Blend::additive : Blend::normal;
    if (!m_settings.picture.empty()) setTexture(TextureCache::instance().addImage(m_settings.picture));
    return true;
}

void ParticleSystem::restart() {
    m_particles.clear();
    m_elapsed = m_due = 0;
    m_active = true;
}

void ParticleSystem::onEnter() {
    const bool wasRunning = isRunning();
    Node::onEnter();
    if (isRunning() && !wasRunning) scheduler().addClock([this](float dt) { step(dt); }, *this);
}

void ParticleSystem::onExit() {
    if (isRunning()) scheduler().removeClock(*this);
    Node::onExit();
}

void ParticleSystem::step(float dt) {
    dt *= getUpdateTimeScale();
    move(dt);
    if (m_active) emit(dt);
    if (m_removeWhenFinished && !m_active && m_particles.empty()) removeFromParent();
}

AffineTransform ParticleSystem::toParticleSpace() const {
    switch (m_positionType) {
        case PositionType::free:
            return getNodeToWorldTransform();
        case PositionType::relative:
            return getNodeToParentTransform();
        case PositionType::grouped:
            break;
    }
    return {};
}

void ParticleSystem::emit(float dt) {
    const float duration = m_settings.duration;
    const float emitting = duration < 0 ? dt : std::min(dt, duration - m_elapsed);
    m_elapsed += dt;
    if (duration >= 0 && m_elapsed >= duration) m_active = false;
    m_due += m_settings.rate * std::max(emitting, 0.f);
    const AffineTransform toSpace = toParticleSpace();
    for (; m_due >= 1; --m_due) {
        if (m_particles.size() >= m_settings.max) {
            m_due = 0;
            return;
        }
        emitOne(toSpace);
    }
}

void ParticleSystem::emitOne(const AffineTransform& toSpace) {
    const Vec2 place(stray(0, m_settings.area.x), stray(0, m_settings.area.y));
    const float angle = stray(m_settings.angle, m_settings.angleVar) * kDegree;
    const float speed = stray(m_settings.speed, m_settings.speedVar);
    m_particles.push_back({toSpace.apply(place),
                           turn(toSpace, Vec2(std::cos(angle), std::sin(angle)) * speed), 0,
                           std::max(stray(m_settings.life, m_settings.lifeVar), 0.001f)});
}

void ParticleSystem::move(float dt) {
    const Vec2 pull = turn(toParticleSpace(), m_settings.gravity) * dt;
    for (Particle& particle : m_particles) {
        particle.age += dt;
        particle.velocity += pull;
        particle.position += particle.velocity * dt;
    }
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.life; });
}

void ParticleSystem::draw(Renderer& renderer) {
    if (m_particles.empty() || !m_material.texture) return;
    const AffineTransform toNode = toParticleSpace().inverse();
    m_vertices.clear();
    for (const Particle& particle : m_particles) addQuad(particle, toNode);
    renderer.drawQuads(*this, m_material, m_vertices.data(), m_particles.size());
}

void ParticleSystem::addQuad(const Particle& particle, const AffineTransform& toNode) {
    const float share = particle.age / particle.life;
    const float half = (m_settings.sizeStart + (m_settings.sizeEnd - m_settings.sizeStart) * share) / 2;
    const Color4B &from = m_settings.colorStart, &to = m_settings.colorEnd;
    const Color4B color(mix(from.r, to.r, share), mix(from.g, to.g, share), mix(from.b, to.b, share),
                        mix(from.a, to.a, share));
    const Vec2 middle = toNode.apply(particle.position);
    m_vertices.insert(m_vertices.end(), {{middle + Vec2(-half, -half), {0, 1}, color},
                                         {middle + Vec2(half, -half), {1, 1}, color},
                                         {middle + Vec2(half, half), {1, 0}, color},
                                         {middle + Vec2(-half, half), {0, 0}, color}});
}

}  // namespace engine
