#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Offers the monthly and the lasting card.
class ServerCardNoticeUI : public ModuleUI {
public:
    static ServerCardNoticeUI* create() { return createObject<ServerCardNoticeUI>(); }
    bool init() override;
    static bool isNeedShowMonthCardEntry();
    static bool isNeedShowFoverCardEntry();
    static void showFoverCardNotice();
};

}  // namespace Orvanta
