#pragma once

#include "core/windows/AlertViewUI.h"

namespace Orvanta {

// The player may not go on, and can only leave the game.
class ExitAlert : public AlertViewUI {
public:
    // The reason is a key.
    static ExitAlert* create(const std::string& title, const char* reason, const std::function<void()>& onOk);
};

}  // namespace Orvanta
