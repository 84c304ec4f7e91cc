#pragma once

namespace Orvanta {

class UIWorldScene;

// Scrolls a hub's world with the finger, and to where the player taps.
class HubCamera {
public:
    explicit HubCamera(UIWorldScene& hub);

private:
    void drag(float dx);
    void finishTouch(float x);
    // As much of the distance as the world's ends allow.
    float limit(float dx) const;
    bool hasWorld() const;

    UIWorldScene& m_hub;
    bool m_isMoving = false;
};

}  // namespace Orvanta
