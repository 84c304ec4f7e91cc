#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class ModuleUI;

// What a live match tells and asks. An alert has closed when it calls back.

void showFleeAlert(const std::function<void()>& onClosed);
// Null when there is none, and the answer is no.
ModuleUI* showInvitedAgainAlert(const std::function<void(bool isAccepted)>& onAnswer);
void showMatchFailure(const std::string& textKey);

// From the battle to the town; with a key, that failure is told there.
void leaveMatchForTown(const std::string& failureKey = {});

}  // namespace Orvanta
