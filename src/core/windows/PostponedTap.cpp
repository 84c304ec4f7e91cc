/*
 * Keeps one tap and plays it again later through the touch queue. `keep` notes the tap with the
 * kind of what is in front, and `make` compares that with what is in front by then.
 */
#include "core/windows/PostponedTap.h"

#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"

namespace Orvanta {
namespace {

// The kind: a window may have been made again meanwhile.
std::type_index placeInFront() {
    // The topmost window, else the layer below the windows, else `void` for nothing at all.
    // `typeid(*front)` names the object's own class, not `Node`.
    const Node* front = ModuleUI::s_parentLayer;
    if (!ModuleUI::s_waitingStack.empty()) front = ModuleUI::s_waitingStack.back();
    return front ? typeid(*front) : typeid(void);
}

void queue(const Touch& touch, TouchPhase phase, const Vec2& point) {
    Director& director = Director::instance();
    director.events().queueTouch(touch.getId(), phase, director.worldToUI(point));
}

}  // namespace

void PostponedTap::keep(Touch* touch) {
    m_touch = touch;
    m_place = placeInFront();
}

void PostponedTap::make() {
    // Emptied first, so that a kept tap is made once at most.
    const RefPtr<Touch> touch = std::exchange(m_touch, nullptr);
    if (!touch || placeInFront() != m_place) return;
    // Start and end are queued each at its own place, so that a drag stays a drag.
    queue(*touch, TouchPhase::began, touch->getStartLocation());
    if (!touch->isDown()) queue(*touch, TouchPhase::ended, touch->getLocation());
}

}  // namespace Orvanta
