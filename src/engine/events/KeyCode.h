#pragma once

namespace engine {

// Numbers that the game's tables and scripts use as they stand.
enum class KeyCode {
    escape = 6,  // also the phone's back key
    backspace = 7,
    enter = 10,
    left = 26,
    right = 27,
    f1 = 47,
    f12 = 58,
    space = 59,
    digit0 = 76,
    digit9 = 85,
    a = 124,
    f = 129,
    z = 149,
};

}  // namespace engine
