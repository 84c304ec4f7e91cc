#pragma once

namespace Orvanta {

class OrvantaRichLabel;

// The player's energy in the stage window, and what the stage takes of it.
class StageEnergy {
public:
    explicit StageEnergy(Node& layout);

    void refresh(int cost);
    // Whether an activity halved the cost at the last refresh.
    bool isHalved() const { return m_isHalved; }

private:
    void showHalvedCost(int cost, int energy);

    Node& m_layout;
    OrvantaRichLabel* m_energyLabel = nullptr;
    OrvantaRichLabel* m_costLabel = nullptr;
    bool m_isHalved = false;
};

}  // namespace Orvanta
