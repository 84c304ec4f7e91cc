#pragma once

namespace Orvanta {

class GameCycle;

// What mode three fetches from the server before it fights. A failure stops none of it.
class TownErrands {
public:
    explicit TownErrands(GameCycle& cycle) : m_cycle(cycle) {}

    void _doGachaPhase();
    void collectMails();
    void signIn();
    // Claims achievements and daily missions, one after the other; then the stages begin.
    void _doAchDMPhase();

private:
    void uploadProgress();

    GameCycle& m_cycle;
};

}  // namespace Orvanta
