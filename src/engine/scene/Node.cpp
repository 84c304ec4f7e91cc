/*
 * Keeps the scene tree and derives from it where and how a node shows. Adding ends in `attach`,
 * which takes the child from its old parent, inserts it in sorted order and enters it if the new
 * parent runs; removing ends in `detach`, which exits, cleans up and unlinks. The lists hold
 * references, while the parent pointer is plain and must be cleared when a child is let go. World
 * transforms and displayed colours aren't stored but worked out through the parents on request.
 * Timers and actions live in the director's objects.
 */
#include "engine/scene/Node.h"

#include <algorithm>

#include "engine/actions/Action.h"
#include "engine/actions/ActionRunner.h"
#include "engine/base/Census.h"
#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace {

constexpr float kDegree = 3.14159265358979f / 180;

}  // namespace

Node::Node() {
    ++Census::nodes;
}

Node::~Node() {
    --Census::nodes;
    if (m_actionCount > 0) Director::instance().actions().removeAll(this);
    // The callback made in `scheduleUpdate` holds a plain `this`, so it must not outlive the node.
    if (m_hasScheduled) scheduler().unscheduleAll(this);
    if (m_hasListeners) events().removeListenersOf(this);
    for (RefVector<Node>* nodes : {&m_children, &m_protectedChildren}) {
        // Others may still hold a reference to a child, whose pointer would then lead to a dead
        // parent. No exit or removal callback runs here.
        for (const auto& child : *nodes) child->m_parent = nullptr;
        nodes->clear();
    }
}

Scheduler& Node::scheduler() {
    return Director::instance().scheduler();
}
EventDispatcher& Node::events() {
    return Director::instance().events();
}

void Node::addChild(Node* child) {
    addChild(child, child ? child->m_localZOrder : 0);
}

void Node::addChild(Node* child, int localZOrder) {
    Node& host = childHost();
    if (!child || host.isInside(*child)) {
        log(child ? "a node can't be added to itself or into its own children" : "no node to add");
        return;
    }
    host.attach(*child, localZOrder, false);
}

void Node::addChild(Node* child, int localZOrder, int tag) {
    // The tag stays on the child even when the add is refused below.
    if (child) child->setTag(tag);
    addChild(child, localZOrder);
}

void Node::addChild(Node* child, int localZOrder, const std::string& name) {
    if (child) child->setName(name);
    addChild(child, localZOrder);
}

void Node::addProtectedChild(Node* child, int localZOrder) {
    if (child && !isInside(*child)) attach(*child, localZOrder, true);
}

void Node::attach(Node& child, int localZOrder, bool isPart) {
    // Leaving the old list drops its reference, and the callbacks below may remove the child
    // again; this one lasts until the end.
    const RefPtr<Node> held(&child);
    // Without clean-up, so actions and timers survive the move. Adding a child to its present
    // parent passes here too and puts it last among equals in z.
    if (child.m_parent) child.m_parent->detach(child, false);
    static unsigned s_arrivals = 0;
    child.m_arrival = ++s_arrivals;
    child.m_localZOrder = localZOrder;
    child.m_isPart = isPart;
    child.m_parent = this;
    insertSorted(child);
    if (m_inheritsGlobalZOrder) child.inheritGlobalZOrder(m_globalZOrder);
    onChildAdded(child);
    if (m_running) child.onEnter();
}

void Node::insertSorted(Node& child) {
    RefVector<Node>& nodes = listOf(child);
    // Equal z is settled by arrival, which `setLocalZOrder` leaves alone. With arrivals 1, 2, 3
    // all at z 0, raising 2 to z 5 and setting it back to 0 puts it between 1 and 3 again.
    const auto place = std::upper_bound(nodes.begin(), nodes.end(), &child, [](const Node* a, const Node* b) {
        return a->m_localZOrder != b->m_localZOrder ? a->m_localZOrder < b->m_localZOrder
                                                    : a->m_arrival < b->m_arrival;
    });
    nodes.insert(static_cast<std::size_t>(place - nodes.begin()), &child);
}

