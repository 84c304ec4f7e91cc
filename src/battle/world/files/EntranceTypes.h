// The numbers of `EntityEnterWorldParam`. Maps and dramas may give others.
#pragma once

namespace Orvanta {

// What starts an entity's entrance. With any other number nothing does.
enum EntityActivateType : int {
    kActivateAtOnce = -1,
    kActivateOnScreen = 0,
    kActivateNearPlayer = 1,
    kActivateAfterTime = 2,
    kActivateWithWave = 4,
    kActivateByEvent = 5,
};

enum EntityAppearType : int {
    kAppearPlain = 0,
    kAppearInCloud = 1,
    kAppearPopUp = 2,
    kAppearFromBelow = 3,
    kAppearFadeIn = 4,
    kAppearFromSky = 5,
    kAppearFromAfar = 6,
    kAppearHeld = 7,
    kAppearPerforming = 8,
};

}  // namespace Orvanta
