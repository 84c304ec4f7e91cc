#pragma once

#include <string>

namespace Orvanta {

class ModuleUI;
struct PolicyDataInfo;

// Tells which achievement gives a formation chart. No window of the game opens it yet.
ModuleUI* showPolicyUnlockHintUI(const PolicyDataInfo* policy);

// The last two digits of a stage's number in words; empty for what is no stage's name.
std::string getStageNumStrByName(const std::string& name);

}  // namespace Orvanta
