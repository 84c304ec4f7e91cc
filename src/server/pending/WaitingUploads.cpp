#include "server/pending/WaitingUploads.h"

#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/ChangeRules.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "server/pending/ofThisLogin.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

constexpr int kMostRefusals = 3;

const PlayerScoped kForget([] { WaitingUploads::getInstance()->forgetPlayer(); });

void tellActivities() {
    const GameRecord& record = *GameRecord::getInstance();
    ActivityRecord& activities = *ActivityRecord::getInstance();
    activities.finishActivity(ActivityType::TeamLevel, "", record.statistics_maxCharLevel);
    activities.finishActivity(ActivityType::CharacterPower, "", record.statistics_maxCharPower);
}

}  // namespace

void WaitingUploads::send(Part last, const Listener& done) {
    (isUnderWay() ? m_nextListeners : m_listeners).push_back({last, done});
    if (!isUnderWay()) begin();
}

// The report tells the progress, too: when two requests tell it at once, nobody knows what has arrived.
void WaitingUploads::sendBeforeReport(const Listener& done) {
    if (isUnderWay() || WaitingProgress::getInstance()->isInDoubt()) return sendBefore(Part::battles, done);
    sendBattles(done);
}

void WaitingUploads::sendBeforeDeed(const Listener& done) {
    WaitingChanges::getInstance()->isAnyUnpaid() ? sendBefore(Part::changes, done) : sendBattles(done);
}

void WaitingUploads::sendBattles(const Listener& done) {
    WaitingBattles::getInstance()->isAnyLate() ? sendBefore(Part::battles, done)
                                               : done({ReturnCodes::RET_OK, ""});
}

void WaitingUploads::sendBefore(Part last, const Listener& done) {
    send(last, [this, done](const ServerReply& reply) {
        if (std::exchange(m_isReportStuck, false)) WaitingBattles::getInstance()->offerToDrop();
        done(reply);
    });
}

void WaitingUploads::stopAwaitingRecord() {
    if (m_awaited == Awaited::record) forgetPlayer();
}

void WaitingUploads::forgetPlayer() {
    m_awaited = Awaited::nothing;
    m_refusals = 0;
    m_listeners.clear();
    m_nextListeners.clear();
}

// Where an answer is missing, the record comes first. Before the login has brought one, nothing fits.
void WaitingUploads::begin() {
    m_awaited = Awaited::answer;
    m_isReportStuck = false;
    if (ServerSession::isAway()) return giveUpRound({ReturnCodes::RET_NOT_SENT, ""});
    WaitingChanges::getInstance()->repeatLevels();
    RecordWatch& record = *RecordWatch::getInstance();
    const bool needsRecord = record.isUnheard() || WaitingProgress::getInstance()->isInDoubt() ||
                             (WaitingBattles::getInstance()->isAnyLate() && !record.isSure());
    needsRecord ? askForRecord([this] { postBattle(); }) : postBattle();
}

void WaitingUploads::askForRecord(const std::function<void()>& goOn) {
    m_awaited = Awaited::record;
    RecordWatch::getInstance()->ask(ofThisLogin([=, this](const RecordWatch::Answer& answer) {
        m_awaited = Awaited::answer;
        if (answer.record.empty()) return giveUpRound({RecordWatch::getInstance()->getFailure(), ""});
        goOn();
    }));
}

void WaitingUploads::postBattle() {
    using Outcome = WaitingBattles::Outcome;
    WaitingBattles::getInstance()->sendNext(ofThisLogin([this](Outcome outcome, const ServerReply& reply) {
        m_isReportStuck = outcome == Outcome::waits;
        if (m_isReportStuck) return giveUpRound(reply);
        // The game doesn't have yet what it has brought.
        if (outcome != Outcome::answered) return goOnAfter(Part::battles);
        askForRecord([this] { postBattle(); });
    }));
}

void WaitingUploads::giveUpRound(const ServerReply& reply) {
    tell(reply, Part::dayMissions);
    end();
}

