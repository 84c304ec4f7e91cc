#pragma once

#include <algorithm>
#include <functional>

namespace engine {
class Widget;
}  // namespace engine

namespace Orvanta {

// The two arrows that page through pets or artifacts.
class PageArrows {
public:
    // Among the parent's children: "leftArm", "leftBtn", "rightArm" and "rightBtn". `turn` gets -1 or 1.
    void attach(Node* parent, const std::function<void(int step)>& turn);
    // No arrow leads beyond an end.
    void show(int index, int count) const;

private:
    struct Arrow {
        void setShown(bool isShown) const;

        Node* picture = nullptr;
        Widget* button = nullptr;
    };

    Arrow m_left;
    Arrow m_right;
};

// The page that a window opens on: the last of the unlocked entries that head the list, or else the first
// one.
template <class List, class Test>
int findLastUnlocked(const List& entries, Test isUnlocked) {
    return std::max(static_cast<int>(std::ranges::find_if_not(entries, isUnlocked) - entries.begin()) - 1, 0);
}

}  // namespace Orvanta
