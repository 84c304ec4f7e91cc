#include "server/pending/WaitingUploads.h"

#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/pending/BattleReportUpload.h"
#include "server/pending/CacheWebserversData.h"
#include "server/requests/RecordWatch.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

constexpr int kMostRefusals = 3;

CacheWebserversData& waiting() {
    return *CacheWebserversData::getInstance();
}

WaitingUploads::Listener forgetting(const WaitingProgress& sent) {
    return [sent](const ServerReply& reply) {
        if (reply.isOk()) waiting().changeProgress().forget(sent);
    };
}

void tellActivities() {
    const GameRecord& record = *GameRecord::getInstance();
    ActivityRecord& activities = *ActivityRecord::getInstance();
    activities.finishActivity(ActivityType::TeamLevel, "", record.statistics_maxCharLevel);
    activities.finishActivity(ActivityType::CharacterPower, "", record.statistics_maxCharPower);
}

}  // namespace

void WaitingUploads::send(Part last, const Listener& done) {
    if (m_session != waiting().getSession()) abandon();
    m_session = waiting().getSession();
    m_generation = PlayerScoped::getGeneration();
    (m_isUnderWay ? m_nextListeners : m_listeners).push_back({last, done});
    if (!m_isUnderWay) begin();
}

void WaitingUploads::sendChanges(const Listener& done) {
    const BattleReport& report = waiting().getBattleReport();
    // The end of a battle goes before them, and this is its own screen.
    const bool isReport = !report.function.empty() && !report.isLate;
    if (isReport || (!waiting().hasUnpaidOpers() && !report.isLate)) return done({ReturnCodes::RET_OK, ""});
    send(Part::changes, [this, done](const ServerReply& reply) {
        if (std::exchange(m_isReportStuck, false)) BattleReportUpload::offerToDrop();
        done(reply);
    });
}

// A login has come between. Its player may go on waiting for a reply, another one never hears of it.
void WaitingUploads::abandon() {
    m_isUnderWay = false;
    m_refusals = 0;
    m_listeners.insert(m_listeners.end(), m_nextListeners.begin(), m_nextListeners.end());
    m_nextListeners.clear();
    if (m_generation != PlayerScoped::getGeneration()) m_listeners.clear();
    tell({ReturnCodes::RET_NETFAILED, ""}, Part::dayMissions);
}

// Whether a reply is to what was begun before a login.
bool WaitingUploads::isOutdated(int session) {
    if (session == waiting().getSession()) return false;
    if (session == m_session) abandon();
    return true;
}

// Where an answer is missing, the record tells first what is true.
void WaitingUploads::begin() {
    m_isUnderWay = true;
    m_isReportStuck = false;
    waiting().repeatLevelsAfterLogin();
    const bool needsRecord = waiting().getBattleReport().isLate || RecordWatch::getInstance()->isUnheard();
    needsRecord ? takeRecord() : postChanges();
}

void WaitingUploads::takeRecord() {
    RecordWatch::getInstance()->ask([this, session = m_session](const RecordWatch::Answer& answer) {
        if (isOutdated(session)) return;
        if (answer.record.empty()) return giveUpRound({RecordWatch::getInstance()->getFailure(), ""});
        postLateReport(answer.record);
    });
}

void WaitingUploads::postLateReport(const std::string& record) {
    using Outcome = BattleReportUpload::Outcome;
    BattleReportUpload::sendLate(record,
                                 [this, session = m_session](Outcome outcome, const ServerReply& reply) {
                                     if (isOutdated(session)) return;
                                     m_isReportStuck = outcome == Outcome::waits;
                                     if (m_isReportStuck) return giveUpRound(reply);
                                     // The game doesn't have yet what it has brought.
                                     outcome == Outcome::answered ? takeRecord() : postChanges();
                                 });
}

void WaitingUploads::giveUpRound(const ServerReply& reply) {
    tell(reply, Part::dayMissions);
    end();
}

