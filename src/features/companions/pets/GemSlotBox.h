#pragma once

#include <functional>

namespace engine {
class Widget;
}  // namespace engine

namespace Orvanta {

struct PetSlot;

// Draws one of a pet's slots on its node of the layout.
class GemSlotBox {
public:
    explicit GemSlotBox(Node& box) : m_box(box) {}

    void showOpen(const PetSlot& slot);
    // The slot of a pet that is locked itself tells no level.
    void showLocked();
    void showNeededLevel(int level);
    void setHighlighted(bool isHighlighted);
    void setTapAction(std::function<void()> action);
    Widget* getButton() const;

private:
    Node& child(const char* name) const;

    Node& m_box;
};

}  // namespace Orvanta
