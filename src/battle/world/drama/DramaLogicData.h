#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// How a command ends. Scripts say the first four; commands choose the others when they start.
enum DramaWaitMode : int {
    WAIT_UNSET = -1,
    WAIT_HOLD_ON = 0,
    WAIT_INPUT = 1,
    WAIT_HOLD_ON_OR_INPUT = 2,
    WAIT_NONE = 3,
    WAIT_EVENT = 4,
    WAIT_EVENT_OR_HOLD_ON = 5,
    WAIT_CHOOSE = 6,
};

struct Param {
    enum Type : int { Integer = 0, Float = 1, String = 2 };

    Type type = Integer;
    std::string strValue;
    float value = 0;

    bool operator==(const Param&) const = default;
};

// One statement of a drama: `object.behavior(params) timing`.
struct DramaLogicData {
    std::string object;
    std::string behavior;
    std::vector<Param> params;
    float holdOnTime = -1;
    DramaWaitMode waitFor = WAIT_UNSET;
    // Who would walk is there at once.
    bool isSkipped = false;

    void reset() { *this = {}; }
};

}  // namespace Orvanta
