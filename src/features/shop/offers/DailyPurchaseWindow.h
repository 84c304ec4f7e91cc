#pragma once

#include "town/topbar/KeepsMoneyInSight.h"

namespace Orvanta {

class OrvantaRichLabel;
struct VipInfo;

// Base of the windows that sell something for gold so many times a day.
class DailyPurchaseWindow : public KeepsMoneyInSight {
public:
    // With what the next VIP level would allow.
    void refreshBuyTimesInfo(int count, int limit);

protected:
    // `limit` is the column of the VIP table. The four labels in "descAllNode" need no entry.
    bool initPurchase(const std::string& layout, int VipInfo::*limit, std::vector<ChildBinding> children);
    void showOffer(int gold, int gain);

private:
    int VipInfo::*m_limitColumn = nullptr;
    OrvantaRichLabel* m_goldLabel = nullptr;
    OrvantaRichLabel* m_gainLabel = nullptr;
    OrvantaRichLabel* m_countLabel = nullptr;
    OrvantaRichLabel* m_nextVipLabel = nullptr;
};

}  // namespace Orvanta
