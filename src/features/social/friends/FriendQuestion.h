#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// Asks whether the player wants this one as a friend.
void askToAddFriend(const std::string& name, std::function<void()> onConfirm);

}  // namespace Orvanta
