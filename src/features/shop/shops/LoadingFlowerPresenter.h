#pragma once

#include <optional>

#include "server/transport/ScreenWait.h"

namespace Orvanta {

// Shows the waiting indicator for a limited time.
class LoadingFlowerPresenter {
public:
    explicit LoadingFlowerPresenter(float limit) : m_limit(limit) {}

    void showLoadingPayLoadingFlower(bool show);
    void update(float dt);

private:
    std::optional<ScreenWait> m_wait;
    float m_remaining = 0;
    float m_limit;
};

}  // namespace Orvanta
