/*
 * Gives a scene the window's size when it is built.
 */
#include "engine/scene/Scene.h"

#include "engine/director/Director.h"

namespace engine {

Scene::Scene() {
    setContentSize(Director::instance().getWinSize());
}

}  // namespace engine
