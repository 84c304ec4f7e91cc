#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// The sign-up screens' dialog. Its message stays for later calls.
class NetworkFailedHint {
public:
    static NetworkFailedHint* getUI();

    // The confirm button closes it, then runs the action.
    void showOnCurScene(const std::function<void()>& onConfirm);
    void showOnCurScene(const std::string& message, const std::function<void()>& onConfirm);

private:
    std::string m_message = "Network Failed.";
};

}  // namespace Orvanta
