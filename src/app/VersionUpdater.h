#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// What the server wants the game's version to be.
class VersionUpdater {
public:
    static VersionUpdater* getInstance();

    void load(const JsonValue& reply);
    // Asks the player to update, when the server wants it; answers whether it does.
    bool persentUpdateViewIfNeed();
};

}  // namespace Orvanta
