#include "features/shop/offers/welfare/ServerCardNoticeUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ServerCardNoticeUI::init() {
    return NOT_BUILT_WINDOW("ServerCardNoticeUI");
}

bool ServerCardNoticeUI::isNeedShowMonthCardEntry() {
    return NOT_BUILT("ServerCardNoticeUI::isNeedShowMonthCardEntry");
}

bool ServerCardNoticeUI::isNeedShowFoverCardEntry() {
    return NOT_BUILT("ServerCardNoticeUI::isNeedShowFoverCardEntry");
}

void ServerCardNoticeUI::showFoverCardNotice() {
    showWindow(create());
}

}  // namespace Orvanta
