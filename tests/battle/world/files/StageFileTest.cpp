#include <gmock/gmock.h>

#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldIO.h"
#include "config/StageInfoConfigManager.h"
#include "features/activities/missions/MissionManager.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;
using testing::Key;

class StageFileTest : public FilesTest {
protected:
    ~StageFileTest() override { StageInfoConfigManager::deleteInstance(); }

    StageInfo read(const std::string& elements) {
        put("data/stage/abc_1.xml", "<stage>" + elements + "</stage>");
        StageInfo stage;
        WorldIO::loadStageInfo("data/stage/abc_1.xml", stage);
        return stage;
    }
};

TEST_F(StageFileTest, TheHeadIsNamedAfterItsFileAndTheFirstWinFallsBackOnTheOthers) {
    const StageInfo stage = read(R"(<simpleInfo name="other" stageScriptFile="intro" stageDesc="a\nb"
        winRewards1="R1:0.5,R2" winRewards2="R3" firstWinRewards2="R4" coinGet="10,20" charExp="30" teamExp="7"
        firstTeamExp="9" isCanUseFriend="true" useNpcMoveNodeOffset="3,4,5"/>)");
    const SimpleInfo& head = stage.simpleInfo;
    EXPECT_EQ(stage.name, "abc_1");
    EXPECT_EQ(stage.stageScriptFile, "data/trigger/intro.lua");
    EXPECT_EQ(head.stageDesc, "a\nb");
    EXPECT_THAT(head.winRewards1, ElementsAre("R1", "R2"));
    EXPECT_THAT(head.winRewardWeights1, ElementsAre(0.5f, 1));
    EXPECT_THAT(head.firstWinRewards1, ElementsAre("R1", "R2"));
    EXPECT_THAT(head.firstWinRewards2, ElementsAre("R4"));
    EXPECT_THAT(head.firstWinRewards3, ElementsAre());
    EXPECT_EQ(std::pair(head.firstCoinGetMin, head.firstCoinGetMax), std::pair(10, 20));
    EXPECT_EQ(std::pair(head.firstCharExp, head.firstTeamExp), std::pair(30, 9));
    EXPECT_FALSE(head.isCanUseFriend);
    EXPECT_EQ(head.useNpcMoveNodeOffset, Vec2(3, 4));

    const SimpleInfo odd = read(R"(<simpleInfo coinGet="10,20,30"/>)").simpleInfo;
    EXPECT_EQ(std::pair(odd.coinGetMin, odd.coinGetMax), std::pair(50, 100));
    EXPECT_FALSE(odd.isShowEndAni);
    EXPECT_EQ(odd.bgMusicId, "fight1");
}

TEST_F(StageFileTest, ListsGrowAndTheFirstOfAKeyStays) {
    const StageInfo stage = read(R"(
        <mapMapping><a id="1" mapFile="wood" logicFile="wolves" mapLength="99.9"/><a id="1" mapFile="late"/></mapMapping>
        <mapMapping><a id="2" useRandomMap="yes" mapFile="a,b"/></mapMapping>
        <door><d name="gate" toPosX="5"/><d name="gate" toPosX="6"/></door>
        <winFailed><c type="5" time="30" posX="1" height="4"/></winFailed>
        <treasure><t id="3"><envEle type="1" fileName="Other"/></t></treasure>
        <stageLimit><l type="2" param="AID"/><l type="3" param="12"/></stageLimit>
        <completeRewardInfo><r rewardIds="A"/><r rewardIds="B,C"/></completeRewardInfo>
        <endingConfig sound="bye"><l content="one" time="2"/></endingConfig>)");
    EXPECT_EQ(stage.mapMapping.at("1").mapFile, "data/map/wood.xml");
    EXPECT_EQ(stage.mapMapping.at("1").mapLength, 99);
    EXPECT_EQ(stage.mapMapping.at("2").mapFile, "a,b");
    EXPECT_EQ(stage.door.at("gate").toPosX, 5);
    EXPECT_TRUE(stage.door.at("gate").isBidirectional);
    EXPECT_EQ(stage.winFailed.at(0).resetTime, 30);
    EXPECT_EQ(stage.winFailed.at(0).rect, Rect(1, 0, 0, 4));
    EXPECT_EQ(stage.winFailed.at(0).winOrFailed, WinOrFailed::Win);
    EXPECT_EQ(stage.treasure.at(0).envEle.fileName, "Treasurebox");
    EXPECT_EQ(stage.stageLimit.front().name, "AID");
    EXPECT_EQ(stage.stageLimit.back().value, 12);
    EXPECT_THAT(stage.completeRewardInfo, ElementsAre("B", "C"));
    EXPECT_EQ(stage.endingConfig.texts.at(0).time, 2);
}

TEST_F(StageFileTest, TheServersRecordWinsOverTheFile) {
    NetworkStageInfo online;
    online.enterMapId = 2;
    online.stageScriptFile = "event";
    online.winRewards1 = {"Online"};
    online.winRewardProbs1 = {3};
    online.totalTask[100004].m_countTarget = 8;
    online.taskConfig[2].hasTask = true;
    StageInfoConfigManager::getInstance()->addNetworkStageInfo("abc_1", online);
    MissionManager::getInstance()->m_randomTasks[7] = {};

    const StageInfo stage =
        read(R"(<simpleInfo enterMapId="1" winRewards1="File" charExp="5" stageDesc="kept"/>
        <totalTask><t type="100004" target_cnt="1"/><t type="100007" weight="2"/></totalTask>
        <taskConfig><t randomList="1,2"/></taskConfig>)");
    EXPECT_EQ(stage.simpleInfo.enterMapId, "2");
    EXPECT_EQ(stage.stageScriptFile, "data/trigger/event.lua");
    EXPECT_THAT(stage.simpleInfo.winRewards1, ElementsAre("Online"));
    EXPECT_THAT(stage.simpleInfo.winRewardWeights1, ElementsAre(3));
    EXPECT_EQ(stage.simpleInfo.charExp, 0);
    EXPECT_EQ(stage.simpleInfo.stageDesc, "kept");
    EXPECT_THAT(stage.totalTask, ElementsAre(Key(100004), Key(100007), Key(100099)));
    EXPECT_EQ(stage.totalTask.at(100004).m_countTarget, 8);
    EXPECT_EQ(stage.totalTask.at(100007).weight, 2);
    EXPECT_THAT(stage.taskConfig, ElementsAre(Key(1), Key(2)));
    EXPECT_TRUE(MissionManager::getInstance()->m_randomTasks.empty());
}

TEST_F(StageFileTest, AMissingFileLeavesTheRecordFresh) {
    StageInfo stage;
    WorldIO::loadStageInfo("data/stage/none.xml", stage);
    EXPECT_EQ(stage.name, "");
    EXPECT_TRUE(stage.simpleInfo.isShowEndAni);
}

}  // namespace
}  // namespace Orvanta
