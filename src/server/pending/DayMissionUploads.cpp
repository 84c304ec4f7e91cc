#include "server/pending/DayMissionUploads.h"

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/activities/missions/DayMissionManager.h"
#include "record/json/JsonCreator.h"
#include "server/WebServers.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {

void DayMissionUploads::upload(const std::function<void(bool)>& done) {
    if (DayMissionManager::getInstance()->m_pendingMissions.empty()) {
        if (done) done(true);
        return;
    }
    addChanges();
    const auto take = [this, done, sent = m_missions](const ServerReply&) {
        removeSent(sent);
        if (done) done(true);
    };
    ServerRequest("uploadAchForDM", JsonCreator::getDayMissionJson(m_missions), {Failure::silent, harmless},
                  take, [this, done](const ServerReply&) { tellFailure(done); })
        .send();
}

void DayMissionUploads::addChanges() {
    const std::string recordId = WebServers::getInstance()->getCurrentRecordId();
    if (std::exchange(m_recordId, recordId) != recordId) m_missions.clear();
    for (const auto& [id, mission] : std::exchange(DayMissionManager::getInstance()->m_pendingMissions, {}))
        m_missions[id] = mission;
}

// What has changed since, or was carried by another request only, still has to go up.
void DayMissionUploads::removeSent(const Missions& sent) {
    std::erase_if(m_missions, [&](const auto& entry) {
        const auto found = sent.find(entry.first);
        return found != sent.end() && found->second == entry.second;
    });
}

// Late, so that a caller who tries again at once doesn't flood the server.
void DayMissionUploads::tellFailure(const std::function<void(bool)>& done) {
    constexpr float kDelay = 5;
    if (!done) return;
    const std::string key = "uploadDayMission" + std::to_string(m_failures++);
    Director::instance().scheduler().schedule([done](float) { done(false); }, this, 0, 0, kDelay, false, key);
}

}  // namespace Orvanta
