/*
 * Keeps one check box of a row selected. A tap switches the box itself first, so the listener sets
 * the whole row again through check before it runs `open`.
 */
#include "core/widgets/CheckBoxTabs.h"

#include "core/audio/audio_utils.h"
#include "engine/ui/CheckBox.h"

namespace Orvanta {

// The order of the add calls gives the indexes. The listener holds `this`, so the row must not
// move or go while its tabs can be tapped.
void CheckBoxTabs::add(CheckBox* tab, std::function<void()> open) {
    const int index = static_cast<int>(m_tabs.size());
    m_tabs.push_back(tab);
    tab->addEventListener([this, index, open = std::move(open)](Ref*, CheckBox::EventType event) {
        check(index);
        // A tap on the open tab arrives as unselected. It is checked again by now, and `open`
        // doesn't run a second time.
        if (event == CheckBox::EventType::unselected) return;
        audio_utils::playUISound("click");
        open();
    });
}

void CheckBoxTabs::check(int index) const {
    for (CheckBox* tab : m_tabs) {
        const bool isOpen = tab == m_tabs[index];
        tab->setSelected(isOpen);
        // Lifts the open tab over its neighbours.
        tab->setLocalZOrder(isOpen ? 100 : 0);
    }
}

void CheckBoxTabs::checkAndLock(int index) const {
    check(index);
    for (CheckBox* tab : m_tabs) tab->setTouchEnabled(tab != m_tabs[index]);
}

}  // namespace Orvanta
