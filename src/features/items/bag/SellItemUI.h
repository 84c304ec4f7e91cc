#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Sells one item of the bag.
class SellItemUI : public ModuleUI {
public:
    static SellItemUI* create(const std::string& itemId);
};

}  // namespace Orvanta
