// The ends of battles: stages and the boss duel.
#include "server/functions/WebServersReports.h"
#include "core/base/FindRecord.h"
#include "player/rules/droppedEnergy.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "server/functions/FeatureRequests.h"
#include "server/functions/StageWin.h"
#include "server/pending/BattleRules.h"

namespace Orvanta {
namespace {

using Duelists = std::map<int, PveDuelCharData>;

constexpr char kDuelists[] = "pveDuelCharDataMap";

GameRecord& player() {
    return *GameRecord::getInstance();
}

// Who has lost as many hit points as the other, or more. Nobody gets any back before the ladder begins anew.
bool isAsWorn(const PveDuelCharData& one, const PveDuelCharData& other) {
    return other.leftHp < 0 || (one.leftHp >= 0 && one.leftHp <= other.leftHp);
}

bool areWoundsKnown(const BattleReport& report) {
    return std::ranges::all_of(Reply(report.body).get<Duelists>(kDuelists), [](const auto& told) {
        const PveDuelCharData* present = findRecord(player().m_pveDuelCharDataMap, told.first);
        return present && isAsWorn(*present, told.second);
    });
}

// The last one stays the player's level.
bool isMasterBeaten(const BattleReport& report) {
    return player().getPveDuelBossDataByLevel(report.place.step).bossLeftHp == 0;
}

BattlePlace findDuel() {
    return {player().m_CurPveDuelResetTimes, player().m_CurDuelLevel};
}

// Another phone's fights have left wounds, too.
std::string renewDuel(const BattleReport& report) {
    RequestBody body;
    if (!parseJson(report.body, body.document()) || !body.document().IsObject()) return report.body;
    Duelists duelists = player().m_pveDuelCharDataMap;
    for (auto& [id, told] : ReplyObject(body.document()).get<Duelists>(kDuelists)) {
        told.charInstanceId = id;
        const PveDuelCharData* present = findRecord(duelists, id);
        if (!present || isAsWorn(told, *present)) duelists[id] = told;
    }
    body.document().EraseMember(kDuelists);
    return body.add(kDuelists, duelists).text();
}

const BattleRules::Rows kBattles{
    {"stage/success", {.hasYield = true}},
    {"successDuel", {.findPlace = findDuel, .isBehind = isMasterBeaten, .renew = renewDuel}},
    {"failDuel", {.isDefeat = true, .findPlace = findDuel, .isBehind = areWoundsKnown, .renew = renewDuel}}};

}  // namespace

void WebServersReports::reportStageWin(int stars, const Done<>& done) {
    const RecordHelper& pending = *RecordHelper::getInstance();
    const auto take = [gold = pending.m_tmpGold, copper = pending.m_tmpCopper,
                       energy = droppedEnergy()](const std::string& body) {
        RecordHelper::getInstance()->changeGold(-gold);
        RecordHelper::getInstance()->changeSilver(-copper);
        // They are in the reply's totals, if it has any.
        const Reply reply(body);
        if (!reply.hasNumber("gold")) player().addGoldCoin(gold);
        if (!reply.hasNumber("copper")) player().addCopperCoin(copper);
        takeStageSuccess(body);
        // Its total knows nothing of this.
        if (reply.hasNumber("energy")) GameRecord::getInstance()->addEnergy(energy);
    };
    const BattleReport report = describeStageWin(stars);
    ServerRequest(report.function, report.body, {Failure::retryAlways, report}, take, done).send();
}

void WebServersReports::reportStageLose(const Done<>& done) {
    ServerRequest("stage/fail", JsonCreator::getStageLoseReportJson(), {Failure::retryAlways, harmless},
                  ignoreBody, done)
        .sendAgainBy([done] { reportStageLose(done); })
        .send();
}

void WebServersReports::resetPveDuelData(const Done<>& done) {
    const auto resets = [] { return OfTheDay<int>{player().m_CurPveDuelResetTimes}; };
    ServerRequest("resetDuel", "", {unlessUnattended(Failure::alertOnly), resets},
                  JsonParser::parseResetPveDuel, done)
        .send();
}

void WebServersReports::reportPveDuelLose(const Done<>& done) {
    ServerRequest("failDuel", JsonCreator::getPveDuelLoseJson(), {Failure::retryAlways, BattleReport()},
                  JsonParser::parsePveDuelLose, done)
        .send();
}

BattleReport WebServersReports::describePveDuelWin() {
    return {.function = "successDuel", .body = JsonCreator::getPveDuelWinJson()};
}

void WebServersReports::reportPveDuelWin(const Done<>& done) {
    const BattleReport won = describePveDuelWin();
    ServerRequest(won.function, won.body, {Failure::retryAlways, won}, JsonParser::parsePveDuelWin, done)
        .send();
}

}  // namespace Orvanta
