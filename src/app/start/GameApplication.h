#pragma once

#include "engine/platform/Application.h"

namespace Orvanta {

// The game as the platform sees it.
class GameApplication : public Application {
public:
    // Saves the player's record.
    ~GameApplication() override;

    // What each program and app starts with.
    static RunOptions options();
    // Whether the folder of the package holds one, once the folders are open.
    static bool hasData();

    bool onLaunch() override;
    void onBackground() override;
    void onForeground() override;
};

}  // namespace Orvanta
