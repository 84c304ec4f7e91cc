#pragma once

#include "features/companions/souls/ui/PillageResultLayer.h"

namespace Orvanta {

// What a won pillage of a soul has brought.
class SoulPillageResultLayer : public PillageResultLayer {
public:
    // It looks the same whatever the flag says: a loss has the battle's own screen.
    static SoulPillageResultLayer* create(bool isWin) { return createObject<SoulPillageResultLayer>(isWin); }

    using ModuleUI::init;
    bool init(bool isWin);
};

}  // namespace Orvanta
