// Raids: in a team, for experience and for coins.
#include "server/functions/WebServersRaids.h"
#include "record/types/RaidTeammateData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

constexpr int kOfflineEnterTimes = 5;
// By the kind of raid.
constexpr const char* kEnterTimesFunctions[] = {"getCurTeamRaidEnterTimes", "getCurExpRaidEnterTimes",
                                                "getCurCoinRaidEnterTimes"};

void takeCoinSweep(const std::string& body, int& copper) {
    JsonParser::parseCurGoldCoinResult(body);
    JsonParser::parseOneKeyDoneCoinRaidResult(body, copper);
}

void takeExpSweep(const std::string& body) {
    JsonParser::parseCurGoldCoinResult(body);
    JsonParser::parseOneKeyDoneExpRaidResult(body);
    JsonParser::parseCharPropsAndPower(body);
}

}  // namespace

void WebServersRaids::getRaidStageNameMap(const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("genRandomStageName", "", {Failure::notice, harmless}, JsonParser::parseRaidStageNameMap,
                  done)
        .send();
}

void WebServersRaids::getRaidTeammateData(const Done<const RaidTeammateData&>& done) {
    if (answersOffline(done, true, RaidTeammateData())) return;
    ServerRequest("getRaidTeammateData", "", {unlessUnattended(Failure::alertToldOnTapIfUnreached), harmless},
                  JsonParser::parseRaidTeammateData, done)
        .readOn(RET_NO_MATCH_PLAYER, ignoreBody)
        .send();
}

void WebServersRaids::getRaidEnterTimesInfo(int raidKind, const Done<int, int, int>& done) {
    if (raidKind < 0 || raidKind >= std::ssize(kEnterTimesFunctions)) return tell(done, false, 0, 0, 0);
    if (answersOffline(done, true, 0, kOfflineEnterTimes, 0)) return;
    ServerRequest(kEnterTimesFunctions[raidKind], "", {Failure::alertOnly, harmless},
                  JsonParser::parseEnterTimesData, done)
        .send();
}

void WebServersRaids::enterCoinRaid(const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("enterCoinRaid", "", {Failure::alertOnly, deed}, ignoreBody, done).send();
}

void WebServersRaids::enterExpRaid(const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("enterExpRaid", "", {Failure::alertOnly, deed}, ignoreBody, done).send();
}

void WebServersRaids::oneKeyDoneCoinRaid(const std::string& stageId, int, const Done<int>& done) {
    if (answersOffline(done, true, 0)) return;
    ServerRequest("oneKeyDoneCoinRaid", JsonCreator::getOneStringJson("stageId", stageId),
                  {unlessUnattended(Failure::alertOnly), deed}, takeCoinSweep, done)
        .send();
}

void WebServersRaids::oneKeyDoneExpRaid(const std::string& stageId, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("oneKeyDoneExpRaid", JsonCreator::getOneStringJson("stageId", stageId),
                  {unlessUnattended(Failure::alertOnly), deed}, takeExpSweep, done)
        .send();
}

}  // namespace Orvanta
