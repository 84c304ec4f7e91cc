#pragma once

#include <functional>
#include <string>

#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

// The online configuration and characters.
class WebServersConfig : public ReturnCodes {
public:
    static void updateNetworkConfigData(const Done<>& done);
    static void uploadFuncUnlockStatusMap(const Done<>& done);
    static void total_uploadRoleData(int charInstanceId, const Done<>& done);
    static void unlockRole(const std::string& infoId, const std::function<void(int instanceId)>& done);
};

}  // namespace Orvanta
