#pragma once

#include "features/shop/offers/DailyPurchaseWindow.h"

namespace Orvanta {

class ButtonWithLabel;

// Sells energy for gold, dearer with each purchase of the day.
class BuyEnergyNoticeLayer : public DailyPurchaseWindow {
public:
    // The offer, and what the server has told after it was taken.
    struct Purchase {
        int price = 0;
        int amount = 0;
        int energy = 0;
        int secondsToNext = 0;
        int gold = 0;
    };

    // Into the record and the top bar, with toast and sound.
    static void takeEnergy(const Purchase& purchase);

    static BuyEnergyNoticeLayer* create() { return createObject<BuyEnergyNoticeLayer>(); }
    bool init() override;

    void update(float dt) override;

private:
    // For the purchase after so many.
    void _refreshButton(int count);
    void buy();

    ButtonWithLabel* m_buyBtn = nullptr;
    int m_payPrice = 0;
    int m_energy = 0;
    bool m_isHalfPrice = false;
};

}  // namespace Orvanta
