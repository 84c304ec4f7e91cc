#include "app/Navigation.h"
#include "battle/world/drama/DramaManager.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/equipment/forge/CuihuoLayer.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "features/shop/offers/notices/MtNotEnoughNoticeLayer.h"
#include "journeys/equipment/EquipmentJourney.h"
#include "journeys/support/NewRecords.h"
#include "record/OwnedEntities.h"
#include "server/record/RecordWatch.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

class Forge : public EquipmentJourney {
protected:
    void open(const std::string& target = "forge_weapon_ui") {
        navigationFromMainTo(target, "test");
        waitFor("btnNote");
        wait(1);
    }

    void fill() {
        wait(1);
        tap("oneKeyPutBtn");
    }

    void quench() {
        wait(1);
        tap("forgeBtnNode/btn");
        tap("cuihuoBtn");
    }
};

TEST_F(Forge, FillsItsSlotsAndGivesEverythingBack) {
    enter([](Value& player) { player["statistics_forgeSuccessTimes"] = 1; });
    const auto stock = record().firstAttr_ownMaterialMap;
    tap("anvil");
    waitFor("btnNote");
    wait(1);
    tap("mtBox0");
    tapItem("Ore_3");
    EXPECT_EQ(countOf("Ore_3"), 11);
    fill();
    EXPECT_EQ(countOf("Ore_3"), 9);
    EXPECT_TRUE(sees("Fine 100%"));
    EXPECT_TRUE(sees("Ayla's daggers"));
    const int fullCost = numberOf("forgeBtnNode");
    look("forge");

    tap("forge_MASTER_1");
    EXPECT_EQ(countOf("Ore_3"), 12);
    tap("typeSelArm2");
    fill();
    EXPECT_TRUE(sees("Old Wen's helmet"));
    EXPECT_NEAR(numberOf("forgeBtnNode"), fullCost * 0.9, 1);
    touch("forge_MASTER_1");
    wait(1.2f);
    EXPECT_TRUE(sees("10% less"));
    lift();
    tap("forge_SWORD_1");
    tap("forge_Girl_by");
    ASSERT_TRUE(topWindow<CharRecruitInfoUI>());
    topWindow()->closeWindow();
    tap("btnClose");
    EXPECT_EQ(record().firstAttr_ownMaterialMap, stock);
}

TEST_F(Forge, AVipPaysLessAndASwipeBringsTheNextSmith) {
    enter([](Value& player) {
        player["statistics_forgeSuccessTimes"] = 1;
        player["vipLev"] = 5;
    });
    open();
    fill();
    EXPECT_EQ(numberOf("forgeBtnNode"), 16200);
    drag("typeSlide", {-130, 0});
    fill();
    EXPECT_TRUE(sees("Old Wen's staff"));
    quench();
    tap("ReturnBtn");
    tap("btnClose");
    expectAgreementWithServer();
}

TEST_F(Forge, ACarefulSmithMakesFinerThingsOfPlainMaterialsToo) {
    enter();
    askWithoutWindows();
    for (const auto& [smith, isCareful] : {std::pair{"forge_ASSA_1", false}, {"forge_SWORD_1", true}}) {
        int finer = 0;
        EXPECT_EQ(actAs("veteran",
                        [&](ServerCall& call) {
                            call.request = ValueMap{{"forgeEntId", smith}, {"equipType", 7}};
                            for (const char* kind : {"Leather_1", "Wood_1", "Bone_1"})
                                call.player()["materialMap"][kind] = 1000;
                            call.request["materialList"] = ValueList{"Leather_1", "Leather_1", "Leather_1",
                                                                     "Wood_1",    "Wood_1",    "Bone_1"};
                            for (int piece = 0; piece < 200; ++piece) {
                                ServerFunctions::find("startForge")(call);
                                finer += getRarityOfPiece(call.player()["forgeWaiting"]["equipData"]) >= 20;
                                eraseMember(call.player(), "forgeWaiting");
                            }
                        }),
                  "done");
        EXPECT_EQ(finer > 0, isCareful) << smith;
    }
}

TEST_F(Forge, ALackingKindGivesTheShortageNotice) {
    enter([](Value& player) { player["materialMap"]["Bone_3"] = 0; });
    open("forge_jewelry_ui");
    fill();
    EXPECT_TRUE(topWindow<MtNotEnoughNoticeLayer>());
}

TEST_F(Forge, ASecondQuickFillTakesNothingPlainer) {
    enter([](Value& player) {
        player["statistics_forgeSuccessTimes"] = 1;
        for (const auto& [material, owned] : {std::pair{"Ore_3", 3}, {"Ore_1", 3}, {"Bone_3", 1}})
            player["materialMap"][material] = owned;
    });
    open();
    fill();
    fill();
    EXPECT_TRUE(topWindow<EquipCreateLayer>());
    EXPECT_EQ(countOf("Ore_1"), 3);
    EXPECT_TRUE(sees("Fine 100%"));
}

