#pragma once

#include "features/characters/popups/TeamLevelUpLayer.h"

namespace Orvanta {

class RoleLevelInfoUI;

// Gives the team a stage's experience and shows it: the bar runs, and stops at each new level for its window
// and the skill that the level unlocks.
class TeamExpGain {
public:
    // `screen` owns this; `done` hears that the bar is at its end.
    TeamExpGain(Node& screen, RoleLevelInfoUI& bar, int stars, std::function<void()> done);

    void showCharacter();
    void add(int experience);

private:
    void onLevelReached(int level);
    void _showLevelUpUI(int level);
    void goOnAfterLevelUp(int level);

    Node& m_screen;
    RoleLevelInfoUI& m_bar;
    int m_stars;
    std::string m_characterInfoId;
    TeamLevelUpLayer::Params m_change;
};

}  // namespace Orvanta
