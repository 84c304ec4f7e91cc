#pragma once

#include "config/GachaType.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// What a gacha can give. Any tap closes it.
class GachaDetailUI : public ModuleUI {
public:
    static GachaDetailUI* create(GachaType type) { return createObject<GachaDetailUI>(type); }
    using ModuleUI::init;
    bool init(GachaType type);

private:
    void _initView(GachaType type);
};

}  // namespace Orvanta
