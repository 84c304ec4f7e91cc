/*
 * Keeps a number within a range and shows it, with buttons for one up, one down, maximum and
 * minimum. Changes by button, by the owner and by a new range all pass through setValue, which
 * clamps, redraws and reports.
 */
#include "features/companions/souls/ui/SoulSetNumNode.h"

#include "core/base/ClampedNumbers.h"
#include "core/layout/ChildBinder.h"
#include "engine/text/TextNode.h"

namespace Orvanta {

void SoulSetNumNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {
                           bind("numLabel", m_label),
                           onTap("addBtn", [this] { setValue(clampedSum(m_value, 1)); }),
                           onTap("redBtn", [this] { setValue(clampedSum(m_value, -1)); }),
                           onTap("maxBtn", [this] { setValue(m_maximum); }),
                           onTap("minBtn", [this] { setValue(m_minimum); }),
                       });
    // Writes the label for the first time; the value is 0 already, so no callback runs.
    setValue(0);
}

void SoulSetNumNode::setValue(int value) {
    // The minimum is applied before the maximum: in a range from 1 to 0, a value of 5 ends as 0.
    const int before = std::exchange(m_value, std::min(std::max(value, m_minimum), m_maximum));
    if (m_label) m_label->setString(std::to_string(m_value));
    if (m_value != before && m_changedCallback) m_changedCallback();
}

void SoulSetNumNode::setRange(int minimum, int maximum) {
    m_minimum = minimum;
    m_maximum = maximum;
    // Clamps the present value to the new bounds, which may run the changed callback.
    setValue(m_value);
}

}  // namespace Orvanta
