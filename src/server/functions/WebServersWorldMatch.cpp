// The world match and its bets.
#include "server/functions/WebServersWorldMatch.h"
#include "player/money/Payment.h"
#include "record/types/WorldMatchInfo.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {

namespace {

using Bets = std::vector<GuessRecordData>;

}  // namespace

void WebServersWorldMatch::getWorldMatchData(const Done<const WorldMatchInfo&>& done) {
    ServerRequest("congressInfo", "", {Failure::alertToldAtOnce, upToDate}, JsonParser::parseWorldMatchInfo,
                  done)
        .send();
}

void WebServersWorldMatch::getWorldMatchScheduleData(
    const Done<const ScheduleData&, const MatchRecordData&, const MatchRecordData&>& done) {
    ServerRequest("congressPhaseInfo", "", {Failure::alertToldAtOnce, upToDate},
                  JsonParser::parseWorldMatchScheduleData, done)
        .send();
}

void WebServersWorldMatch::getWorldMatchMatchRecordData(const Done<const MatchRecordData&>& done) {
    ServerRequest("congressMyRaceLog", "", {Failure::alertToldOnTapIfUnreached, harmless},
                  JsonParser::parseWorldMatchRecordData, done)
        .send();
}

void WebServersWorldMatch::getWorldMatchGuessRecordData(const Done<const Bets&>& done) {
    ServerRequest("congressBettingLog", "", {Failure::alertToldOnTapIfUnreached, harmless},
                  JsonParser::parseWorldMatchGuessRecordData, done)
        .send();
}

void WebServersWorldMatch::joinWorldMatch(const CodeDone<>& done) {
    ServerRequest("congressRegister", "", {Failure::silent, finalValue}, ignoreBody, done).send();
}

// A bet that seems to have failed may have been placed: it is never sent twice.
void WebServersWorldMatch::guessWorldMatch(int curPhase, const std::string& recordId, const std::string& name,
                                           int iconIndex, int index, const Done<const Bets&>& done) {
    // The reply tells the copper that is left.
    const auto take = [](const std::string& body, Bets& bets) {
        JsonParser::parseWorldMatchGuessRecordData(body, bets);
        countCopperSpentByDeed();
    };
    ServerRequest("congressBetting",
                  JsonCreator::getGuessWorldMatchDataJson(curPhase, recordId, name, iconIndex, index),
                  {Failure::alertToldOnTapIfUnreached, deed}, take, done)
        .sendAgainBy([done] { getWorldMatchGuessRecordData(done); })
        .send();
}

}  // namespace Orvanta
