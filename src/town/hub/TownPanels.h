#pragma once

#include "town/hub/ButtonRig.h"

namespace Orvanta {

class MainTownScene;

// What moves in the town's interface: the two panels that fold away, and the fight button with its hint.
class TownPanels {
public:
    TownPanels(MainTownScene& town, Node& root, ButtonRig& buttons);

    void zoomRight(bool isOpen, bool isAnimated) { zoom(m_right, isOpen, isAnimated); }
    void zoomBottom(bool isOpen, bool isAnimated) { zoom(m_bottom, isOpen, isAnimated); }
    void showFightHint(bool isShown);

private:
    struct Panel {
        Vec2 foldedScale;
        Node* node = nullptr;
        bool isOpen = true;
    };

    static void zoom(Panel& panel, bool isOpen, bool isAnimated);
    void wireFolding(Node& root, ButtonRig& buttons);
    void wireFight(MainTownScene& town, Node& fightNode);

    Panel m_right{{1, 0.1f}};
    Panel m_bottom{{0.1f, 1}};
    Node* m_fightHint = nullptr;
    Vec2 m_fightHintHome;
};

}  // namespace Orvanta
