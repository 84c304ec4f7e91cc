// The arena, and what is asked about other players.
#include "server/functions/WebServersArena.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/json/parsers/Reply.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpLogData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/PvpResultData.h"
#include "server/NetWorkTime.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/BattleRules.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {
namespace {

using Opponents = std::vector<PvpOppProfileData>;

void takeOpponents(const std::string& body, Opponents& opponents) {
    JsonParser::getPvpOppDataVec(body, opponents);
    // The stored copy is what the next free call of `getPvpOppList` answers from.
    GameRecord::getInstance()->m_pvpOppList = opponents;
}

void askTeam(const char* function, const std::string& body,
             const Done<const WebServersArena::OppTeam&>& done) {
    // Offline the answer is a success with an empty team, so callers must cope with a team that
    // has nobody in it.
    if (answersOffline(done, true, WebServersArena::OppTeam())) return;
    const auto take = [](const std::string& reply, WebServersArena::OppTeam& team) {
        JsonParser::getPvpOppCharMap(reply, team);
    };
    // An opponent who is in a fight is a case of its own: the player gets a notice made for it.
    ServerRequest(function, body, {unlessUnattended(Failure::alertToldAtOnce), harmless}, take, done)
        .noticeOn(ReturnCodes::RET_OPP_IS_FIGHTING, "id_pvp_opp_is_fighting")
        .send();
}

// The log tells how long ago each fight was settled.
Silence shownByFightLog(const BattleReport& report) {
    // Finds out from the fight log whether a report has arrived. One fight has to match in
    // everything: the time, the opponent's name and both scores. A weaker test could take another
    // fight against the same opponent for this one.
    return shownBy("getFightLogMap", "", [report](const std::string& answer) {
        std::map<std::string, PvpLogData> fights;
        JsonParser::getPvpLogDataMap(answer, fights);
        // The scores are read back from the body that was sent; one that is missing there counts
        // as 0.
        const Reply told(report.body);
        return std::ranges::any_of(fights, [&](const auto& entry) {
            const PvpLogData& fight = entry.second;
            // The log gives an age, so it is subtracted from the present time: at 1000 with an age
            // of 30 the fight was settled at 970.
            return report.isAround(NetWorkTime::getTime() - fight.existTime) &&
                   fight.oppData.name == report.opponent && fight.score1 == told.get("selfScore", 0) &&
                   fight.score2 == told.get("oppScore", 0);
        });
    });
}

// The key must stay the same as the function named in `describeEnd`, or the rule no longer belongs
// to that report.
const BattleRules::Rows kBattles{{"commitPvpResult", {.arrival = shownByFightLog}}};

}  // namespace

void WebServersArena::getPvpOppList(const Done<const Opponents&>& done, int refreshKind) {
    if (answersOffline(done, true, Opponents())) return;
    // A copy: the caller may empty the record's list.
    const bool isPaid = refreshKind != 0;
    // A free call is answered from the stored list as long as it isn't empty. A paid one goes to
    // the server even then, because the player wants other opponents.
    if (const Opponents stored = GameRecord::getInstance()->m_pvpOppList; !stored.empty() && !isPaid)
        return tell(done, true, stored);
    // Sending again starts from the top, so a free call may then be answered by a list stored in
    // the meantime.
    ServerRequest("getOppList", JsonCreator::getOneIntJson("isCostRefresh", refreshKind),
                  {unlessUnattended(Failure::alertOnly), deed}, takeOpponents, done)
        .sendAgainBy([=] { getPvpOppList(done, refreshKind); })
        .send();
}

void WebServersArena::getOppCharMap(const std::string& recordId, const Done<const OppTeam&>& done) {
    askTeam("getOppCharMap", JsonCreator::getPvpRecordIdJson(recordId), done);
}

