#pragma once

#include <string>

#include "engine/particles/ParticleSystem.h"

namespace engine {

// Idle until `start`. Drawn flat: the file is read like any particle list, the material is its picture.
class ParticleSystem3D : public ParticleSystem {
public:
    static ParticleSystem3D* create(const std::string& file, const std::string& material);
    using ParticleSystem::init;
    bool init(const std::string& file, const std::string& material);

    void start() { restart(); }
    // A flat picture shows nothing of it.
    void setRotationX(float degrees) { m_rotationX = degrees; }

private:
    float m_rotationX = 0;
};

}  // namespace engine
