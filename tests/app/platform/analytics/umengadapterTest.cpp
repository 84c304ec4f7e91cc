/*
 * Checks how one call of the game's analytics becomes calls to several services, each with its own
 * form. The letter at the start of an expected line names the service, and the lines must come in
 * exactly this order. Page views follow a stack of which the top alone is being viewed. The last
 * test goes past the services and watches the calls to the Java side.
 */
#include "app/platform/analytics/umengadapter.h"

#include "app/platform/PhoneTest.h"
#include "app/platform/analytics/AnalyticsKit.h"
#include "app/platform/analytics/StageTracking.h"
#include "record/StageRecordManager.h"

using namespace Orvanta;
using Lines = std::vector<std::string>;

namespace {

class umengadapterTest : public PhoneTest {
protected:
    void SetUp() override {
        PhoneTest::SetUp();
        // The stack is static and outlives a test. It is cleared first, and the calls are dropped
        // after that, so that the views ended here aren't counted.
        umengadapter::clearPageStack();
        AnalyticsServices::setInstance(nullptr);
    }
};

// The second "town" is already on top and reports nothing. "bag" ends its view, and popping "bag"
// begins it anew.
TEST_F(umengadapterTest, OnlyTheNewestPageIsViewed) {
    umengadapter::pushPage("town");
    umengadapter::pushPage("town");
    umengadapter::pushPage("bag");
    umengadapter::popPage("bag");
    EXPECT_EQ(analyticsCalls(),
              (Lines{"U beginLogPageView(town)", "U endLogPageView(town)", "U beginLogPageView(bag)",
                     "U endLogPageView(bag)", "U beginLogPageView(town)"}));

    // Restarting with the page that is already viewed leaves the view running.
    umengadapter::restartPageStack("town");
    EXPECT_EQ(analyticsCalls(), Lines());
    umengadapter::pushPage("bag");
    // Replaces the top page without going back to the one below: "bag" ends, "pets" begins, and
    // "town" isn't viewed in between.
    umengadapter::changePage("pets");
    umengadapter::restartPageStack("town");
    EXPECT_EQ(analyticsCalls(),
              (Lines{"U endLogPageView(town)", "U beginLogPageView(bag)", "U endLogPageView(bag)",
                     "U beginLogPageView(pets)", "U endLogPageView(pets)", "U beginLogPageView(town)"}));

    // An unknown page empties the stack, and no view ends.
    umengadapter::popPage("unknown");
    // Nothing is left to clear here, so this adds no call either.
    umengadapter::clearPageStack();
    EXPECT_EQ(analyticsCalls(), Lines());
}

TEST_F(umengadapterTest, EveryServiceHearsOfAnEvent) {
    // The attributes are given as b, a and expected as a, b, since the test's own text form sorts
    // them by key.
    umengadapter::logEventAttribs("tap", {{"b", "2"}, {"a", "1"}});
    // The same count takes three forms: a last argument, an attribute "__count__" and a call of
    // its own.
    umengadapter::logEventCount("taps", 3);
    EXPECT_EQ(analyticsCalls(),
              (Lines{"U event(tap, {a=1 b=2}, 0)", "T event(tap, {a=1 b=2})", "D event(tap, {a=1 b=2})",
                     "U event(taps, {}, 3)", "T event(taps, {__count__=3})", "D eventCount(taps, 3)"}));
}

// The negative number isn't passed on. An error event carries the name instead, "taps" or "sword",
// so that the mistake can be found.
TEST_F(umengadapterTest, NegativeNumbersAreReportedAsMistakes) {
    umengadapter::logEventCount("taps", -1);
    umengadapter::buy("sword", 1, -5, "", "", "");
    EXPECT_EQ(
        analyticsCalls(),
        (Lines{"U event(logEventCount_param_error, taps)", "T event(logEventCount_param_error, {value=taps})",
               "D event(logEventCount_param_error, taps)", "U event(buy_params_error, sword)",
               "T event(buy_params_error, {value=sword})", "D event(buy_params_error, sword)"}));
}

TEST_F(umengadapterTest, LevelsBelongToAnAccountOnceThereIsOne) {
    // Without an account the level reaches two services; the "T" line is missing.
    umengadapter::setUserLevel(4);
    EXPECT_EQ(analyticsCalls(), (Lines{"U setUserLevel(4)", "D setLevel(4)"}));
    umengadapter::profileSignIn("me", "");
    // After the sign-in the same call has three lines. Level 4 from before isn't sent later.
    umengadapter::setUserLevel(5);
    EXPECT_EQ(analyticsCalls(),
              (Lines{"U profileSignIn(me, )", "t setUserInfo(me)", "T setAccount(me)", "D login(me)",
                     "D setGameServer()", "U setUserLevel(5)", "T setLevel(5)", "D setLevel(5)"}));
}

TEST_F(umengadapterTest, HardStagesAreTrackedApart) {
    // The difficulty is read from the shared record when the event is made, and it is what puts
    // "hard" into the names.
    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Hard);
    trackingStartLoading("S");
    // Deleted at once, so that the hard setting doesn't reach other tests even if an assertion
    // below fails.
    StageRecordManager::deleteInstance();
    const Lines calls = analyticsCalls();
    ASSERT_EQ(calls.size(), 6u);
    EXPECT_EQ(calls[0], "U startLevel(stage_loading_hard_S)");
    EXPECT_EQ(calls[3], "U event(start_loading_hard_S, {}, 1)");
}

TEST_F(umengadapterTest, TheJavaKitGetsItsAttributesFirst) {
    Lines calls;
    // Remembers the first argument alone, which is enough to see the order of the calls.
    const auto remember = [&](const engine::JavaArguments& arguments) {
        calls.push_back(std::get<std::string>(arguments[0]));
        return engine::JavaResult();
    };
    constexpr const char* kKit = "org/orvanta/platform/AnalyticKit";
    // The signatures must match those that the kit asks for, since a Java function is found by
    // class, name and signature.
    bridge.setFunction(kKit, "addParam", "(Ljava/lang/String;Ljava/lang/String;)V", remember);
    bridge.setFunction(kKit, "logParam", "(Ljava/lang/String;)V", remember);
    bridge.setFunction(kKit, "getBounsItem", "(Ljava/lang/String;IFI)V", remember);
    AnalyticsKit::logEventAttribs("tap", {{"b", "2"}}, 7);
    AnalyticsKit::getBounsItem("sword", 1, 3, 2);
    // The attributes, among them "__ct__", are handed over one by one before the event "tap" that
    // uses them. An attribute added after it would miss its event.
    EXPECT_EQ(calls, (Lines{"__ct__", "b", "tap", "sword"}));
}

}  // namespace
