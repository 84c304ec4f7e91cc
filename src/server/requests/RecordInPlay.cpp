#include "server/requests/RecordInPlay.h"

#include "core/player/AdvancePayment.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/WebServers.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

void keepPendingProgress() {
    for (const auto& [type, achievement] : GameRecord::getInstance()->m_tmpCacheAchMap)
        MissionManager::getInstance()->m_allAchievementMap[type] = achievement;
    DayMissionManager& days = *DayMissionManager::getInstance();
    for (const auto& [id, mission] : days.m_pendingMissions) days.getDayMissionRecordInfo()[id] = mission;
}

}  // namespace

bool isRecord(const std::string& body) {
    const Reply reply(body);
    return reply && reply.json().IsObject();
}

bool takeRecordInPlay(const std::string& record) {
    if (!isRecord(record)) return false;
    JsonParser::replaceRecord(record);
    AdvancePayment::settle();
    keepPendingProgress();
    localFixedRecord();
    return true;
}

void askForRecord(const std::function<void(const std::string& record)>& done) {
    const auto take = [done](const ServerReply& reply) {
        done(reply.isOk() && takeRecordInPlay(reply.body) ? reply.body : "");
    };
    WebServers::getInstance()->uploadBeforeQuit([take] {
        ServerRequest("getAllRecord", "", {Failure::silent, harmless}, take, take).send();
    });
}

}  // namespace Orvanta
