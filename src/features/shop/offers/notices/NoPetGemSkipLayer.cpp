#include "features/shop/offers/notices/NoPetGemSkipLayer.h"

#include "town/navigation/TownNavigators.h"

namespace Orvanta {

bool NoPetGemSkipLayer::init() {
    return initNotice("UI/Common/PetGemSkipLayer.csb", {onTap("skipRaidBtn", TownNavigators::showRaidUI)});
}

}  // namespace Orvanta
