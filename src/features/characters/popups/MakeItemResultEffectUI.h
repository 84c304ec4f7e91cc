#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Presents an item that was just made from fragments. A touch closes it.
class MakeItemResultEffectUI : public ModuleUI {
public:
    // Null for an unknown item.
    static MakeItemResultEffectUI* create(const std::string& itemId) {
        return createObject<MakeItemResultEffectUI>(itemId);
    }
    using ModuleUI::init;
    bool init(const std::string& itemId) { return initByItemInfo(itemId); }
    bool initByItemInfo(const std::string& itemId);

    static std::string getLightFile(int rarity);
};

}  // namespace Orvanta
