#include "player/money/showCost.h"

#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "player/money/Payment.h"

namespace Orvanta {

void showCost(ButtonWithLabel& button, const std::string& text, CoinType coin, int cost) {
    button.setImageAndCast(text, coin, std::to_string(cost));
    changeCoinLabelColor(button.getCastLabel(), cost, coin);
}

}  // namespace Orvanta
