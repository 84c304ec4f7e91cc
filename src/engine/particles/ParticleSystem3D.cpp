#include "engine/particles/ParticleSystem3D.h"

#include "engine/base/Missing.h"
#include "engine/render/TextureCache.h"

namespace engine {

ParticleSystem3D* ParticleSystem3D::create(const std::string& file, const std::string& material) {
    return createObject<ParticleSystem3D>(file, material);
}

bool ParticleSystem3D::init(const std::string& file, const std::string& material) {
    if (!ParticleSystem::init(file)) return false;
    stop();
    Texture* picture = TextureCache::instance().addImage(material);
    if (!picture) reportMissing("No picture: " + material);
    setTexture(picture);
    return true;
}

}  // namespace engine
