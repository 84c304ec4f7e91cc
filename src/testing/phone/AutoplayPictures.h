#pragma once

namespace Orvanta {

// Saves "battle.png", "victory.png" and "town.png" of an unattended run: its first won battle, and its end.
class AutoplayPictures {
public:
    // An empty folder saves none.
    explicit AutoplayPictures(const std::string& folder);

    // In each turn.
    void watchBattle(float dt);
    // In each turn after the run. True once the last picture is saved.
    bool finish(float dt);

private:
    void save(const char* name);

    std::string m_folder;
    float m_fightSeconds = 0;
    float m_victorySeconds = 0;
    float m_townSeconds = 0;
    bool m_hasVictory = false;
    int m_unsaved = 0;
};

}  // namespace Orvanta
