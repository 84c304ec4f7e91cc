#pragma once

#include <array>

#include "features/equipment/GrowthEffects.h"

namespace engine {
class Label;
}

namespace Orvanta {

// The four bonuses of one manual, or of all together.
class DhammaBonusLabels {
public:
    void bind(Node* root);
    void show(int atk, int hp, int def, int skill);

    // Attack and hit points swell most. The pulse's steps are those of the attack label.
    void pulse(const Pulse& pulse) const;
    void playLights() const;
    // An arrow rises beside each value that is above the remembered one.
    void showRises(const std::array<int, 4>& values);
    void remember(const std::array<int, 4>& values) { m_remembered = values; }

private:
    Node* m_root = nullptr;
    // All in the order attack, hit points, defence, skill.
    std::array<Label*, 4> m_labels{};
    std::array<int, 4> m_remembered{};
};

}  // namespace Orvanta
