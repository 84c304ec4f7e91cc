#pragma once

#include <functional>
#include <string>

#include "engine/base/Color.h"

namespace Orvanta {

class AlertViewUI;

// The sign-up screens' dialog. Its message stays for later calls.
class NetworkFailedHint {
public:
    static NetworkFailedHint* getUI();

    // The confirm button closes it, then runs the action.
    AlertViewUI* showOnCurScene(const std::function<void()>& onConfirm);
    AlertViewUI* showOnCurScene(const std::string& message, const std::function<void()>& onConfirm);
    // The dialog has no place for a title.
    AlertViewUI* showOnCurScene(const std::string& title, const Color4B& color, const std::string& message,
                                const std::function<void()>& onConfirm);
    // It closes by its own buttons.
    void hide();

private:
    std::string m_message = "Network Failed.";
};

}  // namespace Orvanta
