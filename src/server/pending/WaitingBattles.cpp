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
#include "record/json/DescribeRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/pending/BattleRules.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingProgress.h"
#include "server/record/RecordWatch.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/ServerRequest.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

template <>
RecordFields<BattlePlace> describe() {
    return {{"course", &BattlePlace::course}, {"step", &BattlePlace::step}};
}

template <>
RecordFields<BattleReport> describe() {
    return {{"function", &BattleReport::function}, {"body", &BattleReport::body},
            {"place", &BattleReport::place},       {"day", &BattleReport::day},
            {"opponent", &BattleReport::opponent}, {"treasures", &BattleReport::treasures},
            {"opened", &BattleReport::opened},     {"sentAt", &BattleReport::sentAt},
            {"turn", &BattleReport::mark},         {"stage", &BattleReport::stage},
            {"stars", &BattleReport::stars},       {"numbers", &BattleReport::numbers}};
}

namespace {

using State = BattleRules::State;

constexpr int kMostStars = 3;

const BattleRules& rulesOf(const BattleReport& report) {
    return BattleRules::of(report.function);
}

void openStages(const ReplyObject& opened) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    for (const auto& [id, stage] : opened.get<std::map<std::string, StageRecordInfo>>("recordInfos"))
        stages.m_stageRecordInfos.try_emplace(id, stage).first->second.copyWithoutTask(stage);
    const auto advance = [&](const char* name, int& reached) {
        reached = std::max(reached, opened.get(name, reached));
    };
    advance("maxStageIdx", stages.m_MaxUnlockStageIdx);
    advance("maxSectionIdx", stages.m_MaxUnlockSectionIdx);
    advance("maxHardSectionIdx", stages.m_MaxHardUnlockSectionIdx);
}

// Stages that were opened for a battle which doesn't count would outlive the next record.
void closeStages(const ReplyObject& opened) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    for (const auto& [name, stage] : opened.get<std::map<std::string, StageRecordInfo>>("recordInfos"))
        if (stage.passLevel < 0) stages.m_stageRecordInfos.erase(name);
    stages.m_UnlockStageName.clear();
    stages.m_UnlockSectionIdx = -1;
}

}  // namespace

void WaitingBattles::keepVictory(const BattleReport& report) {
    if (!isOfflineVer() && !playsTape()) keep(report);
}

int WaitingBattles::keep(BattleReport report) {
    if (!m_battles.empty() && !m_battles.back().isLate && m_battles.back().function == report.function)
        m_battles.pop_back();
    report.id = ++m_lastId;
    report.recordTime = JsonParser::getRecordTime();
    report.day = getServerDay();
    if (findStageSession()) report.opponent = stageSession().getCurPvpOppPlayerName();
    if (rulesOf(report).findPlace) report.place = rulesOf(report).findPlace();
    m_battles.push_back(report);
    saveWaiting();
    return report.id;
}

BattleReport* WaitingBattles::find(int id) {
    const auto report = std::ranges::find(m_battles, id, &BattleReport::id);
    return report == m_battles.end() ? nullptr : &*report;
}

BattleReport* WaitingBattles::findLate() {
    const auto report = std::ranges::find(m_battles, true, &BattleReport::isLate);
    return report == m_battles.end() ? nullptr : &*report;
}

bool WaitingBattles::contains(int id) const {
    return std::ranges::count(m_battles, id, &BattleReport::id) > 0;
}

std::string WaitingBattles::write(int id) {
    BattleReport& report = *find(id);
    const BattleRules& rules = rulesOf(report);
    const bool isOld = report.isLate || report.recordTime != JsonParser::getRecordTime();
    if (isOld && rules.renew) report.body = rules.renew(report);
    if (isOld && rules.hasYield)
        report.body = JsonCreator::getLateReportJson(report.body, report.isThreeStarPassKnown);
    if (rules.hasYield) WaitingProgress::change().sendWith(report, isOld);
    report.sentAt = static_cast<int>(NetWorkTime::getTime());
    saveWaiting();
    return report.body;
}

Silence::Question WaitingBattles::watch(int id) const {
    return [id](const std::string& record, const Silence::Verdict& tell) {
        const BattleReport* report = getInstance()->find(id);
        if (!report) return tell(true);
        const auto& arrival = rulesOf(*report).arrival;
        arrival ? arrival(*report).watch()(record, tell) : tell(false);
    };
}

