#pragma once

#include <functional>
#include <vector>

namespace engine {
class CheckBox;
}

namespace Orvanta {

// A row of tabs that are check boxes. The open one can't be switched off.
class CheckBoxTabs {
public:
    // `open` runs when the player taps it; the tab is checked by then.
    void add(CheckBox* tab, std::function<void()> open);
    // For a window that listens to the tab itself.
    void add(CheckBox* tab) { m_tabs.push_back(tab); }
    void check(int index) const;
    // The open tab then takes no touches either.
    void checkAndLock(int index) const;
    CheckBox* get(int index) const { return m_tabs[index]; }

private:
    std::vector<CheckBox*> m_tabs;
};

}  // namespace Orvanta
