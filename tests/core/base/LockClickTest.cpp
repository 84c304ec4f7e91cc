/*
 * Tests the lock that keeps hasty taps from acting twice, with a clock moved by hand. Lock takes
 * milliseconds, the clock seconds.
 */
#include "core/base/LockClick.h"

#include "support/EngineTest.h"

using namespace Orvanta;

class LockClickTest : public EngineTest {
protected:
    LockClick lock;
};

TEST_F(LockClickTest, OpensAfterItsTime) {
    EXPECT_TRUE(lock.Lock(800));
    clock_control::setNow(0);  // a corrected device clock keeps no button locked
    clock_control::advance(0.7);
    // 0.7 seconds are less than 800 milliseconds; after 0.9 the lock opens.
    EXPECT_FALSE(lock.Lock(800));
    clock_control::advance(0.2);
    EXPECT_TRUE(lock.Lock(800));
    EXPECT_FALSE(lock.Lock(800));
}

TEST_F(LockClickTest, WithoutATimeItLetsOneTapThrough) {
    EXPECT_TRUE(lock.Lock(0));
    clock_control::advance(1e6);
    EXPECT_FALSE(lock.Lock(0));
}

TEST_F(LockClickTest, ARefusedTapWithATimeEndsALockWithoutOne) {
    EXPECT_TRUE(lock.Lock(0));
    // This refused tap still sets a time, so 0.9 seconds later the lock is open.
    EXPECT_FALSE(lock.Lock(800));
    clock_control::advance(0.9);
    EXPECT_TRUE(lock.Lock(800));
}

TEST_F(LockClickTest, ASecondHastyTapDoesNothing) {
    int meals = 0;
    const auto feed = onceInHaste([&meals] { ++meals; });
    const std::function<void()> sameButton = feed;
    // Taps come at 0, 0.5 and 1.0 seconds; the middle one is swallowed and does not lengthen the
    // wait.
    for (const auto& [pause, expected] : {std::pair{0.0, 1}, {0.5, 1}, {0.5, 2}}) {
        clock_control::advance(pause);
        sameButton();
        EXPECT_EQ(meals, expected);
    }
}
