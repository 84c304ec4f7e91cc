#pragma once

#include <array>
#include <functional>

#include "features/equipment/dhamma/DhammaManager.h"

namespace Orvanta {

class ItemBoxWithText;

// The five material slots of the selected manual.
class DhammaSlots {
public:
    void bind(Node* root, const std::function<void(int slot)>& tapped);
    void show(int kind) const;
    void playFill(int slot) const;
    // The first `count` materials fly into the target; the count is at least 1.
    void flyInto(const Node& target, int count, const std::function<void()>& arrived) const;
    ItemBoxWithText* getBox(int slot) const { return m_boxes[slot]; }

private:
    Node* m_root = nullptr;
    std::array<ItemBoxWithText*, kDhammaSlotCount> m_boxes{};
    float m_baseScale = 1;
};

}  // namespace Orvanta
