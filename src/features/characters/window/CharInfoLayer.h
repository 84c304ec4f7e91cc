#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The characters, with what they wear and can learn.
class CharInfoLayer : public ModuleUI, public Singleton<CharInfoLayer>, public GuideHelper {
public:
    CharInfoLayer();
    // Calls back when what it shows is loaded.
    void showAsync(const std::function<void(CharInfoLayer*)>& ready);
    // Lifts the figure, its slots and the close button above a window that opens beside them.
    void _setAllEquipNodeUp(bool up);
};

}  // namespace Orvanta
