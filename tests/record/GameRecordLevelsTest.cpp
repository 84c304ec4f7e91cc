#include "record/RecordTest.h"

namespace Orvanta {
namespace {

class GameRecordLevelsTest : public RecordTest {};

TEST_F(GameRecordLevelsTest, experienceLiftsTheTeam) {
    config().setNwTeamExpInfo(1, 10);
    config().setNwTeamExpInfo(2, 20);
    record().m_teamExp = 5;
    EXPECT_EQ(record().getNeedTeamExpToLevelUp(), 5);
    EXPECT_FLOAT_EQ(record().getTeamLevelExpPercentage(), 0.5f);
    EXPECT_EQ(record().addTeamExp(30), 2);
    EXPECT_EQ(GameRecord::getUserLevel(), 3);
    // The highest level keeps what comes on top.
    EXPECT_EQ(record().addTeamExp(100), 0);
    EXPECT_EQ(record().m_teamExp, 105);
    EXPECT_EQ(record().getNeedTeamExpToLevelUp(), 0);
    EXPECT_EQ(record().getTeamLevelExpPercentage(), 0);
}

TEST_F(GameRecordLevelsTest, vipExperienceEndsWithTheTable) {
    config().setNwVipExpInfo(1, 10);
    config().setNwVipExpInfo(2, 20);
    EXPECT_EQ(record().addVipExp(9), 0);
    EXPECT_EQ(record().addVipExp(25), 2);
    EXPECT_EQ(record().getVipLev(), 2);
    EXPECT_EQ(record().getVipExp(), 4);
    EXPECT_EQ(record().addVipExp(100), 0);
    EXPECT_EQ(record().getVipExp(), 4);
}

TEST_F(GameRecordLevelsTest, theVipLevelSetsTheLimits) {
    EXPECT_EQ(record().getCurVipInfo(), nullptr);
    EXPECT_EQ(record().getCopperBuyTimes(), 0);
    VipInfo info;
    info.VIPLevel = 4;
    info.copperBuyNumber = 1;
    info.vitalityBuyNumber = 2;
    info.JYEnterTimes = 3;
    info.JYResetTimes = 4;
    info.shopRefreshFreeTimes = 5;
    info.TTEnterTimes = 6;
    info.TTResetTimes = 7;
    info.rebornFreeTimes = 8;
    info.PvpEnterTimes = 9;
    config().setNwVipInfo(info);
    record().setVipLev(4);
    const GameRecord& player = record();
    EXPECT_EQ((std::vector{player.getCopperBuyTimes(), player.getEnergyBuyTimes(), player.getJYEnterTimes(),
                           player.getJYResetTimes(), player.getShopRefreshFreeTimes(),
                           player.getTTEnterTimes(), player.getMaxTowerFightCnt(), player.getTTResetTimes(),
                           player.getFreeRebornTimes(), player.getPvpEnterTimes()}),
              (std::vector{1, 2, 3, 4, 5, 6, 6, 7, 8, 9}));
}

TEST_F(GameRecordLevelsTest, starsEndAtFive) {
    record().m_characterDataMap[3].m_saveStarLevel = 4;
    EXPECT_TRUE(record().upgradeCharStarLevelByInstanceId(3));
    EXPECT_FALSE(record().upgradeCharStarLevelByInstanceId(3));
    EXPECT_FALSE(record().upgradeCharStarLevelByInstanceId(4));
    EXPECT_EQ(record().m_characterDataMap[3].m_saveStarLevel, 5);
}

TEST_F(GameRecordLevelsTest, aLevelOpensFunctionsOnce) {
    const auto setUnlockLevel = [](FuncUIType function, int level) {
        FuncUnlockData data;
        data.functionType = function;
        data.unlockLevel = level;
        config().setNwFuncUnlockInfo(data);
    };
    setUnlockLevel(FuncUIType::Policy, 10);
    setUnlockLevel(FuncUIType::Talent, 11);
    setUnlockLevel(FuncUIType::Gacha, -1);
    setUnlockLevel(FuncUIType::Bag, 1);
    // It opens by its stage.
    setUnlockLevel(FuncUIType::Rank, 0);
    record().setTeamLevel(10);
    record().setTeamLevel(10);
    EXPECT_EQ(record().m_funcUnlockStatusMap,
              (std::map<FuncUIType, bool>{{FuncUIType::Policy, true}, {FuncUIType::Bag, true}}));
    EXPECT_TRUE(record().getFuncIsUnlock(FuncUIType::Policy));
    EXPECT_FALSE(record().getFuncIsUnlock(FuncUIType::Talent));
    const auto& waiting = WaitingChanges::getInstance()->list();
    EXPECT_EQ(std::count_if(waiting.begin(), waiting.end(),
                            [](const OperInfo& change) { return change.type == OPTYPE_UNLOCK_MAP; }),
              2);
}

}  // namespace
}  // namespace Orvanta
