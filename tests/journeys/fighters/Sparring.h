#pragma once

#include "battle/actors/field/TrapObject.h"
#include "journeys/battle/OwnStage.h"

namespace Orvanta {

// A flat, empty stage that never ends, for the package's fighters to show what they can.
class Sparring : public OwnStage {
public:
    static constexpr float kHeroX = 700;

    void SetUp() override;

    // Active at once. Without a profile it only stands there.
    EntityObject& spawn(const std::string& npcId, float x, const std::string& profile = "",
                        CampType camp = CampType::Enemy);
    TrapObject& spawnTrap(const std::string& npcId, float x);
    // A target that outlasts every test.
    EntityObject& spawnDummy(float x);
    static void toughen(EntityObject& entity);
    static float lostHp(const EntityObject& entity) {
        return static_cast<float>(entity.getMaxHp()) - entity.getCurHp();
    }
    static int countOf(const std::string& npcId);
    static SkillEffect* give(EntityObject& entity, int effectId);

    // Waits, and notes the skills that the fighter casts meanwhile.
    std::set<std::string> watchSkills(const EntityObject& entity, float seconds);

private:
    RefVector<EntityObject> m_spawned;
};

}  // namespace Orvanta
