#include "features/shop/offers/notices/VipLevUpSkipLayer.h"

namespace Orvanta {

bool VipLevUpSkipLayer::init() {
    return initNotice("UI/Common/VipLevUpSkipLayer.csb", {onTap("skipBtn", [this] { closeThen(onSkip); })});
}

}  // namespace Orvanta
