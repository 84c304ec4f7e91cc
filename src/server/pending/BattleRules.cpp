#include "server/pending/BattleRules.h"

#include <algorithm>
#include <map>

#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TimeTexts.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "record/types/GoldMineRecords.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpLogData.h"
#include "record/types/SoulData.h"
#include "record/types/TowerParam.h"
#include "server/NetWorkTime.h"
#include "server/pending/CacheWebserversData.h"
#include "server/record/deed.h"

namespace Orvanta {
namespace {

GameRecord& player() {
    return *GameRecord::getInstance();
}

using Duelists = std::map<int, PveDuelCharData>;

constexpr char kDuelists[] = "pveDuelCharDataMap";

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

// The last floor stays the run's, but counts as passed.
BattlePlace findFloor() {
    const TowerParam* run = player().getCurTowerParam();
    return {player().getSC_CurTTStageResetTimes(),
            clampedSum(run ? run->curFloorIdx : 0, player().getMaxPassedFloorIdx())};
}

// And so does the last of the three who fight.
BattlePlace findClimber() {
    const TowerParam* run = player().getCurTowerParam();
    if (!run) return {};
    constexpr int kClimbers = 3;
    const int beaten = run->curRoleIdx + (run->getCurRoleHp() > 0 ? 0 : 1);
    return {player().getSC_CurTTStageResetTimes(), run->curFloorIdx * (kClimbers + 1) + beaten};
}

// Whether the server may have settled at this time what was sent. The game's clock is late by as long as the
// last record has taken.
bool isTimeOf(const BattleReport& report, std::int64_t time) {
    constexpr int kLongestWay = 60, kClockSlack = 15;
    return time > report.sentAt - kClockSlack && time < report.sentAt + kLongestWay;
}

// The log tells how long ago each fight was settled.
Silence shownByFightLog(const BattleReport& report) {
    return shownBy("getFightLogMap", "", [report](const std::string& answer) {
        std::map<std::string, PvpLogData> fights;
        JsonParser::getPvpLogDataMap(answer, fights);
        const Reply told(report.body);
        return std::ranges::any_of(fights, [&](const auto& entry) {
            const PvpLogData& fight = entry.second;
            return isTimeOf(report, NetWorkTime::getTime() - fight.existTime) &&
                   fight.oppData.name == report.opponent && fight.score1 == told.get("selfScore", 0) &&
                   fight.score2 == told.get("oppScore", 0);
        });
    });
}

Silence shownByScore(const BattleReport& report) {
    const int type = Reply(report.body).get("type", 0);
    const std::string question = JsonCreator::getCustomDictJson({{"type", type}, {"local_time", 0}});
    return shownBy("getPubBossStatus", question, [=](const std::string& answer) {
        JsonParser::parsePubBossStatusResult(type, answer);
        const auto score = report.numbers.find("score");
        return score != report.numbers.end() && Reply(answer).get("score", 0) >= score->second;
    });
}

// A raid for a worker has brought one, or a name that can't be raided again.
Silence shownByMines(const BattleReport& report) {
    return shownBy("oreInfo", "", [report](const std::string& answer) {
        const Reply told(report.body);
        GoldMineData own;
        Reply(answer).readInto(own);
        const GoldMineMineData* mine = findRecord(own.info, told.get("ore_id", 0));
        return mine && (told.get("is_win", 0) != 0 ? mine->end_time > 0
                                                   : mine->impress.contains(told.get("user_id", "")));
    });
}

Silence shownByMineLog(const BattleReport& report, GoldMineLogData::Event outcome) {
    return shownBy("oreStealLog", "", [=](const std::string& answer) {
        return std::ranges::any_of(
            Reply(answer).get<std::vector<GoldMineLogData>>("steal_log"), [&](const GoldMineLogData& line) {
                return isTimeOf(report, line.time) && line.name == report.opponent && line.event == outcome;
            });
    });
}

// The log doesn't say which mine it was, but each mine names its thieves until it is worked anew.
Silence shownByThieves(const BattleReport& report) {
    using Event = GoldMineLogData::Event;
    const Reply told(report.body);
    if (told.get("is_win", 0) == 0) return shownByMineLog(report, Event::beatenBack);
    if (report.day != CacheWebserversData::today()) return shownByMineLog(report, Event::stole);
    const std::string question = JsonCreator::getCustomDictJson({{"user_id", told.get("user_id", "")}});
    return shownBy("oreInfo", question, [mineId = told.get("ore_id", 0)](const std::string& answer) {
        const auto mines = Reply(answer).get<GoldMines>("info");
        const GoldMineMineData* mine = findRecord(mines, mineId);
        return mine && GoldMineMgr::isStolen(*mine);
    });
}

// After a fight its soul has other targets.
Silence shownByTargets(const BattleReport& report) {
    return shownBy("soulOpen", "", [report](const std::string& answer) {
        auto pillage = Reply(answer).get<SoulPillageData>("pillage");
        return std::ranges::count(pillage.targets[Reply(report.body).get("soul_id", 0)], report.opponent,
                                  &SoulPillageTargetMiniData::playerName) == 0;
    });
}

std::string renewYield(const BattleReport& report) {
    return JsonCreator::getLateReportJson(report.body, report.isThreeStarPassKnown);
}

const std::map<std::string, BattleRules> kRules{
    {"stage/success", {.carriesCounters = true, .renew = renewYield}},
    {"passWantedStage", {.carriesCounters = true, .renew = renewYield}},
    {"successDuel", {.findPlace = findDuel, .isBehind = isMasterBeaten, .renew = renewDuel}},
    {"failDuel", {.isDefeat = true, .findPlace = findDuel, .isBehind = areWoundsKnown, .renew = renewDuel}},
    {"towerFightSuccess", {.findPlace = findFloor}},
    {"towerFightFailed", {.isDefeat = true, .findPlace = findClimber}},
    {"commitPvpResult", {.arrival = shownByFightLog}},
    {"hitPubBoss", {.isOfTheDay = true, .arrival = shownByScore}},
    {"soulPillageReport", {.arrival = shownByTargets}},
    {"oreGetStealReward", {.arrival = shownByThieves}},
    {"oreImpressMiningReport", {.arrival = shownByMines}},
    {"reportFortStageResult", {.mayComeTwice = true, .isOfTheDay = true}},
};

}  // namespace

const BattleRules& BattleRules::of(const std::string& function) {
    static const BattleRules none;
    const BattleRules* rules = findRecord(kRules, function);
    return rules ? *rules : none;
}

BattleRules::State BattleRules::stateOf(const BattleReport& report) const {
    const bool isSameDay = report.day == CacheWebserversData::today();
    if (isOfTheDay && report.sentAt > 0 && !isSameDay) return State::counted;
    if (!findPlace) return State::open;
    const BattlePlace present = findPlace();
    // Each day counts the courses anew.
    if (isSameDay && present.course != report.place.course) return State::over;
    if (present.step < report.place.step) return State::over;
    if (present.step == report.place.step && !(isBehind && isBehind(report))) return State::open;
    return report.sentAt > 0 ? State::counted : State::over;
}

}  // namespace Orvanta
