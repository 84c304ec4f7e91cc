#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class EntityObject;

// What a fighter's body shows and sounds like outside its skills: idling, moving, turning, the tint of a hit.
class EntityBody {
public:
    explicit EntityBody(EntityObject& entity) : m_entity(entity) {}

    void playIdle(EntityIdleType type);
    // At the pace of its present speed.
    void playMove(EntityMoveType type);
    void playStartThenLoop(const std::string& start, const std::string& loop);
    void face(LogicDir dir);

    // Only the player's steps are heard.
    void startMoveSound();
    void stopMoveSound();

    void tint(const Color3B& color);
    void update(float dt);

private:
    bool _isEnableFightIdle() const;
    void playUnlessOn(const std::string& name);
    void _setNotChangeDirBone();
    void _updateBeHitColor(float dt);

    EntityObject& m_entity;
    int m_moveSoundId = -1;
    bool m_isBeHitColorOn = false;
    float m_beHitColorTime = 0;
};

}  // namespace Orvanta
