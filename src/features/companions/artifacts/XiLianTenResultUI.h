#pragma once

#include <vector>

#include "features/companions/artifacts/RefiningWindow.h"
#include "features/companions/artifacts/SingleChoice.h"

namespace engine {
class ListView;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;

// Reveals ten rolls of one property row by row. The player takes one, rolls again or gives up.
class XiLianTenResultUI : public RefiningWindow {
public:
    static XiLianTenResultUI* create(int artifactIndex, int slotIndex, int property,
                                     const std::vector<float>& shares) {
        return createObject<XiLianTenResultUI>(artifactIndex, slotIndex, property, shares);
    }

    using ModuleUI::init;
    bool init(int artifactIndex, int slotIndex, int property, const std::vector<float>& shares);

    // No row of the new list is ticked.
    void refreshInfoShow(const std::vector<float>& shares);
    void _updateListView(float dt);

    Pick m_pickCallback;

private:
    void addRow(int index);
    void showButtons(bool isShown);
    void showAction();
    void act();
    void rollAgain();

    int m_property = 0;
    std::vector<float> m_shares;
    int m_bestRow = 0;
    SingleChoice m_rows;
    ListView* m_list = nullptr;
    ButtonWithLabel* m_doBtn = nullptr;
    ButtonWithLabel* m_continueBtn = nullptr;
};

}  // namespace Orvanta
