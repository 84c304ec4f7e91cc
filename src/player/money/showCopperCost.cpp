#include "player/money/showCopperCost.h"

#include "config/LocaleManager.h"
#include "core/widgets/PriceTag.h"
#include "engine/text/Label.h"
#include "player/money/Payment.h"

namespace Orvanta {

void showCopperCost(PriceTag& tag, int cost) {
    tag.setCaption(localized("Cost:"));
    tag.setPrice(cost < 1 ? "MAX" : std::to_string(cost));
    changeCoinLabelColor(tag.getLabel(), cost, CoinType::Copper);
}

}  // namespace Orvanta
