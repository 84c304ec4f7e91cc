#pragma once

#include "journeys/support/Road.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The veteran at the hub of the special modes.
class HubJourney : public Journey {
public:
    // All three characters in the main team.
    void enterTown(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, 3};
            if (prepare) prepare(player);
        });
    }

    // The three make short work of their enemies.
    void enterStrong(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            for (const char* id : {"1", "2", "3"}) player["characterEntMap"][id]["level"] = 60;
            if (prepare) prepare(player);
        });
    }

    // The second time just before the waiting indicator shows; only the first may ask.
    void tapTwiceOnASlowServer(const std::string& button, const std::string& function) {
        const int calls = countCalls(function);
        failOnServer(function, "slow:1");
        tapHastily(button);
        wait(0.9f);
        tapHastily(button);
        wait(4);
        EXPECT_EQ(countCalls(function), calls + 1);
    }

    void choose(int slot, const std::string& name) {
        tap("roleNode" + std::to_string(slot));
        tap(beside("charListView", name));
        tap("returnBtn");
        wait(0.5f);
    }

    // A record of the server's new day comes while the window is open.
    template <class Window>
    void sleepBeforeTheFight() {
        const int calls = countCalls("getAllRecord");
        skipDays(1);
        waitUntil([&] { return countCalls("getAllRecord") > calls; });
        wait(2);
        look("next morning");
        ASSERT_TRUE(topWindow<Window>());
    }

    template <class Window>
    static void strikeAllDownUntil() {
        fellEnemiesUntil([] { return topWindow<Window>() != nullptr; });
    }

    void expectMoneyAsOnServer() {
        EXPECT_EQ(gold(), onServer()["gold"].asInt());
        EXPECT_EQ(copper(), onServer()["copper"].asInt());
    }
};

}  // namespace Orvanta
