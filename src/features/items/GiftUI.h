#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Offers one of the gifts for charging.
class GiftUI : public ModuleUI {
public:
    static GiftUI* create(const std::string& giftId) { return createObject<GiftUI>(giftId); }
    using ModuleUI::init;
    bool init(const std::string& giftId);

    // The player wants it.
    std::function<void()> m_doneCallback;
};

}  // namespace Orvanta
