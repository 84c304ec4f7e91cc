#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "journeys/support/Town.h"
#include "journeys/whole/GuidedPlayer.h"
#include "record/types/SectionDifficulty.h"

namespace Orvanta {

// Somebody who comes every day. He does all by taps, and fights by the automatic fight.
class DailyPlayer : public Journey {
public:
    // A window, by its button in the town.
    void open(const std::string& button);
    // Taps as long as the server hears one of these functions from it, and closes what else that opens.
    // Answers whether it ever did.
    bool press(const Target& button, std::initializer_list<const char*> functions, int most = 50);

    void rest(double seconds) { skipTime(seconds); }

    // His record as the server has it.
    Value own() { return onServer(); }
    int countOwned(const std::string& map, const std::string& id);
    // By their strength, the strongest first.
    std::vector<int> listHeroes();

    // From the town and back, until energy or orders are gone. Answers whether it ever brought something.
    bool sweepStage(const std::string& stage, SectionDifficulty difficulty = SectionDifficulty::Normal);
    bool fightStage(const std::string& stage, SectionDifficulty difficulty);
    // From the town and back, through an entrance that may be closed. Answers whether he won; the server has
    // heard of it.
    bool fight(const std::string& place, const std::function<void()>& enter);
    // Also when he lost.
    bool hasFought(const std::string& place, const std::function<void()>& enter);
    // From the window before a fight, with the strongest.
    void setOut(const std::string& button);

    void SetUp() override;
    // Anew in each run of the game.
    void watchServer();
    // The server has changed his record.
    virtual void onChange(const ServerCall& call, const Value& before, const Value& after) = 0;

    void goToTown() { m_guided.goToTown(); }

    // From the prologue into the town, as far as the energy goes.
    void playFirstEvening();
    int countDefeats();
    struct Tally {
        int fought = 0;
        int lost = 0;
        double seconds = 0;
        // What the leader had left, as a share.
        double health = 0;
    };
    // By place.
    std::map<std::string, Tally> m_fights;

private:
    void openStage(const std::string& stage, SectionDifficulty difficulty);
    void chooseTeam();
    int countReports(std::span<const char* const> functions) const;
    bool isAdmitted();
    static void closeWindows();
    void leaveBattle();
    void watchToTheEnd();

    GuidedPlayer m_guided;
};

}  // namespace Orvanta
