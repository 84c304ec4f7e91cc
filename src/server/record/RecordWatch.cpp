#include "server/record/RecordWatch.h"

#include "battle/world/drama/DramaManager.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TimeTexts.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/activities/missions/DayMissionManager.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordViews.h"
#include "player/rules/FightRules.h"
#include "record/FormerIds.h"
#include "record/GuessedIds.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonParser.h"
#include "server/NetWorkTime.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingUploads.h"
#include "server/record/RecordInPlay.h"
#include "server/record/deed.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/ServerRequest.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

constexpr char kTimer[] = "RecordWatch";
// Without a frame for so many seconds the phone has slept.
constexpr double kNap = 300;
// Or at least shown something else, where its time zone may have been changed.
constexpr double kGlance = 1;
constexpr double kPauseBetweenTries = 60;
// Then the player goes on with the old record.
constexpr double kLongestHold = 3;
// A deed that needs a record holds the taps. One that comes later serves the next.
constexpr double kLongestWait = 30;
// The server's midnight may come a little later than it does here.
constexpr int kSecondsAfterMidnight = 5;
constexpr std::int64_t kNever = std::numeric_limits<std::int64_t>::max();

// Not in a battle, a tutorial or a change of scenes.
bool doesPlayerStandStill() {
    const StateEnableModuleUI* host = ModuleUI::s_parentLayer;
    if (!host || !host->isRunning() || Director::instance().isSceneChangePending()) return false;
    if (isBattleScene(host)) return false;
    return GlobalObservableCenter::getInstance()->isNotifyEnabled() &&
           !DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

}  // namespace

void RecordWatch::start() {
    stop();
    noteFreshRecord();
    // The phone may have slept since, while the game was loading.
    if (JsonParser::getRecordTime() < m_day) m_day = 0;
    if (!isOfflineVer())
        Director::instance().scheduler().schedule([this](float) { tick(); }, this, 0, kTimer);
}

void RecordWatch::stop() {
    Director::instance().scheduler().unschedule(kTimer, this);
    m_isAsking = m_isPutOff = m_isDeedOnItsWay = false;
    ++m_question;
    m_listeners.clear();
    WaitingUploads::getInstance()->stopAwaitingRecord();
    WebServerWaitUI::getUI()->postponeTaps(false);
}

void RecordWatch::noteUnheard() {
    noteWrong();
    m_unheard->isAnswerLost = true;
}

void RecordWatch::noteWrong() {
    if (!m_unheard) m_unheard = Unheard{PlayerScoped::getOwner(), {}, {}};
}

void RecordWatch::noteUncounted(const Count& count) {
    noteWrong();
    m_unheard->counts.push_back(count);
}

void RecordWatch::noteAnswerToDeed() {
    m_isDeedOnItsWay = false;
    noteNews();
    m_copperBeforeAnswer = getOwnedCoins(CoinType::Copper);
}

RecordWatch::Count RecordWatch::settle() {
    auto unheard = std::exchange(m_unheard, std::nullopt);
    if (!unheard || unheard->player != PlayerScoped::getOwner()) return [](const std::string&) {};
    unheard->price.readPrice();
    return [price = unheard->price, counts = unheard->counts](const std::string& record) {
        price.count();
        for (const Count& count : counts) count(record);
    };
}

void RecordWatch::noteFreshRecord() {
    findMidnights();
    m_day = m_today;
    m_dayEnd = DayMissionManager::getInstance()->getDayEnd();
    if (m_dayEnd <= NetWorkTime::getTime()) m_dayEnd = kNever;
    m_lastTick = now();
    m_nextTry = m_holdsTapsUntil = 0;
    m_isOld = m_hasSlept = false;
}

// In each frame, so that no tap after a nap comes before the question. What it began would not be in the
// record, or close with its window.
void RecordWatch::tick() {
    noteTime();
    if (!m_listeners.empty() && uptime() >= m_waitsUntil) letGo();
    if (m_isPutOff && !m_isDeedOnItsWay) post();
    if ((!isSure() || !GuessedIds::getInstance()->isEmpty()) && mayAsk()) {
        if (m_hasSlept && m_holdsTapsUntil == 0) m_holdsTapsUntil = uptime() + kLongestHold;
        post();
    }
    WebServerWaitUI::getUI()->postponeTaps(m_isAsking && uptime() < m_holdsTapsUntil);
}

