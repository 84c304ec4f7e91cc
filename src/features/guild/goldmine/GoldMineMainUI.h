#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The gold mines.
class GoldMineMainUI : public ModuleUI {
public:
    static GoldMineMainUI* create() { return createObject<GoldMineMainUI>(); }
    bool init() override;
    void refreshMines(const std::string& mine);
};

}  // namespace Orvanta
