#include "server/pending/WaitingUploads.h"

#include "core/base/FindRecord.h"
#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "record/types/PetData.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingBattles.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

constexpr int kMostRefusals = 3;

const PlayerScoped kForget([] { WaitingUploads::getInstance()->forgetPlayer(); });

// During the next login all that waits is somebody else's already.
template <class Handler>
auto ofThisLogin(const Handler& handle) {
    return [handle, session = waiting().getSession()](const auto&... answer) {
        if (session == waiting().getSession()) handle(answer...);
    };
}

// What waits names the piece or the gem that was put on. The server takes the whole of it.
OperInfo completed(OperInfo change) {
    const GameRecord& player = *GameRecord::getInstance();
    const Reply told(change.param);
    if (change.type == OPTYPE_EQUIP_CHANGE)
        if (const CharacterData* hero = findRecord(player.m_characterDataMap, told.get("id", -1)))
            change.param =
                JsonCreator::getChangeEquipJson(hero->m_saveInstanceId, hero->m_saveEquipInstanceIdMap);
    if (change.type == OPTYPE_PET_GEM_SET)
        for (const PetData& pet : player.m_petDataVec)
            if (pet.infoId == told.get("petInfoId", ""))
                change.param = JsonCreator::getSetPetGemJson(pet.infoId, pet.gemMap);
    return change;
}

void tellActivities() {
    const GameRecord& record = *GameRecord::getInstance();
    ActivityRecord& activities = *ActivityRecord::getInstance();
    activities.finishActivity(ActivityType::TeamLevel, "", record.statistics_maxCharLevel);
    activities.finishActivity(ActivityType::CharacterPower, "", record.statistics_maxCharPower);
}

}  // namespace

void WaitingUploads::send(Part last, const Listener& done) {
    (m_isUnderWay ? m_nextListeners : m_listeners).push_back({last, done});
    if (!m_isUnderWay) begin();
}

// Its report tells the progress, too: of what two requests have told at once, nobody knows what has arrived.
void WaitingUploads::sendBeforeReport(const Listener& done) {
    if (m_isUnderWay || waiting().getProgress().isInDoubt()) return sendBefore(Part::battles, done);
    sendBattles(done);
}

void WaitingUploads::sendBeforeDeed(const Listener& done) {
    waiting().hasUnpaidOpers() ? sendBefore(Part::changes, done) : sendBattles(done);
}

void WaitingUploads::sendBattles(const Listener& done) {
    WaitingBattles::isAnyLate() ? sendBefore(Part::battles, done) : done({ReturnCodes::RET_OK, ""});
}

void WaitingUploads::sendBefore(Part last, const Listener& done) {
    send(last, [this, done](const ServerReply& reply) {
        if (std::exchange(m_isReportStuck, false)) WaitingBattles::offerToDrop();
        done(reply);
    });
}

void WaitingUploads::forgetPlayer() {
    m_isUnderWay = false;
    m_refusals = 0;
    m_listeners.clear();
    m_nextListeners.clear();
}

// Where an answer is missing, the record tells first what is true.
void WaitingUploads::begin() {
    m_isUnderWay = true;
    m_isReportStuck = false;
    waiting().repeatLevelsAfterLogin();
    RecordWatch& record = *RecordWatch::getInstance();
    const bool needsRecord = record.isUnheard() || waiting().getProgress().isInDoubt() ||
                             (WaitingBattles::isAnyLate() && !record.isSure());
    needsRecord ? takeRecord([this] { postBattle(); }) : postBattle();
}

void WaitingUploads::takeRecord(const std::function<void()>& goOn) {
    RecordWatch::getInstance()->ask(ofThisLogin([=, this](const RecordWatch::Answer& answer) {
        if (answer.record.empty()) return giveUpRound({RecordWatch::getInstance()->getFailure(), ""});
        goOn();
    }));
}

void WaitingUploads::postBattle() {
    using Outcome = WaitingBattles::Outcome;
    WaitingBattles::sendNext(ofThisLogin([this](Outcome outcome, const ServerReply& reply) {
        m_isReportStuck = outcome == Outcome::waits;
        if (m_isReportStuck) return giveUpRound(reply);
        // The game doesn't have yet what it has brought.
        if (outcome != Outcome::answered) return goOnAfter(Part::battles);
        takeRecord([this] { postBattle(); });
    }));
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
            return waiting().noteUndelivered(sent, OperInfo::Way::inDoubt);
        }
        if (!reply.isOk()) {
            waiting().noteUndelivered(sent, OperInfo::Way::waits);
            if (!reply.isTrouble()) onChangesRefused();
            return;
        }
        m_refusals = 0;
        waiting().removeOpers(sent);
        JsonParser::parseCharPropsAndPower(reply.body);
    };
    std::vector<OperInfo> changes;
    std::ranges::transform(sent, std::back_inserter(changes), completed);
    post("uploadCacheWebserversOper", Part::changes, JsonCreator::getCacheWebserversJson(changes), settle);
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
    const auto& achievements = waiting().getProgress().m_tmpCacheAchMap;
    if (achievements.empty()) return goOnAfter(Part::achievements);
    postProgress("uploadAch", Part::achievements, JsonCreator::getAchMapJson(achievements));
}

void WaitingUploads::postCounters() {
    const std::map<std::string, int> counters = waiting().getCounters();
    if (counters.empty()) return goOnAfter(Part::counters);
    const std::string body =
        JsonCreator::getStatisticsMapJson(waiting().changeProgress().m_counters.number(counters));
    postProgress("uploadStatisticsData", Part::counters, body);
}

void WaitingUploads::postDayMissions() {
    const auto& missions = waiting().getProgress().m_dayMissions;
    if (missions.empty()) return goOnAfter(Part::dayMissions);
    postProgress("uploadAchForDM", Part::dayMissions, JsonCreator::getDayMissionJson(missions));
}

void WaitingUploads::postProgress(const std::string& function, Part part, const std::string& body) {
    waiting().changeProgress().send(body);
    // The game may be killed before the answer.
    waiting().save();
    post(function, part, body, [part, body](const ServerReply& reply) {
        if (reply.isSilence()) return;
        if (!reply.isOk()) return waiting().changeProgress().withdraw();
        waiting().changeProgress().settle(body);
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
    if (RecordWatch::getInstance()->isAsking()) return takeRecord([=, this] { goOnAfter(part); });
    switch (part) {
        case Part::battles:
            return postChanges();
        case Part::changes:
            // The report of a battle tells the rest, too.
            return WaitingBattles::isAnyUnderWay() ? goOnAfter(Part::dayMissions) : postAchievements();
        case Part::achievements:
            return postCounters();
        default:
            return postDayMissions();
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
