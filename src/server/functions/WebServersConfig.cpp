// The online configuration, and whole characters.
#include "server/functions/WebServersConfig.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "engine/base/StepTimer.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/JsonReader.h"
#include "server/record/deed.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

void takeConfig(const std::string& body) {
    StepTimer timer("parseNetworkConfigData");
    timer.start("====parseNetworkConfigData");
    JsonReader::shouldParseStrUpperLowerCheck = true;
    JsonParser::parseNetworkConfigData(body);
    JsonReader::shouldParseStrUpperLowerCheck = false;
    timer.stop();
}

ServerRequest::Handler notice(const char* textKey) {
    return [textKey](const ServerReply&) { showNetworkAlert("", localized(textKey), nullptr, false); };
}

}  // namespace

// Without the server's prices and rewards the game doesn't start; offline it has those of the package only.
void WebServersConfig::updateNetworkConfigData(const Done<>& done) {
    if (isOfflineVer()) return done(true);
    ServerRequest("initConfig", "", {Failure::retryOrLeave, harmless}, takeConfig, done).send();
}

void WebServersConfig::uploadFuncUnlockStatusMap(const Done<>& done) {
    if (isOfflineVer()) return done(true);
    const auto& functions = GameRecord::getInstance()->m_funcUnlockStatusMap;
    ServerRequest("uploadFuncUnlockStatus", JsonCreator::getUnlockFuncStatusMapJson(functions),
                  {Failure::alertOnly, harmless}, ignoreBody, done)
        .sendAgainBy([done] { uploadFuncUnlockStatusMap(done); })
        .unseen()
        .send();
}

void WebServersConfig::total_uploadRoleData(int charInstanceId, const Done<>& done) {
    ServerRequest("total_uploadRoleData", JsonCreator::getCharDataJson(charInstanceId),
                  {Failure::alertOnly, harmless}, ignoreBody, done)
        .sendAgainBy([=] { total_uploadRoleData(charInstanceId, done); })
        .send();
}

void WebServersConfig::unlockRole(const std::string& infoId, const std::function<void(int)>& done) {
    const auto take = [done](const ServerReply& reply) {
        JsonParser::coverRecord(reply.body);
        localFixedRecord();
        GlobalObservableCenter::getInstance()->notifyRecordReloaded();
        int instanceId = 0;
        JsonParser::parseInstanceIdFromJsonStr(reply.body, instanceId);
        if (done) done(instanceId);
    };
    ServerRequest("role/add", JsonCreator::getOneStringJson("infoId", infoId), {Failure::alertOnly, deed},
                  take)
        .on(RET_ROLE_EXIST, notice("Role is existed!"))
        .on(RET_NOT_ENOUGH_COST, notice("Cost is not enough!"))
        .send();
}

}  // namespace Orvanta
