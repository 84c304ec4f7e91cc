#pragma once

#include <map>
#include <string>

#include "core/base/Singleton.h"

namespace Orvanta {

// What lies in the forge's slots, by id: out of the stock that the player sees, and still the player's. A
// stock that the server has sent has it in it again, and empties this.
struct MaterialsInForge : Singleton<MaterialsInForge> {
    std::map<std::string, int> counts;
};

}  // namespace Orvanta
