#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/AffineTransform.h"
#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/base/RefVector.h"

namespace engine {

class Action;
class ActionRunner;
class EventDispatcher;
class Renderer;
class Scene;
class Scheduler;
class Touch;

// One element of the scene tree: place, look, children, actions and timers. Works without `init`.
class Node : public Ref {
public:
    using Tick = std::function<void(float)>;

    static Node* create() { return createObject<Node>(); }
    Node();
    ~Node() override;
    virtual bool init() { return true; }

    // --- Tree. A child that still has a parent is moved. Null, itself or an ancestor: logged, ignored.
    void addChild(Node* child);
    void addChild(Node* child, int localZOrder);
    void addChild(Node* child, int localZOrder, int tag);
    void addChild(Node* child, int localZOrder, const std::string& name);

    // Sorted by local z, then by order of adding; this order is data.
    const RefVector<Node>& getChildren() const;
    std::size_t getChildrenCount() const { return getChildren().size(); }
    // Direct children only; the first match, else null.
    Node* getChildByName(const std::string& name) const;
    Node* getChildByTag(int tag) const;
    // The named child as the class asked for; null when absent or of another class.
    template <class T>
    T* getChild(const std::string& name) const {
        return dynamic_cast<T*>(getChildByName(name));
    }
    Node* getParent() const { return m_parent; }

    // The parent's reference goes to the release pool. Clean-up ends the subtree's actions and keyed timers.
    void removeChild(Node* child, bool cleanup = true);
    void removeChildByName(const std::string& name, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);

    // Inner parts of widgets, labels and armatures: drawn, entered and raised with the node, not among its
    // children.
    const RefVector<Node>& getProtectedChildren() const { return m_protectedChildren; }

    // The parts of this node in drawing order: `part(Node&)` for each inner part and child, `self()` between
    // those with a negative local z and the others. Also for nodes whose `getChildren` answers another's.
    template <class Part, class Self>
    void visitInDrawingOrder(Part part, Self self) const;

    // --- Stage.
    virtual void onEnter();
    virtual void onExit();
    virtual void cleanup();
    bool isRunning() const { return m_running; }
    Scene* getScene() const;
    // Actions, timers and `update` of this node only; not nested. Never called by the engine.
    virtual void pause();
    virtual void resume();
    bool isPaused() const { return m_paused; }
    // On stage and not paused: actions, timers and `update` run.
    bool isActive() const { return m_running && !m_paused; }

    // --- Transform. Children count from this node's lower left corner, whatever its anchor.
    virtual void setPosition(float x, float y);
    virtual void setPosition(const Vec2& position);
    virtual void setPositionX(float x);
    virtual void setPositionY(float y);
    virtual Vec2 getPosition() const { return m_position; }
    virtual float getPositionX() const { return m_position.x; }
    virtual float getPositionY() const { return m_position.y; }
    // What transforms and actions read, whatever a subclass answers from `getPosition`.
    const Vec2& getStoredPosition() const { return m_position; }

    virtual void setAnchorPoint(const Vec2& anchor);
    const Vec2& getAnchorPoint() const { return m_anchor; }
    virtual void setContentSize(const Size& size);
    virtual Size getContentSize() const { return m_contentSize; }

    virtual void setScale(float scale) { setScale(scale, scale); }
    virtual void setScale(float scaleX, float scaleY);
    void setScaleX(float scale) { setScale(scale, m_scaleY); }
    void setScaleY(float scale) { setScale(m_scaleX, scale); }
    float getScale() const { return m_scaleX; }
    float getScaleX() const { return m_scaleX; }
    float getScaleY() const { return m_scaleY; }

    // Degrees, clockwise. Layouts keep an angle for each axis.
    virtual void setRotation(float degrees);
    float getRotation() const { return m_rotationX; }
    void setRotationSkew(float degreesX, float degreesY);
    float getRotationSkewX() const { return m_rotationX; }
    float getRotationSkewY() const { return m_rotationY; }
    void setSkew(float degreesX, float degreesY);
    float getSkewX() const { return m_skewX; }
    float getSkewY() const { return m_skewY; }

    // The content rectangle in the parent's space.
    virtual Rect getBoundingBox() const;
    virtual AffineTransform getNodeToParentTransform() const;
    AffineTransform getNodeToWorldTransform() const;
    virtual Vec2 convertToNodeSpace(const Vec2& world) const;
    Vec2 convertToWorldSpace(const Vec2& point) const;
    // From and to the anchor point instead of the lower left corner.
    Vec2 convertToNodeSpaceAR(const Vec2& world) const;
    Vec2 convertToWorldSpaceAR(const Vec2& point) const;
    virtual Vec2 convertTouchToNodeSpace(Touch* touch) const;

    // --- Drawing order: by global z over the whole scene, equal values in tree order.
    void setLocalZOrder(int order);
    int getLocalZOrder() const { return m_localZOrder; }
    virtual void setGlobalZOrder(float order);
    float getGlobalZOrder() const { return m_globalZOrder; }
    // This node and all its present descendants, inner parts included.
    virtual void setAllGlobalZOrder(float order);
    // For trees that lie at one height: what has no order of its own, also what comes in later, takes its
    // parent's, and this node the given one.
    void inheritGlobalZOrder(float parents = 0);
    // While locked both setters are ignored, and one from above skips the subtree.
    void lockGlobalZOrder(bool locked) { m_globalZOrderLocked = locked; }
    bool isGlobalZOrderLocked() const { return m_globalZOrderLocked; }

