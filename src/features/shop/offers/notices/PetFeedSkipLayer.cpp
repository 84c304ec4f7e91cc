#include "features/shop/offers/notices/PetFeedSkipLayer.h"

namespace Orvanta {

bool PetFeedSkipLayer::init() {
    return initNotice("UI/Common/PetFeedSkipLayer.csb",
                      {onTap("skipFeedBtn", [this] { closeThen(onSkip); })});
}

}  // namespace Orvanta
