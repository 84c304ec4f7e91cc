#include "server/WebServers.h"

namespace Orvanta {

void WebServers::getTime(const std::function<void(bool, std::int64_t)>&) {
    NOT_BUILT("WebServers::getTime");
}

}  // namespace Orvanta
