// The study room.
#include "server/functions/WebServersStudyRoom.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {

void WebServersStudyRoom::unlockNewStudyRoom(int roomIdx, const Done<>& done) {
    ServerRequest("unlockNewStudyRoom", JsonCreator::getOneIntJson("roomIdx", roomIdx),
                  {Failure::alertOnly, deed}, JsonParser::parseStudyRoomDataResult, done)
        .send();
}

void WebServersStudyRoom::startStudy(int roomIdx, int charInstanceId, const Done<>& done) {
    const auto take = [](const std::string& body) {
        Reply(body).readCount("curStudyTimes", GameRecord::getInstance()->m_SC_CurStudyTimes);
        JsonParser::parseStudyRoomDataResult(body);
    };
    ServerRequest("startStudy", JsonCreator::getStartStudyJson(roomIdx, charInstanceId),
                  {Failure::alertOnly, deed}, take, done)
        .send();
}

void WebServersStudyRoom::getStudyResult(int roomIdx, const Done<int, int>& done) {
    ServerRequest("getStudyResult", JsonCreator::getOneIntJson("roomIdx", roomIdx),
                  {Failure::alertOnly, deed}, JsonParser::parseStudyRoomResult, done)
        .send();
}

}  // namespace Orvanta
