/*
 * Shows four bonus numbers under one node and animates them. After bind has stored the labels,
 * show writes values, and showRises compares new values with those last remembered. The lights are
 * looked up by name under the same root.
 */
#include "features/equipment/dhamma/DhammaBonusLabels.h"

#include "battle/ui/overlay/TextEffects.h"
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"

namespace Orvanta {

void DhammaBonusLabels::bind(Node* root) {
    m_root = root;
    ChildBinder{root}(&m_labels[0], "atk")(&m_labels[1], "hp")(&m_labels[2], "def")(&m_labels[3], "skill");
}

void DhammaBonusLabels::show(int atk, int hp, int def, int skill) {
    const int values[] = {atk, hp, def, skill};
    for (std::size_t i = 0; i < m_labels.size(); ++i) m_labels[i]->setString("+" + std::to_string(values[i]));
}

void DhammaBonusLabels::pulse(const Pulse& pulse) const {
    playPulse(*m_labels[0], pulse);
    // Without the callbacks: the attack label alone carries them, so they don't run four times.
    playPulse(*m_labels[1], {pulse.factor, pulse.outSeconds, pulse.backSeconds});
    for (Label* label : {m_labels[2], m_labels[3]})
        playPulse(*label, {1.2f, pulse.outSeconds, pulse.backSeconds});
}

void DhammaBonusLabels::playLights() const {
    for (const char* name : {"a-1-arm", "a-2-arm"})
        ChildBinder(m_root).g<Armature*>(name)->getAnimation()->play("ChageEf");
}

void DhammaBonusLabels::showRises(const std::array<int, 4>& values) {
    for (std::size_t i = 0; i < m_labels.size(); ++i) {
        // With 120 remembered, 150 raises an arrow and is remembered; a second call with 150 shows
        // nothing.
        if (values[i] <= m_remembered[i]) continue;
        m_remembered[i] = values[i];
        playRiseUpArrowAfterTextEffect(m_labels[i]);
    }
}

}  // namespace Orvanta