void Node::setLocalZOrder(int order) {
    if (order == m_localZOrder) return;
    m_localZOrder = order;
    if (!m_parent) return;
    const RefPtr<Node> held(this);
    // Out before in: the z has changed already, and the binary search in `insertSorted` needs a
    // list that is in order.
    m_parent->listOf(*this).eraseObject(this);
    m_parent->insertSorted(*this);
}

const RefVector<Node>& Node::getChildren() const {
    return childHost().m_children;
}

Node* Node::getChildByName(const std::string& name) const {
    for (const auto& child : getChildren())
        if (child->m_name == name) return child;
    return nullptr;
}

Node* Node::getChildByTag(int tag) const {
    for (const auto& child : getChildren())
        if (child->m_tag == tag) return child;
    return nullptr;
}

void Node::removeChild(Node* child, bool cleanup) {
    Node& host = childHost();
    if (child && child->m_parent == &host && !child->m_isPart) host.detach(*child, cleanup);
}

void Node::removeChildByName(const std::string& name, bool cleanup) {
    removeChild(getChildByName(name), cleanup);
}
void Node::removeAllChildren(bool cleanup) {
    Node& host = childHost();
    // Works on a copy because exit callbacks may change the list. Children they have moved
    // elsewhere are skipped by the parent check, and children they add stay.
    const RefVector<Node> children = host.m_children;
    for (const auto& child : children)
        if (child->m_parent == &host) host.detach(*child, cleanup);
}

void Node::removeFromParent(bool cleanup) {
    if (m_parent) m_parent->detach(*this, cleanup);
}

// The parent's reference goes to the release pool: the child may be running its own callback, or be added
// elsewhere in the same turn.
void Node::detach(Node& child, bool cleanup) {
    child.retain();
    child.autorelease();
    // Exit and clean-up run while the child is still linked, so its callbacks can reach the
    // parent. `onChildRemoved` comes last, when the child has no parent any more.
    if (child.m_running) child.onExit();
    if (cleanup && child.m_parent == this) child.cleanup();
    if (child.m_parent != this) return;  // its own callbacks have moved it
    listOf(child).eraseObject(&child);
    child.m_parent = nullptr;
    child.m_isPart = false;
    onChildRemoved(child);
}

bool Node::isInside(const Node& ancestor) const {
    for (const Node* node = this; node; node = node->m_parent)
        if (node == &ancestor) return true;
    return false;
}

Scene* Node::getScene() const {
    const Node* top = this;
    while (top->m_parent) top = top->m_parent;
    return dynamic_cast<Scene*>(const_cast<Node*>(top));
}

// The passes below call game code, which adds and removes children meanwhile.
std::vector<RefPtr<Node>> Node::partsAndChildren() const {
    std::vector<RefPtr<Node>> nodes(m_protectedChildren.begin(), m_protectedChildren.end());
    nodes.insert(nodes.end(), m_children.begin(), m_children.end());
    return nodes;
}

void Node::onEnter() {
    // A node without a parent enters only as the director's stage, so building a tree off stage
    // starts nothing.
    const bool onStage = m_parent ? m_parent->m_running : Director::instance().isStage(this);
    if (m_running || !onStage) return;
    // Set before the children enter, because they ask their parent for this flag.
    m_running = true;
    pauseScheduled();
    // A callback may have removed a later child meanwhile, or entered it already by adding it
    // anew.
    for (const auto& child : partsAndChildren())
        if (child->m_parent == this && !child->m_running) child->onEnter();
}

void Node::onExit() {
    if (!m_running) return;
    // Cleared first, so that a child added by a callback during the exit isn't entered.
    m_running = false;
    pauseScheduled();
    for (const auto& child : partsAndChildren())
        if (child->m_parent == this && child->m_running) child->onExit();
}

// Does not touch event listeners; those stay until the destructor.
void Node::cleanup() {
    stopAllActions();
    if (m_hasScheduled) scheduler().unscheduleStagedTimers(*this);
    for (const auto& child : partsAndChildren()) child->cleanup();
}

void Node::pause() {
    m_paused = true;
    scheduler().setStagedPaused(*this, true);
}

void Node::resume() {
    m_paused = false;
    // Off stage the timers stay paused; `onEnter` starts them, since the node no longer counts as
    // paused.
    scheduler().setStagedPaused(*this, !m_running);
}

