/*
 * Keeps listeners in two registries, by node and by fixed priority, and calls them for touches and
 * keys. Window input waits in m_queue until deliverQueued turns it into touches, key changes or
 * text. A touch that begins is offered to the listeners in order, and those that accept become its
 * claims; later phases go to the claims alone. Handlers may change all of this while they run, so
 * the loops work on copies and compare a listener's m_order with the number noted earlier before
 * they call it.
 */
#include "engine/events/EventDispatcher.h"

#include <algorithm>

#include "engine/director/Director.h"
#include "engine/events/KeyListener.h"
#include "engine/events/TextTarget.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace {

// A node found by collect; shown is true only if its ancestors within the tree are visible, too.
struct Place {
    Node* node;
    bool shown;
};

// The nodes of a tree that `isWanted`, in drawing order; with a touch point, without what lies in panels that
// clip it away.
template <class IsWanted>
void collect(Node& node, bool parentShown, const Vec2* touchPoint, IsWanted isWanted,
             std::vector<Place>& places) {
    const bool shown = parentShown && node.isVisible();
    const bool clipped = touchPoint && node.clipsTouchAt(*touchPoint);
    node.visitInDrawingOrder(
        [&](Node& part) {
            // A clipping panel loses its parts only; the panel itself can still be collected.
            if (!clipped) collect(part, shown, touchPoint, isWanted, places);
        },
        [&] {
            if (isWanted(node)) places.push_back({&node, shown});
        });
}

// Whether the node lies in the other, with no locked global z-order on the way.
bool liesFreelyIn(const Node* node, const Node* outer) {
    // Stops before the outer node, whose own lock therefore does not count.
    for (; node && node != outer; node = node->getParent())
        if (node->isGlobalZOrderLocked()) return false;
    return node;
}

// A node lies in itself; a null node lies in nothing, which keeps fixed listeners out of the tests
// in beginTouch.
bool liesIn(const Node* node, const Node* outer) {
    while (node && node != outer) node = node->getParent();
    return node;
}

}  // namespace

void EventDispatcher::addListener(EventListener* listener, Node* node) {
    if (!listener || !node) return;
    // Registering again moves the listener, so it stands in one list at most.
    removeListener(listener);
    listener->m_node = node;
    node->m_hasListeners = true;
    add(listener, m_ofNodes[node]);
}

void EventDispatcher::addListener(EventListener* listener, int fixedPriority) {
    if (!listener) return;
    removeListener(listener);
    listener->m_fixedPriority = fixedPriority;
    add(listener, m_fixed);
    // Stable, so equal priorities keep their order of registering.
    std::stable_sort(m_fixed.begin(), m_fixed.end(),
                     [](const auto& a, const auto& b) { return a->m_fixedPriority < b->m_fixedPriority; });
}

void EventDispatcher::add(EventListener* listener, std::vector<RefPtr<EventListener>>& list) {
    // Starts at 1, as 0 means not registered. Registering again gives a new number, so entries and
    // claims made before no longer match.
    listener->m_order = ++m_lastOrder;
    list.emplace_back(listener);
}

void EventDispatcher::removeListener(EventListener* listener) {
    if (!listener || listener->m_order == 0) return;
    // The list may own the last reference, and the listener is still needed after the erase.
    const RefPtr<EventListener> held(listener);
    auto& list = listener->m_node ? m_ofNodes[listener->m_node] : m_fixed;
    std::erase(list, held);
    // The flag and the map entry go together: entriesInOrder looks up each flagged node with at(),
    // which throws if the entry is missing.
    if (listener->m_node && list.empty()) {
        m_ofNodes.erase(listener->m_node);
        listener->m_node->m_hasListeners = false;
    }
    listener->m_node = nullptr;
    listener->m_order = 0;
}

void EventDispatcher::removeListenersOf(const Node* node) {
    const auto found = m_ofNodes.find(node);
    if (found == m_ofNodes.end()) return;
    // A copy, as removeListener shrinks the list and erases it with its last listener.
    const std::vector<RefPtr<EventListener>> listeners = found->second;
    for (const auto& listener : listeners) removeListener(listener);
}

// A copy of all that may be asked, as handlers change the lists and the tree.
std::vector<EventDispatcher::Entry> EventDispatcher::entriesInOrder(const Vec2* touchPoint) const {
    std::vector<Entry> entries;
    addFixed(entries, true);
    std::vector<Place> places;
    if (Scene* scene = Director::instance().runningScene())
        collect(
            *scene, true, touchPoint, [](const Node& node) { return node.m_hasListeners; }, places);
    // Stable, so drawing order decides between equal z-orders. Nodes drawn as A, B, C with
    // z-orders 0, 1, 0 are sorted to A, C, B and, read backwards, asked as B, C, A.
    std::stable_sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
        return a.node->getGlobalZOrder() < b.node->getGlobalZOrder();
    });
    for (auto place = places.rbegin(); place != places.rend(); ++place)
        for (const auto& listener : m_ofNodes.at(place->node))
            if (!touchPoint || place->shown || listener->hearsWhileHidden())
                entries.push_back({listener, place->node, listener->m_order});
    // Priority 0 counts as not negative and comes after the nodes.
    addFixed(entries, false);
    return entries;
}

