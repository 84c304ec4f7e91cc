#pragma once

#include "core/windows/ModuleUI.h"
#include "core/windows/PopupZOrder.h"

namespace Orvanta {

// Base of windows above which the top bar's money and energy lie, as long as no other window is in front.
class KeepsMoneyInSight : public ModuleUI {
public:
    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    void onPushBack() override;
    void onActionRemovea() override;

protected:
    explicit KeepsMoneyInSight(float zOrder = kPopupZOrder) : m_moneyZOrder(zOrder) {}

private:
    float m_moneyZOrder;
};

}  // namespace Orvanta
