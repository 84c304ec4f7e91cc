#pragma once

#include "engine/ui/Widget.h"

namespace Orvanta {

class MainTownScene;

// Makes the buildings of the town's world into buttons.
class TownBuildings {
public:
    explicit TownBuildings(MainTownScene& town) : m_town(town) {}

    // Once the world shows; again it does nothing.
    void wire();

private:
    struct Building;

    void wire(const Building& building);
    void onTouch(const Building& building, Widget& button, Widget::TouchEventType type);

    MainTownScene& m_town;
    bool m_isWired = false;
    bool m_isPressed = false;
};

}  // namespace Orvanta
