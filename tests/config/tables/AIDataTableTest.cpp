/*
 * Loads small AI tables and checks which defaults apply and how lists are split. A missing element
 * and an empty one lead to different values, so both are covered.
 */
#include "config/tables/AIDataTable.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class AIDataTableTest : public ConfigTest {};

TEST_F(AIDataTableTest, DefaultsOfMissingElementsAndAttributes) {
    put("data/ai/AIDataInfo.xml", R"(<root>
        <AIDataInfo Name="bare" MoveType="x"/>
        <AIDataInfo Name="empty"><ThiefAIData/><CurerAIData/><FollowerAIData/><HpBehaviorData/></AIDataInfo>
        <AIDataInfo Name="bare" MoveType="3"/>
        <Other Name="other"/>
    </root>)");
    config.loadAIDataXML();
    ASSERT_EQ(config.m_aiDataInfoMap.size(), 2u);
    const AIDataInfo& bare = *config.getAIDataInfoByName("bare");
    // An unreadable number gives the default of 1. The later record of the same name, with 3, is
    // ignored.
    EXPECT_EQ(bare.MoveType, 1);
    EXPECT_TRUE(bare.hpBehavior.triggerOnce);
    EXPECT_EQ(bare.thief.runDir, -1);
    // Without its element a part keeps the presets of the record, here 0; an empty element brings
    // the defaults of its attributes, here 5.
    EXPECT_EQ(bare.thief.maxWaitTime, 0);
    EXPECT_EQ(bare.follower.maxRange, 0);
    const AIDataInfo& empty = *config.getAIDataInfoByName("empty");
    EXPECT_EQ(empty.thief.runDir, -1);
    EXPECT_EQ(empty.thief.maxWaitTime, 5);
    EXPECT_EQ(empty.curer.detectRange, 150);
    EXPECT_EQ(empty.curer.waringHpPer, 30);
    EXPECT_EQ(empty.follower.posDx, 150);
    EXPECT_EQ(empty.follower.maxRange, 1200);
}

TEST_F(AIDataTableTest, ParametersMayHoldCommas) {
    put("data/ai/AIDataInfo.xml", R"(<root><AIDataInfo Name="a" type="thief">
        <LoopBehaviorData actIntervals="1,2.5" actionTypes="talk,skill" actionParams="hello, you^s1"/>
        <HpBehaviorData triggerOnce="no" hpPers="50"/>
        <RegularSkillData skillIds="s1,s2"/>
    </AIDataInfo></root>)");
    config.loadAIDataXML();
    const AIDataInfo& info = *config.getAIDataInfoByName("a");
    EXPECT_THAT(info.loopBehavior.actIntervals, ElementsAre(1, 2.5f));
    EXPECT_THAT(info.loopBehavior.actionTypes, ElementsAre("talk", "skill"));
    // Parameters are split at "^" and not at commas, so a spoken text may hold a comma: "hello,
    // you^s1" gives two entries, matching the two action types.
    EXPECT_THAT(info.loopBehavior.actionParams, ElementsAre("hello, you", "s1"));
    EXPECT_FALSE(info.hpBehavior.triggerOnce);
    EXPECT_THAT(info.hpBehavior.hpPers, ElementsAre(50));
    EXPECT_THAT(info.skillIds, ElementsAre("s1", "s2"));
}
