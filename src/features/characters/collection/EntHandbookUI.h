#pragma once

#include "features/characters/BaseAdds.h"

namespace Orvanta {

// The collection of characters, aids and formation entities.
class EntHandbookUI {
public:
    // What everyone whom the player owns adds together.
    static BaseAdds calTotalHaveAdd();
};

}  // namespace Orvanta
