#include "player/rules/RuleNames.h"

#include "config/ConfigDataManager.h"
#include "player/rules/AppointConfigId.h"

using namespace Orvanta;

class RuleNamesTest : public testing::Test {
protected:
    ~RuleNamesTest() override { ConfigDataManager::deleteInstance(); }

    ConfigDataManager& config = *ConfigDataManager::getInstance();
};

TEST_F(RuleNamesTest, UnknownNumbersHaveNoName) {
    EXPECT_EQ(getJobTypeString(JobType::Scholar), "Scholar");
    EXPECT_EQ(getStringByJobType(JobType::Dancer), "job_Wunv");
    EXPECT_EQ(getJobTypeString(static_cast<JobType>(10)), "");
    EXPECT_EQ(getStringByJobType(static_cast<JobType>(-1)), "");
    EXPECT_EQ(getOriWeaponId(CharacterEquipType::Weapon), "ori_weapon");
    EXPECT_EQ(getItemColorBgSrcString(LogicColorType::Yellow), "UI/Common/UI_bg_item5.png");
}

TEST_F(RuleNamesTest, HeadIconsOfOtherPlayersMayBeAnyNumber) {
    config.m_headIconVec = {"a.png", "b.png"};
    EXPECT_EQ(getHeadIconFileByIdx(1), "b.png");
    EXPECT_EQ(getHeadIconFileByIdx(2), "UI/ActivityUI/Hd_Wenhao.png");
    EXPECT_EQ(getHeadIconFileByIdx(-1), "UI/ActivityUI/Hd_Wenhao.png");
}

TEST_F(RuleNamesTest, SkinsInVariants) {
    config.m_skinInfoMap["plain"];
    EquipBaseDataInfo equip;
    equip.SkinId = "plain";
    EXPECT_EQ(fixedChangeSkinId(&equip), "plain");
    equip.SkinId = "other";
    EXPECT_EQ(fixedChangeSkinId(&equip), "other_1");
}

TEST_F(RuleNamesTest, ItemsTheGameKnows) {
    config.m_commonStringParam.addParamByKey("Consumables_speaker", "Horn");
    EXPECT_EQ(AppointConfigId::getSpeakerItemId(), "Horn");
    EXPECT_EQ(AppointConfigId::getSweepItemId(), "Consumables_sweep");
}
