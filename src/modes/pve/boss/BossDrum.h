#pragma once

#include "core/layout/ChildBinder.h"

namespace engine {
class Armature;
class Button;
class Label;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// The drum of a public boss's window: for gold the team hits harder in its next fight.
class BossDrum {
public:
    void attach(Node& layout, int bossType);
    void refreshDrumbuff();
    void buy();
    // It is beaten, and then shows the buff.
    void celebrate();

private:
    void showOffer(bool isHeld);

    int m_bossType = 0;
    Button* m_button = nullptr;
    Armature* m_drum = nullptr;
    OrvantaRichLabel* m_text = nullptr;
    Label* m_price = nullptr;
};

}  // namespace Orvanta
