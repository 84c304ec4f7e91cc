#pragma once

#include "battle/actors/ai/ProfileAI.h"

namespace Orvanta {

// A figure that plays the loop of its profile.
class RenderEntAI : public ProfileAI {
public:
    RenderEntAI(EntityObject* entity, const AIDataInfo& aiData) : ProfileAI(entity, "RenderEntAI", aiData) {}

    void onExcute(float dt) override;
    void onCustomMessage(AIMsg message) override;
};

}  // namespace Orvanta
