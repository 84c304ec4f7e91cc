#pragma once

#include <vector>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct GuessRecordData;

// How the player's bets on quarter-finals, semi-finals and final have turned out.
class GuessRecordLayer : public ModuleUI {
public:
    static GuessRecordLayer* create(const std::vector<GuessRecordData>& bets) {
        return createObject<GuessRecordLayer>(bets);
    }
    using ModuleUI::init;
    bool init(const std::vector<GuessRecordData>& bets);
};

}  // namespace Orvanta
