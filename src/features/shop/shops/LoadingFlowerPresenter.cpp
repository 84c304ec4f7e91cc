#include "features/shop/shops/LoadingFlowerPresenter.h"

namespace Orvanta {

void LoadingFlowerPresenter::showLoadingPayLoadingFlower(bool show) {
    if (show == m_wait.has_value()) return;
    m_wait = show ? std::optional(ScreenWait()) : std::nullopt;
    m_remaining = m_limit;
}

void LoadingFlowerPresenter::update(float dt) {
    if (m_remaining <= 0) return;
    m_remaining -= dt;
    if (m_remaining <= 0) showLoadingPayLoadingFlower(false);
}

}  // namespace Orvanta
