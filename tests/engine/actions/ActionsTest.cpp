/*
 * Runs actions on a node of a running scene and checks where they leave it, in which order they
 * call back and how they scale time. Nothing advances until step(), which takes a number of turns
 * and their length, so the tests can look at a node between two turns. Order is checked through
 * note(), an instant action that appends its text to the shared `log`; one string comparison then
 * shows what ran, how often and in which turn.
 */
#include "engine/actions/Actions.h"

#include "engine/director/Scheduler.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;
using namespace engine::actions;

namespace {

class ActionsTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        node = Node::create();
        runScene()->addChild(node);
    }
    // Lets go of the node while the engine is still up. Left to the member's destructor, this
    // reference would last beyond EngineTest::TearDown().
    void TearDown() override {
        node = nullptr;
        EngineTest::TearDown();
    }
    // The text is copied into the action, but the log is reached through the fixture.
    Action* note(const std::string& text) {
        return call([this, text] { log += text; });
    }
    RefPtr<Node> node;
    std::string log;
};

// Stays below a ceiling, and tells another position than its own.
class Fighter : public Node {
public:
    static Fighter* create() { return createObject<Fighter>(); }
    using Node::setPosition;
    // The ceiling and the false getPosition() make a move show which position it builds on. One
    // that started from the value told here would end near -1000.
    void setPosition(float x, float y) override { Node::setPosition(x, std::min(y, 10.0f)); }
    Vec2 getPosition() const override { return {-1000, -1000}; }
};

}  // namespace

// The ends are compared with ==, so an action has to set its exact end value in the last step
// instead of adding up rounded parts. Of 0.3 s, two steps of 0.1 s must not be enough and the
// third must finish and remove the action.
TEST_F(ActionsTest, EachReachesItsEndExactlyAndNotBefore) {
    struct {
        const char* name;
        RefPtr<Action> action;
        std::function<bool()> isAtEnd;
    } cases[] = {
        {"moveBy", moveBy(0.3f, Vec2(0.1f, 3)), [&] { return node->getPosition() == Vec2(0.1f, 3); }},
        {"moveTo", moveTo(0.3f, Vec2(7, 8)), [&] { return node->getPosition() == Vec2(7, 8); }},
        {"jumpBy", jumpBy(0.3f, Vec2(5, 1), 100, 3), [&] { return node->getPosition() == Vec2(5, 1); }},
        {"scaleTo", scaleTo(0.3f, 0.1f, 0.7f),
         [&] { return node->getScaleY() == 0.7f && node->getScaleX() == 0.1f; }},
        {"rotateTo", rotateTo(0.3f, 350), [&] { return node->getRotation() == 350; }},
        {"rotateBy", rotateBy(0.3f, 720), [&] { return node->getRotation() == 720; }},
        {"fadeOut", fadeOut(0.3f), [&] { return node->getOpacity() == 0; }},
        {"tintTo", tintTo(0.3f, Color3B(1, 2, 3)), [&] { return node->getColor() == Color3B(1, 2, 3); }},
        {"eased", easeInOut(moveTo(0.3f, Vec2(7, 8)), 2), [&] { return node->getPosition() == Vec2(7, 8); }},
        {"elastic", easeElasticOut(moveBy(0.3f, Vec2(7, 8))),
         [&] { return node->getPosition() == Vec2(7, 8); }},
    };
    for (const auto& c : cases) {
        // moveBy and rotateBy add to what the node already has, so both values return to zero
        // before each run.
        node->setPosition(0, 0);
        node->setRotation(0);
        // Cloned before the original runs, so the copy cannot carry any of its progress.
        const RefPtr<Action> copy = c.action->clone();
        node->runAction(c.action);
        step(2, 0.1f);
        EXPECT_FALSE(c.isAtEnd()) << c.name;
        step(1, 0.1f);
        EXPECT_TRUE(c.isAtEnd()) << c.name;
        EXPECT_EQ(node->getNumberOfRunningActions(), 0u) << c.name;

        node->setPosition(0, 0);
        node->setRotation(0);
        node->runAction(copy);
        // One step longer than the whole action must stop at the end value, not shoot past it.
        step(1, 0.5f);
        EXPECT_TRUE(c.isAtEnd()) << c.name << " copied";
    }
    // Seven steps of 0.15 s make 1.05 s, just past the end of the blinking, which has to leave the
    // node visible.
    node->runAction(blink(1, 5));
    step(7, 0.15f);
    EXPECT_TRUE(node->isVisible());
}

// After 0.5 s the first move has given (5, 0) and the second all of its (5, 20), so the node is at
// (10, 20). The test lifts it by 100, and the rest of the first move adds (5, 0): (15, 120). A
// move that wrote its start plus its progress would wipe out both the other move and the lift.
TEST_F(ActionsTest, RelativeMovesOverlapThroughTheVirtualPosition) {
    node->runAction(moveBy(1, Vec2(10, 0)));
    node->runAction(moveBy(0.5f, Vec2(5, 20)));
    step(5, 0.1f);
    node->setPosition(node->getPositionX(), node->getPositionY() + 100);
    step(5, 0.1f);
    EXPECT_TRUE(node->getPosition().near(Vec2(15, 120), 1e-5f));

    Fighter* fighter = Fighter::create();
    node->addChild(fighter);
    // The first move would end at y 20 but is held at 10; the second takes 4 from there, which
    // gives 6. Counting from the unclipped 20 would give 16, held at 10 again.
    fighter->runAction(sequence({moveBy(1, Vec2(5, 20)), moveBy(1, Vec2(0, -4))}));
    step(20, 0.1f);
    EXPECT_TRUE(fighter->getStoredPosition().near(Vec2(5, 6), 1e-5f));
}

