#pragma once

namespace Orvanta {

// Shows the waiting indicator for a limited time.
class LoadingFlowerPresenter {
public:
    explicit LoadingFlowerPresenter(float limit) : m_limit(limit) {}

    void showLoadingPayLoadingFlower(bool show);
    void update(float dt);

private:
    bool m_isShown = false;
    float m_remaining = 0;
    float m_limit;
};

}  // namespace Orvanta
