#include "server/pending/WaitingBattles.h"

#include <algorithm>

#include "config/LocaleManager.h"
#include "core/base/SelfPlay.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TimeTexts.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/pending/BattleRules.h"
#include "server/pending/CacheWebserversData.h"
#include "server/record/RecordWatch.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/ServerRequest.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

using State = BattleRules::State;

constexpr int kMostStars = 3;
constexpr char kTreasures[] = "statistics_findTreasureTimes";

const BattleRules& rulesOf(const BattleReport& report) {
    return BattleRules::of(report.function);
}

auto find(int id) {
    return std::ranges::find(waiting().m_battles, id, &BattleReport::id);
}

auto findLate() {
    return std::ranges::find(waiting().m_battles, true, &BattleReport::isLate);
}

void forget(int id) {
    std::erase_if(waiting().m_battles, [id](const BattleReport& report) { return report.id == id; });
    waiting().save();
}

// It doesn't count. The stages that the game has opened for it would outlive the next record.
void drop(int id) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    const Reply opened(find(id)->opened);
    for (const auto& [name, stage] : opened.get<std::map<std::string, StageRecordInfo>>("recordInfos"))
        if (stage.passLevel < 0) stages.m_stageRecordInfos.erase(name);
    stages.m_UnlockStageName.clear();
    stages.m_UnlockSectionIdx = -1;
    forget(id);
    RecordWatch::getInstance()->noteWrong();
}

// Nobody misses a defeat.
void noteLost(const BattleReport& report) {
    waiting().m_isVictoryLost |= !rulesOf(report).isDefeat;
}

void post(int id, const std::function<void(WaitingBattles::Outcome, const ServerReply&)>& done) {
    using Outcome = WaitingBattles::Outcome;
    const auto take = [=](const ServerReply& reply) {
        WaitingBattles::noteAnswer(id, reply);
        if (reply.isSilence()) RecordWatch::getInstance()->noteUnheard();
        if (!WaitingBattles::contains(id) || reply.isSilence() || reply.isTrouble())
            return done(Outcome::waits, reply);
        if (reply.isOk()) {
            WaitingBattles::settle(id);
        } else {
            noteLost(*find(id));
            drop(id);
        }
        done(Outcome::answered, reply);
    };
    ServerRequest(find(id)->function, WaitingBattles::write(id), {Failure::silent, harmless}, take, take)
        .unseen()
        .send();
}

}  // namespace

void WaitingBattles::keepVictory(const BattleReport& report) {
    if (!isOfflineVer() && !playsTape()) keep(report);
}

int WaitingBattles::keep(BattleReport report) {
    std::vector<BattleReport>& row = waiting().m_battles;
    if (!row.empty() && !row.back().isLate && row.back().function == report.function) row.pop_back();
    report.id = waiting().nextNumber();
    report.recordTime = JsonParser::getRecordTime();
    report.day = getServerDay();
    if (findStageSession()) report.opponent = stageSession().getCurPvpOppPlayerName();
    if (rulesOf(report).findPlace) report.place = rulesOf(report).findPlace();
    row.push_back(report);
    waiting().save();
    return report.id;
}

std::string WaitingBattles::write(int id) {
    BattleReport& report = *find(id);
    const BattleRules& rules = rulesOf(report);
    const bool isOld = report.isLate || report.recordTime != JsonParser::getRecordTime();
    if (isOld && rules.renew) report.body = rules.renew(report);
    if (rules.hasYield) {
        if (isOld) report.body = JsonCreator::getLateReportJson(report.body, report.isThreeStarPassKnown);
        WaitingProgress& progress = waiting().changeProgress();
        ReportedCounters& counters = progress.m_counters;
        SharedCounts::Counts told;
        if (!isOld)
            told = waiting().getCounters();
        else if (report.treasures > 0)
            told[kTreasures] = counters.heard[kTreasures] + report.treasures;
        report.body = JsonCreator::setCounters(report.body, counters.number(told));
        report.mark = counters.m_lastMark;
        progress.send(report.body);
    }
    report.sentAt = static_cast<int>(NetWorkTime::getTime());
    waiting().save();
    return report.body;
}

