#pragma once

#include <filesystem>

#include "engine/io/FileUtils.h"
#include "journeys/support/BattleJourney.h"
#include "journeys/support/Screen.h"
#include "modes/pve/PveMainScene.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The veteran at the hub of the special modes, and in their battles.
class HubJourney : public BattleJourney {
protected:
    static GameRecord& record() { return *GameRecord::getInstance(); }

    // In the place of the package's, for game and server.
    static void put(const std::string& name, const std::string& text) {
        FileUtils::instance().createDirectory(std::filesystem::path(name).parent_path());
        FileUtils::instance().writeFile(name, text);
    }

    // All three characters in the main team.
    void enterTown(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, 3};
            if (prepare) prepare(player);
        });
    }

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
        wait(1.5f);
        tapAt({100, 320});
    }

    void expectMoneyAsOnServer() {
        EXPECT_EQ(record().m_saveGold, onServer()["gold"].asInt());
        EXPECT_EQ(record().m_saveCopper, onServer()["copper"].asInt());
    }
};

}  // namespace Orvanta
