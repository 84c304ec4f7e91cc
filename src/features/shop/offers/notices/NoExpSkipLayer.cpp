#include "features/shop/offers/notices/NoExpSkipLayer.h"

namespace Orvanta {

bool NoExpSkipLayer::init(bool needsLevel) {
    return initNotice(needsLevel ? "UI/Common/LevelUnlockStageSkipLayer.csb" : "UI/Common/ExpSkipLayer.csb",
                      {
                          onTap("skipBuyBtn", [this] { closeThen(onSkipBuy); }),
                          onTap("skipExpStageBtn", [this] { closeThen(onSkipStage); }),
                      });
}

}  // namespace Orvanta
