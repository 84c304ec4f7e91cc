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

TEST_F(Unlocks, EachRowOfTheTableOpensByItsStageOrItsLevel) {
    put("data/unlock/unlockFunction.json", R"([
        {"functionType": 5, "unlockStage": "stage1", "unlockLevel": -1},
        {"functionType": 8, "unlockStage": "stage3", "unlockLevel": -1},
        {"functionType": 20, "unlockStage": "stage9", "unlockLevel": -1},
        {"functionType": 2, "unlockStage": "", "unlockLevel": 2},
        {"functionType": 16, "unlockStage": "", "unlockLevel": 3}])");
    enterAfterStage(2, [](Value& player) {
        player["teamLevel"] = 2;
        player["funcUnlockStatusMap"] = ValueMap();
    });
    waitForTown();
    wait(3);
    std::set<int> open;
    for (const auto& [function, isOpen] : record().m_funcUnlockStatusMap)
        open.insert(static_cast<int>(function));
    EXPECT_EQ(open, (std::set{2, 5, 8}));
}

}  // namespace
}  // namespace Orvanta
