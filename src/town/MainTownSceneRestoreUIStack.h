#pragma once

#include <string>

#include "core/base/Singleton.h"

namespace Orvanta {

// The windows that the town opens again when the player returns.
class MainTownSceneRestoreUIStack : public Singleton<MainTownSceneRestoreUIStack> {
public:
    void storeUI(const std::string& name);
};

}  // namespace Orvanta
