#pragma once

namespace Orvanta {

class GameCycle;
struct PvpOppProfileData;

// Mode three in the special modes: trials, team raid, tower, duel and arena. Each hands over to the next when
// it has nothing left to do, or the server refuses.
class ModePhases {
public:
    explicit ModePhases(GameCycle& cycle) : m_cycle(cycle) {}

    // The trials for experience, then those for coins, without a fight.
    void _doLilianStagePhase(bool isFresh);
    // The team raid.
    void _doZhuduiStagePhase(bool isFresh);
    void _doTowerStagePhase(bool resets);
    // The duel; only the first try resets a ladder that can't be fought.
    void _doLunjianStagePhase(bool isFirst);
    void _doPvpStagePhase();
    // Fills the arena's lineup, or brings a full one up to date.
    static void _selectPvpChars();

    // The hardest raid of each kind that is still to be tried; below 0 none is.
    int m_expRaidIndex = 0;
    int m_coinRaidIndex = 0;
    int m_teamRaidIndex = 0;

private:
    void sweepExpRaid(const std::string& stage);
    void sweepCoinRaid(const std::string& stage);
    void _choosePvpToFight();
    void challenge(const PvpOppProfileData& opponent);

    GameCycle& m_cycle;
};

}  // namespace Orvanta
