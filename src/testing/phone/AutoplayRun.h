#pragma once

namespace Orvanta {

// Stands in for the tester who prepares a phone, starts the play-test driver and looks whether it still
// plays.
class AutoplayRun {
public:
    // The tape without its hard stages, or the whole game.
    enum class Plan { tape, game };
    enum class State { playing, done, stuck };

    // Seconds of the device's clock in which something must move on.
    static constexpr double kPatience = 180;

    // Before the launch: writes the mode file, and lets the game log in by itself, past the prologue.
    explicit AutoplayRun(Plan plan);

    // The prepared player who suits the plan.
    static std::string getAccount(Plan plan) { return plan == Plan::tape ? "veteran" : "tester#11"; }

    // Once in each frame, or more often.
    State watch();
    // Phase, scene and top window.
    std::string describe() const;

private:
    std::string describePhase() const;
    void startTapeInTown();
    bool isDone() const;

    Plan m_plan;
    bool m_isTapeStarted = false;
    std::string m_lastPhase;
    double m_lastMove = 0;
};

}  // namespace Orvanta
