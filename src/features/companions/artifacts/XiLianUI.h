#pragma once

#include <array>
#include <functional>

#include "features/companions/artifacts/RefiningWindow.h"

namespace Orvanta {

class ButtonWithLabel;

// Rolls the shares of a slot anew, but for those that are locked. A result counts once it has replaced them.
class XiLianUI : public RefiningWindow {
public:
    static XiLianUI* create(int artifactIndex, int slotIndex) {
        return createObject<XiLianUI>(artifactIndex, slotIndex);
    }

    using ModuleUI::init;
    bool init(int artifactIndex, int slotIndex);
    void registerNeedToGuideNode() override;

    void refreshPropNode();
    void refreshRightPropDataNode(const PropSlotData& result);
    void setRightNodeToEmpty();

    // After each change of the slot.
    std::function<void()> m_refreshCallback;

private:
    int getPrice() const;
    void _refreshXlBtn();
    void toggleLock(int property);
    void refine();
    void replace();
    void openTenTimes();
    void commitPick(int property, float share);
    void store(const PropSlotData& slot);

    std::array<bool, 4> m_isLocked{};
    bool m_hasResult = false;
    Node* m_rightNode = nullptr;
    Node* m_emptyNode = nullptr;
    ButtonWithLabel* m_refineBtn = nullptr;
    ButtonWithLabel* m_replaceBtn = nullptr;
};

}  // namespace Orvanta
