#include "server/record/RecordInPlay.h"

#include "record/FormerIds.h"
#include "record/RecordHelper.h"
#include "record/UnsentChoice.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/ServerSession.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingFormation.h"
#include "server/pending/WaitingGuesses.h"
#include "server/pending/WaitingProgress.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

void takeRecord(const std::string& record, const FormerIds& former) {
    JsonParser::replaceRecord(record);
    WaitingChanges::getInstance()->renumber(former);
    localFixedRecord();
    const RecordWatch::Count countUnheard = RecordWatch::getInstance()->settle();
    const Reply taken(record);
    WaitingProgress::getInstance()->takeRecord(taken);
    WaitingBattles::getInstance()->takeRecord(taken);
    WaitingChanges::getInstance()->repeat();
    countUnheard(record);
}

}  // namespace

bool isRecord(const std::string& body) {
    const Reply reply(body);
    return reply && reply.json().IsObject() && !reply.json().ObjectEmpty();
}

void takeServerRecord(const std::string& record) {
    const FormerIds former = WaitingGuesses::getInstance()->take();
    takeRecord(record, former);
    WaitingFormation::getInstance()->takeRecord(former);
}

bool takeRecordInPlay(const std::string& record) {
    // At the title only the login begins a session.
    if (ServerSession::isAway() || !isRecord(record)) return false;
    const FormerIds former;
    const UnsentChoice::PutBack putBackChoices = UnsentChoice::keepAll();
    takeRecord(record, former);
    RecordHelper::getInstance()->followRecord();
    putBackChoices(former);
    WaitingChanges::getInstance()->repeatLevels();
    localFixedRecord();
    return true;
}

}  // namespace Orvanta
