#pragma once

#include <functional>

#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The shop that sells gold.
class ShopLayer : public ModuleUI, public Singleton<ShopLayer> {
public:
    ShopLayer();
    void showBuyInfo();
    void showVipInfo();

    // After a purchase.
    std::function<void()> m_doneCallback;
};

}  // namespace Orvanta
