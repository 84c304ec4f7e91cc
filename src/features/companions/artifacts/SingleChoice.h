#pragma once

#include <functional>
#include <optional>
#include <vector>

namespace engine {
class CheckBox;
}  // namespace engine

namespace Orvanta {

// Check boxes of which one is ticked at most. They belong to the window that holds this.
class SingleChoice {
public:
    void add(CheckBox* box);
    void clear();

    int getCount() const { return static_cast<int>(m_boxes.size()); }
    // In the order of adding.
    std::optional<int> getTicked() const { return m_ticked; }

    // After each tap.
    std::function<void()> m_changedCallback;

private:
    std::vector<CheckBox*> m_boxes;
    std::optional<int> m_ticked;
};

}  // namespace Orvanta
