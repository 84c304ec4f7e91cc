/*
 * Checks the scene tree through Node: order of children, ownership, entry and exit, timers,
 * transforms, global z order and cascading colour. Nodes come from create() and live at least
 * until the turn ends, so tests that take no step can use raw pointers even after a removal. Tests
 * that call step() in between hold what they still need in a RefPtr. Guest counts its entries and
 * exits and lets a test change the tree in the middle of them.
 */
#include "engine/scene/Node.h"

#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

using NodeTest = EngineTest;

std::string names(const Node& node) {
    std::string text;
    for (const auto& child : node.getChildren()) text += child->getName();
    return text;
}

Node* named(const std::string& name) {
    Node* node = Node::create();
    node->setName(name);
    return node;
}

// Counts what happens to it, and does something at each entry or exit.
class Guest : public Node {
public:
    static Guest* create() { return createObject<Guest>(); }
    void onEnter() override {
        Node::onEnter();
        // Counted before the callback runs, so a callback that changes the tree finds this entry
        // already included.
        ++entries;
        if (entering) entering();
    }
    void onExit() override {
        Node::onExit();
        ++exits;
        if (leaving) leaving();
    }
    int entries = 0, exits = 0;
    std::function<void()> entering, leaving;
};

}  // namespace

TEST_F(NodeTest, ChildrenAreSortedByLocalZThenByOrderOfAdding) {
    Node* parent = Node::create();
    parent->addChild(named("a"));
    parent->addChild(named("b"), 1);
    parent->addChild(named("c"));
    parent->addChild(named("d"), -1);
    // d stands at -1, a and c at 0 in the order of adding, b at 1.
    EXPECT_EQ(names(*parent), "dacb");
    parent->getChildByName("a")->setLocalZOrder(5);
    EXPECT_EQ(names(*parent), "dcba");
    parent->getChildByName("a")->setLocalZOrder(0);
    // Back at 0, a stands before c again: the order of adding counts, not the order of the last
    // change.
    EXPECT_EQ(names(*parent), "dacb");
}

TEST_F(NodeTest, AChildIsMovedAndImpossibleOnesAreIgnored) {
    Node *first = Node::create(), *second = Node::create(), *child = Node::create();
    first->addChild(child);
    second->addChild(child);
    EXPECT_EQ(first->getChildrenCount(), 0u);
    EXPECT_EQ(child->getParent(), second);
    // second is the parent of child, so this would close a ring; the node itself and null are
    // ignored as well.
    child->addChild(second);
    child->addChild(child);
    child->addChild(nullptr);
    EXPECT_EQ(child->getChildrenCount(), 0u);
}

TEST_F(NodeTest, ARemovedChildLivesUntilTheTurnEndsAndAnOrphanKnowsIt) {
    const RefPtr<Node> parent = Node::create();
    const RefPtr<Node> survivor = Node::create();
    parent->addChild(survivor);
    // Ends the turn, which gives up the reference from create(). What remains is one held by
    // survivor and one by the parent.
    step();
    EXPECT_EQ(survivor->getReferenceCount(), 2u);
    parent->removeChild(survivor);
    // The parent's reference is given up at the end of the turn, not in removeChild, so code still
    // working with the child can finish.
    EXPECT_EQ(survivor->getReferenceCount(), 2u);
    step();
    EXPECT_EQ(survivor->getReferenceCount(), 1u);

    // Made with new, this parent belongs to the test, and release() destroys it without waiting
    // for a turn. The child must then forget its parent at once, or it would keep a dangling
    // pointer.
    auto* shortLived = new Node;
    shortLived->addChild(survivor);
    shortLived->release();
    EXPECT_EQ(survivor->getParent(), nullptr);
    EXPECT_EQ(survivor->getReferenceCount(), 1u);
}

TEST_F(NodeTest, EveryEntryAndExitHappensOnceWhateverTheCallbacksDo) {
    Scene* scene = runScene();
    Guest *host = Guest::create(), *doomed = Guest::create(), *late = Guest::create();
    // Entering by hand, without a running parent, does not make the node run. The override has
    // counted the call all the same, so entries is set back below.
    host->onEnter();
    EXPECT_FALSE(host->isRunning());
    host->addChild(doomed);
    host->entries = 0;
    // Children are added and removed while the host is entering. late must not be entered both by
    // addChild and by the host's own pass, and doomed must get exactly one exit for its one entry.
    host->entering = [&] { host->addChild(late); };
    doomed->entering = [&] { doomed->removeFromParent(); };
    scene->addChild(host);
    EXPECT_EQ(host->entries, 1);
    EXPECT_TRUE(host->isRunning());
    EXPECT_EQ(late->entries, 1);
    EXPECT_EQ(doomed->entries, 1);
    EXPECT_EQ(doomed->exits, 1);

    Guest* tooLate = Guest::create();
    // Adds a child while the host is leaving. tooLate must get neither an entry nor an exit, and
    // the later removal of late must not count a second exit.
    late->leaving = [&] { host->addChild(tooLate); };
    host->removeFromParent();
    late->removeFromParent();
    EXPECT_EQ(late->exits, 1);
    EXPECT_EQ(tooLate->entries + tooLate->exits, 0);
    EXPECT_FALSE(tooLate->isRunning());
}

