#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "engine/events/EventListener.h"
#include "engine/events/KeyCode.h"

namespace engine {

// Every listener gets every key; there is no repeat while a key is held.
class KeyListener : public EventListener {
public:
    static KeyListener* create() { return autoreleased(new KeyListener); }

    std::function<void(KeyCode, Event*)> onKeyPressed;
    std::function<void(KeyCode, Event*)> onKeyReleased;
};

}  // namespace engine
