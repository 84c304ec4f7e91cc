// Replies and parts of records that leave out what other servers say.
#include "features/activities/missions/DayMissionManager.h"
#include "player/money/DeedPrice.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/json/parsers/ReplyTest.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpResultData.h"

namespace Orvanta {
namespace {

class BriefRepliesTest : public ReplyTest {};

TEST_F(BriefRepliesTest, aPriceIsTakenWhenTheReplyTellsNoTotal) {
    // The price is 30. Without a total, 100 - 30 = 70 is left; a told total stands as it is, and 0
    // is a total like others.
    for (auto [reply, left] : {std::pair{"{}", 70}, {R"({"gold":75})", 75}, {R"({"gold":0})", 0}}) {
        record.m_saveGold = 100;
        // The price is made before the reply is read and taken after it. Only in that order can it
        // tell whether the reply has already settled the amount.
        const DeedPrice price(30, CoinType::Gold);
        takeGold(Reply(reply), "gold");
        price.take();
        EXPECT_EQ(record.m_saveGold, left) << reply;
    }
}

// A point has come back before the answer.
TEST_F(BriefRepliesTest, energyIsTakenWhenTheReplyTellsNoTotal) {
    // Energy goes from 50 to 51 before the reply, so no total leaves 51 - 6 = 45. The totals 50
    // and 51 equal the amounts before and after that point, so comparing amounts would not show
    // that the server had spoken.
    for (auto [reply, left] : {std::pair{"{}", 45},
                               {R"({"energy":44})", 44},
                               {R"({"energy":50})", 50},
                               {R"({"energy":51})", 51}}) {
        record.setEnergyNum(50);
        const DeedEnergy price(6);
        record.addEnergy(1);
        JsonParser::parseStageEnterRet(reply);
        price.take();
        EXPECT_EQ(record.getEnergyNum(), left) << reply;
    }
}

TEST_F(BriefRepliesTest, aDeedCountsByItself) {
    // A reset without a count adds one to the 2. A told count replaces it, so 7 stays 7 and does
    // not become 8.
    record.m_SC_CurTTStageResetTimes = 2;
    JsonParser::parseTowerReset("{}");
    EXPECT_EQ(record.m_SC_CurTTStageResetTimes, 3);
    JsonParser::parseTowerReset(R"({"curTTStageResetTimes":7})");
    EXPECT_EQ(record.m_SC_CurTTStageResetTimes, 7);
}

TEST_F(BriefRepliesTest, aLostArenaFightKeepsRankAndCoins) {
    record.setPvpCoin(40);
    PvpResultData result;
    // The missing rank falls back to beforeRank, and the missing total is computed as 40 + 5.
    JsonParser::parsePvpResultData(R"({"beforeRank":12,"getRewardNum":5})", result);
    EXPECT_EQ(std::pair(result.afterRank, result.curPvpCoin), std::pair(12, 45));
}

TEST_F(BriefRepliesTest, aResetHealsTheDuelistsThatItDoesNotName) {
    record.m_pveDuelStageDataMap[1].bossDataList.resize(1);
    // Health 0 means a beaten boss, and the reset puts it back to -1 even though the reply names
    // no stage.
    record.m_pveDuelStageDataMap[1].bossDataList[0].bossLeftHp = 0;
    JsonParser::parseResetPveDuel("{}");
    EXPECT_EQ(record.m_pveDuelStageDataMap[1].bossDataList[0].bossLeftHp, -1);
}

TEST_F(BriefRepliesTest, ticketsStayWithTheirOwner) {
    record.firstAttr_ownMaterialMap["ChallengeTicket"] = 3;
    JsonParser::parseStageSuccess(R"({"tp":"normal"})");
    EXPECT_EQ(record.firstAttr_ownMaterialMap["ChallengeTicket"], 3);
}

TEST_F(BriefRepliesTest, aPartOfTheRecordLeavesTheRest) {
    DayMissionManager& missions = *DayMissionManager::getInstance();
    missions.m_vitality = 40;
    // An empty mission map says nothing about vitality, which changes only when its own member is
    // present.
    coverMembers(R"({"dayMissionMap":{}})");
    EXPECT_EQ(missions.m_vitality, 40);
    coverMembers(R"({"daymission_vitality":60})");
    EXPECT_EQ(missions.m_vitality, 60);
}

}  // namespace
}  // namespace Orvanta
