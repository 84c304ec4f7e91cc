#include "config/ConfigDataManager.h"

#include "config/ConfigTest.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "engine/io/FileUtils.h"
#include "support/SourceFolder.h"

using namespace Orvanta;
using testing::Each;

class ConfigDataManagerTest : public ConfigTest {
protected:
    ~ConfigDataManagerTest() override {
        SkillInfoReader::deleteInstance();
        StageInfoConfigManager::deleteInstance();
    }
};

TEST_F(ConfigDataManagerTest, LoadingBarMovesFourteenTimesEvenWithoutFiles) {
    std::vector<float> steps;
    config.init([&](float step) { steps.push_back(step); });
    EXPECT_EQ(steps.size(), 14u);
    EXPECT_THAT(steps, Each(2));
    config.init(nullptr);
}

TEST_F(ConfigDataManagerTest, ThePackageFillsEveryTable) {
    FileUtils::instance().setPackagePath(sourceFolder() + "/package");
    config.init(nullptr);
    EXPECT_FALSE(config.getHeadIconVec().empty());
    EXPECT_FALSE(config.m_skinInfoMap.empty());
    EXPECT_FALSE(config.m_boneInfoMap.empty());
    EXPECT_FALSE(config.m_aiDataInfoMap.empty());
    EXPECT_FALSE(config.m_characterEntInfoMap.empty());
    EXPECT_FALSE(config.m_npcEntInfoMap.empty());
    EXPECT_FALSE(config.m_aidEntInfoMap.empty());
    EXPECT_FALSE(config.m_policyEntInfoMap.empty());
    EXPECT_FALSE(config.m_animationHeadInfoMap.empty());
    EXPECT_FALSE(config.m_skillEffectInfoMap.empty());
    EXPECT_FALSE(config.m_visualEffectPosDescMap.empty());
    EXPECT_FALSE(config.m_visualEffectSrcDescMap.empty());
    EXPECT_FALSE(config.m_equipVisualEffectIdMap.empty());
    EXPECT_FALSE(config.m_loadingTips.empty());
    EXPECT_NE(config.getLoadingCommonTip(), "");
    EXPECT_NE(config.getMainSceneTalk3(), "");
    EXPECT_NE(config.getRandomTalkId("6"), "");
    EXPECT_NE(config.getRandomName(""), "Nameless0");
    EXPECT_FALSE(config.m_activityConfigMap.empty());
    EXPECT_FALSE(config.m_towerRewardConfigMap.empty());
    EXPECT_FALSE(config.m_funcUnlockMap.empty());
    EXPECT_FALSE(SkillInfoReader::getInstance()->m_skillCompositeInfoMap.empty());
    EXPECT_EQ(StageInfoConfigManager::getInstance()->getTotalSectionStageCount(), 10);
}
