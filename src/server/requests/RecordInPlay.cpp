#include "server/requests/RecordInPlay.h"

#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/applyWaitingChanges.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {

bool isRecord(const std::string& body) {
    const Reply reply(body);
    return reply && reply.json().IsObject();
}

bool takeRecordInPlay(const std::string& record) {
    if (!isRecord(record)) return false;
    JsonParser::replaceRecord(record);
    applyWaitingChanges();
    CacheWebserversData::getInstance()->repeatLevels();
    localFixedRecord();
    return true;
}

void askForRecord(const std::function<void(const std::string& record)>& done) {
    const auto take = [done](const ServerReply& reply) {
        done(reply.isOk() && takeRecordInPlay(reply.body) ? reply.body : "");
    };
    ServerRequest("getAllRecord", "", {Failure::silent, harmless}, take, take).send();
}

}  // namespace Orvanta
