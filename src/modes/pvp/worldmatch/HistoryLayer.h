#pragma once

#include <vector>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct SinglePlayerInfo;

// The players of the world match's history, numbered.
class HistoryLayer : public ModuleUI {
public:
    static HistoryLayer* create(const std::vector<SinglePlayerInfo>& players) {
        return createObject<HistoryLayer>(players);
    }
    using ModuleUI::init;
    bool init(const std::vector<SinglePlayerInfo>& players);
};

}  // namespace Orvanta
