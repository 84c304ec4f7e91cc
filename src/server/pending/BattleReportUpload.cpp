#include "server/pending/BattleReportUpload.h"

#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "core/player/RecordViews.h"
#include "core/player/RecordWatch.h"
#include "core/windows/CommonAlerts.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "record/json/parsers/Reply.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"
#include "server/requests/RecordInPlay.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

CacheWebserversData& waiting() {
    return *CacheWebserversData::getInstance();
}

// It is refused, or given up. The stages that the game has opened for it would outlive the next record.
void drop() {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    const Reply opened(waiting().getBattleReport().opened);
    for (const auto& [id, stage] : opened.get<std::map<std::string, StageRecordInfo>>("recordInfos"))
        if (stage.passLevel < 0) stages.m_stageRecordInfos.erase(id);
    stages.m_UnlockStageName.clear();
    stages.m_UnlockSectionIdx = -1;
    waiting().forgetBattleReport();
    RecordWatch::getInstance()->noteWrong();
}

bool hasArrived(const std::string& record) {
    return !record.empty() && waiting().getBattleReport().isIn(Reply(record));
}

void post(const std::function<void(const ServerReply&)>& done) {
    const BattleReport& report = waiting().getBattleReport();
    const std::string body = JsonCreator::renewProgress(report.body);
    const auto take = [body, done](const ServerReply& reply) {
        if (reply.isOk() && !reply.isSilence()) waiting().settleBattleReport(body);
        done(reply);
    };
    ServerRequest(report.function, body, {Failure::silent, harmless}, take, take).send();
}

// The screen behind a battle. It waits for the answer, and so does the player.
class WaitingScreen {
public:
    WaitingScreen(BattleReportUpload::Reader read, Done<> done)
        : m_read(std::move(read)), m_done(std::move(done)) {}

    void send() const {
        DeedQueue::begin([screen = *this](const Turn& turn) { screen.postAndWait(turn); });
    }

private:
    using Turn = std::shared_ptr<DeedQueue::Turn>;

    void postAndWait(const Turn& turn) const {
        post([screen = *this, turn](const ServerReply& reply) {
            if (reply.isSilence()) return screen.look(turn, [=](bool) { screen.fail(turn, reply); });
            if (!reply.isOk()) return screen.fail(turn, reply);
            if (!turn->noteAnswer()) return;
            screen.m_read(reply.body);
            screen.tell(true);
            if (screen.m_hasLooked) RecordWatch::getInstance()->noteWrong();
        });
    }

    // Perhaps only an answer is lost. If not, `goOn` hears whether a record has said so.
    void look(const Turn& turn, const std::function<void(bool isClear)>& goOn) const {
        RecordWatch::getInstance()->ask([screen = *this, turn, goOn](const RecordWatch::Answer& answer) {
            if (!hasArrived(answer.record)) return goOn(!answer.record.empty());
            if (!turn->noteAnswer()) return;
            waiting().forgetBattleReport();
            screen.tell(true);
            // It has already what the screen has credited now.
            takeRecordInPlay(answer.record);
            announceNewRecord();
        });
    }

    void sendAgain(const ServerReply& former) const {
        // A plain refusal leaves nothing to look for.
        if (!former.isSilence() && !former.isTrouble()) return send();
        DeedQueue::begin([screen = *this](const Turn& turn) mutable {
            screen.m_hasLooked = true;
            screen.look(turn, [=](bool isClear) {
                isClear ? screen.postAndWait(turn) : screen.fail(turn, {ReturnCodes::RET_NETFAILED, ""});
            });
        });
    }

    void fail(const Turn& turn, const ServerReply& reply) const {
        if (turn->noteAnswer()) offerRetry(reply);
    }

    void offerRetry(const ServerReply& reply) const {
        constexpr float kPause = 1;
        if (m_visit != ServerSession::getVisit()) return;
        const bool isOffered = showRetryAlert(
            ReturnCodes::getErrorCodeDesc(reply.code), [screen = *this, reply] { screen.sendAgain(reply); },
            [screen = *this, reply] { screen.giveUp(reply); });
        // Another alert is in the way.
        if (!isOffered) callLater(kPause, [screen = *this, reply] { screen.offerRetry(reply); });
    }

    void giveUp(const ServerReply& reply) const {
        reply.isSilence() || reply.isTrouble() ? waiting().leaveBattleReport() : drop();
        tell(false);
    }

    void tell(bool isAccepted) const {
        if (m_done) m_done(isAccepted);
    }

    BattleReportUpload::Reader m_read;
    Done<> m_done;
    int m_visit = ServerSession::getVisit();
    // The game has taken a record without this battle.
    bool m_hasLooked = false;
};

}  // namespace

void BattleReportUpload::send(const BattleReport& report, const Reader& read, const Done<>& done) {
    waiting().keepBattleReport(report);
    WaitingScreen(read, done).send();
}

void BattleReportUpload::sendLate(const std::string& record,
                                  const std::function<void(Outcome, const ServerReply&)>& done) {
    if (waiting().getBattleReport().isLate && hasArrived(record)) waiting().forgetBattleReport();
    if (!waiting().getBattleReport().isLate) return done(Outcome::noneWaits, {ReturnCodes::RET_OK, ""});
    post([done](const ServerReply& reply) {
        if (reply.isSilence() || reply.isTrouble()) return done(Outcome::waits, reply);
        if (!reply.isOk()) drop();
        done(Outcome::answered, reply);
    });
}

void BattleReportUpload::offerToDrop() {
    if (playsWholeGame()) return;
    const auto sendAgain = [] { serverSession().uploadCacheWebserversOper([](bool) {}); };
    showRetryAlert("id_report_waits", sendAgain, drop);
}

}  // namespace Orvanta
