/*
 * Tests a list of observers that may change while it is being called. Source sends the event, and
 * a Listener counts its calls and can run a reaction, through which a test adds, removes or calls
 * again in the middle of a round.
 */
#include "core/base/Observable.h"

using namespace Orvanta;

namespace {

struct IListener : Observer<IListener> {
    virtual void OBS_called(int depth) = 0;
};

struct Source : Observable<IListener> {
    void call(int depth = 0) const { notify(&IListener::OBS_called, depth); }
};

struct Listener : IListener {
    void OBS_called(int depth) override {
        ++calls;
        if (reaction) reaction(depth);
    }
    std::function<void(int)> reaction;
    int calls = 0;
};

}  // namespace

TEST(Observable, HoldsEachObserverOnce) {
    const Source source;
    Listener listener;
    source.AddObserver(&listener);
    source.AddObserver(&listener);
    EXPECT_EQ(listener.m_observableCount, 1);
    source.call();
    EXPECT_EQ(listener.calls, 1);
    source.RemoveObserver(&listener);
    // A second removal changes nothing; the count stays at 0 and does not go below.
    source.RemoveObserver(&listener);
    EXPECT_EQ(listener.m_observableCount, 0);
    source.call();
    EXPECT_EQ(listener.calls, 1);
}

TEST(Observable, ObserversComeAndGoDuringACall) {
    const Source source;
    Listener first, second, third, late;
    first.reaction = [&](int) {
        source.RemoveObserver(&first);
        source.RemoveObserver(&second);
        source.AddObserver(&late);
    };
    for (Listener* listener : {&first, &second, &third}) source.AddObserver(listener);
    source.call();
    source.call();
    EXPECT_EQ(first.calls, 1);
    // Removed before its turn in the first round, so it is not called at all. The late one joins
    // during that round and is first called in the second.
    EXPECT_EQ(second.calls, 0);
    EXPECT_EQ(third.calls, 2);
    EXPECT_EQ(late.calls, 1);
}

TEST(Observable, AnEventWithinAnEventLeavesTheListWhole) {
    const Source source;
    Listener first, second, third;
    first.reaction = [&](int depth) {
        if (depth > 0) return source.RemoveObserver(&first);
        // The inner round calls all three, and the first removes itself there. The outer round
        // then goes on with the second and third, so each listener ends with two calls.
        source.call(1);
    };
    for (Listener* listener : {&first, &second, &third}) source.AddObserver(listener);
    source.call();
    EXPECT_EQ(first.calls, 2);
    EXPECT_EQ(second.calls, 2);
    EXPECT_EQ(third.calls, 2);
}
