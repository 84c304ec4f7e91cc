#pragma once

#include "features/equipment/handbook/HandbookSet.h"
#include "player/items/ItemBoxWithText.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// The row of the handbook's sets, paged by arrows and drags.
class HandbookSetList {
public:
    void bind(Node* layout);
    // Empty and at its left end, for so many sets to come.
    void restart(int setCount);
    ItemBoxWithText* append(const HandbookSet& set);

private:
    RefPtr<ItemBoxWithText> takeBox();
    // By one set to a side, or for 0 to the nearest one.
    void move(int sets);

    ListView* m_list = nullptr;
    Node* m_leftArrow = nullptr;
    Node* m_rightArrow = nullptr;
    bool m_needsArrows = false;
    std::vector<RefPtr<ItemBoxWithText>> m_itemBoxPool;
};

}  // namespace Orvanta
