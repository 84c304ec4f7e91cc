#include "features/equipment/dhamma/DhammaManager.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/shop/offers/notices/GotoLevelUpHintLayer.h"
#include "journeys/equipment/EquipmentJourney.h"
#include "player/notices/GlobalObservableCenter.h"
#include "testing/server/rules/EquipmentRules.h"

namespace Orvanta {
namespace {

class Manuals : public EquipmentJourney {
protected:
    static const Dhamma& manual(int kind) { return DhammaManager::getInstance()->m_kinds[kind]; }

    static void reachTheSealsStage(Value& player) {
        player["maxStageIdx"] = 12;
        player["recordInfos"]["stage12"]["passLevel"] = 3;
        player["recordInfos"]["stage13"] =
            ValueMap{{"stageName", "stage13"}, {"enterCount", 0}, {"passLevel", -1}, {"eventId", -1}};
    }
};

TEST_F(Manuals, RiseOneByOneAndAllTogether) {
    enter();
    const int attack = power();
    tap("dhammaBtn");
    tap("up-level-bwl");
    wait(1);
    EXPECT_EQ(textOf("level-label"), "Level 1");
    EXPECT_EQ(power(), attack + 3);
    tap("auto-btn");
    wait(1);
    EXPECT_EQ(manual(4).curLevel, 60);
    EXPECT_EQ(manual(5).curLevel, 0);
    tap("up-level-bwl");
    readAlert("id_dhamma_upgrade_max_level");
    tap("d-6-ib");
    ASSERT_TRUE(topWindow<GotoLevelUpHintLayer>());
    topWindow()->closeWindow();
    tap("close-btn");
    expectAgreementWithServer();
    EXPECT_EQ(manual(4).curLevel, 60);

    changeAccount("other");
    EXPECT_EQ(DhammaManager::getInstance()->m_atk, 0);
}

TEST_F(Manuals, TakeMaterialsAndAdvance) {
    enter([](Value& player) {
        reachTheSealsStage(player);
        player["materialMap"]["Dhamma_ink"] = 3;
        player["materialMap"]["Dhamma_paper"] = 2;
    });
    tap("dhammaBtn");
    tap("forge-bwl");
    readAlert("id_cant_forge_dhamma");
    EXPECT_TRUE(sees("Combine"));
    tap("s-1-ib");
    tap("s-2-ib");
    EXPECT_EQ(countOf("Dhamma_ink"), 2);
    tap("s-3-ib");
    look("combine");
    tap("combine-bwl");
    wait(1.5f);
    EXPECT_EQ(textOf("combine-bwl"), "Put in");
    tap("combine-bwl");
    EXPECT_EQ(countOf("Dhamma_page"), 0);
    tap("forge-bwl");
    wait(4);
    EXPECT_EQ(manual(0).curForge, 1);
    look("dhamma");
    for (const auto& [slot, status] : {std::pair{"s-1-ib", "Sweep"}, {"s-2-ib", "Fight"}, {"s-3-ib", "None"}})
        EXPECT_NE(textOf(slot).find(status), std::string::npos) << slot;
    tap("s-1-ib");
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    topWindow()->closeWindow();
    tap("close-btn");
    expectAgreementWithServer();
}

TEST_F(Manuals, ARefusalCostsNothingAndTheNextTapCounts) {
    enter([](Value& player) {
        reachTheSealsStage(player);
        player["materialMap"]["Dhamma_ink"] = 3;
        player["materialMap"]["Dhamma_paper"] = 2;
    });
    tap("dhammaBtn");
    const auto tapRefused = [this](const char* function, const char* button) {
        failOnServer(function, "1001:1");
        tap(button);
        wait(3);
    };
    tapRefused("dhammaUpgradeLevel", "up-level-bwl");
    EXPECT_EQ(manual(0).curLevel, 0);
    tap("up-level-bwl");
    wait(1);
    EXPECT_EQ(manual(0).curLevel, 1);

    tapRefused("dhammaEquipSlot", "s-1-ib");
    EXPECT_EQ(countOf("Dhamma_ink"), 3);
    tap("s-1-ib");
    EXPECT_EQ(countOf("Dhamma_ink"), 2);

    tap("s-3-ib");
    tapRefused("dhammaCombineMaterial", "combine-bwl");
    EXPECT_EQ(countOf("Dhamma_ink"), 2);
    tap("combine-bwl");
    wait(1.5f);
    EXPECT_EQ(textOf("combine-bwl"), "Put in");
    EXPECT_EQ(countOf("Dhamma_ink"), 0);
}

TEST_F(Manuals, TheTutorialRaisesTheFirst) {
    enterToLearn("dhamma1");
    for (const auto& [hint, button] :
         {std::pair{"enter", "dhammaBtn"}, {"level", "up-level-bwl"}, {"close", "close-btn"}}) {
        waitFor(textWith(localized(std::string("id_guide_dhamma_") + hint)));
        tap(button);
    }
    EXPECT_EQ(manual(0).curLevel, 1);
    EXPECT_FALSE(topWindow());
}

TEST_F(Manuals, OneOpensWithTheTeamsLevelAndALackingMaterialLeadsToItsStage) {
    enter([](Value& player) {
        reachTheSealsStage(player);
        player["DhammaManager"]["m_kinds"] = ValueList(6, ValueMap{{"curForge", 1}, {"curLevel", 70}});
        refreshManuals(player["DhammaManager"]);
    });
    tap("dhammaBtn");
    EXPECT_EQ(textOf("up-level-bwl"), "MAX");
    record().m_teamLevel = 65;
    GlobalObservableCenter::getInstance()->notifyCharacterLevelChanged();
    tap("d-6-ib");
    EXPECT_EQ(textOf("cur-icon-ib"), "Thunder+1");
    record().addMaterials("Dhamma_ink", 1);
    EXPECT_NE(textOf("s-1-ib").find("Put in"), std::string::npos);
    tap("s-2-ib");
    tap(beside("uiname-label", "touch-btn"));
    returnToTown();
    waitFor("up-level-bwl");

    playOffline();
    tap("s-1-ib");
    EXPECT_EQ(manual(0).curSlotEquipped[0], 1);
    EXPECT_EQ(countOf("Dhamma_ink"), 0);
    EXPECT_EQ(countCalls("dhammaEquipSlot"), 0);
}

}  // namespace
}  // namespace Orvanta