void RecordWatch::noteTime() {
    if (m_lastTick == 0) return;  // no record has come yet
    const double time = now();
    // Or somebody has set the clock, forward or back.
    const double pause = std::abs(time - std::exchange(m_lastTick, time));
    const std::int64_t serverTime = NetWorkTime::getTime(), lately = serverTime - kSecondsAfterMidnight;
    if (pause > kGlance || serverTime < m_today || serverTime >= m_tomorrow) findMidnights();
    if (pause > kGlance) m_waitsUntil = uptime() + kLongestWait;
    const bool isNewDay = (m_today != m_day && lately >= m_today) || lately >= m_dayEnd;
    if (pause > kNap || (isNewDay && !m_hasSlept)) noteSleep();
}

void RecordWatch::findMidnights() {
    m_today = getNetworkTimeAtTotay(0, 0, 0);
    m_tomorrow = getNetworkTimeAtTotay(24, 0, 0);
}

void RecordWatch::noteSleep() {
    m_hasSlept = true;
    // A record that is under way is from before.
    m_isFromBefore = true;
    noteRequest();
}

bool RecordWatch::mayAsk() const {
    return !m_isAsking && uptime() >= m_nextTry && doesPlayerStandStill() &&
           WebServerWaitUI::getUI()->getRequestCount() == 0 && !WaitingUploads::getInstance()->isUnderWay();
}

void RecordWatch::ask(const Listener& done) {
    if (m_listeners.empty()) m_waitsUntil = uptime() + kLongestWait;
    m_listeners.push_back(done);
    if (!m_isAsking || m_isCrossed || m_isPutOff) post();
}

void RecordWatch::letGo() {
    m_failure = ReturnCodes::RET_NETFAILED;
    for (const Listener& listener : std::exchange(m_listeners, {})) listener({});
}

void RecordWatch::post() {
    m_isAsking = true;
    m_isPutOff = m_isFromBefore = false;
    m_isOvertaken = m_isDeedOnItsWay;
    const auto take = [this, question = ++m_question](const ServerReply& reply) {
        if (question == m_question) this->take(reply);
    };
    ServerRequest("getAllRecord", "", {Failure::silent, harmless}, take, take).unseen().send();
    m_isCrossed = false;
}

void RecordWatch::take(const ServerReply& reply) {
    noteTime();
    const bool isOvertaken = reply.isOk() && (m_isOvertaken || m_isDeedOnItsWay);
    m_isPutOff = isOvertaken && !m_listeners.empty();
    if (m_isPutOff) return;
    if (reply.isOk() && m_isFromBefore && !m_listeners.empty()) return post();
    m_isAsking = false;
    m_failure = reply.isTrouble() ? reply.code : ReturnCodes::RET_NETFAILED;
    const std::vector<Listener> listeners = std::exchange(m_listeners, {});
    // It comes anew, once the player stands still again.
    if (listeners.empty() && m_isCrossed) return;
    Answer answer;
    const PlayerDescription before = describePlayer();
    const FormerIds former;
    const bool wereIdsGuessed = !GuessedIds::getInstance()->isEmpty();
    // A battle whose end waits has changed the game's record, and no deed goes before it.
    const bool isAnswerLost =
        m_unheard && m_unheard->isAnswerLost && !WaitingBattles::getInstance()->isAnyLate();
    if (reply.isOk() && takeRecordInPlay(reply.body)) {
        noteNews();
        // Windows hold ids of aids and formation pieces, which the description leaves out.
        const bool hasChanged =
            describePlayer() != before || !former.aids.haveStayed() || !former.followers.haveStayed();
        answer = {reply.body, (isAnswerLost || wereIdsGuessed) && hasChanged && !isBattleOver()};
        show(hasChanged);
        if (answer.isNews && isAnswerLost && !DeedQueue::isBusy())
            showNotice(ReturnCodes::getErrorCodeDesc(ReturnCodes::RET_DONE_UNHEARD));
    } else {
        m_nextTry = uptime() + kPauseBetweenTries;
    }
    for (const Listener& listener : listeners) listener(answer);
}

// A deed that waits for the record speaks for itself. In a battle no window may close: after a nap there the
// record comes again, in the town; so it does when this one may be from before the nap.
void RecordWatch::show(bool hasChanged) {
    const bool hasSlept = m_hasSlept, isStill = doesPlayerStandStill();
    noteFreshRecord();
    m_isOld = m_isCrossed;
    m_hasSlept = hasSlept && (!isStill || m_isCrossed);
    isStill && (hasSlept || (hasChanged && !DeedQueue::isBusy())) ? showNewRecord() : announceNewRecord();
}

}  // namespace Orvanta
