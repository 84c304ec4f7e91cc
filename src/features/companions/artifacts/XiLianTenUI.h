#pragma once

#include "features/companions/artifacts/RefiningWindow.h"
#include "features/companions/artifacts/SingleChoice.h"

namespace Orvanta {

// Asks which property of a slot is to be rolled ten times.
class XiLianTenUI : public RefiningWindow {
public:
    static XiLianTenUI* create(int artifactIndex, int slotIndex) {
        return createObject<XiLianTenUI>(artifactIndex, slotIndex);
    }

    using ModuleUI::init;
    bool init(int artifactIndex, int slotIndex);

    void refreshPropNode();

    // Handed on to the window of the results.
    Pick m_pickCallback;

private:
    void roll();

    int m_price = 0;
    SingleChoice m_properties;
};

}  // namespace Orvanta
