#include "battle/ui/sweep/TowerSweepModel.h"

#include "server/NetWorkTime.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class TowerSweepModelTest : public EngineTest {
protected:
    // Each floor gives 100 copper.
    void begin(int first, int last, int secondsAgo, int duration) {
        const int start = static_cast<int>(NetWorkTime::getTime()) - secondsAgo;
        m_model.syncByServer(first, last, start, start + duration,
                             std::vector<TowerFloorReward>(last - first + 1, {{"unknown"}, 100}));
    }

    int floorAfter(float seconds) {
        step(1, seconds);
        m_model.update();
        return m_model.getCurFloor();
    }

    using Counts = std::map<std::string, int>;
    TowerSweepModel m_model;
};

TEST_F(TowerSweepModelTest, FloorsAreCountedAtAnEvenPaceFromTheSweepsStart) {
    begin(11, 20, 35, 100);
    EXPECT_EQ(floorAfter(0), 14);
    EXPECT_EQ(m_model.getRewardCounts(), (Counts{{"Copper_Coin:1", 300}}));
    EXPECT_EQ(m_model.getLeftTime(), 65);
    EXPECT_EQ(floorAfter(9), 14);
    EXPECT_EQ(floorAfter(1), 15);
    EXPECT_FALSE(m_model.isEndDue());

    EXPECT_EQ(floorAfter(50), 20);
    EXPECT_TRUE(m_model.isEndDue());
    EXPECT_EQ(m_model.getRewardCounts(), (Counts{{"Copper_Coin:1", 1000}}));
}

TEST_F(TowerSweepModelTest, AFloorTakesASecondAtLeast) {
    begin(0, 9, 0, 3);
    EXPECT_EQ(floorAfter(2), 2);
}

TEST_F(TowerSweepModelTest, ASingleFloorIsNoSweep) {
    begin(4, 4, 0, 10);
    EXPECT_FALSE(m_model.hasSweep());
    EXPECT_FALSE(m_model.update());
}

}  // namespace
}  // namespace Orvanta
