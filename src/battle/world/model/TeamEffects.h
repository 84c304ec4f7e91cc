#pragma once

#include <map>
#include <string>

#include "engine/base/RefPtr.h"

namespace Orvanta {

class EntityObject;
class FZObject;
class SkillEffect;

// What lies on the player's team because of the world: the effects of its signs, and those that scripts add
// under a key. One effect object serves one entity.
class TeamEffects {
public:
    TeamEffects();
    ~TeamEffects();

    void attachSign(const FZObject& sign, EntityObject& member);
    void detachSign(const FZObject& sign);
    // An effect that had the key before stays on its entity until its time is over.
    void addWorldEffect(const std::string& key, int effectId, EntityObject& member);
    void removeWorldEffect(const std::string& key);
    // Those that were added for the member, and don't lie on him.
    void attachWorldEffects(EntityObject& member);
    // The world's effects wait for their members.
    void detachAll();

private:
    struct WorldEffect {
        std::string member;
        RefPtr<SkillEffect> effect;
    };

    std::multimap<std::string, RefPtr<SkillEffect>> m_effectsBySign;
    std::map<std::string, WorldEffect> m_worldEffects;
};

}  // namespace Orvanta
