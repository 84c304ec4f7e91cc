#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class GuideHelper;
class ItemReverseLinkUI;

// The shop opens above the windows; every other link leaves them.
inline constexpr char kRandomShopLink[] = "random_shop:id_zbg";

// Something that a step of growth lacks.
struct WantedItem {
    std::string itemId;
    int count = 0;
    bool offersGacha = true;
};

using LinkCallback = std::function<void(const std::string& target)>;

// The window that tells where it can be had, for the caller to show. The guide may be null.
ItemReverseLinkUI* createWhereToGet(const WantedItem& wanted, GuideHelper* guide, LinkCallback follow);
// Follows a link out of the top window; the town opens the one of this name again afterwards.
LinkCallback leaveAndReturnTo(std::string windowName);

}  // namespace Orvanta
