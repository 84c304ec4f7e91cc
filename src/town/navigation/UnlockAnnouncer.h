#pragma once

#include <deque>
#include <functional>

#include "config/FuncUIType.h"
#include "engine/scene/Node.h"

namespace engine {
class Armature;
}  // namespace engine

namespace Orvanta {

class UIWorldScene;

// Celebrates a new function: its icon appears and goes to its button or building. Buttons wait their turn.
class UnlockAnnouncer {
public:
    UnlockAnnouncer(UIWorldScene& town, Node& layoutRoot) : m_town(town), m_root(layoutRoot) {}

    void announceButton(FuncUIType type);
    void announceBuilding(FuncUIType type);

    // The armature that carries a function's picture, in the middle of the screen; or null.
    static Armature* createUnlockIcon(Node& picture);
    // On a building's title.
    static void showPadlock(Node& title, bool isLocked);

private:
    void showBanner(float globalZOrder);
    // Null, and nothing shown, when its file is missing.
    Armature* showIcon(Node& holder, const std::function<void()>& ended);
    void showRing(FuncUIType type, Node& house);
    void revealButton(Node& button);
    void announceNext();

    UIWorldScene& m_town;
    Node& m_root;
    bool m_isPlaying = false;
    std::deque<FuncUIType> m_waiting;
};

}  // namespace Orvanta
