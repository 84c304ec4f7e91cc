#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class AlertViewUI;

// An alert with an OK button; without the flag a short notice that closes itself, and null.
AlertViewUI* showCommonAlert(const std::string& title, const std::string& text,
                             const std::function<void()>& onOk, bool isAlert);

}  // namespace Orvanta
