#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/FadeTransition.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

enum Answer { refuses, claims, swallows };

// Listeners write their name and the phase (b, m, e, c) into one text.
class TouchTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        scene = runScene();
    }
    Node* addNode(Node* parent, float globalZ = 0) {
        Node* node = Node::create();
        parent->addChild(node);
        node->setGlobalZOrder(globalZ);
        return node;
    }
    TouchListener* make(const std::string& name, Answer answer) {
        TouchListener* listener = TouchListener::create();
        listener->setSwallowTouches(answer == swallows);
        listener->onTouchBegan = [=, this](Touch*, Event*) {
            heard += name + "b ";
            return answer != refuses;
        };
        listener->onTouchMoved = [=, this](Touch*, Event*) { heard += name + "m "; };
        listener->onTouchEnded = [=, this](Touch*, Event*) { heard += name + "e "; };
        listener->onTouchCancelled = [=, this](Touch*, Event*) { heard += name + "c "; };
        return listener;
    }
    TouchListener* listen(Node* node, const std::string& name, Answer answer) {
        TouchListener* listener = make(name, answer);
        director().events().addListener(listener, node);
        return listener;
    }
    std::string take() { return std::exchange(heard, ""); }

    Scene* scene = nullptr;
    std::string heard;
};

class Panel : public Node {
public:
    static Panel* create() { return createObject<Panel>(); }
    bool clipsTouchAt(const Vec2& world) const override { return world.x > 100; }
};

}  // namespace

TEST_F(TouchTest, TheFrontIsAskedFirstAndASwallowedClaimHidesWhatLiesBehind) {
    for (auto [answer, expected] : std::vector<std::pair<Answer, const char*>>{
             {refuses, "Tb Mb Bb "}, {claims, "Tb Mb Bb Me "}, {swallows, "Tb Mb Me "}}) {
        Node* layers = addNode(scene);
        listen(addNode(layers), "B", refuses);
        listen(addNode(layers), "M", answer);
        listen(addNode(layers), "T", refuses);
        tap(10, 10);
        EXPECT_EQ(take(), expected);
        layers->removeFromParent();
    }
}

TEST_F(TouchTest, TheOrderIsTheReverseOfTheDrawingOrder) {
    Node *low = addNode(scene), *high = addNode(scene, 1000), *laterHigh = addNode(scene, 1000);
    listen(low, "low", refuses);
    listen(high, "high", refuses);
    listen(laterHigh, "later", refuses);
    listen(addNode(high), "child at 0", refuses);
    Node* below = Node::create();
    laterHigh->addChild(below, -1);
    below->setGlobalZOrder(1000);
    listen(below, "below its parent", refuses);
    for (const int priority : {1, -100, -1}) {
        const RefPtr<TouchListener> fixed = make(std::to_string(priority), refuses);
        director().events().addListener(fixed, priority);
    }
    press(10, 10);
    EXPECT_EQ(take(), "-100b -1b laterb below its parentb highb child at 0b lowb 1b ");
}

TEST_F(TouchTest, AllListenersOfOneNodeHearATouchThatOneOfThemSwallows) {
    listen(scene, "behind", claims);
    Node* window = addNode(scene);
    listen(window, "A", swallows);
    listen(window, "B", swallows);
    tap(10, 10);
    EXPECT_EQ(take(), "Ab Bb Ae Be ");
}

TEST_F(TouchTest, EveryFingerHasItsOwnClaimers) {
    Node* pad = addNode(scene);
    int ids = 0;
    TouchListener* listener = listen(pad, "P", swallows);
    listener->onTouchBegan = [&](Touch* touch, Event*) { return touch->getLocation().x < 100; };
    listener->onTouchEnded = [&](Touch* touch, Event*) { ids = ids * 10 + touch->getId(); };
    press(10, 10, 1);
    press(500, 10, 2);
    press(20, 10, 3);
    release(10, 10, 3);
    release(500, 10, 2);
    release(10, 10, 1);
    EXPECT_EQ(ids, 31);
}

TEST_F(TouchTest, HiddenOffStageOrClippedNodesAreNotAsked) {
    Node* parent = addNode(scene);
    Node* child = addNode(parent);
    TouchListener* listener = listen(child, "C", claims);
    parent->setVisible(false);
    press(10, 10);
    EXPECT_EQ(take(), "");
    listener->setHearsWhileHidden(true);
    press(10, 10);
    EXPECT_EQ(take(), "Cb ");
    parent->removeFromParent(false);
    press(10, 10);
    EXPECT_EQ(take(), "");

    Node* panel = Panel::create();
    scene->addChild(panel);
    listen(panel, "panel", refuses);
    listen(addNode(panel, 1000), "row", refuses);
    press(200, 10);
    EXPECT_EQ(take(), "panelb ");
    press(50, 10);
    EXPECT_EQ(take(), "rowb panelb ");
}

