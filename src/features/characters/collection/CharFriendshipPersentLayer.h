#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The friendship sets that a character belongs to.
class CharFriendshipPersentLayer : public ModuleUI {
public:
    static void persentLayer(const std::string& characterId, const std::string& returnName);
};

}  // namespace Orvanta
