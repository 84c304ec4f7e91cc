#pragma once

#include <functional>
#include <string>

#include "core/widgets/CoinIcon.h"

namespace engine {
class Widget;
}  // namespace engine

namespace Orvanta {

// The row of a gift that can be bought a few times, as the VIP gifts and the discount packs have it.
namespace GiftCard {

struct Offer {
    std::string picture;
    // The square that the picture fits into.
    float pictureSize;
    std::string price;
    CoinType coin = CoinType::Gold;
    std::function<void()> onChosen;
};

Widget* create(const std::string& layout, const Offer& offer);
void showBought(Widget& card, int bought, int limit);

}  // namespace GiftCard

}  // namespace Orvanta
