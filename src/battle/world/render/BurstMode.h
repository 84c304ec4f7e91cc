#pragma once

#include <string>

#include "battle/world/model/BurstSkillMode.h"
#include "battle/world/model/Camps.h"

namespace Orvanta {

class GameWorld;
struct BurstSkillInfo;

// The show of a burst skill: all but its caster stand still, the camera zooms in, and a light flows behind
// the fighters. In one mode the player touches the targets meanwhile.
class BurstMode {
public:
    explicit BurstMode(GameWorld& world);
    ~BurstMode();

    void enterBurstMode(const BurstSkillInfo& info, EntityObject* caster);
    // Also while the world is paused.
    void _updateBurstMode();

    BurstSkillMode getMode() const { return m_mode; }
    void setMode(BurstSkillMode mode) { m_mode = mode; }
    const EntitySet& getTargets() const { return m_targets; }

private:
    void holdWorld(EntityObject& caster);
    void liftFighters(EntityObject& caster);
    void cast(EntityObject& caster, const std::string& skillId);
    void showCutIn(const EntityObject& caster, float flowTime);
    void showFlow(float seconds);
    void removeBackground();
    void end(EntityObject& caster, float exitScaleTime);
    void markTarget(EntityObject& enemy);
    void _clearTmpBurstTargetSet();

    GameWorld& m_world;
    BurstSkillMode m_mode = BurstSkillMode::None;
    bool m_isSkillCast = false;
    bool m_isFinished = false;
    EntitySet m_targets;
    std::string m_targetEffectId;
    RefPtr<Node> m_black;
    RefPtr<Node> m_flow;
};

}  // namespace Orvanta
