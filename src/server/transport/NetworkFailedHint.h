#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class AlertViewUI;

// The sign-up screens' dialog. Its message stays for later calls.
class NetworkFailedHint {
public:
    static NetworkFailedHint* getUI();

    // The confirm button closes it, then runs the action.
    AlertViewUI* showOnCurScene(const std::function<void()>& onConfirm);
    AlertViewUI* showOnCurScene(const std::string& message, const std::function<void()>& onConfirm);

private:
    std::string m_message = "Network Failed.";
};

}  // namespace Orvanta
