#pragma once

#include <array>

namespace Orvanta {

class CharacterData;

// The three places of the arena's line-up, counted from 1: who stands there, and how the player changes that.
class ArenaSlots {
public:
    enum class Listed { all, locked };

    // The scene's layout, which outlives it.
    explicit ArenaSlots(Node& root);

    void _showRoleList(int slot, Listed listed);

private:
    static constexpr int kSlots = 3;

    struct Slot {
        Node* filled = nullptr;
        Node* empty = nullptr;
    };

    // Who stood there takes the other's former place.
    void chooseRoleId(int slot, int charInstanceId);
    void setFightNode(int slot, int charInstanceId);
    // Null empties it.
    void show(int slot, const CharacterData* character);

    Node& m_root;
    std::array<Slot, kSlots> m_slots;
};

}  // namespace Orvanta
