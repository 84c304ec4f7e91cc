#pragma once

#include <array>

#include "town/hub/ButtonRig.h"

namespace Orvanta {

// The older menu's row of gifts for charging; those that are used leave no gap. The row itself is hidden.
class OldMenuGifts {
public:
    OldMenuGifts(Node& layoutRoot, ButtonRig& buttons);

private:
    void offer(int index);
    void openShop();
    void celebrate(int index);
    void remove(int index);

    RefPtr<Node> m_row;
    std::array<Node*, 4> m_entries{};
    std::array<Vec2, 4> m_places;
};

}  // namespace Orvanta
