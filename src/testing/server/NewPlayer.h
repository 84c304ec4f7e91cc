#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

class ServerAccounts;

// The record with which an account begins on a server: the newcomer's, and for a prepared player laid over it
// the files of "stand-in/players/NAME/" in the package.
engine::Value newPlayer(const std::string& account, int serverId);
// Gives a game server the made-up players that it lacks.
void settleTownsfolk(ServerAccounts& accounts, int serverId);

// Lays prepared members over a record: maps are joined key by key, all else replaces what was there.
void overlay(Value& target, const Value& change);

}  // namespace Orvanta
