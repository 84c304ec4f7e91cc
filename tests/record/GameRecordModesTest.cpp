#include "record/RecordTest.h"
#include "record/types/PetData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"
#include "record/types/WantedData.h"

namespace Orvanta {
namespace {

class GameRecordModesTest : public RecordTest {};

TEST_F(GameRecordModesTest, onlyWhatIsThereTakesNewValues) {
    record().m_petDataVec.resize(2);
    record().m_petDataVec[1].infoId = "fox";
    EXPECT_EQ(record().getPetDataByInfoId("fox"), &record().m_petDataVec[1]);
    EXPECT_EQ(record().getPetDataByInfoId("cat"), nullptr);

    ShenqiData bell;
    bell.infoId = "bell";
    bell.slotDataVec.resize(1);
    record().m_shenqiDataVec.resize(1);
    for (const int index : {-1, 0, 1}) record().setShenqiData(index, bell);
    PropSlotData slot;
    slot.atk = 4;
    for (const int index : {-1, 0, 1}) {
        for (const int position : {-1, 0, 1}) record().setShenqiSlotData(index, position, slot);
    }
    EXPECT_EQ(record().getShenqiDataByInfoId("bell")->slotDataVec.at(0).atk, 4);

    StudyRoomData room;
    room.roomIdx = 2;
    room.curLevel = 6;
    record().setNewStudyRoomData(room);
    EXPECT_EQ(record().getStudyRoomDataByIdx(2), nullptr);
    record().m_studyRoomDataMap[2];
    record().setNewStudyRoomData(room);
    EXPECT_EQ(record().getStudyRoomDataByIdx(2)->curLevel, 6);

    record().m_roleHistoryDataMap["Hero"].resize(1);
    for (const int index : {-1, 0, 1}) record().setRoleHistoryStageCurEnterTimes("Hero", index, 3);
    record().setRoleHistoryStageCurEnterTimes("Other", 0, 3);
    EXPECT_EQ(record().getRoleHistoryStageDataList("Hero").at(0).curEnterTimes, 3);
    EXPECT_TRUE(record().getRoleHistoryStageDataList("Other").empty());

    WantedData wanted;
    wanted.id = "thief";
    wanted.vipLv = 2;
    record().setNewWantedData(wanted);
    EXPECT_EQ(record().getWantedDataById("thief")->vipLv, 2);
}

TEST_F(GameRecordModesTest, theTowerIsClimbedToItsTop) {
    for (const int floor : {0, 1, 2}) config().setNwTowerRewardData(floor, {});
    EXPECT_EQ(record().goToNextTowerFloor(1), -1);
    record().resetCurTower();

    record().m_curTowerParams.resize(2);
    record().setCurTowerIdx(1);
    TowerParam& run = record().m_curTowerParams[1];
    EXPECT_EQ(record().goToNextTowerFloor(1.7f), 1);
    EXPECT_EQ(run.getCurRoleHp(), 1);
    EXPECT_EQ(record().goToNextTowerFloor(0.5f), 2);
    EXPECT_EQ(record().goToNextTowerFloor(0.25f), -1);
    EXPECT_EQ(run.getCurRoleHp(), 0.5f);
    record().resetCurTower();
    EXPECT_EQ(run.curFloorIdx, 0);
    EXPECT_EQ(run.getCurRoleHp(), 1);
}

TEST_F(GameRecordModesTest, aDuelLevelShowsItsLastBoss) {
    EXPECT_EQ(record().getPveDuelBossDataByLevel(2).BossLevel, -1);
    record().m_pveDuelStageDataMap[2].bossDataList.resize(2);
    record().m_pveDuelStageDataMap[2].bossDataList[1].infoId = "ogre";
    record().setCurDuelLevel(2);
    EXPECT_EQ(record().getPveDuelBossDataByLevel(2).infoId, "ogre");
    EXPECT_EQ(record().getCurLevPveDuelStageData(), record().getPveDuelStageDataByLevel(2));
    EXPECT_EQ(record().getPveDuelStageDataByLevel(3), nullptr);
    EXPECT_EQ(record().getCurPveDuelCharData(), nullptr);
}

}  // namespace
}  // namespace Orvanta