void WebServersArena::uploadPvpCharMap(const Done<>& done) {
    if (answersOffline(done, true)) return;
    const std::string team = JsonCreator::getCharDataMapJson(GameRecord::getInstance()->m_pvpCharMap);
    // The server may know a new hero by another id, and makes whom it finds the main team.
    if (GuessedIds::getInstance()->areNamedIn(team))
        return RecordWatch::getInstance()->ask([done](const RecordWatch::Answer& answer) {
            // With a record at hand the upload starts over, so the team is written anew with the
            // ids as they are then.
            if (!answer.record.empty()) return uploadPvpCharMap(done);
            // Without one the flag notes that the team is still to be uploaded, and the caller
            // hears of a failure.
            GameRecord::getInstance()->m_needUploadPvpTeam = true;
            tell(done, false);
        });
    ServerRequest("uploadPvpCharMap", team, {unlessUnattended(Failure::alertOnly), harmless}, ignoreBody,
                  done)
        .sendAgainBy([done] { uploadPvpCharMap(done); })
        .send();
}

BattleReport WebServersArena::describeEnd(const PvpEndData& end) {
    // Only describes the result and sends nothing, so the same report can be had without a
    // request.
    return {.function = "commitPvpResult", .body = JsonCreator::getPvpEndJson(end)};
}

void WebServersArena::commitPvpEndResult(const PvpEndData& end, const Done<const PvpResultData&>& done) {
    const auto take = [done](const ServerReply& reply) {
        PvpResultData result;
        JsonParser::parsePvpResultData(reply.body, result);
        // The caller gets the result first; the text about the new rank is shown after that, and
        // only on success.
        tell(done, true, result);
        OverlapHint::checkAndShowPvpResultRollText(result.afterRank);
    };
    const auto tellFailure = [done](const ServerReply&) { tell(done, false, PvpResultData()); };
    const BattleReport report = describeEnd(end);
    // The report goes in twice: its function and body are what is sent, and the whole of it stands
    // beside the failure kind, so that its arrival can be looked up.
    ServerRequest(report.function, report.body, {Failure::alertToldOnTap, report}, take, tellFailure).send();
}

void WebServersArena::getSelfPvpRank(const Done<const PvpBoardData&>& done) {
    if (answersOffline(done, true, PvpBoardData())) return;
    // The failure handler is set to nullptr, so a caller mustn't count on `done` to learn of a
    // failure.
    ServerRequest("getSelfPvpRank", "", {Failure::silent, harmless}, JsonParser::parsePvpSelfRank, done)
        .tellFailureBy(nullptr)
        .send();
}

void WebServersArena::getPvpBoardDataVec(int start, int length,
                                         const Done<const std::vector<PvpBoardData>&>& done) {
    // Offline this tells a failure with an empty board, while the other offline answers in the
    // arena tell success.
    if (answersOffline(done, false, std::vector<PvpBoardData>())) return;
    ServerRequest("getPvpBoardData", JsonCreator::getPvpBoardDataJson(start, length),
                  {Failure::silent, harmless}, JsonParser::parsePvpBoardData, done)
        .tellFailureBy(nullptr)
        .send();
}

void WebServersArena::getPvpLogDataMap(const Done<const std::map<std::string, PvpLogData>&>& done) {
    if (answersOffline(done, true, std::map<std::string, PvpLogData>())) return;
    // `shownByFightLog` reads the same log with the same parser, so a change to either also
    // affects how a lost result is recognized.
    ServerRequest("getFightLogMap", "", {Failure::alertOnly, harmless}, JsonParser::getPvpLogDataMap, done)
        .send();
}

void WebServersArena::clearPvpEnterCD(const Done<>& done) {
    // Has no offline answer of its own: the request is made in any case.
    ServerRequest("clearPvpEnterCD", "", {Failure::alertOnly, deed}, JsonParser::getClearPvpCDData, done)
        .send();
}

void WebServersArena::soulPillage(int soulId, const std::string& userId, const Done<const OppTeam&>& done) {
    // Goes through `askTeam` like `getOppCharMap`, and so shares its offline answer and the notice
    // about a fighting opponent.
    askTeam("soulPillage", JsonCreator::getCustomDictJson({{"soul_id", soulId}, {"user_id", userId}}), done);
}

void WebServersArena::requestFakePlayerDetailInfo(const std::string& recordId,
                                                  const Done<const OnlineFakePlayerInfo&>& done) {
    // Silent on failure, so whatever the player is to see then is up to the caller.
    ServerRequest("getShowPlayerInfo", JsonCreator::getOneStringJson("recordId", recordId),
                  {Failure::silent, harmless}, JsonParser::parseGetFakePlayerDetailResult, done)
        .send();
}

}  // namespace Orvanta
