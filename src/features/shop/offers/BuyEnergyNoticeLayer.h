#pragma once

#include "features/shop/offers/DailyPurchaseWindow.h"
#include "player/money/DeedPrice.h"

namespace Orvanta {

class ButtonWithLabel;

// Sells energy for gold, dearer with each purchase of the day.
class BuyEnergyNoticeLayer : public DailyPurchaseWindow {
public:
    // Made as the request goes out.
    struct Purchase {
        Purchase(int price, int amount)
            : price(price), amount(amount), priceToTake(price, CoinType::Gold), energyToTake(-amount) {}

        int price;
        int amount;
        DeedPrice priceToTake;
        DeedEnergy energyToTake;
    };

    // Into the record and the top bar, with toast and sound.
    static void takeEnergy(const Purchase& purchase, int secondsToNext);

    static BuyEnergyNoticeLayer* create() { return createObject<BuyEnergyNoticeLayer>(); }
    bool init() override;
    void onReShow() override;

    void update(float dt) override;

private:
    void showPurchases();
    // For the purchase after so many.
    void _refreshButton(int count);
    void buy();

    ButtonWithLabel* m_buyBtn = nullptr;
    // Bought today.
    int m_count = 0;
    int m_payPrice = 0;
    int m_energy = 0;
    bool m_isHalfPrice = false;
};

}  // namespace Orvanta
