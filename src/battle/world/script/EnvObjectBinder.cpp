#include "battle/world/script/EnvObjectBinder.h"

#include "battle/world/model/scenery/EnvObject.h"

namespace Orvanta {

void EnvObjectBinder::changeSrc(const std::string& source) {
    m_object->changeSrc(source);
}

void EnvObjectBinder::playAnimation(const std::string& name, bool loop) {
    m_object->playAnimation(name, loop);
}

void EnvObjectBinder::playAnimationAndThenLoop(const std::string& first, const std::string& loop) {
    m_object->playAnimInStartLoopMode(first, loop);
}

void EnvObjectBinder::dropItem(const std::string& item) {
    m_object->dropItem(item, DropItemEffect::Plain, false);
}

void EnvObjectBinder::onDie(float seconds) {
    m_object->onDie(seconds);
}

}  // namespace Orvanta
