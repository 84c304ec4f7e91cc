#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Strengthens, refines and transfers equipment.
class EquipFuncLayer : public ModuleUI, public Singleton<EquipFuncLayer>, public GuideHelper {
public:
    EquipFuncLayer();
    // Calls back when what it shows is loaded.
    void showAsync(const std::function<void(EquipFuncLayer*)>& ready);
    void changeCurEquip(int instanceId);

    // Both are set by the opener: the piece to show first, and what hears of each growth during this visit.
    int m_pendingEquipId = -1;
    std::function<void()> m_reinforceSuccessCallback;
};

}  // namespace Orvanta
