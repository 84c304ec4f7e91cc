/*
 * Picks the picture for a currency. Copper has no case of its own: it shares the default with
 * numbers outside the enum, such as 3.
 */
#include "core/widgets/CoinIcon.h"

namespace Orvanta {

std::string getCoinIconPath(CoinType type) {
    switch (type) {
        case CoinType::Gold:
            return "UI/Common/UI_Money2.png";
        case CoinType::Pvp:
            return "UI/Common/UI_Money4.png";
        case CoinType::Guild:
            return "UI/GuildUI/jungong.png";
        case CoinType::Duel:
            return "UI/PveDuelUI/Jianbi.png";
        default:
            return "UI/Common/UI_Money1.png";
    }
}

}  // namespace Orvanta
