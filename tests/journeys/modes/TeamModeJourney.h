#pragma once

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "journeys/stages/RoadJourney.h"
#include "modes/pve/PveMainScene.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// A player of the duel, the raids and the stories, whose three characters make short work of their enemies.
class TeamModeJourney : public RoadJourney {
protected:
    void enterStrong(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            for (const char* id : {"1", "2", "3"}) player["characterEntMap"][id]["level"] = 60;
            if (prepare) prepare(player);
        });
    }

    void openTab(const std::string& tab) {
        PveMainScene::jumpToThisScene(tab);
        waitFor(tab);
        wait(1);
    }

    void choose(int slot, const std::string& name) {
        tap("roleNode" + std::to_string(slot));
        tap(beside("charListView", name));
        tap("returnBtn");
        wait(0.5f);
    }

    // Answers how many new levels were celebrated on the way.
    int winUntilHint() {
        waitForBattle();
        fightToTheEnd();
        std::set<RefPtr<ModuleUI>> popups;
        waitUntil(
            [&] {
                if (!topWindow<TeamLevelUpLayer>()) return static_cast<bool>(sees("Touch anywhere"));
                popups.insert(topWindow());
                tapAt({20, 320});
                return false;
            },
            30);
        wait(1);
        look("result");
        return static_cast<int>(popups.size());
    }

    // Where the play-test driver taps.
    void leaveResult() { tapAt({600, 40}); }

    // One after the other takes the player's place, and falls.
    void loseTheBattle() {
        waitUntil(
            [this] {
                if (!battle().getIsEnd() && hero().getCurHp() > 0) hero().setCurHp(-1);
                return static_cast<bool>(sees("Touch anywhere"));
            },
            40);
        wait(2);
        look("defeat");
    }
};

}  // namespace Orvanta
