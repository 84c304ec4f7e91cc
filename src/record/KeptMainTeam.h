#pragma once

#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The main team as the server has it. The game's own may be newer.
struct KeptMainTeam : Singleton<KeptMainTeam> {
    std::vector<int> ids;
};

}  // namespace Orvanta
