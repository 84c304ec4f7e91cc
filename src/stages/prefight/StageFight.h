#pragma once

#include <string>

namespace Orvanta {

class StageGlobalInfoManager;
class StageInfoUI;

// The three ways from the stage window into the battle, each with what it checks first.
class StageFight {
public:
    // The window owns this; replies hold it.
    explicit StageFight(StageInfoUI& window) : m_window(window) {}

    // Needs an entry and energy; a team that is too weak is advised first.
    void fight();
    // With the stage's own character. It costs nothing, and the server hears of it only at its end.
    void fightAsNpc();
    // With other players' characters.
    void fightAsTeam();

private:
    enum class Party { own, team };

    void fightIfStrongEnough();
    void gatherTeam();
    void goOn();
    void onTeamReady();
    int getEnergyCost() const;
    void askServer(Party party);
    void renewSession();
    void enter(const std::string& stageName);

    StageInfoUI& m_window;
};

}  // namespace Orvanta
