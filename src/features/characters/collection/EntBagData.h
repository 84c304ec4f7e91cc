#pragma once

#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

// What the windows tell about an entry of the collection.
struct EntBagInfoViewData {
    int m_fragmentOwned = 0;
    int m_fragmentNeeded = 0;
    bool m_hasFragmentInfo = true;
    std::string m_fragmentId;
};

// A character, formation entity or aid in a grid, owned or not.
struct EntBagData {
    enum class State : int { Plain = 0, Available = 1, Working = 2, Used = 3 };

    EntBagInfoViewData getInfoViewData() const;

    ItemType m_type = ItemType::PlayRole;
    // -1 when the player lacks it.
    int m_instanceId = -1;
    std::string m_infoId;
    State m_state = State::Plain;
};

}  // namespace Orvanta
