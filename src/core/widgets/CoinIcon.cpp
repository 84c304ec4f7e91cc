#include "core/widgets/CoinIcon.h"

namespace Orvanta {

std::string getCoinIconPath(CoinType type) {
    return type == CoinType::Gold ? "UI/Common/UI_Money2.png" : "UI/Common/UI_Money1.png";
}

}  // namespace Orvanta
