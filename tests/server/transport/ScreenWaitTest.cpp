#include "server/transport/ScreenWait.h"

#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class ScreenWaitTest : public WindowTest {
protected:
    static int waits() { return WebServerWaitUI::getUI()->getRequestCount(); }
};

}  // namespace

TEST_F(ScreenWaitTest, EndsWithItsLastHolder) {
    std::optional<ScreenWait> first(ScreenWait{});
    std::optional<ScreenWait> copy = first;
    std::optional<ScreenWait> second(ScreenWait{});
    EXPECT_EQ(waits(), 2);
    first.reset();
    EXPECT_EQ(waits(), 2);
    copy.reset();
    EXPECT_EQ(waits(), 1);
    second.reset();
    EXPECT_EQ(waits(), 0);
}

TEST_F(ScreenWaitTest, EndsWithAWindowThatCannotBeBuilt) {
    class Unbuilt : public ModuleUI {
    public:
        bool init() override { return false; }
    };
    createAsync<Unbuilt>([wait = ScreenWait()](Unbuilt*) { FAIL(); });
    EXPECT_EQ(waits(), 0);
}

TEST_F(ScreenWaitTest, EndsNoOtherOnceAnAlertHasEndedAll) {
    std::optional<ScreenWait> former(ScreenWait{});
    WebServerWaitUI::getUI()->endAllForUI();
    const ScreenWait next;
    former.reset();
    EXPECT_EQ(waits(), 1);
}

}  // namespace Orvanta
