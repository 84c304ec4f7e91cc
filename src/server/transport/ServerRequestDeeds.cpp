// The way of requests that change the player. After silence the record tells what is true, before anything is
// sent again.
#include "core/windows/CommonAlerts.h"
#include "core/windows/UnseenNotices.h"
#include "player/money/Payment.h"
#include "player/notices/RecordViews.h"
#include "record/GuessedIds.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingUploads.h"
#include "server/record/RecordInPlay.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {

void ServerRequest::beginDeed(const Turn& turn) const {
    if (m_isDone)
        return findOut(turn, m_isDone, [request = *this, turn](bool isKnown, const std::string&) {
            if (!isKnown) return request.endDeed(turn, {RecordWatch::getInstance()->getFailure(), ""});
            request.m_again ? request.m_again() : request.sendDeed(turn);
        });
    const bool namesGuess = GuessedIds::getInstance()->areNamedIn(m_body);
    if (!RecordWatch::getInstance()->isUnheard() && !namesGuess) return sendDeed(turn);
    RecordWatch::getInstance()->ask([request = *this, turn](const RecordWatch::Answer& answer) {
        if (answer.record.empty())
            return request.endDeed(turn, {RecordWatch::getInstance()->getFailure(), ""});
        // The tap was meant for what the player saw. The end of a battle is none.
        if (answer.isNews && !request.m_silence.getBattle())
            return request.drop(turn, answer.record, ReturnCodes::RET_OVERTAKEN);
        request.sendDeed(turn);
    });
}

// What the game did at once goes first: the reply would undo it. Battles go in their order.
void ServerRequest::sendDeed(const Turn& turn) const {
    ServerRequest request = *this;
    request.m_isDone = nullptr;
    const auto send = [request, turn](const ServerReply& outcome) {
        if (request.isOutdated()) return;
        if (!outcome.isOk()) return request.endDeed(turn, outcome);
        RecordWatch::getInstance()->noteDeed();
        request.post([request, turn, isDone = request.watch()](const ServerReply& reply) {
            RecordWatch::getInstance()->noteAnswerToDeed();
            WaitingBattles::getInstance()->noteAnswer(request.m_battle, reply);
            reply.isSilence() ? request.failUnlessDone(turn, reply, isDone) : request.endDeed(turn, reply);
        });
    };
    WaitingUploads& uploads = *WaitingUploads::getInstance();
    m_silence.getBattle() ? uploads.sendBeforeReport(send) : uploads.sendBeforeDeed(send);
}

int ServerRequest::keepBattle() const {
    BattleReport report = *m_silence.getBattle();
    report.function = m_function.name;
    report.body = m_body;
    return WaitingBattles::getInstance()->keep(report);
}

Silence::Question ServerRequest::watch() const {
    return m_silence.getBattle() ? WaitingBattles::getInstance()->watch(m_battle) : m_silence.watch();
}

// Arrives, or tells whether anybody knows that it hasn't, with the record that has come.
void ServerRequest::findOut(const Turn& turn, const Silence::Question& isDone,
                            const std::function<void(bool, const std::string&)>& ifNot) const {
    RecordWatch::getInstance()->ask([=, request = *this](const RecordWatch::Answer& answer) {
        if (answer.record.empty()) return ifNot(false, "");
        isDone(answer.record, [=](std::optional<bool> verdict) {
            if (verdict.value_or(false)) return request.arrive(turn, answer.record);
            const bool isSurprise = verdict && answer.isNews && !request.m_silence.getBattle();
            isSurprise ? request.drop(turn, answer.record, ReturnCodes::RET_NO_RESPONSE)
                       : ifNot(verdict.has_value(), answer.record);
        });
    });
}

void ServerRequest::failUnlessDone(const Turn& turn, const ServerReply& reply,
                                   const Silence::Question& isDone) const {
    const ServerReply silence{reply.isOk() ? ReturnCodes::RET_EMPTY_CODE : reply.code, reply.body};
    RecordWatch::getInstance()->noteUnheard();
    findOut(turn, isDone, [=, request = *this](bool isKnown, const std::string& record) {
        ServerRequest failed = request;
        if (!isKnown) failed.leaveInDoubt(isDone);
        failed.endDeed(turn, silence, record);
    });
}

// Whether the player tries again or not, the next record tells.
void ServerRequest::leaveInDoubt(const Silence::Question& isDone) {
    m_isDone = isDone;
    if (!m_count) return;
    RecordWatch::getInstance()->noteUncounted([isDone, count = m_count](const std::string& record) {
        isDone(record, [count](std::optional<bool> verdict) {
            if (verdict.value_or(false)) count();
        });
    });
}

// What the caller has given back, or added, is in the record that has come already.
void ServerRequest::endDeed(const Turn& turn, const ServerReply& reply, const std::string& record) const {
    if (!turn->noteAnswer()) return;
    ReplyObject::hasLackedNews();
    handle(reply);
    // It is done, and the answer doesn't say what has come of it.
    const bool isUntold = ReplyObject::hasLackedNews() || (reply.body.empty() && m_readsBody);
    if (reply.isOk() && isUntold) RecordWatch::getInstance()->noteOld();
    if (takeRecordInPlay(record)) announceNewRecord();
}

void ServerRequest::arrive(const Turn& turn, const std::string& record) const {
    if (!turn->noteAnswer()) return;
    WaitingBattles::getInstance()->settle(m_battle);
    const SpendingCounted priceIsInTheRecord;
    m_tellArrival ? m_tellArrival() : tellUnseen(ReturnCodes::RET_DONE_UNHEARD);
    if (m_count) m_count();
    takeRecordInPlay(record);
    announceNewRecord();
}

// The player looks at the new record before he tries again.
void ServerRequest::drop(const Turn& turn, const std::string& record, const char* code) const {
    if (!turn->noteAnswer()) return;
    tellUnseen(code);
    takeRecordInPlay(record);
    announceNewRecord();
}

// Who never hears of a failure may wait for good: its windows close.
void ServerRequest::tellUnseen(const char* code) const {
    showNewRecord();
    WebServerWaitUI::getUI()->endAllForUI();
    if (m_failure != Failure::alertOnly) {
        const UnseenNotices unseen;
        tellFailure({code, ""});
    }
    showNotice(ReturnCodes::getErrorCodeDesc(code));
}

}  // namespace Orvanta