TEST_F(NodeTest, ItsTimersStandStillOffStageAndWhilePaused) {
    Scene* scene = runScene();
    const RefPtr<Node> node = Node::create();
    int count = 0;
    node->schedule([&](float) { ++count; }, 0.1f, "key");
    step(5, 0.1f);
    EXPECT_EQ(count, 0);
    scene->addChild(node);
    step(2, 0.1f);
    EXPECT_EQ(count, 2);
    node->pause();
    // Pausing does not nest: one resume() ends both pauses. The count goes 2, stays there for two
    // paused steps, then reaches 3.
    node->pause();
    step(2, 0.1f);
    node->resume();
    step(1, 0.1f);
    EXPECT_EQ(count, 3);
    // With false the timer is kept and merely stands still off stage, so it goes on to 4 after the
    // return. The plain removal below deletes it.
    node->removeFromParent(false);
    step(2, 0.1f);
    scene->addChild(node);
    step(1, 0.1f);
    EXPECT_EQ(count, 4);
    node->removeFromParent();
    EXPECT_FALSE(node->isScheduled("key"));
}

TEST_F(NodeTest, TransformsCountFromTheLowerLeftCorner) {
    Node *parent = Node::create(), *child = Node::create();
    parent->setContentSize(Size(100, 50));
    parent->setAnchorPoint(Vec2(0.5f, 0.5f));
    parent->setPosition(200, 100);
    parent->setScale(2);
    parent->addChild(child);
    child->setPosition(10, 5);
    // The anchor (50, 25) lies at (200, 100), so at scale 2 the parent's corner is at (100, 50).
    // The child counts from that corner, not from the anchor: 100 + 2 * 10 and 50 + 2 * 5.
    EXPECT_EQ(child->convertToWorldSpace(Vec2()), Vec2(120, 60));
    EXPECT_EQ(parent->getBoundingBox(), Rect(100, 50, 200, 100));

    parent->setRotation(90);  // clockwise: the right end points down
    // The point is 50 to the right of the anchor, 100 at scale 2, and the turn brings it straight
    // below: (200, 100 - 100).
    EXPECT_TRUE(parent->convertToWorldSpace(Vec2(100, 25)).near(Vec2(200, 0), 0.001f));
    EXPECT_TRUE(parent->convertToNodeSpaceAR(Vec2(200, 0)).near(Vec2(50, 0), 0.001f));

    for (const float scale : {1e-16f, 0.0f}) {
        parent->setScale(scale);
        // A scale of zero has no inverse, yet the result must stay finite so that it does not
        // spread NaN or infinity into later sums.
        EXPECT_TRUE(std::isfinite(parent->convertToNodeSpace(Vec2(300, 300)).x)) << scale;
        EXPECT_EQ(parent->convertToWorldSpaceAR(Vec2()), Vec2(200, 100));
    }
}

TEST_F(NodeTest, ALockedNodeKeepsItsGlobalZOrderWithAllInIt) {
    Node *window = Node::create(), *locked = Node::create(), *label = Node::create();
    window->addChild(locked);
    locked->addChild(label);
    locked->setAllGlobalZOrder(2002);
    locked->lockGlobalZOrder(true);
    // Passes over the locked node and the label in it; setting the locked node directly has no
    // effect either.
    window->setAllGlobalZOrder(1000);
    locked->setGlobalZOrder(1000);
    EXPECT_EQ(window->getGlobalZOrder(), 1000);
    EXPECT_EQ(locked->getGlobalZOrder(), 2002);
    EXPECT_EQ(label->getGlobalZOrder(), 2002);
    Node* late = Node::create();
    window->addChild(late);
    // setAllGlobalZOrder reaches the nodes present at the call, not those added later.
    // inheritGlobalZOrder, tested next, covers later ones too.
    EXPECT_EQ(late->getGlobalZOrder(), 0);
}

TEST_F(NodeTest, WhatComesIntoATreeOfOneHeightTakesItsParentsGlobalZOrder) {
    Node *window = Node::create(), *popup = Node::create(), *row = Node::create(), *label = Node::create();
    row->addChild(label);
    popup->setGlobalZOrder(1500);
    window->addChild(popup);
    window->inheritGlobalZOrder(1000);
    EXPECT_EQ(window->getGlobalZOrder(), 1000);
    // A height of its own, set before, is kept and then handed on to what is added to popup.
    EXPECT_EQ(popup->getGlobalZOrder(), 1500);

    const auto heightIn = [&](Node* parent) {
        row->removeFromParent();
        // Sets the row and its label back to 0, so that each parent is tried with a subtree that
        // has no height of its own.
        row->setAllGlobalZOrder(0);
        parent->addChild(row);
        return std::pair(row->getGlobalZOrder(), label->getGlobalZOrder());
    };
    EXPECT_EQ(heightIn(window), std::pair(1000.f, 1000.f));
    EXPECT_EQ(heightIn(popup), std::pair(1500.f, 1500.f));
    EXPECT_EQ(heightIn(Node::create()), std::pair(0.f, 0.f));
}

TEST_F(NodeTest, ColourAndOpacityReachChildrenOnlyWhenTheParentCascades) {
    Node *parent = Node::create(), *child = Node::create();
    parent->addChild(child);
    parent->setColor(Color3B(255, 0, 51));
    parent->setOpacity(102);
    // 300 is limited to 255, as the displayed colour below shows.
    child->setOpacity(300);
    EXPECT_EQ(child->getDisplayedColor(), Color4B(255, 255, 255, 255));
    parent->setCascadeColorEnabled(true);
    EXPECT_EQ(child->getDisplayedColor(), Color4B(255, 0, 51, 255));
    parent->setCascadeOpacityEnabled(true);
    // The factors multiply: 255 * 102 / 255 = 102. Until opacity cascades as well, the child's
    // alpha stays 255.
    EXPECT_EQ(child->getDisplayedOpacity(), 102);
}
