#include "core/base/ClampedNumbers.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpLogData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/PvpResultData.h"

namespace Orvanta {

void JsonParser::getPvpOppDataVec(const std::string& body, std::vector<PvpOppProfileData>& opponents) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("oppList", opponents);
    takeGoldAndCopper(reply);
}

void JsonParser::getPvpOppCharMap(const std::string& body, std::map<int, OfflineOppEntData>& characters) {
    Reply(body).read("entDataMap", characters);
}

void JsonParser::getPvpOppCharMap(const JsonValue& value, const char* key,
                                  std::map<int, OfflineOppEntData>& characters) {
    ReplyObject(value).read(key, characters);
}

void JsonParser::parsePvpResultData(const std::string& body, PvpResultData& result) {
    GameRecord& record = *GameRecord::getInstance();
    Reply(body)
        .read("beforeRank", result.beforeRank)
        // Only a win changes it.
        .read("afterRank", result.afterRank, result.beforeRank)
        .read("getRewardNum", result.getRewardNum)
        .read("curPvpCoin", result.curPvpCoin, clampedSum(record.getPvpCoin(), result.getRewardNum))
        .read("highestRank", result.highestRank)
        .read("addGold", result.addGold)
        .read("oppList", record.m_pvpOppList)
        .read("curPvpEnterTimes", record.m_SC_CurPvpEnterTimes, 0)
        .read("nextPvpCanEnterTime", record.m_nextPvpCanEnterTime);
}

void JsonParser::parsePvpSelfRank(const std::string& body, PvpBoardData& row) {
    Reply(body).readInto(row);
}

void JsonParser::parsePvpBoardData(const std::string& body, std::vector<PvpBoardData>& rows) {
    Reply(body).read("pvpBoardDataVec", rows);
}

void JsonParser::getPvpLogDataMap(const std::string& body, std::map<std::string, PvpLogData>& log) {
    Reply(body).read("logMap", log);
}

void JsonParser::getClearPvpCDData(const std::string& body) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("nextPvpCanEnterTime", GameRecord::getInstance()->m_nextPvpCanEnterTime);
    takeGoldAndCopper(reply);
}

void JsonParser::parseGetFakePlayerDetailResult(const std::string& body, OnlineFakePlayerInfo& player) {
    Reply(body).readInto(player);
}

}  // namespace Orvanta
