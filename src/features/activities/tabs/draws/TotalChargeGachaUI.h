#pragma once

#include <functional>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Three eggs, of which the player opens one. The server says how much gold it holds.
class TotalChargeGachaUI : public ModuleUI {
public:
    static TotalChargeGachaUI* create() { return createObject<TotalChargeGachaUI>(); }
    bool init() override;

    void onFuwaClicked(int egg);
    // Collects.
    void onBtnClicked();

    std::function<void()> m_successCallback;

private:
    void onGachaSuccess(int egg);
    void showGoldAt(const Vec2& place);

    Node* m_getButton = nullptr;
    Node* m_iconNode = nullptr;
    int m_goldWon = 0;
};

}  // namespace Orvanta
