#include "features/activities/tabs/offers/VipGiftConfirmUI.h"

#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "features/shop/offers/VipGiftManager.h"

namespace Orvanta {

bool VipGiftConfirmUI::init(const ActivityRef& activity, int step) {
    const std::string giftId = activity.step(step).strTarget;
    const VipGiftConfigData* gift = VipGiftManager::getInstance()->getGiftConfigData(giftId);
    return gift && initGift("UI/ActivityUI/VipGiftConfirmLayer.csb", splitToStringVector(gift->Reward, ","),
                            static_cast<CoinType>(gift->PriceType), writeOut(gift->Price),
                            [giftId] { VipGiftManager::getInstance()->asyncBuyGift(giftId); });
}

}  // namespace Orvanta
