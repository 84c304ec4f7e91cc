#pragma once

#include <string>

namespace Orvanta {

// What the game and the app's activity ask of each other.

// False: the activity knows no such thing, nothing happens.
bool restartAppWithCommand(const std::string& command);
bool removeLaunchImage();

// What the activity wants of the next login: "logout", or "login:" with a login's JSON. Who acts on it
// empties it.
std::string& getRestartAppCommand();
// The activity tells it. Called on Java's thread.
void nativeOnRestartAppCommand(const std::string& command);

// The chat with the customer service; false where there is none.
bool KF_startChat();
void KF_setNickname(const std::string& name);

}  // namespace Orvanta
