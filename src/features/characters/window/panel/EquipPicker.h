#pragma once

#include <functional>

namespace Orvanta {

class CharacterData;
class EquipData;
class GuideHelper;

// The bag beside the character window, as a list of what fits one slot. It lets pass only what the character
// may put on, and tells the player why not the rest.
class EquipPicker {
public:
    explicit EquipPicker(GuideHelper& guide) : m_guide(guide) {}

    // Opens the bag, or fills it anew.
    void offer(const CharacterData& character, int slot);
    void refreshWornMarks() const;
    static bool isOnTop();

    std::function<void(int slot, const EquipData& piece)> m_chosenCallback;
    // By the bag's own button.
    std::function<void()> m_closedCallback;
    // Whenever another window covers the bag or has gone again, and when the bag closes.
    std::function<void(bool isOnTop)> m_onTopCallback;
    // Closes the character window; false when it can't.
    std::function<bool()> m_leaveCallback;

private:
    static bool isOpen();
    void listenToBag();
    void offerForge();
    void choose(int equipInstanceId);

    GuideHelper& m_guide;
    int m_charInstanceId = -1;
    int m_slot = -1;
};

}  // namespace Orvanta
