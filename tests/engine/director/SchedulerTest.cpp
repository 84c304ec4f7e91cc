/*
 * Checks the scheduler's three kinds of calls: tasks posted for the next turn, updates sorted by
 * priority, and timers known by target and key. The calls are noted by name in a list, and step
 * lets turns of a chosen length pass. Many tests change the schedule from inside a callback, since
 * that is where a list being walked could go wrong.
 */
#include "engine/director/Scheduler.h"

#include "support/EngineTest.h"

using namespace engine;

namespace {

class SchedulerTest : public EngineTest {
protected:
    Scheduler& scheduler() { return director().scheduler(); }
    std::vector<std::string> calls;
    std::function<void(float)> note(const std::string& name) {
        return [this, name](float) { calls.push_back(name); };
    }
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(SchedulerTest, TasksRunInOrderAndNeverInsideThePostingTurn) {
    scheduler().runOnMainThread([this] {
        calls.push_back("first");
        // Posted while tasks are running, so it waits for the following turn instead of prolonging
        // this one.
        scheduler().runOnMainThread([this] { calls.push_back("posted by first"); });
    });
    scheduler().runOnMainThread([this] { calls.push_back("second"); });
    EXPECT_TRUE(calls.empty());
    step();
    EXPECT_EQ(calls, (Names{"first", "second"}));
    step();
    EXPECT_EQ(calls.back(), "posted by first");
}

TEST_F(SchedulerTest, UpdatesRunByPriorityAndOnce) {
    // Only the addresses serve, as targets; the values are not read.
    int a, b, c;
    scheduler().scheduleUpdate(note("late"), &a, 9999);
    scheduler().scheduleUpdate(note("b"), &b);
    scheduler().scheduleUpdate(note("c"), &c);
    // The target already has an update, so this is ignored, both its function and its priority.
    scheduler().scheduleUpdate(note("b again"), &b, -5);
    step();
    EXPECT_EQ(calls, (Names{"b", "c", "late"}));

    calls.clear();
    scheduler().unscheduleAll(&b);
    // Runs first at -1 and takes out an update that was still due in the same turn.
    scheduler().scheduleUpdate([&](float) { scheduler().unscheduleUpdate(&a); }, &b, -1);
    step();
    EXPECT_EQ(calls, (Names{"c"}));
}

TEST_F(SchedulerTest, TimersFireAsOrdered) {
    struct {
        float interval;
        int repeat;
        float delay;
        // Ten steps of 0.1 seconds are run. A repeat of 2 means three calls: with delay 0.3 and
        // interval 0.2 they fall at 0.3, 0.5 and 0.7. Interval 0 fires once per turn, and 0.05
        // fires twice in each.
        int callsInOneSecond;
    } cases[] = {{0.1f, 0, 0, 1},
                 {0, 0, 0.5f, 1},
                 {0, Scheduler::kForever, 0, 10},
                 {0.3f, Scheduler::kForever, 0, 3},
                 {0.2f, 2, 0.3f, 3},
                 {0.05f, Scheduler::kForever, 0, 20},
                 {0.3f, 0, 2, 0}};
    for (const auto& c : cases) {
        int count = 0;
        scheduler().schedule([&](float) { ++count; }, &c, c.interval, c.repeat, c.delay, false, "key");
        step(10, 0.1f);
        EXPECT_EQ(count, c.callsInOneSecond) << c.interval << " " << c.repeat << " " << c.delay;
        // The endless timers hold a reference to count, which ends with this round of the loop.
        scheduler().unscheduleAll(&c);
    }
}

TEST_F(SchedulerTest, AnIntervalIsPassedOnExactlyWhateverTheFrames) {
    std::vector<float> passed;
    scheduler().schedule([&](float dt) { passed.push_back(dt); }, this, 1, "second");
    // Each round lasts 0.2 seconds, 8 in all. Rounding over 120 uneven frames must neither lose a
    // call nor pass on anything but exactly 1.
    for (int i = 0; i < 40; ++i) {
        step(1, 0.07f);
        step(1, 0.03f);
        step(1, 0.1f);
    }
    EXPECT_EQ(passed, std::vector<float>(8, 1.0f));
}

TEST_F(SchedulerTest, APendingKeyKeepsItsTimeAndTakesTheNewFunction) {
    scheduler().schedule(note("first"), this, 0, 0, 0.3f, false, "key");
    step(2, 0.1f);
    // Two tenths have passed already, so the new function fires after one more step, at the old
    // timer's 0.3. The same key on another target is a timer of its own.
    scheduler().schedule(note("second"), this, 0, 0, 0.3f, false, "key");
    scheduler().schedule(note("other target"), &calls, 0, 0, 0.3f, false, "key");
    step(1, 0.1f);
    EXPECT_EQ(calls, (Names{"second"}));
    step(5, 0.1f);
    EXPECT_EQ(calls, (Names{"second", "other target"}));
}

TEST_F(SchedulerTest, AOneShotCanScheduleItsOwnKeyAgain) {
    int count = 0;
    std::function<void(float)> again = [&](float) {
        if (++count < 3) scheduler().schedule(again, this, 0.1f, 0, 0, false, "key");
    };
    // The direct call is the first of three; the other two come from timers that set the same key
    // again while they run.
    again(0);
    step(10, 0.1f);
    EXPECT_EQ(count, 3);
    EXPECT_FALSE(scheduler().isScheduled("key", this));
}

TEST_F(SchedulerTest, ACallbackMayFreeItsTargetAndItself) {
    Ref* target = Node::create();
    target->retain();
    const RefPtr<Node> kept = Node::create();
    scheduler().schedule(
        [&, kept](float) {
            // Drops the timer whose function is running. The captured node is read afterwards, so
            // the function must live until it returns.
            scheduler().unscheduleAll(target);
            target->release();
            calls.push_back("alive: " + std::to_string(kept->getReferenceCount() > 1));
        },
        target, 0, "key");
    step(3);
    EXPECT_EQ(calls, (Names{"alive: 1"}));
    // The function's copy of the pointer is freed in the end, leaving the test's own.
    EXPECT_EQ(kept->getReferenceCount(), 1u);
}

TEST_F(SchedulerTest, ANodeThatEndsTakesItsTimersAlong) {
    auto* target = new Node;
    scheduler().schedule(note("timer"), target, 0, "key");
    scheduler().scheduleUpdate(note("update"), target);
    step();
    EXPECT_EQ(calls, (Names{"update", "timer"}));
    // Gives up the only reference; the node's end must clear its timer and update without being
    // asked.
    target->release();
    step();
    EXPECT_EQ(calls.size(), 2u);
}
