#pragma once

#include "config/GameTypes.h"

namespace engine {
class Button;
}

namespace Orvanta {

class EntBagView;

// One kind of the collection: its button, and its grid, which is filled when it is first shown.
class CollectionTab {
public:
    // The grid takes the pattern's place, beside it in the tree.
    CollectionTab(ItemType type, Button& button, Node& pattern);

    ItemType getType() const { return m_type; }
    Button& getButton() const { return m_button; }
    EntBagView& getGrid() const { return m_grid; }

    void setChosen(bool isChosen);
    // Fills or sorts the grid, as far as that is due.
    void bringUpToDate();
    bool isUpToDate() const { return m_isLoaded && !m_isDirty; }
    void sortAgain() { m_isDirty = true; }
    void fillAgain() { m_isLoaded = false; }
    // The player may have gained or lost some while nobody told.
    void checkOwnedCount();

private:
    const ItemType m_type;
    Button& m_button;
    EntBagView& m_grid;
    bool m_isLoaded = false;
    bool m_isDirty = false;
    std::size_t m_ownedCount = 0;
};

}  // namespace Orvanta