void EventDispatcher::addFixed(std::vector<Entry>& entries, bool negative) const {
    for (const auto& listener : m_fixed)
        if ((listener->m_fixedPriority < 0) == negative)
            entries.push_back({listener, nullptr, listener->m_order});
}

// Removed, disabled, or taken off stage since the copy was made.
bool EventDispatcher::isStillAsked(const Entry& entry) const {
    // The order is compared first: the node pointer may be followed only while the listener keeps
    // that number.
    return entry.listener->m_order == entry.order && entry.listener->isEnabled() &&
           (!entry.node || entry.node->isRunning());
}

void EventDispatcher::dispatchTouch(Touch* touch, TouchPhase phase) {
    const RefPtr<Touch> held(touch);
    if (phase == TouchPhase::began) {
        if (m_touchesEnabled) beginTouch(*touch);
        return;
    }
    const bool ends = phase != TouchPhase::moved;
    // Set before the handlers run and also while touches are disabled, when the claims are dropped
    // unheard.
    if (ends) touch->m_down = false;
    if (m_touchesEnabled) continueTouch(*touch, phase);
    if (ends) touch->m_claims.clear();
}

void EventDispatcher::beginTouch(Touch& touch) {
    const Vec2 point = touch.getLocation();
    RefPtr<Node> swallower;
    bool swallowed = false;
    // True if a node inside the view has claimed the touch and it, or a node between the two, has
    // a locked global z-order. A view that hears touches inside it is then passed over.
    const auto claimedOnLockedIn = [&](const Node* view) {
        return std::any_of(touch.m_claims.begin(), touch.m_claims.end(), [&](const Touch::Claim& claim) {
            const Node* node = claim.listener->getNode();
            return liesIn(node, view) && !liesFreelyIn(node, view);
        });
    };

    for (const Entry& entry : entriesInOrder(&point)) {
        auto* listener = dynamic_cast<TouchListener*>(entry.listener.get());
        if (!listener || !listener->onTouchBegan || !isStillAsked(entry)) continue;
        // Asked again here, as an earlier handler may have hidden the node since the copy was
        // made.
        if (entry.node && !listener->hearsWhileHidden() && !entry.node->isShown()) continue;
        if (listener->hearsInside() && claimedOnLockedIn(entry.node)) continue;
        // A swallowed touch reaches only the same node's other listeners and the scroll views around it.
        const bool reached = entry.node && (entry.node == swallower ||
                                            (listener->hearsInside() && liesIn(swallower, entry.node)));
        // After a fixed listener has swallowed the touch, swallower is null and no further
        // listener is reached.
        if (swallowed && !reached) continue;

        const RefPtr<Node> node(entry.node);
        Event event(node);
        // A copy, so the handler may replace or clear the listener's function while it runs.
        const auto handler = listener->onTouchBegan;
        if (!handler(&touch, &event)) continue;
        // Takes the number from the entry: if the handler has just removed its listener, the claim
        // no longer matches and later phases pass it by.
        touch.m_claims.push_back({listener, entry.order});
        if (!listener->isSwallowTouches()) continue;
        swallowed = true;
        swallower = node;
    }
}

void EventDispatcher::continueTouch(Touch& touch, TouchPhase phase) {
    // A handler may call takeOver and so drop claims whose turn has not come; the search in the
    // loop leaves those out.
    const std::vector<Touch::Claim> claims = touch.m_claims;
    for (const Touch::Claim& claim : claims)
        if (std::find(touch.m_claims.begin(), touch.m_claims.end(), claim) != touch.m_claims.end())
            callClaimer(claim, touch, phase);
}

// One whose node is off stage misses the phase, a removed one hears no more.
void EventDispatcher::callClaimer(const Touch::Claim& claim, Touch& touch, TouchPhase phase) {
    const RefPtr<TouchListener> listener = claim.listener;
    const RefPtr<Node> node = listener->getNode();
    if (!isStillAsked({RefPtr<EventListener>(listener), node, claim.order})) return;
    const auto handler = phase == TouchPhase::moved   ? listener->onTouchMoved
                         : phase == TouchPhase::ended ? listener->onTouchEnded
                                                      : listener->onTouchCancelled;
    Event event(node);
    if (handler) handler(&touch, &event);
}

void EventDispatcher::takeOver(Touch* touch, const Node* scrollView) {
    const RefPtr<Touch> held(touch);
    const std::vector<Touch::Claim> claims = touch->m_claims;
    for (const Touch::Claim& claim : claims) {
        const Node* node = claim.listener->getNode();
        if (!node || node == scrollView || !liesIn(node, scrollView) || !claim.listener->yieldsToScroll())
            continue;
        // Dropped before the call, so a continueTouch in progress does not call this claimer after
        // its "cancelled".
        std::erase(touch->m_claims, claim);
        callClaimer(claim, *touch, TouchPhase::cancelled);
    }
}

