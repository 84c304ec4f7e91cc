#pragma once

#include <string>

namespace Orvanta {

// The markup of a number that the player has enough of, or too little.
inline std::string markNumber(int number, bool isEnough) {
    return (isEnough ? "[fontColor=30#255#0]" : "[fontColor=255#0#0]") + std::to_string(number);
}

}  // namespace Orvanta
