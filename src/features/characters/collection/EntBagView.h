#pragma once

#include "engine/ui/ScrollView.h"
#include "features/characters/collection/EntBagData.h"

namespace Orvanta {

// A grid of characters, formation entities or aids.
class EntBagView : public ScrollView {
public:
    static EntBagView* create() { return createObject<EntBagView>(); }

    void updateData(std::vector<EntBagData> items) {
        m_items = std::move(items);
        updateDataImp();
    }
    void updateDataImp();
    // Redraws the entry's mark.
    void refreshStatus(int index);

    // A cell was tapped.
    std::function<void()> m_onSelect;
    std::vector<EntBagData> m_items;
    int m_selectIndex = -1;
    bool m_sortOnUpdate = true;
};

}  // namespace Orvanta