void Node::pauseScheduled() {
    if (m_hasScheduled) scheduler().setStagedPaused(*this, !isActive());
}

void Node::setPosition(float x, float y) {
    m_position = Vec2(x, y);
    onMoved();
}
void Node::setPosition(const Vec2& position) {
    setPosition(position.x, position.y);
}
void Node::setPositionX(float x) {
    m_position.x = x;
    onMoved();
}
void Node::setPositionY(float y) {
    m_position.y = y;
    onMoved();
}
void Node::setAnchorPoint(const Vec2& anchor) {
    m_anchor = anchor;
}
void Node::setContentSize(const Size& size) {
    m_contentSize = size;
}

void Node::setScale(float scaleX, float scaleY) {
    m_scaleX = scaleX;
    m_scaleY = scaleY;
    onMoved();
}

void Node::setRotation(float degrees) {
    setRotationSkew(degrees, degrees);
}

void Node::setRotationSkew(float degreesX, float degreesY) {
    if (degreesX == m_rotationX && degreesY == m_rotationY) return;
    m_rotationX = degreesX;
    m_rotationY = degreesY;
    // Angles are clockwise but the matrix turns counter-clockwise, hence the signs. For 90 degrees
    // it becomes a = 0, b = -1, c = 1, d = 0, which sends (1, 0) to (0, -1). Kept in `m_turn` so
    // that moving or scaling needs no trigonometry.
    const float x = -degreesX * kDegree, y = -degreesY * kDegree;
    m_turn = {std::cos(y), std::sin(y), -std::sin(x), std::cos(x)};
    onMoved();
}

void Node::setSkew(float degreesX, float degreesY) {
    m_skewX = degreesX;
    m_skewY = degreesY;
    onMoved();
}

Vec2 Node::anchorInPoints() const {
    const Size size = getContentSize();
    return {m_anchor.x * size.width, m_anchor.y * size.height};
}

AffineTransform Node::getNodeToParentTransform() const {
    AffineTransform transform{m_turn.a * m_scaleX, m_turn.b * m_scaleX, m_turn.c * m_scaleY,
                              m_turn.d * m_scaleY, m_position.x,        m_position.y};
    // Skew multiplies from the right, so it acts on the content before scale and rotation.
    if (m_skewX != 0 || m_skewY != 0)
        transform =
            transform * AffineTransform{1, std::tan(m_skewY * kDegree), std::tan(m_skewX * kDegree), 1, 0, 0};
    const Vec2 anchor = anchorInPoints();
    // Shifts the origin so that the anchor lands on the position. Size 100 x 50, anchor 0.5, scale
    // 2 and position (200, 100) put the corner at (200 - 100, 100 - 50) = (100, 50).
    transform.tx -= transform.a * anchor.x + transform.c * anchor.y;
    transform.ty -= transform.b * anchor.x + transform.d * anchor.y;
    return transform;
}

AffineTransform Node::getNodeToWorldTransform() const {
    AffineTransform transform = getNodeToParentTransform();
    // Each ancestor multiplies from the left, so the innermost transform is applied first.
    for (const Node* node = m_parent; node; node = node->m_parent)
        transform = node->getNodeToParentTransform() * transform;
    return transform;
}

Rect Node::getBoundingBox() const {
    return getNodeToParentTransform().apply(Rect(Vec2(), getContentSize()));
}

Vec2 Node::convertToNodeSpace(const Vec2& world) const {
    return getNodeToWorldTransform().inverse().apply(world);
}
Vec2 Node::convertToWorldSpace(const Vec2& point) const {
    return getNodeToWorldTransform().apply(point);
}
Vec2 Node::convertToNodeSpaceAR(const Vec2& world) const {
    return convertToNodeSpace(world) - anchorInPoints();
}
Vec2 Node::convertToWorldSpaceAR(const Vec2& point) const {
    return convertToWorldSpace(point + anchorInPoints());
}
Vec2 Node::convertTouchToNodeSpace(Touch* touch) const {
    return convertToNodeSpace(touch->getLocation());
}

void Node::setGlobalZOrder(float order) {
    if (!m_globalZOrderLocked) m_globalZOrder = order;
}

