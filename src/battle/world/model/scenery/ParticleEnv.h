#pragma once

#include "battle/world/model/scenery/EnvObject.h"

namespace engine {
class ParticleSystem;
}

namespace Orvanta {

// Scenery of particles: smoke, sparks, falling leaves.
class ParticleEnv : public EnvObject {
public:
    using EnvObject::checkIsContainWorldPoint;
    using EnvObject::init;
    bool init(const EnvParam* param) override;
    bool checkIsContainWorldPoint(const Vec2& point) const override;
    void setUpdateTimeScale(float scale) override;
    void setScaleBySize(int, int) override {}

protected:
    Node* getSkewedNode() override { return this; }

private:
    ParticleSystem* m_particle = nullptr;
};

}  // namespace Orvanta
