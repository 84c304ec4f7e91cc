#pragma once

#include <functional>
#include <string>

#include "engine/base/RefVector.h"

namespace Orvanta {

class GameWorld;

// Tells the player what happens beyond the screen and at turning points: edge arrows, "go", the warning of a
// boss, its entrance card, and the marker of a tutorial's destination.
class BattleNotices {
public:
    explicit BattleNotices(GameWorld& world) : m_world(world) {}

    void _updateScreenOutShow();
    // Only once a script has asked for it.
    void _showGoArmature();
    void setIsNeedShowGogogoAr(bool isNeeded);
    void showBossNotice(const std::function<void()>& done);
    void showDinggeNotice(const std::function<void()>& done, const std::string& title,
                          const std::string& soundName);
    // Dramas go on as well.
    void removeCard();
    void showGuidePointArm(float x, float y);
    void removeGuidePointArm();

private:
    void addCard(Node& frame, const std::string& title, const std::string& soundName);

    GameWorld& m_world;
    bool m_isNeedShowGogogoAr = false;
    bool m_isHoldingDramas = false;
    RefVector<Node> m_card;
};

}  // namespace Orvanta
