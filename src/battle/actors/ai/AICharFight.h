#pragma once

#include "battle/actors/ai/IAIAgent.h"

namespace Orvanta {

// One step of a character's fight: chooses a skill, and casts it on the nearest target if that is in range.
class AICharFight : public IAIAgent {
public:
    explicit AICharFight(EntityObject* entity, const char* typeName = "AICharFight")
        : IAIAgent(entity, typeName) {}

    void onExcute(float dt) override;
    void onCustomMessage(AIMsg message) override;

protected:
    // Farther targets are given up.
    virtual float getReach() const;
    virtual bool keepsChosenSkill() const;
    // After a part of a combo.
    virtual bool goesOnWithCombo() const { return true; }

private:
    // False when this frame is spent.
    bool chooseSkill();
};

}  // namespace Orvanta
