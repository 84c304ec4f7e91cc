#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The numbers are data.
enum class RandomShopType : int { Town = 0, Guild = 1, Pvp = 2, Duel = 3 };

// A shop whose goods the server draws anew.
class RandomShopLayer : public ModuleUI {
public:
    // One for each shop, kept for the whole run.
    static RandomShopLayer* getInstance(RandomShopType type);
    bool init() override;
};

}  // namespace Orvanta
