#pragma once

#include <string>

#include "engine/base/Geometry.h"

namespace Orvanta {

// An area of a map that calls a script.
struct TriggerParam {
    int type = 0;
    std::string npcName;
    // The script's whole path.
    std::string fileName;
    Rect rect;
};

}  // namespace Orvanta
