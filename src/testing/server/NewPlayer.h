#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// The record with which an account begins on a server.
engine::Value newPlayer(const std::string& account, int serverId);

}  // namespace Orvanta
