#pragma once

#include "engine/director/Director.h"
#include "engine/scene/FadeTransition.h"

namespace Orvanta {

// How the game changes scenes: through a colour that lies above everything.
using OVTransitionFade = FadeTransition;

// The usual change, through black.
inline void fadeToScene(Scene* scene) {
    Director& director = Director::instance();
    director.replaceScene(director.runningScene() ? OVTransitionFade::create(0.5f, scene) : scene);
}

}  // namespace Orvanta
