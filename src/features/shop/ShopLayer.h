#pragma once

#include "core/ModuleUI.h"
#include "core/Singleton.h"

namespace Orvanta {

// The shop that sells gold.
class ShopLayer : public ModuleUI, public Singleton<ShopLayer> {
public:
    void showBuyInfo();
};

}  // namespace Orvanta
