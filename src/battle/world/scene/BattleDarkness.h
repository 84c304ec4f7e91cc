#pragma once

namespace Orvanta {

class DarkMaskLayer;
class GameFrame;

// Darkens a battle: all of it, or all but the fighters. Opacities go from 0 to 255.
class BattleDarkness {
public:
    explicit BattleDarkness(GameFrame& frame) : m_frame(frame) {}

    // A duration of -1 is at once.
    void showScreenDark(bool dark, float duration);
    // Of what `showScreenDark` has put up.
    void setGlobalZOrder(float order);
    void showScreenDarkMaskWithTime(float opacity, float duration);
    void showScreenDarkUnderEntity(bool dark);
    void showScreenDarkUnderEntityWithTime(float opacity, float duration);
    bool isDarkUnderEntity() const { return m_isDarkUnderEntity; }
    // Above a darkness that is up, else at their usual order.
    void placeFighters();

private:
    DarkMaskLayer& addMask(const char* name, float globalZOrder);
    void setFightersAboveDark(bool areAbove);

    GameFrame& m_frame;
    bool m_isDarkUnderEntity = false;
};

}  // namespace Orvanta
