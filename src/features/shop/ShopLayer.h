#pragma once

#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The shop that sells gold.
class ShopLayer : public ModuleUI, public Singleton<ShopLayer> {
public:
    void showBuyInfo();
};

}  // namespace Orvanta
