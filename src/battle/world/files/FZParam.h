#pragma once

#include <string>

#include "battle/world/files/EnvParam.h"

namespace Orvanta {

// A sign that puts an effect on the player's team while it stands.
struct FZParam : EnvParam {
    // "buff" for a sign with an effect. The kind of scenery is `EnvParam::type`.
    std::string type;
    std::string desc;
    int buffId = -1;
};

}  // namespace Orvanta
