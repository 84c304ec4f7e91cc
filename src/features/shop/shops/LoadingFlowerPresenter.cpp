#include "features/shop/shops/LoadingFlowerPresenter.h"

#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {

void LoadingFlowerPresenter::showLoadingPayLoadingFlower(bool show) {
    if (show == m_isShown) return;
    m_isShown = show;
    if (!show) return WebServerWaitUI::getUI()->hideForUI();
    m_remaining = m_limit;
    WebServerWaitUI::getUI()->showForUI();
}

void LoadingFlowerPresenter::update(float dt) {
    if (m_remaining <= 0) return;
    m_remaining -= dt;
    if (m_remaining <= 0) showLoadingPayLoadingFlower(false);
}

}  // namespace Orvanta
