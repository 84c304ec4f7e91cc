#pragma once

#include <string>
#include <vector>
#include "engine/base/RefPtr.h"

namespace engine {
class Node;
class ParticleSystem;
class Sprite;
}  // namespace engine

namespace Orvanta {

class EntityObject;

// What an effect shows over the head and on the body; a sprite or particles win over an armature.
struct EffectLook {
    std::string headSprite;
    std::string headArmature;
    std::string bodyArmature;
    int bodyArmatureZOrder = 0;
    std::string bodyParticle;
    // Of the head's armature.
    Vec2 offset;
};

// The nodes that one effect puts on its entity.
class EffectVisuals {
public:
    EffectVisuals();
    ~EffectVisuals();

    void showLook(EntityObject& entity);
    // Particles at a share of the body's height, above all fighters.
    void addAura(EntityObject& entity, const std::string& file, float heightShare);
    // Particles at the feet, which move with the entity.
    ParticleSystem* addAtFeet(EntityObject& entity, const std::string& file, int localZOrder);
    // A sprite around the whole body, in place of that over the head.
    void addShell(EntityObject& entity, const std::string& file);
    void addOverHead(EntityObject& entity, const std::string& armatureName);
    void remove();

    void showLine(EntityObject& entity, const std::string& file);
    void removeLine();

    // Of the look alone.
    void setVisible(bool visible);
    // To where the movement has carried the body.
    void follow(const EntityObject& entity);

    EffectLook look;

private:
    void showBody(EntityObject& entity);
    void showHead(EntityObject& entity);

    RefPtr<Sprite> m_headSprite;
    RefPtr<Node> m_headArmature;
    RefPtr<Node> m_bodyParticle;
    RefPtr<Node> m_bodyArmature;
    RefPtr<ParticleSystem> m_lineParticle;
    std::vector<RefPtr<Node>> m_extras;
};

}  // namespace Orvanta
