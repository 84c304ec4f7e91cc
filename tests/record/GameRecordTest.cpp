#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/TowerParam.h"

#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "core/files/OctetsStream.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/DayMissionManager.h"
#include "record/StageRecordManager.h"
#include "support/EngineTest.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

class GameRecordTest : public testing::Test {
protected:
    GameRecordTest() { isDebugMode = false; }
    ~GameRecordTest() override {
        isDebugMode = true;
        GameRecord::deleteInstance();
    }
};

TEST_F(GameRecordTest, itsBytesBringItBack) {
    GameRecord record;
    record.setCurTowerIdx(1);
    record.m_curTowerParams.resize(2);
    record.m_curTowerParams[1].curFloorIdx = 7;
    record.setFirstLoginTime(-5);
    record.m_saveGold = 12;
    record.m_curAidId = {4, 5, 6};
    record.statistics_latestGatyaLuck = 0.25f;
    record.m_characterDataMap[3].m_saveLevel = 9;
    record.m_equipDataMap[8].m_infoId = "axe";
    record.setSaveEquipDataInstanceSn(99);
    record.firstAttr_ownItemMap["ticket"] = 2;
    record.firstAttr_ownFragmentMap["half"] = 1;
    record.m_guideStatusMap["first"] = true;
    record.m_saveCurActiveSetIds = {{{"a", "b"}, {}, {"c"}}};
    record.m_lastSignUpTime = 1700000000;
    record.m_weekSignInStatusMap[2] = true;
    record.setIsGetGift4(true);
    OctetsStream stream;
    record.saveToRecord(stream);

    GameRecord copy;
    copy.m_aidEntDataMap[1];
    copy.m_saveCurActiveSetIds[1] = {"old"};
    copy.loadFromeRecord(stream, 0, 0);
    EXPECT_EQ(stream.position(), stream.octets().size());
    EXPECT_EQ(copy.getCurTowerIdx(), 1);
    EXPECT_EQ(copy.m_curTowerParams.at(1).curFloorIdx, 7);
    EXPECT_EQ(copy.getFirstLoginTime(), -5);
    EXPECT_EQ(copy.m_saveGold, 12);
    EXPECT_EQ(copy.m_curAidId, (std::array{4, -1, -1}));
    EXPECT_EQ(copy.statistics_latestGatyaLuck, 0.25f);
    EXPECT_EQ(copy.m_characterDataMap.at(3).m_saveLevel, 9);
    EXPECT_TRUE(copy.m_aidEntDataMap.empty());
    EXPECT_EQ(copy.m_equipDataMap.at(8).m_infoId, "axe");
    EXPECT_EQ(copy.getSaveEquipDataInstanceSn(), 9);
    EXPECT_EQ(copy.firstAttr_ownItemMap.at("ticket"), 2);
    EXPECT_TRUE(copy.firstAttr_ownFragmentMap.empty());
    EXPECT_TRUE(copy.m_guideStatusMap.at("first"));
    EXPECT_EQ(copy.m_saveCurActiveSetIds, record.m_saveCurActiveSetIds);
    EXPECT_EQ(copy.m_lastSignUpTime, 1700000000);
    EXPECT_TRUE(copy.m_weekSignInStatusMap.at(2));
    EXPECT_TRUE(copy.getIsGetGift4());
}

TEST_F(GameRecordTest, aForgottenPlayerLeavesNothing) {
    GameRecord::getInstance()->setVipLev(3);
    GameRecord::s_curServerId = 12;
    GameRecord::s_isFirst = false;
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(5);
    GameRecord::clearAll();
    EXPECT_EQ(StageRecordManager::getInstance()->getMaxUnlockStageIdx(), 0);
    EXPECT_EQ(GameRecord::getInstance()->getVipLev(), 0);
    EXPECT_EQ(GameRecord::getInstance()->m_saveEnergy, 30);
    EXPECT_EQ(GameRecord::s_curServerId, -1);
    EXPECT_TRUE(GameRecord::s_isFirst);
}

class ForgottenPlayerTest : public EngineTest {};

TEST_F(ForgottenPlayerTest, TheTopBarLivesAsLongAsSomebodyHoldsIt) {
    const RefPtr<TopFrameNode> former(TopFrameNode::getInstance());
    runScene()->addChild(former);
    GameRecord::clearAll();
    step(2);
    EXPECT_EQ(former->getReferenceCount(), 1u);
    EXPECT_NE(TopFrameNode::getInstance(), former.get());
    GameRecord::clearAll();
}

class ExtremeRecordTest : public EngineTest {};

TEST_F(ExtremeRecordTest, TheHighestNumbersDontWrapAround) {
    constexpr int kHighest = std::numeric_limits<int>::max();
    GameRecord& record = *GameRecord::getInstance();
    record.m_equipDataMap[kHighest].m_saveInstanceId = kHighest;
    OctetsStream stream;
    record.saveToRecord(stream);
    record.loadFromeRecord(stream, GameRecord::s_majorVersion, GameRecord::s_minorVersion);
    EXPECT_EQ(record.getSaveEquipDataInstanceSn(), kHighest);

    ConfigDataManager::getInstance()->setNwVipExpInfo(kHighest, 1);
    record.setVipLev(kHighest);
    record.addVipExp(1);
    EXPECT_EQ(record.getVipLev(), kHighest);
    ConfigDataManager::deleteInstance();
    GameRecord::clearAll();
}

}  // namespace
}  // namespace Orvanta
