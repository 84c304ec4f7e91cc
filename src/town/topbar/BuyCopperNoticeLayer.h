#pragma once

#include <functional>

#include "town/topbar/KeepsMoneyInSight.h"

namespace Orvanta {

class OrvantaRichLabel;

// Sells copper for gold in packets of a fixed price, one or ten at a time. No window of the game opens it
// yet.
class BuyCopperNoticeLayer : public KeepsMoneyInSight {
public:
    static BuyCopperNoticeLayer* create() { return createObject<BuyCopperNoticeLayer>(); }
    bool init() override;
    void refreshBuyTimesInfo(int bought, int allowed);

    // After each purchase from the server.
    std::function<void()> m_boughtCallback;

private:
    void showButton(const std::string& name, const std::string& textKey, int packets);
    void close();
    void buy(int packets);
    void buyOffline(int packets);
    void finishPurchase(int packets, int bought, int allowed);

    OrvantaRichLabel* m_timesLabel = nullptr;
    OrvantaRichLabel* m_nextVipLabel = nullptr;
};

}  // namespace Orvanta