TEST_F(Forge, ForgesThreePiecesAndWearsTheFirst) {
    enter();
    const int before = copper(), attack = power();
    const std::size_t pieces = record().m_equipDataMap.size();
    open();
    fill();
    EXPECT_TRUE(sees("Free"));
    quench();
    look("quench");
    tap("cuihuoBtn");
    waitFor("OneKeyEquipBtn");
    wait(0.5f);
    look("forgeResult");
    tapHastily("OneKeyEquipBtn");
    wait(1);
    EXPECT_EQ(copper(), before);
    EXPECT_GT(power(), attack);
    for (int again = 0; again < 2; ++again) {
        fill();
        quench();
        tap("ReturnBtn");
    }
    tap("btnClose");
    EXPECT_EQ(record().m_equipDataMap.size(), pieces + 3);
    EXPECT_LT(copper(), before);
    expectAgreementWithServer();
    EXPECT_EQ(record().statistics_forgeSuccessTimes, 3);
}

TEST_F(Forge, ThePieceIsWornByItsSmithWhateverNumberTheServerGivesHim) {
    enter();
    open();
    tap("forge_MASTER_1");
    fill();
    quench();
    tap("cuihuoBtn");
    waitFor("OneKeyEquipBtn");
    const int forged = record().m_equipDataMap.rbegin()->first;
    changeOnServer([](Value& player) { swapHeroes(player, 2, 3); });
    bringNewRecord();
    tapHastily("OneKeyEquipBtn");
    wait(1);
    EXPECT_EQ(findOwnedCharacter("MASTER_1")->m_saveEquipInstanceIdMap[CharacterEquipType::Weapon], forged);
    expectAgreementWithServer();
}

TEST_F(Forge, GoesOnAfterAnEarlyCloseAndRefusals) {
    enter();
    open();
    fill();
    quench();
    tap("CopperPayLayer/closeBtn");
    wait(2);
    EXPECT_EQ(countCalls("startForge"), 0);
    EXPECT_EQ(countOf("Ore_3"), 9);

    changeOnServer([](Value& player) { player["materialMap"]["Ore_3"] = 2; });
    quench();
    tap("Btn2");
    tap("CopperPayLayer/closeBtn");
    EXPECT_EQ(countOf("Ore_3"), 2);

    tap("typeSelArm2");
    fill();
    failOnServer("getForgeData", "1001");
    quench();
    waitUntil([this] { return countCalls("getForgeData") > 0; });
    failOnServer("getForgeData", "");
    logInAgain();
    const std::size_t pieces = record().m_equipDataMap.size();
    navigationFromMainTo("forge_clothes_ui", "test");
    tap("ReturnBtn");
    EXPECT_EQ(record().m_equipDataMap.size(), pieces + 1);
    EXPECT_EQ(countOf("Leather_3"), 9);
}

TEST_F(Forge, OnlyWorkThatHasBegunIsPaid) {
    enter([](Value& player) { player["statistics_forgeSuccessTimes"] = 1; });
    const int before = copper(), spent = record().statistics_totalCostCopper;
    open();
    fill();
    const int price = numberOf("forgeBtnNode");
    quench();
    tap("CopperPayLayer/closeBtn");
    wait(1);
    EXPECT_EQ(copper(), before);
    EXPECT_EQ(record().statistics_totalCostCopper, spent);
    quench();
    tap("cuihuoBtn");
    tap("ReturnBtn");
    EXPECT_EQ(copper(), before - price);
    expectAgreementWithServer();
}

TEST_F(Forge, WorkThatNeverBeganIsNoSuccess) {
    enter([](Value& player) { player["statistics_forgeSuccessTimes"] = 1; });
    const int before = copper();
    open();
    fill();
    failOnServer("startForge", "errorPage:1");
    quench();
    tap("cuihuoBtn");
    tap("Btn2");
    while (topWindow()) ModuleUI::popWindowAtOnce();
    wait(1);
    EXPECT_EQ(copper(), before);
    expectAgreementWithServer();
}

TEST_F(Forge, ARecordDuringTheQuenchLeavesTheSlotsAsTheyAre) {
    enter();
    open();
    fill();
    quench();
    bringNewRecord();
    tapHastily("cuihuoBtn");
    waitUntil([this] { return countCalls("getForgeData") > 0; });
    wait(0.1f);
    RecordWatch::getInstance()->noteOld();
    tap("ReturnBtn");
    EXPECT_EQ(countOf("Ore_3"), 9);
    EXPECT_EQ(record().statistics_forgeSuccessTimes, 1);
}

