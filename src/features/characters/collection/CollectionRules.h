#pragma once

#include "features/characters/BaseAdds.h"

namespace Orvanta {

// What all that the player has collected adds to each of his fighters.
BaseAdds sumCollectionBonuses();

}  // namespace Orvanta
