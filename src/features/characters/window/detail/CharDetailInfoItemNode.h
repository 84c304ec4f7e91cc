#pragma once

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

class CharacterData;

// A section of a character's detail sheet; the root of its own layout.
class CharDetailInfoItemNode : public Widget, public OVUIProtocol {
public:
    // As large as its child "bg-layout", when it has one.
    void initAfterCSBLoaded() override {
        OVUIProtocol::initAfterCSBLoaded();
        if (const Node* background = getChildByName("bg-layout"))
            setContentSize(background->getContentSize());
    }
    virtual void onRefreshCharInfo(const CharacterData& character) = 0;
};

}  // namespace Orvanta
