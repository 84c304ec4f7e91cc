#pragma once

#include "battle/actors/ai/AICharFight.h"

namespace Orvanta {

// The fight step of an arena opponent, who reaches over the whole map and now and then drops a combo.
class AIPvpOppFight : public AICharFight {
public:
    explicit AIPvpOppFight(EntityObject* entity) : AICharFight(entity, "AIPvpOppFight") {}

private:
    float getReach() const override;
    bool keepsChosenSkill() const override { return false; }
    bool goesOnWithCombo() const override;
};

}  // namespace Orvanta
