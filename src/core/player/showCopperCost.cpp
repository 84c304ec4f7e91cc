#include "core/player/showCopperCost.h"

#include "config/LocaleManager.h"
#include "core/player/Payment.h"
#include "core/widgets/PriceTag.h"
#include "engine/text/Label.h"

namespace Orvanta {

void showCopperCost(PriceTag& tag, int cost) {
    tag.setCaption(localized("Cost:"));
    cost < 1 ? tag.setWord("MAX") : tag.setPrice(std::to_string(cost));
    changeCoinLabelColor(tag.getLabel(), cost, CoinType::Copper);
}

}  // namespace Orvanta
