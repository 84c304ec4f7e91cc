#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/widgets/CoinIcon.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Base of the windows that show what a gift holds before it is bought.
class GiftConfirmWindow : public ModuleUI {
protected:
    // `buy` runs when the window has closed.
    bool initGift(const std::string& layout, const std::vector<std::string>& contents, CoinType coin,
                  const std::string& price, const std::function<void()>& buy);
};

}  // namespace Orvanta
