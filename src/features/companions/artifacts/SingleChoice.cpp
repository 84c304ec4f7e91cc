/*
 * Each tap stores the tapped box's index, or none, and then sets all boxes to match before calling
 * back.
 */
#include "features/companions/artifacts/SingleChoice.h"

#include "engine/ui/CheckBox.h"

namespace Orvanta {

void SingleChoice::add(CheckBox* box) {
    box->addEventListener([this, index = getCount()](Ref*, CheckBox::EventType event) {
        m_ticked = event == CheckBox::EventType::selected ? std::optional(index) : std::nullopt;
        // An empty m_ticked equals no place, so unticking leaves all boxes clear.
        for (int place = 0; place < getCount(); ++place) m_boxes[place]->setSelected(place == m_ticked);
        if (m_changedCallback) m_changedCallback();
    });
    m_boxes.push_back(box);
}

void SingleChoice::clear() {
    m_boxes.clear();
    m_ticked.reset();
}

}  // namespace Orvanta
