#include "config/ConfigDataManager.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "journeys/support/Road.h"
#include "journeys/support/Town.h"
#include "modes/pve/study/StudyRoomMainUI.h"

namespace Orvanta {
namespace {

class Unlocks : public Journey {
protected:
    template <class Window>
    void open(const std::string& name, const char* wayOut) {
        tapInWorld(name);
        waitForWindow<Window>();
        look(name);
        tap(wayOut);
        wait(1);
    }
};

TEST_F(Unlocks, WhatThePlayerHasEarnedIsOpenBeforeAndAfterTheNextLogin) {
    enterAfterStage(2, [](Value& player) {
        player["teamLevel"] = 2;
        // The next win lifts the team above all levels of the table.
        player["teamExp"] = 600000;
        player["funcUnlockStatusMap"] = ValueMap();
    });
    openMap();
    for (int stage = 3; stage <= 9; ++stage) play("stage" + std::to_string(stage));
    tap("closeBtn");
    waitForTown();
    wait(3);
    for (const auto& [function, condition] : ConfigDataManager::getInstance()->m_funcUnlockMap)
        EXPECT_TRUE(record().getFuncIsUnlock(function)) << condition.unlockDesc1;
    open<EquipCreateLayer>("anvil", "btnClose");
    open<StudyRoomMainUI>("studySign", "closeBtn");

    const auto before = record().m_funcUnlockStatusMap;
    logInAgain();
    EXPECT_EQ(record().m_funcUnlockStatusMap, before);
}

}  // namespace
}  // namespace Orvanta
