#include "server/WebServers.h"

#include "config/LocaleManager.h"

namespace Orvanta {

std::string WebServers::getErrorCodeDesc(const std::string& code, const std::string& extra) {
    log("error code:" + code);
    if (code == RET_REPEAT_LOGIN) return code;
    if (code.empty()) return localized("return error code is empty") + extra;
    return localized("NetworkError_" + code);
}

void WebServers::getTime(const std::function<void(bool, std::int64_t)>&) {
    NOT_BUILT("WebServers::getTime");
}

void WebServers::buyEnergy(const std::function<void(bool, int, int, int, int, int)>&) {
    NOT_BUILT("WebServers::buyEnergy");
}

void WebServers::getCurEnergyBuyTimes(const std::function<void(const std::string&, int, int)>&) {
    NOT_BUILT("WebServers::getCurEnergyBuyTimes");
}

void WebServers::getRaidStageNameMap(const std::function<void(bool)>&) {
    NOT_BUILT("WebServers::getRaidStageNameMap");
}

void WebServers::loadRecordIdFromRecordId(const std::string&) {
    NOT_BUILT("WebServers::loadRecordIdFromRecordId");
}

const ServerInfo* WebServers::getCurrentServerInfo() const {
    return NOT_BUILT("WebServers::getCurrentServerInfo");
}

std::string WebServers::getAccount() const {
    return NOT_BUILT("WebServers::getAccount");
}

}  // namespace Orvanta