TEST_F(ActionsTest, EndlessBobbingDoesNotDrift) {
    node->setPosition(0.1f, 100.1f);
    node->runAction(repeatForever(sequence({moveBy(0.7f, Vec2(0, 3.3f)), moveBy(0.7f, Vec2(0, -3.3f))})));
    // Both readings are compared with the starting height, so these steps must add up to whole
    // rounds of 1.4 s. Change the durations and the count together.
    step(84000);
    const float first = node->getPositionY();
    step(84000);
    EXPECT_NEAR(node->getPositionY(), first, 0.001f);
    EXPECT_NEAR(node->getPositionY(), 100.1f, 0.001f);
}

// The three steps off stage must not use up any time. The move then starts from x 20, set after
// runAction(), and is halfway to 10 after 0.5 s: 15. A start taken in runAction() would give 5.
TEST_F(ActionsTest, AnActionPreparedOffStageStartsFromTheValuesAtItsEntry) {
    const RefPtr<Node> guest = Node::create();
    guest->runAction(moveTo(1, Vec2(10, 0)))->setTag(3);
    step(3, 0.1f);
    EXPECT_EQ(guest->getNumberOfRunningActions(), 1u);
    guest->setPosition(20, 0);
    node->addChild(guest);
    step(5, 0.1f);
    EXPECT_FLOAT_EQ(guest->getPositionX(), 15);
    guest->pause();
    step(5, 0.1f);
    EXPECT_FLOAT_EQ(guest->getPositionX(), 15);
    guest->stopActionByTag(3);
    EXPECT_EQ(guest->getNumberOfRunningActions(), 0u);
}

// Time left over from one step goes to the next. Counted from the start, "a" is due at 0 s, "b" at
// 0.15, "c" at 0.25 and 0.35, "d" together with the second "c", and "e" at 0.45 when the spawn's
// delay is over. Steps of 0.1 s therefore show "abccd" at 0.4. runAction() itself runs nothing,
// not even the instant steps.
TEST_F(ActionsTest, StepsOfASequenceShareTheTimeOfAFrame) {
    node->runAction(
        sequence({delay(0), note("a"), delay(0.15f), note("b"), repeat(sequence({delay(0.1f), note("c")}), 2),
                  spawn({note("d"), delay(0.1f)}), note("e")}));
    EXPECT_EQ(log, "");
    for (const char* expected : {"a", "ab", "abc", "abccd", "abccde"}) {
        step(1, 0.1f);
        EXPECT_EQ(log, expected);
    }
}

// A round that takes no time never uses up the step, so repeating until the time is gone would
// hang.
TEST_F(ActionsTest, AnEndlessRoundWithoutLengthRunsOnceATurn) {
    node->runAction(repeatForever(note("x")));
    step(3);
    EXPECT_EQ(log, "xxx");
}

TEST_F(ActionsTest, ACallMayEndItsSequenceOrItsNodeAndStartOthers) {
    // The lambda holds `stopped` by reference and reads it only when the call runs, after the
    // variable has been set.
    const RefPtr<Action> stopped = sequence({call([&] { node->stopAction(stopped); }), note("never")});
    node->runAction(stopped);
    node->runAction(note("other "));
    Node* doomed = Node::create();
    node->addChild(doomed);
    doomed->runAction(
        sequence({spawn({call([=] { doomed->removeFromParent(); }), note("never")}), note("never")}));
    doomed->runAction(note("never"));
    // An action started during a turn waits for the next one, hence the two steps below.
    node->runAction(call([&] { node->runAction(note("next turn")); }));
    step();
    EXPECT_EQ(log, "other ");
    step();
    EXPECT_EQ(log, "other next turn");
}

// Unlike a call that removes the node, removeSelf() lets the instant steps behind it run in the
// same turn. The first step with a duration ends this, even a delay of zero.
TEST_F(ActionsTest, InstantStepsStillRunAfterANodeRemovedItself) {
    Node* effect = Node::create();
    node->addChild(effect);
    effect->runAction(sequence({removeSelf(), note("a"), note("b"), delay(0), note("never")}));
    step(3);
    EXPECT_EQ(log, "ab");
    EXPECT_EQ(node->getChildrenCount(), 0u);
}

TEST_F(ActionsTest, TimeScalesOfSchedulerActionAndNode) {
    Node* other = Node::create();
    node->addChild(other);
    Action* slow = moveBy(10, Vec2(10, 0));
    slow->setUpdateTimeScale(0.5f);
    node->setUpdateTimeScale(7);
    other->setUpdateTimeScale(3);
    node->runAction(slow);
    other->runAction(moveBy(10, Vec2(10, 0)));
    float timer = 0;
    std::vector<float> updates;
    director().scheduler().schedule([&](float dt) { timer += dt; }, &timer, 0, "timer");
    director().scheduler().scheduleUpdate([&](float dt) { updates.push_back(dt); }, &updates);
    director().setUpdatesPerFrame(5);
    director().scheduler().setTimeScale(0.2f);
    step(1, 0.1f);
    EXPECT_FLOAT_EQ(node->getPositionX(), 0.05f);
    EXPECT_FLOAT_EQ(other->getPositionX(), 0.3f);
    EXPECT_FLOAT_EQ(timer, 0.1f);
    EXPECT_EQ(updates, std::vector<float>(5, 0.1f * 0.2f));
}
