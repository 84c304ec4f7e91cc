#pragma once

#include <deque>
#include <set>

#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {

// The four buttons of the older menu that a stage unlocks, with their tips and the show that opens them.
class OldMenuUnlocks {
public:
    using Type = MainSceneNew::UnlockType;

    // After the buttons are wired: a locked one only shows its tip.
    OldMenuUnlocks(Node& menu, Node& layoutRoot);

    bool isLocked(Type type) const { return m_locked.contains(type); }
    void _showLockTips(Type type, bool isShown);
    // One after the other.
    void announce(Type type);

private:
    Node& getButton(Type type) const;
    void check(Type type);
    void addPadlock(Type type);
    void flyIcon(Type type);
    void unlock(Type type);
    void announceNext();

    Node& m_menu;
    Node& m_root;
    std::set<Type> m_locked;
    bool m_isPlaying = false;
    std::deque<Type> m_waiting;
};

}  // namespace Orvanta
