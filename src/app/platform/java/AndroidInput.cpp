#include "app/platform/java/AndroidInput.h"

namespace Orvanta {
namespace {

constexpr int kOtherKeys = 1000;  // keys that the game has no number for

// Keys that follow each other in both counts.
struct KeyRow {
    int first, last;
    KeyCode key;
};
// Escape is the phone's back key, too.
constexpr KeyRow kRows[] = {
    {4, 4, KeyCode::escape},      {7, 16, KeyCode::digit0},    {21, 22, KeyCode::left},
    {29, 54, KeyCode::a},         {62, 62, KeyCode::space},    {66, 66, KeyCode::enter},
    {67, 67, KeyCode::backspace}, {111, 111, KeyCode::escape}, {131, 142, KeyCode::f1},
};

}  // namespace

std::optional<TouchPhase> phaseOfAction(int action) {
    switch (action) {
        case 0:
        case 5:  // a further finger
            return TouchPhase::began;
        case 1:
        case 6:
            return TouchPhase::ended;
        case 2:
            return TouchPhase::moved;
        case 3:
            return TouchPhase::cancelled;
        default:
            return std::nullopt;
    }
}

KeyCode keyOfAndroid(int code) {
    for (const auto& [first, last, key] : kRows)
        if (code >= first && code <= last) return static_cast<KeyCode>(static_cast<int>(key) + code - first);
    return static_cast<KeyCode>(kOtherKeys + code);
}

}  // namespace Orvanta
