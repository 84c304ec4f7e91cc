#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class AlertViewUI;

// What the server refused, by its code or as a text. One alert to try again at a time, others answer null;
// without the flag a short notice. A player who may not go on can only leave the game.
AlertViewUI* showNetworkAlert(const std::string& title, const std::string& codeOrText,
                              const std::function<void()>& onOk, bool canRetry);

// The same alert with a second button, for who doesn't want to try again.
AlertViewUI* showRetryAlert(const std::string& text, const std::function<void()>& onRetry,
                            const std::function<void()>& onGiveUp);

// The server has forgotten the login: the way to the next one.
AlertViewUI* showLoginAlert(const std::function<void()>& onCancel);

// For a code that ends the game. Every request under way may bring it; one alert is enough.
void showExitAlert(const std::string& code);

}  // namespace Orvanta