    // --- Look.
    virtual void setVisible(bool visible) { m_visible = visible; }
    bool isVisible() const { return m_visible; }
    // For lists: left out of the picture, but otherwise as visible as before.
    void setOutOfSight(bool outOfSight) { m_outOfSight = outOfSight; }
    bool isOutOfSight() const { return m_outOfSight; }
    // Visible itself and through all ancestors.
    bool isShown() const;
    virtual void setColor(const Color3B& color);
    const Color3B& getColor() const { return m_color; }
    virtual void setOpacity(int opacity);
    int getOpacity() const { return m_opacity; }
    // What is drawn: own times the parent's when the parent cascades.
    Color4B getDisplayedColor() const;
    // The same for who knows the parent's.
    virtual Color4B getDisplayedColor(const Color4B& parents) const;
    int getDisplayedOpacity() const { return getDisplayedColor().a; }
    // Off in nodes made by code, on in nodes built from layout files.
    // Protected children always take their node's colour and opacity.
    virtual void setCascadeColorEnabled(bool enabled) { m_cascadeColor = enabled; }
    virtual void setCascadeOpacityEnabled(bool enabled) { m_cascadeOpacity = enabled; }
    bool isCascadeOpacityEnabled() const { return m_cascadeOpacity; }

    // Whether a touch at this point can't reach what lies in this node: a clipping panel's answer.
    virtual bool clipsTouchAt(const Vec2& /*world*/) const { return false; }
    // Before anything of this tree is drawn: lays out children, adds the clips that hold for all of it.
    virtual void beforeDraw(Renderer&) {}
    // Adds this node's own picture; children draw themselves.
    virtual void draw(Renderer& renderer);

    // --- Names and user data.
    virtual void setName(const std::string& name) { m_name = name; }
    const std::string& getName() const { return m_name; }
    void setTag(int tag) { m_tag = tag; }
    int getTag() const { return m_tag; }

    // --- Actions. They count from this call on; the first step comes in the next turn on stage.
    Action* runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    Action* getActionByTag(int tag) const;
    void stopAllActions();
    std::size_t getNumberOfRunningActions() const { return m_actionCount; }

    // --- Timers; they stand still off stage and while paused.
    virtual void update(float dt);
    void scheduleUpdate(int priority = 0);
    void unscheduleUpdate();
    void schedule(Tick tick, float interval, const std::string& key);
    void schedule(Tick tick, float interval, int repeat, float delay, const std::string& key);
    void scheduleOnce(Tick tick, float delay, const std::string& key);
    void unschedule(const std::string& key);
    bool isScheduled(const std::string& key) const;

    static Scheduler& scheduler();
    static EventDispatcher& events();

protected:
    // The node that `addChild`, look-ups and removals mean; scroll views answer their inner container.
    virtual Node& childHost() { return *this; }
    const Node& childHost() const { return const_cast<Node*>(this)->childHost(); }
    virtual void onChildAdded(Node&) {}
    virtual void onChildRemoved(Node&) {}

    // After each change of position, scale, rotation or skew.
    virtual void onMoved() {}
    // Where the anchor lies in node space; it stands on the position.
    virtual Vec2 anchorInPoints() const;

    void addProtectedChild(Node* child, int localZOrder = 0);

private:
    friend class ActionRunner;
    friend class EventDispatcher;
    friend class Renderer;
    friend class Scheduler;

    void attach(Node& child, int localZOrder, bool isPart);
    void detach(Node& child, bool cleanup);
    RefVector<Node>& listOf(const Node& child) { return child.m_isPart ? m_protectedChildren : m_children; }
    void insertSorted(Node& child);
    std::vector<RefPtr<Node>> partsAndChildren() const;
    bool isInside(const Node& ancestor) const;
    void pauseScheduled();

    RefVector<Node> m_children;
    RefVector<Node> m_protectedChildren;
    Node* m_parent = nullptr;
    std::string m_name;
    Vec2 m_position;
    Vec2 m_anchor;
    Size m_contentSize;
    float m_scaleX = 1, m_scaleY = 1;
    float m_rotationX = 0, m_rotationY = 0;
    AffineTransform m_turn;  // of the rotation alone
    float m_skewX = 0, m_skewY = 0;
    float m_globalZOrder = 0;
    int m_localZOrder = 0;
    unsigned m_arrival = 0;
    unsigned m_actionCount = 0;
    int m_tag = -1;
    int m_opacity = 255;
    Color3B m_color;
    bool m_visible = true;
    bool m_outOfSight = false;
    bool m_running = false;
    bool m_paused = false;
    bool m_cascadeColor = false;
    bool m_cascadeOpacity = false;
    bool m_globalZOrderLocked = false;
    bool m_inheritsGlobalZOrder = false;
    bool m_isPart = false;
    bool m_hasScheduled = false;
    bool m_hasListeners = false;
};

template <class Part, class Self>
void Node::visitInDrawingOrder(Part part, Self self) const {
    std::size_t children = 0, parts = 0;  // done so far; both lists are sorted
    const auto visit = [&](const RefVector<Node>& nodes, std::size_t& done, bool all) {
        for (; done < nodes.size(); ++done) {
            Node& node = *nodes.begin()[static_cast<std::ptrdiff_t>(done)];
            if (!all && node.m_localZOrder >= 0) return;
            part(node);
        }
    };
    visit(m_children, children, false);
    visit(m_protectedChildren, parts, false);
    self();
    visit(m_protectedChildren, parts, true);
    visit(m_children, children, true);
}

}  // namespace engine
