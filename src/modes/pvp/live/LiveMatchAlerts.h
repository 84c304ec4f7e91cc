#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// What a live match tells and asks. An alert has closed when it calls back.

void showFleeAlert(const std::function<void()>& onClosed);
void showInvitedAgainAlert(const std::function<void(bool isAccepted)>& onAnswer);
void showMatchFailure(const std::string& textKey);

// From the battle to the town; with a key, that failure is told there.
void leaveMatchForTown(const std::string& failureKey = {});

}  // namespace Orvanta