void WaitingUploads::postChanges() {
    const std::vector<OperInfo> sent = waiting().takeOpers();
    if (sent.empty()) return goOnAfter(Part::changes);
    const auto settle = [this, sent](const ServerReply& reply) {
        if (reply.isSilence()) {
            RecordWatch::getInstance()->noteUnheard();
            return waiting().leaveInDoubt(sent);
        }
        if (!reply.isOk()) {
            waiting().putBackOpers(sent);
            if (!reply.isTrouble()) onChangesRefused();
            return;
        }
        m_refusals = 0;
        waiting().removeOpers(sent);
        JsonParser::parseCharPropsAndPower(reply.body);
    };
    post("uploadCacheWebserversOper", Part::changes, JsonCreator::getCacheWebserversJson(sent), settle);
}

// No deed goes before them: what is never accepted would block them all.
void WaitingUploads::onChangesRefused() {
    if (!waiting().hasUnpaidOpers()) return;
    // It tells which of them can't be had any more.
    RecordWatch::getInstance()->noteOld();
    if (++m_refusals < kMostRefusals) return;
    m_refusals = 0;
    waiting().giveUpUnpaidOpers();
}

void WaitingUploads::postAchievements() {
    const WaitingProgress sent{.m_tmpCacheAchMap = waiting().getProgress().m_tmpCacheAchMap};
    if (sent.isEmpty()) return goOnAfter(Part::achievements);
    post("uploadAch", Part::achievements, JsonCreator::getAchMapJson(sent.m_tmpCacheAchMap),
         forgetting(sent));
}

void WaitingUploads::postCounters() {
    const WaitingProgress sent{.m_tmpCacheStatisticsMap = waiting().getProgress().m_tmpCacheStatisticsMap};
    if (sent.isEmpty()) return goOnAfter(Part::counters);
    const auto settle = [sent](const ServerReply& reply) {
        if (!reply.isOk()) return;
        waiting().changeProgress().forget(sent);
        tellActivities();
    };
    post("uploadStatisticsData", Part::counters,
         JsonCreator::getStatisticsMapJson(sent.m_tmpCacheStatisticsMap), settle);
}

void WaitingUploads::postDayMissions() {
    const WaitingProgress sent{.m_dayMissions = waiting().getProgress().m_dayMissions};
    if (sent.isEmpty()) return goOnAfter(Part::dayMissions);
    post("uploadAchForDM", Part::dayMissions, JsonCreator::getDayMissionJson(sent.m_dayMissions),
         forgetting(sent));
}

void WaitingUploads::post(const std::string& function, Part part, const std::string& body,
                          const Listener& settle) {
    const auto take = [this, part, settle, session = m_session](const ServerReply& reply) {
        if (isOutdated(session)) return;
        settle(reply);
        onReply(part, reply);
    };
    ServerRequest(function, body, {Failure::silent, harmless}, take, take).unseen().send();
}

void WaitingUploads::onReply(Part part, const ServerReply& reply) {
    if (!reply.isOk()) tell(reply, Part::dayMissions);
    reply.isSilence() ? end() : goOnAfter(part);
}

void WaitingUploads::goOnAfter(Part part) {
    tell({ReturnCodes::RET_OK, ""}, part);
    switch (part) {
        case Part::changes:
            return postAchievements();
        case Part::achievements:
            return postCounters();
        case Part::counters:
            return postDayMissions();
        case Part::dayMissions:
            return end();
    }
}

void WaitingUploads::end() {
    m_isUnderWay = false;
    m_listeners = std::exchange(m_nextListeners, {});
    if (!m_listeners.empty()) begin();
}

// Those who wait for no more than this part.
void WaitingUploads::tell(const ServerReply& reply, Part last) {
    std::vector<Waiting> told;
    for (Waiting& listener : m_listeners)
        if (listener.last <= last) told.push_back(listener);
    std::erase_if(m_listeners, [last](const Waiting& listener) { return listener.last <= last; });
    for (const Waiting& listener : told)
        if (listener.done) listener.done(reply);
}

}  // namespace Orvanta
