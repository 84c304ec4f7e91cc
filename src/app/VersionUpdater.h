#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// What the server wants the game's version to be.
class VersionUpdater {
public:
    static VersionUpdater* getInstance();

    void load(const JsonValue& reply);
};

}  // namespace Orvanta
