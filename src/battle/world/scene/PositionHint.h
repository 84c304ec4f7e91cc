#pragma once

#include <string>

namespace Orvanta {

class GameFrame;
class PosHint;

// Shows the way to the goal in the maps for which the stage asks for it.
class PositionHint {
public:
    explicit PositionHint(GameFrame& frame) : m_frame(frame) {}

    // Shows or hides it, as the present map wants.
    void check();
    // The length of the first call stays.
    void show(float length);
    void hide();
    void update();

private:
    GameFrame& m_frame;
    PosHint* m_posHint = nullptr;
    std::string m_npcName;
};

}  // namespace Orvanta
