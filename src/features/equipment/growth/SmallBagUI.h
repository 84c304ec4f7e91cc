#pragma once

#include "core/windows/ModuleUI.h"
#include "features/equipment/growth/SmallBagNode.h"

namespace Orvanta {

class ButtonWithLabel;

// A small window to pick items from. What lies beside it can still be touched.
class SmallBagUI : public ModuleUI, public GuideHelper {
public:
    static SmallBagUI* create() { return createObject<SmallBagUI>(); }
    bool init() override;
    void registerNeedToGuideNode() override { m_bagNode->attachToGuideParent(m_parentGuideHelper); }

    SmallBagNode& getBagNode() const { return *m_bagNode; }
    ButtonWithLabel* getCloseButton() const { return m_closeButton; }

private:
    SmallBagNode* m_bagNode = nullptr;
    ButtonWithLabel* m_closeButton = nullptr;
};

}  // namespace Orvanta
