// The world match and its bets.
#include "modes/pvp/WorldMatchInfo.h"
#include "server/features/FeatureRequests.h"

namespace Orvanta {

// Takes no arguments beyond the completion, so the body is empty; the parser turns the reply into
// the one value that `done` receives.
void WebServers::getWorldMatchData(const Done<const WorldMatchInfo&>& done) {
    ServerRequest("congressInfo", "", Failure::retryToldOnTapIfUnreached, JsonParser::parseWorldMatchInfo,
                  done)
        .send();
}

void WebServers::getWorldMatchScheduleData(
    const Done<const ScheduleData&, const MatchRecordData&, const MatchRecordData&>& done) {
    // One reply fills all three values, the schedule and two match records, so they reach the
    // caller together and belong to the same moment.
    ServerRequest("congressPhaseInfo", "", Failure::retryToldOnTapIfUnreached,
                  JsonParser::parseWorldMatchScheduleData, done)
        .send();
}

void WebServers::getWorldMatchMatchRecordData(const Done<const MatchRecordData&>& done) {
    ServerRequest("congressMyRaceLog", "", Failure::retryToldOnTapIfUnreached,
                  JsonParser::parseWorldMatchRecordData, done)
        .send();
}

void WebServers::getWorldMatchGuessRecordData(const Done<const std::vector<GuessRecordData>&>& done) {
    ServerRequest("congressBettingLog", "", Failure::retryToldOnTapIfUnreached,
                  JsonParser::parseWorldMatchGuessRecordData, done)
        .send();
}

void WebServers::joinWorldMatch(const CodeDone<>& done) {
    // The reply's body is ignored and a failure shows nothing by itself. What the caller can act
    // on is the return code that a `CodeDone` receives.
    ServerRequest("congressRegister", "", Failure::silent, ignoreBody, done).send();
}

// A bet that seems to have failed may have been placed: it is never sent twice.
void WebServers::guessWorldMatch(int curPhase, const std::string& recordId, const std::string& name,
                                 int iconIndex, int index,
                                 const Done<const std::vector<GuessRecordData>&>& done) {
    // The second try asks for the log of bets instead. That works because both replies go through
    // the same parser to the same type, so `done` gets a list of bets either way.
    ServerRequest("congressBetting",
                  JsonCreator::getGuessWorldMatchDataJson(curPhase, recordId, name, iconIndex, index),
                  Failure::retryToldOnTapIfUnreached, JsonParser::parseWorldMatchGuessRecordData, done)
        .sendAgainBy([done] { getWorldMatchGuessRecordData(done); })
        .send();
}

}  // namespace Orvanta