TEST_F(TouchTest, AClaimerKeepsItsTouchWhenHiddenOrMovedButNotWhenRemoved) {
    const RefPtr<Node> button = addNode(scene);
    Node* elsewhere = addNode(scene);
    const RefPtr<TouchListener> listener = listen(button, "B", claims);
    press(10, 10);
    button->setVisible(false);
    elsewhere->addChild(button);
    move(20, 10);
    button->removeFromParent(false);
    move(30, 10);
    scene->addChild(button);
    release(30, 10);
    EXPECT_EQ(take(), "Bb Bm Be ");

    button->setVisible(true);
    press(10, 10);
    director().events().removeListener(listener);
    director().events().removeListener(listener);
    director().events().addListener(listener, button);
    release(10, 10);
    EXPECT_EQ(take(), "Bb ");
}

TEST_F(TouchTest, HandlersMayAddRemoveAndFreeWhateverTheyLike) {
    Node *back = addNode(scene), *middle = addNode(scene), *front = addNode(scene);
    listen(back, "back", refuses);
    TouchListener* removed = listen(middle, "removed", refuses);
    listen(front, "unused", refuses)->onTouchBegan = [&, front](Touch*, Event*) {
        director().events().removeListener(removed);
        listen(back, "added", refuses);
        listen(addNode(scene), "entered", refuses);
        front->removeFromParent();
        director().events().removeListenersOf(front);
        heard += "front ";
        return true;
    };
    press(10, 10);
    EXPECT_EQ(take(), "front backb ");
    press(10, 10);
    EXPECT_EQ(take(), "enteredb backb addedb ");
}

TEST_F(TouchTest, ScrollViewsHearWhatIsSwallowedInsideThemAndTakeItOver) {
    Node* outside = addNode(scene);
    Node* view = addNode(scene);
    Node* row = addNode(view);
    Node* button = addNode(row);
    listen(outside, "outside", claims);
    TouchListener* scroll = listen(view, "view", claims);
    scroll->setHearsInside(true);
    listen(row, "row", claims);
    listen(button, "button", swallows);
    press(10, 10);
    EXPECT_EQ(take(), "buttonb viewb ");
    scroll->onTouchMoved = [&](Touch* touch, Event*) { director().events().takeOver(touch, view); };
    move(10, 50);
    release(10, 50);
    EXPECT_EQ(take(), "buttonm buttonc viewe ");

    row->lockGlobalZOrder(true);
    tap(10, 10);
    EXPECT_EQ(take(), "buttonb buttone ");
    row->lockGlobalZOrder(false);
    listen(addNode(scene), "above", swallows);
    press(10, 10);
    EXPECT_EQ(take(), "aboveb ");
}

TEST_F(TouchTest, StoppingTheAnimationTakesTheFingersAway) {
    RefPtr<Touch> held;
    listen(scene, "S", claims)->onTouchBegan = [&](Touch* touch, Event*) {
        held = touch;
        return true;
    };
    press(10, 10);
    director().events().queueTouch(1, TouchPhase::began, {20, 20});
    EXPECT_EQ(take(), "");
    director().stopAnimation();
    EXPECT_EQ(take(), "Sc Sc ") << "at once, also those that had just come";
    director().startAnimation();
    release(10, 10);
    release(20, 20, 1);
    EXPECT_EQ(take(), "");
    EXPECT_FALSE(held->isDown());
}

TEST_F(TouchTest, WhoeverTakesTheFingersAwayMeansTheOthers) {
    listen(scene, "S", claims);
    press(10, 10, 1);
    take();
    listen(addNode(scene), "B", swallows)->onTouchBegan = [](Touch*, Event*) {
        director().events().cancelTouches();
        return true;
    };
    press(10, 10);
    release(10, 10);
    release(10, 10, 1);
    EXPECT_EQ(take(), "Sc Be ");
}

TEST_F(TouchTest, NoTouchIsDeliveredFromASceneChangeToTheEndOfItsFade) {
    Scene* next = Scene::create();
    listen(scene, "S", claims);
    listen(next, "N", claims);
    director().replaceScene(FadeTransition::create(1, next));
    director().events().dispatchTouch(Touch::createAtUIPoint(9, {10, 10}), TouchPhase::began);
    EXPECT_EQ(take(), "");
    step();
    tap(10, 10);
    EXPECT_EQ(take(), "");
    run(1);
    tap(10, 10);
    EXPECT_EQ(take(), "Nb Ne ");
}

TEST_F(TouchTest, ASyntheticTouchReactsAsAFinger) {
    TouchListener* listener = listen(scene, "S", claims);
    listener->onTouchMoved = [&](Touch* touch, Event* event) {
        EXPECT_EQ(touch->getStartLocation(), Vec2(100, 600));
        EXPECT_EQ(touch->getDelta(), Vec2(10, -20));
        EXPECT_EQ(event->getCurrentTarget(), scene);
    };
    const RefPtr<Touch> touch = Touch::createAtUIPoint(9, Vec2(100, 40));
    director().events().dispatchTouch(touch, TouchPhase::began);
    touch->setUIPoint(Vec2(110, 60));
    director().events().dispatchTouch(touch, TouchPhase::moved);
    EXPECT_TRUE(touch->isDown());
    director().events().dispatchTouch(touch, TouchPhase::ended);
    EXPECT_FALSE(touch->isDown());
    EXPECT_EQ(take(), "Sb Se ");
}
