#pragma once

#include <array>
#include <functional>

#include "features/equipment/dhamma/DhammaManager.h"

namespace Orvanta {

class ItemBoxWithText;

// The icons of the six manuals, with their levels, stages and locks.
class DhammaIcons {
public:
    // A name without a stage behind it is padded, so that all are about as large.
    enum class NamePadding { none, spaces };

    void bind(Node* root, const std::function<void(int kind)>& tapped);
    void refresh(int kind) const;
    void select(int kind) const;
    // Picture, frame, name and stage in another box.
    static void showManual(ItemBoxWithText& box, int kind, NamePadding padding);

    bool isLocked(int kind) const;
    // Those that the team's level has reached since the window opened.
    void unlockReached();
    bool wasUnlockedHere(int kind) const { return m_wasUnlockedHere[kind]; }
    void playRaiseAll() const;

private:
    Node* m_root = nullptr;
    std::array<ItemBoxWithText*, kDhammaKindCount> m_boxes{};
    std::array<bool, kDhammaKindCount> m_wasUnlockedHere{};
};

}  // namespace Orvanta
