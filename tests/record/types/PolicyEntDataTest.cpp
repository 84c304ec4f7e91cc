#include "record/types/PolicyEntData.h"

#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

class PolicyEntDataTest : public testing::Test {
protected:
    PolicyEntDataTest() {
        PolicyEntInfo info;
        info.colors = {1, 2, 3, 4};
        info.stats = {10, 5, 7, 3};
        info.MMstart1 = 1;
        info.MMstart5 = 1.55f;
        ConfigDataManager::getInstance()->addPolicyEntInfo("piece", info);
        m_piece.m_infoId = "piece";
        m_piece.m_saveInstanceId = 6;
    }
    ~PolicyEntDataTest() override {
        GameRecord::deleteInstance();
        ConfigDataManager::deleteInstance();
    }

    PolicyEntData m_piece;
};

TEST_F(PolicyEntDataTest, itsStrengthGrowsWithItsStars) {
    EXPECT_EQ(m_piece.getVisualBattlePoint(), 0);
    GameRecord::getInstance()->m_policyEntDataMap[6] = m_piece;
    EXPECT_EQ(m_piece.getVisualBattlePoint(), 51);
    m_piece.m_starLevel = 9;
    // 15, 7, 10 and 4.
    EXPECT_EQ(m_piece.getVisualBattlePoint(), 76);
}

TEST_F(PolicyEntDataTest, itsColoursAreItsOwnOrItsCharacters) {
    EXPECT_EQ(m_piece.getColorByIndex(3), 4);
    EXPECT_EQ(m_piece.getColorByIndex(4), 0);
    EXPECT_EQ(m_piece.getColorByIndex(-1), 0);
    m_piece.m_saveRelatedInstanceId = 2;
    EXPECT_EQ(m_piece.getColorByIndex(3), 0);
    GameRecord::getInstance()->m_characterDataMap[2].m_saveColorMap[3] = LogicColorType::Yellow;
    EXPECT_EQ(m_piece.getColorByIndex(3), 2);
    EXPECT_EQ(m_piece.getColorByIndex(1), 0);
    m_piece.m_saveRelatedInstanceId = -1;
    m_piece.m_infoId = "unknown";
    EXPECT_EQ(m_piece.getColorByIndex(0), 0);
}

}  // namespace
}  // namespace Orvanta
