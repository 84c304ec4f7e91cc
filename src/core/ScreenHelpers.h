#pragma once

namespace Orvanta {

// X of the screen's centre in the battle's world; 0 outside a battle.
float getCameraCenterPos();

}  // namespace Orvanta
