// The way of requests that change the player. None is sent again before the record has told what is true.
#include "core/player/Payment.h"
#include "core/player/RecordViews.h"
#include "core/windows/CommonAlerts.h"
#include "server/pending/WaitingUploads.h"
#include "server/requests/RecordInPlay.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {

void ServerRequest::sendDeed(bool isRepetition) const {
    const DeedQueue::Doubt* doubt = DeedQueue::getDoubt();
    if (!doubt) return postDeed();
    // Whoever has seen the record means another one.
    const bool isSame =
        doubt->function == m_function.name && (isRepetition || (!doubt->isSettled && doubt->body == m_body));
    if (doubt->isSettled && !isSame) {
        DeedQueue::endDoubt();
        return postDeed();
    }
    askForRecord([request = *this, isSame](const std::string& record) {
        if (request.isOutdated()) return;
        if (record.empty()) return request.endDeed({ReturnCodes::RET_NETFAILED, ""});
        if (DeedQueue::endDoubt() && isSame) return request.arrive(record);
        announceNewRecord();
        request.postDeed();
    });
}

// What the game did at once goes first: the reply would undo it.
void ServerRequest::postDeed() const {
    WaitingUploads::getInstance()->sendChanges([request = *this](const ServerReply& outcome) {
        if (request.isOutdated()) return;
        if (!outcome.isOk()) return request.endDeed(outcome);
        const auto isDone = request.m_silence.watch();
        request.post([request, isDone](const ServerReply& reply) {
            if (request.isOutdated()) return;
            if (!reply.isSilence()) return request.endDeed(reply);
            DeedQueue::setDoubt({request.m_function.name, request.m_body, isDone});
            const ServerReply silence{reply.isOk() ? ReturnCodes::RET_EMPTY_CODE : reply.code, reply.body};
            askForRecord([request, silence](const std::string& record) {
                if (request.isOutdated()) return;
                const bool isDone = !record.empty() && DeedQueue::endDoubt();
                isDone ? request.arrive(record) : request.endDeed(silence, record);
            });
        });
    });
}

// What the caller has given back, or added, is in the record that has come already.
void ServerRequest::endDeed(const ServerReply& reply, const std::string& record) const {
    DeedQueue::noteAnswer();
    handle(reply);
    if (takeRecordInPlay(record)) announceNewRecord();
    DeedQueue::end();
}

void ServerRequest::arrive(const std::string& record) const {
    const SpendingCounted priceIsInTheRecord;
    DeedQueue::noteAnswer();
    if (m_tellArrival) {
        m_tellArrival();
    } else {
        showNewRecord();
        tellUnheard();
    }
    takeRecordInPlay(record);
    announceNewRecord();
    DeedQueue::end();
}

// Who never hears of a failure may wait for good: its windows close.
void ServerRequest::tellUnheard() const {
    WebServerWaitUI::getUI()->endAllForUI();
    showNotice(ReturnCodes::getErrorCodeDesc(ReturnCodes::RET_DONE_UNHEARD));
    const bool tellsNobody = m_failure == Failure::retry || m_failure == Failure::retryWithoutFail;
    if (!tellsNobody) tellFailure({ReturnCodes::RET_DONE_UNHEARD, ""});
}

}  // namespace Orvanta
