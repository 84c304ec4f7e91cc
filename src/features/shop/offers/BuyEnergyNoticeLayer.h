#pragma once

#include "features/shop/offers/DailyPurchaseWindow.h"

namespace Orvanta {

class ButtonWithLabel;

// Sells energy for gold, dearer with each purchase of the day.
class BuyEnergyNoticeLayer : public DailyPurchaseWindow {
public:
    static BuyEnergyNoticeLayer* create() { return createObject<BuyEnergyNoticeLayer>(); }
    bool init() override;

    void update(float dt) override;

private:
    // For the purchase after so many.
    void _refreshButton(int count);
    void buy();
    void takeEnergy(int energy, int secondsToNext, int gold) const;
    void close();

    ButtonWithLabel* m_buyBtn = nullptr;
    int m_payPrice = 0;
    int m_energy = 0;
    bool m_isHalfPrice = false;
    // The next price is known only with the reply.
    bool m_isBuying = false;
};

}  // namespace Orvanta