Silence::Question WaitingBattles::watch(int id) {
    return [id, &rules = rulesOf(*find(id))](const std::string& record, const Silence::Verdict& tell) {
        if (!contains(id)) return tell(true);
        rules.arrival ? rules.arrival(*find(id)).watch()(record, tell) : tell(false);
    };
}

void WaitingBattles::noteAnswer(int id, const ServerReply& reply) {
    if (!contains(id) || reply.isOk() || reply.isSilence()) return;
    find(id)->sentAt = 0;
    // The server has taken none of its counters.
    if (rulesOf(*find(id)).hasYield) waiting().changeProgress().withdraw();
    waiting().save();
}

void WaitingBattles::settle(int id) {
    if (!contains(id)) return;
    const BattleReport report = *find(id);
    waiting().changeProgress().settle(report.body);
    forget(id);
    if (report.recordTime != JsonParser::getRecordTime()) RecordWatch::getInstance()->noteWrong();
}

void WaitingBattles::leave(int id, const ServerReply& reply) {
    if (!contains(id)) return;
    if (!reply.isSilence() && !reply.isTrouble()) return drop(id);
    find(id)->isLate = true;
    // The game's record has this battle already: only the server's tells whether it can still be counted.
    RecordWatch::getInstance()->noteOld();
}

bool WaitingBattles::contains(int id) {
    return find(id) != waiting().m_battles.end();
}

void WaitingBattles::takeRecord(const ReplyObject& record) {
    std::erase_if(waiting().m_battles, [&](const BattleReport& report) {
        const State state = rulesOf(report).judge(report, record);
        // One that is still on the screen is told of there.
        const bool isLost = state == State::over && report.isLate;
        if (isLost) noteLost(report);
        return isLost || state == State::counted;
    });
    for (BattleReport& report : waiting().m_battles) {
        const ReplyObject stage = record.object("recordInfos").object(report.stage.c_str());
        report.isThreeStarPassKnown = stage.get("passLevel", 0) >= kMostStars;
    }
}

bool WaitingBattles::isAnyUnderWay() {
    return std::ranges::any_of(waiting().m_battles,
                               [](const BattleReport& report) { return report.sentAt > 0; });
}

bool WaitingBattles::isAnyLate() {
    return findLate() != waiting().m_battles.end();
}

void WaitingBattles::sendNext(const std::function<void(Outcome, const ServerReply&)>& done) {
    const auto next = findLate();
    if (next == waiting().m_battles.end()) return done(Outcome::noneWaits, {ReturnCodes::RET_OK, ""});
    const int id = next->id;
    const auto& arrival = rulesOf(*next).arrival;
    if (next->sentAt == 0 || !arrival) return post(id, done);
    arrival(*next).watch()("", [=](std::optional<bool> hasArrived) {
        if (!contains(id) || !hasArrived) return done(Outcome::waits, {ReturnCodes::RET_NETFAILED, ""});
        if (!*hasArrived) return post(id, done);
        forget(id);
        sendNext(done);
    });
}

void WaitingBattles::tellLostVictory() {
    // Nobody reads it behind a loading screen.
    if (!Director::instance().events().areTouchesEnabled()) return;
    if (std::exchange(waiting().m_isVictoryLost, false)) showNotice(localized("id_report_void"));
}

void WaitingBattles::offerToDrop() {
    if (playsWholeGame() || !isAnyLate()) return;
    const auto sendAgain = [] { serverSession().uploadCacheWebserversOper([](bool) {}); };
    showRetryAlert("id_report_waits", sendAgain, [id = findLate()->id] {
        if (contains(id)) drop(id);
    });
}

}  // namespace Orvanta