void WaitingUploads::postChanges() {
    const std::vector<OperInfo> sent = WaitingChanges::getInstance()->take();
    if (sent.empty()) return goOnAfter(Part::changes);
    const auto settle = [this, sent](const ServerReply& reply) {
        if (reply.isSilence()) {
            RecordWatch::getInstance()->noteUnheard();
            return WaitingChanges::getInstance()->noteUndelivered(sent, OperInfo::Way::inDoubt);
        }
        if (!reply.isOk()) {
            WaitingChanges::getInstance()->noteUndelivered(sent, OperInfo::Way::waits);
            if (!reply.isTrouble()) onChangesRefused();
            return;
        }
        m_refusals = 0;
        WaitingChanges::getInstance()->settle(sent);
        JsonParser::parseCharPropsAndPower(reply.body);
    };
    std::vector<OperInfo> changes = sent;
    for (OperInfo& change : changes) change.param = ChangeRules::of(change.type).complete(change.param);
    post("uploadCacheWebserversOper", Part::changes, JsonCreator::getCacheWebserversJson(changes), settle);
}

// No deed goes before these changes: one that is never accepted would block them all.
void WaitingUploads::onChangesRefused() {
    if (!WaitingChanges::getInstance()->isAnyUnpaid()) return;
    // The record tells which of them can't be had any more.
    RecordWatch::getInstance()->noteOld();
    if (++m_refusals < kMostRefusals) return;
    m_refusals = 0;
    WaitingChanges::getInstance()->giveUpUnpaid();
}

void WaitingUploads::postProgress(const char* function, Part part, const std::string& body) {
    if (body.empty()) return goOnAfter(part);
    WaitingProgress::getInstance()->send(body);
    // The game may be killed before the answer.
    CacheWebserversData::getInstance()->save();
    post(function, part, body, [part, body](const ServerReply& reply) {
        if (reply.isSilence()) return;
        if (!reply.isOk()) return WaitingProgress::change().withdraw();
        WaitingProgress::change().settle(body);
        if (part == Part::counters) tellActivities();
    });
}

void WaitingUploads::post(const std::string& function, Part part, const std::string& body,
                          const Listener& settle) {
    const auto take = ofThisLogin([=, this](const ServerReply& reply) {
        settle(reply);
        if (!reply.isOk()) tell(reply, Part::dayMissions);
        reply.isSilence() ? end() : goOnAfter(part);
    });
    ServerRequest(function, body, {Failure::silent, harmless}, take, take).unseen().send();
}

void WaitingUploads::goOnAfter(Part part) {
    tell({ReturnCodes::RET_OK, ""}, part);
    if (part == Part::dayMissions || (part == Part::battles && m_listeners.empty())) return end();
    // A record that is under way knows nothing of what goes out now, and would set the player back behind it.
    if (RecordWatch::getInstance()->isAsking()) return askForRecord([=, this] { goOnAfter(part); });
    WaitingProgress& progress = *WaitingProgress::getInstance();
    switch (part) {
        case Part::battles:
            return postChanges();
        case Part::changes:
            // The report of a battle tells the rest, too.
            if (WaitingBattles::getInstance()->isAnyUnderWay()) return goOnAfter(Part::dayMissions);
            return postProgress("uploadAch", Part::achievements, progress.writeAchievements());
        case Part::achievements:
            return postProgress("uploadStatisticsData", Part::counters, progress.writeCounters());
        default:
            return postProgress("uploadAchForDM", Part::dayMissions, progress.writeDayMissions());
    }
}

void WaitingUploads::end() {
    m_awaited = Awaited::nothing;
    m_listeners = std::exchange(m_nextListeners, {});
    if (!m_listeners.empty()) begin();
}

// Tells the listeners who wait for no more than this part.
void WaitingUploads::tell(const ServerReply& reply, Part last) {
    std::vector<Waiting> told;
    for (Waiting& listener : m_listeners)
        if (listener.last <= last) told.push_back(listener);
    std::erase_if(m_listeners, [last](const Waiting& listener) { return listener.last <= last; });
    for (const Waiting& listener : told)
        if (listener.done) listener.done(reply);
}

}  // namespace Orvanta
