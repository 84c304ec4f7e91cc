#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class OrvantaRichLabel;
struct VipInfo;

// Base of the windows that sell something for gold so many times a day. The top bar's money shows above them.
class DailyPurchaseWindow : public ModuleUI {
public:
    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    void onPushBack() override;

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