void Node::setAllGlobalZOrder(float order) {
    if (m_globalZOrderLocked) return;
    setGlobalZOrder(order);
    for (const RefVector<Node>* nodes : {&m_protectedChildren, &m_children})
        for (const auto& child : *nodes) child->setAllGlobalZOrder(order);
}

void Node::inheritGlobalZOrder(float parents) {
    // Zero means no order of its own. Under a parent at 5, a child at 0 takes 5, while a child at
    // 2 keeps 2 and hands 2 down. A node that already inherits and has an order stops the pass, as
    // its subtree has been told before.
    if (m_inheritsGlobalZOrder && m_globalZOrder != 0) return;
    m_inheritsGlobalZOrder = true;
    if (m_globalZOrder == 0) setGlobalZOrder(parents);
    for (const RefVector<Node>* nodes : {&m_protectedChildren, &m_children})
        for (const auto& child : *nodes) child->inheritGlobalZOrder(m_globalZOrder);
}

bool Node::isShown() const {
    for (const Node* node = this; node; node = node->m_parent)
        if (!node->m_visible) return false;
    return true;
}

void Node::setColor(const Color3B& color) {
    m_color = color;
}
void Node::setOpacity(int opacity) {
    m_opacity = std::clamp(opacity, 0, 255);
}

Color4B Node::getDisplayedColor() const {
    // Climbs only while something is inherited; the first node that takes nothing from its parent
    // ends the recursion.
    const bool inherits = m_parent && (m_isPart || m_parent->m_cascadeColor || m_parent->m_cascadeOpacity);
    return inherits ? getDisplayedColor(m_parent->getDisplayedColor()) : Color4B(m_color, m_opacity);
}

Color4B Node::getDisplayedColor(const Color4B& parents) const {
    Color4B shown(m_color, m_opacity);
    const auto scale = [](std::uint8_t& part, std::uint8_t by) {
        // The product is computed as int, so it can't overflow a byte, and the division rounds
        // down: 128 * 128 / 255 = 64. A parent value of 255 changes nothing.
        part = static_cast<std::uint8_t>(part * by / 255);
    };
    if (m_parent && (m_isPart || m_parent->m_cascadeColor)) {
        scale(shown.r, parents.r);
        scale(shown.g, parents.g);
        scale(shown.b, parents.b);
    }
    if (m_parent && (m_isPart || m_parent->m_cascadeOpacity)) scale(shown.a, parents.a);
    return shown;
}

void Node::draw(Renderer&) {}

Action* Node::runAction(Action* action) {
    if (action) Director::instance().actions().add(action, this);
    return action;
}

void Node::stopAction(Action* action) {
    if (m_actionCount > 0) Director::instance().actions().remove(action, this);
}

void Node::stopActionByTag(int tag) {
    stopAction(getActionByTag(tag));
}

Action* Node::getActionByTag(int tag) const {
    return m_actionCount > 0 ? Director::instance().actions().getByTag(tag, this) : nullptr;
}

void Node::stopAllActions() {
    if (m_actionCount > 0) Director::instance().actions().removeAll(this);
}

void Node::update(float) {}

void Node::scheduleUpdate(int priority) {
    // Calls the virtual `update`, so an override runs. Scheduled off stage or while paused, it
    // starts paused.
    scheduler().scheduleUpdate([this](float dt) { update(dt); }, CallTarget::staged(*this), priority,
                               !isActive());
}

void Node::unscheduleUpdate() {
    scheduler().unscheduleUpdate(this);
}

void Node::schedule(Tick tick, float interval, const std::string& key) {
    schedule(std::move(tick), interval, Scheduler::kForever, 0, key);
}

void Node::schedule(Tick tick, float interval, int repeat, float delay, const std::string& key) {
    scheduler().schedule(std::move(tick), CallTarget::staged(*this), interval, repeat, delay, !isActive(),
                         key);
}

void Node::scheduleOnce(Tick tick, float delay, const std::string& key) {
    // Repeat 0 means a single call after the delay.
    schedule(std::move(tick), 0, 0, delay, key);
}
void Node::unschedule(const std::string& key) {
    scheduler().unschedule(key, this);
}
bool Node::isScheduled(const std::string& key) const {
    return scheduler().isScheduled(key, this);
}

}  // namespace engine
