#include "server/transport/ReturnCodes.h"

#include "config/LocaleManager.h"

namespace Orvanta {

std::string ReturnCodes::getErrorCodeDesc(const std::string& code, const std::string& extra) {
    log("error code:" + code);
    if (code == RET_REPEAT_LOGIN) return code;
    if (code.empty()) return localized("return error code is empty") + extra;
    return localized("NetworkError_" + code);
}

}  // namespace Orvanta
