#pragma once

#include <functional>
#include <string>

#include "player/money/Payment.h"

namespace Orvanta {

class BuyCopperNoticeTreeLayer;
class ConfirmNoticeLayer;

// Asks whether to buy what is missing. `source` names the window that asks; `done` runs after copper was
// bought.
ConfirmNoticeLayer* showNoCoinAlert(CoinType type, const std::string& source,
                                    const std::function<void()>& done = nullptr);

// The window that sells copper, above the top one or in its place.
BuyCopperNoticeTreeLayer* showBuyCopperAlert(const std::string& source, bool replacesTop,
                                             const std::function<void()>& done);

}  // namespace Orvanta
