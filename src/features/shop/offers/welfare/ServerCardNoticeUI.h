#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Offers the monthly and the lasting card.
class ServerCardNoticeUI : public ModuleUI {
public:
    static ServerCardNoticeUI* create() { return createObject<ServerCardNoticeUI>(); }
    bool init() override;

    // Whether the town shows their buttons.
    static bool isNeedShowMonthCardEntry();
    static bool isNeedShowFoverCardEntry();
    static void showFoverCardNotice();
    // The card's own window. No button of the game opens it yet: the town's shows all welfare cards.
    static void showMonthCardNotice();

    // The first six.
    void setRewards(const std::vector<std::string>& rewards, bool isMonthCard);
};

}  // namespace Orvanta
