#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The gifts for the first charge.
class FirstChargeNoticeLayer : public ModuleUI {
public:
    static FirstChargeNoticeLayer* create(int type) { return createObject<FirstChargeNoticeLayer>(type); }
    using ModuleUI::init;
    bool init(int type);
};

}  // namespace Orvanta
