#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

namespace engine {
class Armature;
}

namespace Orvanta {

struct ItemDataInfo;

// The six buttons that show the forge's slots.
class ForgeSlotButtons {
public:
    void bind(Node* page, const std::function<void(int slot)>& tapped);
    // Each slot empty, with the picture of its kind.
    void showKinds(const std::vector<std::string>& kinds) const;
    void showMaterial(int slot, const ItemDataInfo& material) const;
    // The lids of so many slots close one after the other.
    void closeLids(int count, const std::function<void()>& closed) const;
    Node* getFirst() const { return m_buttons.front(); }

private:
    std::array<Node*, 6> m_buttons{};
    std::array<Armature*, 6> m_lids{};
};

}  // namespace Orvanta
