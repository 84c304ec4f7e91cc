#pragma once

#include "engine/platform/Application.h"

namespace Orvanta {

// The game as the platform sees it.
class GameApplication : public Application {
public:
    // Saves the player's record.
    ~GameApplication() override;

    bool onLaunch() override;
    void onBackground() override;
    void onForeground() override;
};

}  // namespace Orvanta
