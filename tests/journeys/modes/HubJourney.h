#pragma once

#include "engine/events/EventDispatcher.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "journeys/stages/RoadJourney.h"
#include "journeys/support/Screen.h"
#include "modes/pve/PveMainScene.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The veteran at the hub of the special modes, and in their battles.
class HubJourney : public RoadJourney {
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
    std::vector<int> getTeam() { return find<ChooseRoleNode>("chooseRoleNode").getRoleIds(); }

    void openHub(const std::string& tab) {
        PveMainScene::jumpToThisScene(tab);
        waitForHub();
    }

    void waitForHub() {
        waitFor("tab-btns");
        wait(1.2f);
    }

    void waitForTheStart() {
        waitUntil([] { return isInBattle() && !director().isSceneChangePending(); }, 30);
        wait(0.5f);
        waitFor("AttackBtn");
    }

    // For the battles that a journey only passes through.
    template <class Window>
    void strikeAllDownUntil() {
        const auto strike = [] {
            for (EntityObject* enemy : world().getEnemyObjSet())
                if (enemy->getCurHp() > 0) enemy->setCurHp(-1);
            return topWindow<Window>() != nullptr;
        };
        waitUntil(strike, 30);
    }

    // Answers how many new levels were celebrated on the way.
    int winUntilHint() {
        waitForTheStart();
        const auto strike = [] {
            for (EntityObject* enemy : world().getEnemyObjSet())
                if (enemy->getCurHp() > 0) enemy->setCurHp(-1);
            return battle().getIsEnd();
        };
        waitUntil(strike, 60);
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

    void fallUntil(const Condition& isSo) {
        const auto fall = [&] {
            for (EntityObject* fighter : world().getSelfObjSet())
                if (fighter->getCurHp() > 0) fighter->setCurHp(-1);
            return isSo();
        };
        waitUntil(fall, 30);
    }

    void fallUntilTheBossResult() {
        fallUntil([this] { return isShown("BossLayer1"); });
        wait(1);
    }

    void loseAndLeave() {
        fallUntil([this] { return isShown("tipsLabel"); });
        wait(2);
        look("defeat");
        tapAt({100, 320});
    }

    void expectMoneyAsOnServer() {
        EXPECT_EQ(record().m_saveGold, onServer()["gold"].asInt());
        EXPECT_EQ(record().m_saveCopper, onServer()["copper"].asInt());
    }
};

}  // namespace Orvanta
