#include "features/guild/goldmine/GoldMineMainUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GoldMineMainUI::init() {
    return NOT_BUILT_WINDOW("GoldMineMainUI");
}

void GoldMineMainUI::refreshMines(const std::string&) {
    NOT_BUILT("GoldMineMainUI::refreshMines");
}

}  // namespace Orvanta
