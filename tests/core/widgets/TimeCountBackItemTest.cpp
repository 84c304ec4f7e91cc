/*
 * Runs a countdown from 3 in a scene and collects the seconds that it reports. The item's callback
 * first stores the second in m_ticks and then calls m_onTick, through which a test can act in the
 * middle of a tick. The tests cover a full count, a stop with a later resume, and skipped seconds.
 */
#include "core/widgets/TimeCountBackItem.h"

#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

constexpr float kDigitTime = 1;  // a little more than one digit takes

class TimeCountBackItemTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        Scene* scene = runScene();
        m_item = TimeCountBackItem::create(
            [this](TimeCountBackItem*, float second) {
                m_ticks.push_back(static_cast<int>(second));
                if (m_onTick) m_onTick(m_ticks.back());
            },
            3);
        scene->addChild(m_item);
    }

    TimeCountBackItem* m_item = nullptr;
    std::vector<int> m_ticks;
    // Empty unless a test sets it, so the item's callback checks it before the call.
    std::function<void(int)> m_onTick;
};

TEST_F(TimeCountBackItemTest, ItCountsDownToZero) {
    m_item->beginCountBack(false);
    run(6 * kDigitTime);
    EXPECT_EQ(m_ticks, (std::vector<int>{3, 2, 1, 0}));
}

TEST_F(TimeCountBackItemTest, AStoppedCountGoesOnWhereItWas) {
    m_onTick = [this](int second) {
        // The 2 is already stored when the stop comes, so the resumed count goes on with 1.
        if (second == 2) m_item->stopCountback();
    };
    m_item->beginCountBack(false);
    run(6 * kDigitTime);
    EXPECT_EQ(m_ticks, (std::vector<int>{3, 2}));
    m_item->beginCountBack(true);
    run(6 * kDigitTime);
    EXPECT_EQ(m_ticks, (std::vector<int>{3, 2, 1, 0}));
    // True resumed the count; false starts over from 3.
    m_item->beginCountBack(false);
    run(kDigitTime);
    EXPECT_EQ(m_ticks.back(), 3);
}

TEST_F(TimeCountBackItemTest, SecondsCanBeSkipped) {
    m_item->beginCountBack(false);
    // Skipped seconds report nothing: the list is still empty after three calls, and after the
    // fourth only the final 0 is heard.
    for (int i = 0; i < 3; ++i) m_item->nextSecond(false);
    EXPECT_TRUE(m_ticks.empty());
    m_item->nextSecond(false);
    run(2 * kDigitTime);
    EXPECT_EQ(m_ticks, std::vector<int>{0});
}

}  // namespace
}  // namespace Orvanta
