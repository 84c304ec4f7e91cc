// Leaderboards.
#include "server/functions/WebServersRanks.h"
#include "core/base/ClampedNumbers.h"
#include "record/GameRecord.h"
#include "record/types/LeaderBoardData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

using Rows = std::vector<LeaderBoardData>;

constexpr char kPowerBoard[] = "totalFight";
// A board with a server function of its own.
constexpr char kTimeGachaFunction[] = "getTimeGachaRank";
constexpr int kNoRank = -1;

void askOwnRank(const char* function, const std::string& boardId, Failure failure,
                const CodeDone<int, int>& done) {
    if (answersOffline(done, "", kNoRank, 0)) return;
    ServerRequest(function, JsonCreator::getSelfRankJson(boardId), {failure, harmless},
                  JsonParser::parseSelfRank, done, {kNoRank, 0})
        .send();
}

ServerRequest rowsRequest(const char* function, const std::string& body, const std::string& boardId,
                          const Silence& silence, void (*parse)(const std::string&, Rows&),
                          const WebServersRanks::BoardRows& done) {
    const auto take = [parse](const std::string& reply, std::string&, Rows& rows) { parse(reply, rows); };
    return ServerRequest(function, body, {Failure::alertToldOnTapIfUnreached, silence}, take, done,
                         {boardId, Rows()});
}

}  // namespace

void WebServersRanks::reportScore(const std::string& boardId, int score, const Done<>& done) {
    if (answersOffline(done, true)) return;
    if (boardId == kPowerBoard) score = std::max(score, GameRecord::getInstance()->statistics_maxCharPower);
    ServerRequest("quinmark_reportScore", JsonCreator::getReportScoreJson(boardId, score),
                  {Failure::resend, harmless}, ignoreBody, done)
        .unseen()
        .send();
}

void WebServersRanks::getSelfRank(const std::string& boardId, const CodeDone<int, int>& done) {
    askOwnRank("quinmark_getSelfRank", boardId, Failure::alertToldOnTapIfUnreached, done);
}

void WebServersRanks::getSelfGuildRank(const std::string& boardId, const CodeDone<int, int>& done) {
    askOwnRank("quinmark_getSelfGuildRank", boardId, Failure::silent, done);
}

void WebServersRanks::getLeaderBoardData(const std::string& boardId, int start, int length,
                                         const BoardRows& done) {
    if (answersOffline(done, false, boardId, Rows())) return;
    rowsRequest("quinmark_getGlobalLeaderBoardData",
                JsonCreator::getLeaderBoardDataJson(boardId, start, length), boardId, harmless,
                JsonParser::parseLeaderBoardData, done)
        .send();
}

void WebServersRanks::getLeaderBoardDataForOY(const std::string& boardId, int start, int length,
                                              const Done<const OnlineLeaderBoardOnlineData&>& done) {
    const OnlineLeaderBoardOnlineData unfilled{.selfRank = 0, .selfScore = 0, .rankInfo = {}};
    ServerRequest(boardId == kTimeGachaFunction ? kTimeGachaFunction : "getRankRange",
                  JsonCreator::getLeaderBoardDataJsonForOY(boardId, start, clampedSum(start, length)),
                  {Failure::silent, harmless}, JsonParser::parseOnlineLeaderBoardGetRankResult, done,
                  {unfilled})
        .send();
}

void WebServersRanks::rankThumpUp(const std::string& boardId, const std::string& targetRecordId,
                                  const BoardRows& done) {
    rowsRequest("thumbUp", JsonCreator::getThumbUpDataJson(boardId, targetRecordId), boardId, deed,
                JsonParser::parseThumbUpData, done)
        .noticeOn(RET_ALREADY_THUMB_UP, "id_already_thumb")
        .send();
}

}  // namespace Orvanta
