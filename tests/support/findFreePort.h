#pragma once

#include <string>

#include "testing/server/LoopbackServer.h"

// One of 127.0.0.1 that nobody had a moment ago.
inline int findFreePort() {
    const std::string address = Orvanta::LoopbackServer(nullptr).address();
    return std::stoi(address.substr(address.find(':') + 1));
}
