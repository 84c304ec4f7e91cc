/*
 * Makes a sprite that turns without end, and builds the file name of a light from its colour
 * level.
 */
#include "core/widgets/TurningLight.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

std::string getFrameLightFile(int colorLevel) {
    return "UI/Common/UI_FrameLight" + std::to_string(colorLevel) + ".png";
}

Node* createTurningLight(const std::string& file, const LightLook& look) {
    Sprite* light = Sprite::create(file);
    if (!light) return nullptr;
    light->setScale(look.scale);
    // At 0.5 seconds a quarter a full turn takes 2 seconds.
    light->runAction(actions::repeatForever(actions::rotateBy(look.secondsPerQuarterTurn, 90)));
    return light;
}

}  // namespace Orvanta
