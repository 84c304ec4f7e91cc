#include "player/money/askToPay.h"

#include "core/windows/ConfirmNoticeLayer.h"

namespace Orvanta {

void askToPay(const PriceQuestion& question) {
    const int asked = question.getPrice();
    ConfirmNoticeLayer* window = ConfirmNoticeLayer::create(question.getText(asked));
    if (!window) return;
    if (question.dress) question.dress(*window, asked);
    window->m_confirmCallback = [question, asked] {
        const int price = question.getPrice();
        price > asked ? askToPay(question) : question.pay(price);
    };
    showWindow(window);
}

}  // namespace Orvanta
