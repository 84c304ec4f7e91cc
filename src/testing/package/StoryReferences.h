#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// Whether a map, a group or a drama brings somebody of this name into a battle.
bool isNameInBattles(const std::string& name);
// Whether a group or a drama does, in whatever stage.
bool isNameCalled(const std::string& name);
// Whether it can be called, or anybody belongs to it who can be.
bool isGroupCalled(const std::string& groupId);
// Whether anything tells dramas of this event.
bool isStoryEvent(const std::string& name);

// What a function of scripts and dramas is given and doesn't exist: texts, groups, fighters.
std::vector<std::string> findDanglingArguments(const std::string& function,
                                               const std::vector<std::string>& arguments);

// What a script calls that the game doesn't have, and the callbacks that nobody calls.
std::vector<TableFault> findScriptFaults(const std::string& file);

}  // namespace Orvanta