void WaitingBattles::noteAnswer(int id, const ServerReply& reply) {
    BattleReport* report = find(id);
    if (!report || reply.isOk() || reply.isSilence()) return;
    report->sentAt = 0;
    // The server has taken none of its counters.
    if (rulesOf(*report).hasYield) WaitingProgress::change().withdraw();
    saveWaiting();
}

void WaitingBattles::settle(int id) {
    if (!contains(id)) return;
    const BattleReport report = *find(id);
    WaitingProgress::change().settle(report.body);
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

void WaitingBattles::forget(int id) {
    std::erase_if(m_battles, [id](const BattleReport& report) { return report.id == id; });
    saveWaiting();
}

// The battle doesn't count.
void WaitingBattles::drop(int id) {
    closeStages(Reply(find(id)->opened));
    forget(id);
    RecordWatch::getInstance()->noteWrong();
}

// Nobody misses a defeat.
void WaitingBattles::noteLost(const BattleReport& report) {
    m_isVictoryLost |= !rulesOf(report).isDefeat;
}

void WaitingBattles::takeRecord(const ReplyObject& record) {
    std::erase_if(m_battles, [&](const BattleReport& report) {
        const State state = rulesOf(report).judge(report, record);
        // One that is still on the screen is told of there.
        const bool isLost = state == State::over && report.isLate;
        if (isLost) noteLost(report);
        return isLost || state == State::counted;
    });
    for (BattleReport& report : m_battles) {
        const ReplyObject stage = record.object("recordInfos").object(report.stage.c_str());
        report.isThreeStarPassKnown = stage.get("passLevel", 0) >= kMostStars;
        openStages(Reply(report.opened));
    }
}

bool WaitingBattles::isAnyUnderWay() const {
    return std::ranges::any_of(m_battles, [](const BattleReport& report) { return report.sentAt > 0; });
}

bool WaitingBattles::isAnyLate() const {
    return std::ranges::any_of(m_battles, &BattleReport::isLate);
}

void WaitingBattles::sendNext(const Listener& done) {
    const BattleReport* next = findLate();
    if (!next) return done(Outcome::noneWaits, {ReturnCodes::RET_OK, ""});
    const int id = next->id;
    const auto& arrival = rulesOf(*next).arrival;
    if (next->sentAt == 0 || !arrival) return post(id, done);
    arrival(*next).watch()("", [=, this](std::optional<bool> hasArrived) {
        if (!contains(id) || !hasArrived) return done(Outcome::waits, {ReturnCodes::RET_NETFAILED, ""});
        if (!*hasArrived) return post(id, done);
        forget(id);
        sendNext(done);
    });
}

// A login sends them, and so does a player who leaves the game meanwhile.
void WaitingBattles::post(int id, const Listener& done) {
    if (std::exchange(find(id)->isOnItsWay, true))
        return done(Outcome::waits, {ReturnCodes::RET_NETFAILED, ""});
    const auto take = [=, this](const ServerReply& reply) {
        if (BattleReport* report = find(id)) report->isOnItsWay = false;
        noteAnswer(id, reply);
        if (reply.isSilence()) RecordWatch::getInstance()->noteUnheard();
        if (!contains(id) || reply.isSilence() || reply.isTrouble()) return done(Outcome::waits, reply);
        if (reply.isOk()) {
            settle(id);
        } else {
            noteLost(*find(id));
            drop(id);
        }
        done(Outcome::answered, reply);
    };
    ServerRequest(find(id)->function, write(id), {Failure::silent, harmless}, take, take).unseen().send();
}

void WaitingBattles::tellLostVictory() {
    // Nobody reads it behind a loading screen.
    if (!Director::instance().events().areTouchesEnabled()) return;
    if (std::exchange(m_isVictoryLost, false)) showNotice(localized("id_report_void"));
}

void WaitingBattles::offerToDrop() {
    if (playsWholeGame() || !isAnyLate()) return;
    const auto sendAgain = [] { serverSession().uploadCacheWebserversOper([](bool) {}); };
    showRetryAlert("id_report_waits", sendAgain, [this, id = findLate()->id] {
        if (contains(id)) drop(id);
    });
}

void WaitingBattles::load(const ReplyObject& file) {
    m_battles.clear();
    m_isVictoryLost = false;
    file.read("battles", m_battles);
    for (BattleReport& report : m_battles) {
        report.id = ++m_lastId;
        report.isLate = true;
    }
}

void WaitingBattles::save(RequestBody& file) const {
    file.add("battles", m_battles);
}

}  // namespace Orvanta
