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
    EXPECT_FALSE(config.m_itemInfoMap.empty());
    EXPECT_FALSE(config.getMaterialInfoMap().empty());
    EXPECT_TRUE(config.getConsumablesInfoByName("Consumables_sweep"));
    EXPECT_TRUE(config.getFragmentInfoByName("Fragment_ASSA_1"));
    EXPECT_GE(config.m_equipInfoMap.size(), 15u);
    EXPECT_TRUE(config.getForgeEntInfoMapByName("forge_ASSA_1"));
    EXPECT_EQ(config.getForgeItemTableInfoMapByName("type_Ring").size(), 6u);
    EXPECT_FALSE(config.m_equipSetInfoMap.empty());
    EXPECT_EQ(config.getFormatRewardInfo("vip_chest").ItemId, "Box_wood");
    EXPECT_FALSE(config.m_pvpRewardList.empty());
    EXPECT_FALSE(config.m_worldBossRewardList.empty());
    EXPECT_FALSE(config.m_guildBossRewardList.empty());
    EXPECT_FALSE(config.m_worldMatchRewardMap.empty());
    EXPECT_FALSE(config.m_gachaScoreRewardList.empty());
    EXPECT_FALSE(config.m_pvpRankActivityRewardList.empty());
    EXPECT_TRUE(config.getDropTableByID(1));
    EXPECT_FALSE(config.m_entityParamsMap.empty());
    EXPECT_GT(config.getTeamGrowExpByLevel(1), 0);
    EXPECT_GT(config.getVipGrowExpByLevel(1), 0);
    EXPECT_EQ(config.m_mainCharIdVec.size(), 6u);
    EXPECT_FALSE(config.m_energyChargeInfoMap.empty());
    EXPECT_FALSE(config.m_firstGachaItemMap.empty());
    EXPECT_FALSE(config.m_normalGachaItemMap.empty());
    EXPECT_FALSE(config.m_rareGachaItemMap.empty());
    EXPECT_FALSE(config.m_rareTenGachaItemMap.empty());
    EXPECT_FALSE(config.getNormalGachaDetailVec(1).empty());
    EXPECT_FALSE(config.getVipGachaDetailVec(0).empty());
    EXPECT_FALSE(config.m_giftInfoMap.empty());
    EXPECT_FALSE(config.m_signRewardMap.empty());
    EXPECT_FALSE(config.m_signDaysRewardMap.empty());
    EXPECT_FALSE(config.m_shopSellDataVec.empty());
    EXPECT_FALSE(config.m_shopChannelInfoMap.empty());
    EXPECT_TRUE(config.randomShopHasItem("id_bpsd", "Wood_1"));
    EXPECT_EQ(config.m_vipInfoMap.size(), 16u);
    EXPECT_FALSE(SkillInfoReader::getInstance()->m_skillCompositeInfoMap.empty());
    EXPECT_EQ(StageInfoConfigManager::getInstance()->getTotalSectionStageCount(), 20);
}
