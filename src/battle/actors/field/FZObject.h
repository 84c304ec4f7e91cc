#pragma once

#include "battle/world/model/scenery/ArmatureEnv.h"

namespace Orvanta {

class BaseWorld;
class FZHint;
class SkillEffect;
struct FZParam;

// A sign that puts an effect on the player's team until it is broken.
class FZObject : public ArmatureEnv {
public:
    bool initByFZParam(const FZParam* param);
    void setGameWorld(BaseWorld* world);

    // Either may be null.
    FZHint* getFZHint() const;
    SkillEffect* getSkillEffect() const;
    int getBuffId() const;
    bool getIsDying() const;
};

}  // namespace Orvanta
