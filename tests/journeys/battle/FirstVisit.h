#pragma once

#include "journeys/support/Road.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The package's own stages, each met for the first time by a fighter who is a little too strong for it.
class FirstVisit : public Journey {
public:
    static void setLevel(Value& player, int level) {
        player["teamLevel"] = level;
        player["characterEntMap"][player["firstRoleId"].asString()]["level"] = level;
    }

    // From the town through map and stage window, up to the battle's first frame.
    void arriveAt(int number, const Preparation& prepare = nullptr) {
        enterAfterStage(number - 1, [&](Value& player) {
            setLevel(player, 8);
            if (prepare) prepare(player);
        });
        openMap();
        enterFromMap(number);
    }

    void enterFromMap(int number) {
        tapStage("stage" + std::to_string(number));
        tap("fightBtn");
        if (isShown("goFightBtn")) tap("goFightBtn");
        waitForBattle();
    }

    void fightUntilSeen(const std::string& words, Place place = Place::current()) {
        fightUntil([&] { return static_cast<bool>(sees(words)); }, 120, place);
    }
    void fightUntilDrama(const std::string& name, Place place = Place::current()) {
        fightUntil([&] { return playingDrama() == name; }, 180, place);
    }
    void expectVictory(Place place = Place::current()) {
        fightToTheEnd(place);
        if (!stageSession().getIsStageSuccess()) giveUp("the stage is lost", place);
    }
};

}  // namespace Orvanta
