#pragma once

namespace Orvanta {

class ModuleUI;

// Notes the team's level, its leader's power and the energy before something gives experience.
class TeamLevelWatch {
public:
    TeamLevelWatch();

    // Opens the window of a new level; null when the level is the same.
    ModuleUI* celebrateRise() const;

private:
    int m_level;
    int m_power;
    int m_energy;
};

}  // namespace Orvanta
