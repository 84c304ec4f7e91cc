#include "features/characters/lists/RoleLevelInfoUI.h"

#include "engine/ui/LoadingBar.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class RoleLevelInfoUITest : public WindowTest {
protected:
    void SetUp() override {
        WindowTest::SetUp();
        m_bar = RoleLevelInfoUI::createFromCSB();
        host->addChild(m_bar);
        m_bar->setLevel(4);
        m_bar->m_finishCallback = [this] { ++m_finishes; };
    }

    void stopAtLevels() {
        m_bar->m_levelUpCallback = [this](int level) { m_levels.push_back(level); };
    }
    float percent() const { return m_bar->getChild<LoadingBar>("LoadingBar")->getPercent(); }

    RoleLevelInfoUI* m_bar = nullptr;
    std::vector<int> m_levels;
    int m_finishes = 0;
};

TEST_F(RoleLevelInfoUITest, RunsThroughItsLevelUpsAtABarASecond) {
    m_bar->levelUpToPercent(30, 2, 50);
    run(1.7f);
    EXPECT_EQ(m_finishes, 0);
    run(1);
    EXPECT_EQ(m_finishes, 1);
    EXPECT_FLOAT_EQ(percent(), 30);
}

TEST_F(RoleLevelInfoUITest, WaitsAtEachLevelUntilItIsToldToGoOn) {
    stopAtLevels();
    m_bar->levelUpToPercent(30, 2, 50);
    for (const std::vector<int>& reached : {std::vector{5}, {5, 6}}) {
        run(3);
        EXPECT_EQ(m_levels, reached);
        EXPECT_EQ(m_finishes, 0);
        m_bar->setIsUpdateExp(true);
    }
    run(1);
    EXPECT_EQ(m_finishes, 1);
}

TEST_F(RoleLevelInfoUITest, AFullBarAtTheHighestLevelIsNoLevelUp) {
    stopAtLevels();
    m_bar->levelUpToPercent(100, 0, 100);
    run(3);
    EXPECT_TRUE(m_levels.empty());
    EXPECT_EQ(m_finishes, 1);
}

}  // namespace
}  // namespace Orvanta
