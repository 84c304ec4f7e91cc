#pragma once

#include <functional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/companions/artifacts/ArtifactRules.h"

namespace Orvanta {

// Base of the windows that refine one slot of an artifact.
class RefiningWindow : public ModuleUI, public GuideHelper {
public:
    // Commits one of ten rolls.
    using Pick = std::function<void(int property, float share)>;

protected:
    // "closeBtn" needs no entry.
    bool initForSlot(const std::string& layout, SlotPlace place, std::vector<ChildBinding> children);
    // Asks for gold when there is too little.
    static bool checkGold(int price);

    SlotPlace m_place;
    Node* m_closeBtn = nullptr;
};

}  // namespace Orvanta
