#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class AlertViewUI;

// An alert with an OK button; without the flag a short notice that closes itself, and null.
AlertViewUI* showCommonAlert(const std::string& title, const std::string& text,
                             const std::function<void()>& onOk, bool isAlert);

// The usual ones: an alert to confirm, and a notice that closes itself.
void showAlert(const std::string& text);
void showNotice(const std::string& text);

// A text over everything for two seconds; the same one again within that time is dropped.
void showNoBlockNotice(const std::string& text);

}  // namespace Orvanta
