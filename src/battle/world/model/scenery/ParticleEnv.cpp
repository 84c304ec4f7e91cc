#include "battle/world/model/scenery/ParticleEnv.h"

#include "battle/actors/field/SpecialRespond.h"
#include "battle/world/files/EnvParam.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/TextureCache.h"

namespace Orvanta {

bool ParticleEnv::init(const EnvParam* param) {
    if (!EnvObject::init(param)) return false;
    m_particle = ParticleSystem::create(param->fileName);
    m_particle->setAnchorPoint({param->anchorX, param->anchorY});
    m_particle->setPositionType(ParticleSystem::PositionType::relative);
    if (!param->specialParam1.empty())
        m_particle->setTexture(TextureCache::instance().addImage(param->specialParam1));
    addLook(*m_particle, *param);
    _setGlobalZOrderByParam(param);
    return true;
}

bool ParticleEnv::checkIsContainWorldPoint(const Vec2& point) const {
    if (const SpecialRespond* respond = getSpecialRespond()) return respond->checkIsContainWorldPoint(point);
    return Rect(0, 0, 100, 100).containsPoint(convertToNodeSpace(point));
}

void ParticleEnv::setUpdateTimeScale(float scale) {
    EnvObject::setUpdateTimeScale(scale);
    m_particle->setUpdateTimeScale(scale);
}

}  // namespace Orvanta
