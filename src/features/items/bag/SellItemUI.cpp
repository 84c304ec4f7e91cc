#include "features/items/bag/SellItemUI.h"

namespace Orvanta {

SellItemUI* SellItemUI::create(const std::string&) {
    return NOT_BUILT("SellItemUI::create");
}

}  // namespace Orvanta
