#include "server/WebServers.h"

namespace Orvanta {

ServerSession& serverSession() {
    return *WebServers::getInstance();
}

}  // namespace Orvanta
