#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells where to get material for the forge.
class MtNotEnoughNoticeLayer : public SkipNotice {
public:
    // `origin` names the opener for the analytics services.
    static MtNotEnoughNoticeLayer* create(const std::string& origin) {
        return createObject<MtNotEnoughNoticeLayer>(origin);
    }
    using ModuleUI::init;
    bool init(const std::string& origin);
};

}  // namespace Orvanta
