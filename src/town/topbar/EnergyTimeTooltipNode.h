#pragma once

#include "engine/scene/Node.h"

namespace engine {
class Label;
}  // namespace engine

namespace Orvanta {

// Tells when energy comes back, the time of day, and today's purchases of energy.
class EnergyTimeTooltipNode : public Node {
public:
    static EnergyTimeTooltipNode* create(int bought, int allowed) {
        return createObject<EnergyTimeTooltipNode>(bought, allowed);
    }
    using Node::init;
    bool init(int bought, int allowed);

private:
    void tick();

    Label* m_nextLabel = nullptr;
    Label* m_fullLabel = nullptr;
    Label* m_clockLabel = nullptr;
};

}  // namespace Orvanta