// Empty for an unknown finger. Listeners without a node are left out, and a node with two claiming
// listeners appears twice.
std::vector<Node*> EventDispatcher::getClaimers(int finger) const {
    std::vector<Node*> nodes;
    if (const auto touch = m_fingers.find(finger); touch != m_fingers.end())
        for (const Touch::Claim& claim : touch->second->m_claims)
            if (Node* node = claim.listener->getNode()) nodes.push_back(node);
    return nodes;
}

// Without a touch point, listeners of hidden nodes are asked, too, and no handler can stop the key
// from reaching the next.
void EventDispatcher::dispatchKey(KeyCode key, bool pressed) {
    for (const Entry& entry : entriesInOrder(nullptr)) {
        auto* listener = dynamic_cast<KeyListener*>(entry.listener.get());
        if (!listener || !isStillAsked(entry)) continue;
        const RefPtr<Node> node(entry.node);
        Event event(node);
        const auto handler = pressed ? listener->onKeyPressed : listener->onKeyReleased;
        if (handler) handler(key, &event);
    }
}

void EventDispatcher::queueTouch(int finger, TouchPhase phase, const Vec2& uiPoint) {
    m_queue.emplace_back([=, this] { deliverTouch(finger, phase, uiPoint); });
}

void EventDispatcher::queueKey(KeyCode key, bool pressed) {
    m_queue.emplace_back([=, this] { deliverKey(key, pressed); });
}

void EventDispatcher::queueText(const std::string& utf8) {
    m_queue.emplace_back([=, this] { deliverText(utf8); });
}

void EventDispatcher::deliverQueued() {
    // Input queued by a handler lands in the emptied queue and waits for the next call.
    const auto arrived = std::exchange(m_queue, {});
    for (const auto& deliver : arrived) deliver();
}

void EventDispatcher::deliverTouch(int finger, TouchPhase phase, const Vec2& uiPoint) {
    if (phase == TouchPhase::began) {
        deliverTouch(finger, TouchPhase::cancelled, uiPoint);  // a lift that the system never told
        const RefPtr<Touch> touch = Touch::createAtUIPoint(finger, uiPoint);
        dispatchTouch(touch, phase);
        // Whoever cancels all touches with this one means the others.
        m_fingers[finger] = touch;
        return;
    }
    const auto found = m_fingers.find(finger);
    // Moves and lifts of a finger that is not down are dropped, such as those that still come
    // after cancelTouches.
    if (found == m_fingers.end()) return;
    const RefPtr<Touch> touch = found->second;
    // Erased before the handlers run, so a cancelTouches from one of them does not end this touch
    // twice.
    if (phase != TouchPhase::moved) m_fingers.erase(found);
    touch->setUIPoint(uiPoint);
    dispatchTouch(touch, phase);
}

// A key typed into a text field stays there until its release; a held one does not repeat.
void EventDispatcher::deliverKey(KeyCode key, bool pressed) {
    if (pressed && m_textTarget) {
        if (key == KeyCode::backspace)
            m_textTarget->deleteBackward();
        else if (key == KeyCode::enter || key == KeyCode::escape)
            m_textTarget->finishText();
        return;
    }
    // A repeated press is already in the set and changes nothing. A press taken by the text target
    // was not added, so its release is not dispatched either.
    const bool changed = pressed ? m_heldKeys.insert(key).second : m_heldKeys.erase(key) > 0;
    if (changed) dispatchKey(key, pressed);
}

void EventDispatcher::deliverText(const std::string& utf8) {
    if (m_textTarget) m_textTarget->insertText(utf8);
}

void EventDispatcher::cancelTouches() {
    // Emptied first, so a handler that cancels again finds no fingers.
    const auto fingers = std::exchange(m_fingers, {});
    for (const auto& [finger, touch] : fingers) dispatchTouch(touch, TouchPhase::cancelled);
}

void EventDispatcher::cancelAll() {
    cancelTouches();
    // With the set empty, the real release that follows finds nothing to erase and is not sent a
    // second time.
    const auto keys = std::exchange(m_heldKeys, {});
    for (const KeyCode key : keys) dispatchKey(key, false);
}

// Drops fingers and keys without telling their listeners. m_lastOrder runs on, so numbers from
// before do not match later registrations.
void EventDispatcher::reset() {
    m_queue.clear();
    m_fingers.clear();
    m_heldKeys.clear();
    m_textTarget = nullptr;
    m_touchesEnabled = true;
    while (!m_fixed.empty()) removeListener(m_fixed.back());
    while (!m_ofNodes.empty()) removeListenersOf(m_ofNodes.begin()->first);
}

}  // namespace engine
