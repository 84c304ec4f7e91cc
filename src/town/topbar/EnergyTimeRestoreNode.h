#pragma once

#include "engine/ui/Widget.h"

namespace Orvanta {

class OrvantaRichLabel;

// The two countdowns of energy as plain lines, for a list. No window of the game has it yet.
class EnergyTimeRestoreNode : public Widget {
public:
    static EnergyTimeRestoreNode* create() { return createObject<EnergyTimeRestoreNode>(); }
    bool init() override;

private:
    // Answers the label of its value.
    OrvantaRichLabel* addLine(const std::string& textKey, float y);
    void tick();

    OrvantaRichLabel* m_nextLabel = nullptr;
    OrvantaRichLabel* m_fullLabel = nullptr;
};

}  // namespace Orvanta
