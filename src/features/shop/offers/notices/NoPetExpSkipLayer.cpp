#include "features/shop/offers/notices/NoPetExpSkipLayer.h"

#include "town/navigation/TownNavigators.h"

namespace Orvanta {

bool NoPetExpSkipLayer::init() {
    return initNotice("UI/Common/PetExpSkipLayer.csb",
                      {
                          onTap("skipRaidBtn", TownNavigators::showRaidUI),
                          onTap("skipTiantiStageBtn",
                                [this] { closeThen([] { TownNavigators::showTiantiUI("noPetGemSkip"); }); }),
                      });
}

}  // namespace Orvanta