TEST_F(Forge, ShowsThePieceThoughANewRecordHasEndedItsQuench) {
    enter();
    open();
    fill();
    quench();
    tapHastily("cuihuoBtn");
    waitFor("quenchResult");
    bringNews();
    tap("ReturnBtn");
    tap("btnClose");
    EXPECT_FALSE(topWindow());
}

TEST_F(Forge, ShowsThePieceThoughThePhoneHasSleptWhileItWasMade) {
    enter();
    open();
    fill();
    quench();
    failOnServer("startForge", "cutOff:1");
    tapHastily("cuihuoBtn");
    waitUntil([this] { return countCalls("startForge") > 0; });
    skipTime(400);
    tap("ReturnBtn");
}

class LostForge : public Forge, public testing::WithParamInterface<const char*> {};

TEST_P(LostForge, ComesAllTheSameAndTheNextOneGoesOn) {
    enter([](Value& player) { player["statistics_forgeSuccessTimes"] = 1; });
    const std::size_t pieces = record().m_equipDataMap.size();
    open();
    fill();
    failOnServer(GetParam(), "cutOff:1");
    quench();
    tap("cuihuoBtn");
    wait(6);
    if (isShown("ReturnBtn")) tap("ReturnBtn");
    EXPECT_EQ(record().m_equipDataMap.size(), pieces + 1);
    fill();
    quench();
    tap("cuihuoBtn");
    tap("ReturnBtn");
    EXPECT_EQ(record().m_equipDataMap.size(), pieces + 2);
    expectAgreementWithServer();
}

INSTANTIATE_TEST_SUITE_P(Each, LostForge, testing::Values("startForge", "getForgeData"));

TEST_F(Forge, TheQuenchRunsOutAfterItsStop) {
    enter();
    for (const auto& [frames, expected] :
         {std::pair{1, 20}, {10, 38}, {20, 59}, {40, 99}, {41, 100}, {50, 100}}) {
        CuihuoLayer* quench = showWindow(CuihuoLayer::create());
        int heat = -1;
        quench->m_onFinish = [&heat](int reached) { heat = reached; };
        quench->onCuihuoBtnClicked();
        for (int frame = 0; frame < frames; ++frame) quench->update(0);
        quench->onCuihuoBtnClicked();
        waitUntil([&heat] { return heat >= 0; });
        EXPECT_EQ(heat, expected) << frames;
        ModuleUI::popWindowAtOnce();
    }
}

TEST_F(Forge, CopperThatTheServerMissesKeepsTheSlots) {
    enter([](Value& player) { player["statistics_forgeSuccessTimes"] = 1; });
    open();
    fill();
    changeOnServer([](Value& player) { player["copper"] = 5; });
    quench();
    waitFor("confirmBtn");
    topWindow()->closeWindow();
    tap("CopperPayLayer/closeBtn");
    EXPECT_EQ(copper(), 5);
    EXPECT_TRUE(sees("Fine 100%"));
    tap("btnClose");
    EXPECT_EQ(countOf("Ore_3"), 12);
}

TEST_F(Forge, MaterialsStayInTheirSlotsWhileThePhoneSleepsAndComeBackOnceWhenTheSceneChanges) {
    enter();
    open();
    fill();
    skipTime(400);
    wait(2);
    EXPECT_FALSE(sees("Fill every slot"));
    EXPECT_EQ(countOf("Ore_3"), 9);
    logOut();
    EXPECT_EQ(countOf("Ore_3"), 12);
}

TEST_F(Forge, OfflineItMakesThePieceItself) {
    enter();
    const std::size_t pieces = record().m_equipDataMap.size();
    open();
    fill();
    playOffline();
    quench();
    tap("ReturnBtn");
    EXPECT_EQ(record().m_equipDataMap.size(), pieces + 1);
    EXPECT_EQ(countOf("Ore_3"), 9);
    EXPECT_EQ(countCalls("startForge"), 0);
}

TEST_F(Forge, ATutorialHoldsTheHeatOnceForEachPlayer) {
    enterToLearn("reinforce");
    for (const CuihuoState end : {CuihuoState::GuidePause, CuihuoState::Finished, CuihuoState::GuidePause}) {
        waitUntil([] { return DramaManager::getGlobalDramaManager()->isPlayingGuideDrama(); });
        CuihuoLayer* quench = showWindow(CuihuoLayer::create());
        quench->onCuihuoBtnClicked();
        wait(3);
        EXPECT_EQ(quench->getState(), end);
        if (end == CuihuoState::Finished) logInAgain();
    }
}

}  // namespace
}  // namespace Orvanta
