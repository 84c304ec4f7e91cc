#pragma once

#include <string>

namespace Orvanta {

// A door as it is seen from one of its two maps.
struct DoorInfo {
    std::string name;
    bool isHide = false;
    float posX = 0;
    float posY = 0;
    float rotate = 0;
    std::string targetMapId;
    // Where the player comes out.
    float targetPosX = 0;
    std::string src;
    bool isLeftRight = false;
};

}  // namespace Orvanta
