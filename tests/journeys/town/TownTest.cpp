#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Battle.h"
#include "journeys/support/NewRecords.h"
#include "journeys/support/Town.h"
#include "record/StageRecordManager.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "server/pending/WaitingChanges.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/rules/EquipmentRules.h"
#include "town/hub/HubFigures.h"
#include "town/hub/PlayTimeCounter.h"
#include "town/navigation/TownNavigators.h"
#include "town/navigation/UnlockNoticeLayer.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {
namespace {

float cameraX() {
    return town().getWorld()->getRender()->getPositionX();
}

using Town = Journey;
using MainRoad = Journey;

TEST_F(Town, AWindowThatArrivesWhileThePlayerLeavesOpensInTheNextScene) {
    enterAs("veteran");
    TownNavigators::showTravelUI();
    makeTownHost();
    const ModuleUI* late = showWindow(ModuleUI::createDummy());
    wait(2);
    EXPECT_TRUE(late->isRunning());
}

TEST_F(MainRoad, LeadsFromTheSplashToTheTownAndALaterLoginStraightThere) {
    launch();
    waitForBattle();
    fightToTheEnd();
    logIn();
    waitForBattle();
    const int copper = GameRecord::getInstance()->m_saveCopper;
    fightToTheEnd();
    waitFor("Touch anywhere to go on");
    tapAt({568, 100});
    tap("toMainBtn");

    waitFor("Mapbox");
    EXPECT_FALSE(isShown("charBtn"));
    wait(0.7f);
    look("announced");
    waitFor("charBtn");
    const auto expectTheSameTown = [&] {
        EXPECT_EQ(numberOf("LabelNode1"), onServer()["copper"].asInt());
        EXPECT_GT(numberOf("LabelNode1"), copper);
        EXPECT_EQ(numberOf("levelNode"), onServer()["teamLevel"].asInt());
        EXPECT_TRUE(isShown("infoLabel"));
        EXPECT_TRUE(isShown("charBtn"));
        EXPECT_FALSE(isShown("bagBtn"));
        EXPECT_EQ(topWindow(), nullptr);
    };
    expectTheSameTown();

    logInAgain();
    EXPECT_FALSE(isShown("Mapbox"));
    expectTheSameTown();
}

TEST_F(Town, ScrollsByDragsAndTapsAndThePlayerFollows) {
    enterAs("veteran");
    dragWorld(300);
    EXPECT_EQ(cameraX(), 0);

    tapAt({868, 130});
    wait(3);
    EXPECT_EQ(cameraX(), -300);
    EXPECT_NEAR(town().getPlayer()->getPositionX(), 868, 20);

    // A drag that begins on a building doesn't enter it.
    drag("policyDoor", {-200, 0});
    wait(1);
    EXPECT_EQ(topWindow(), nullptr);
    EXPECT_NEAR(cameraX(), -500, 1);

    for (int drags = 0; drags < 4; ++drags) dragWorld(-700);
    EXPECT_NEAR(cameraX(), 1136 - town().getWorld()->getWorldLengtha(), 1);
    wait(8);
    look("far end");
}

TEST_F(Town, FoldsItsPanels) {
    enterAs("veteran");
    for (auto [button, right, bottom] : {std::tuple{"rightZoomBtn", false, true},
                                         {"buttomZoomBtn", false, false},
                                         {"allZoomBtn", true, true},
                                         {"allZoomBtn", false, false}}) {
        tap(button);
        wait(0.6f);
        EXPECT_EQ(isShown("mailBtn"), right) << button;
        EXPECT_EQ(isShown("bagBtn"), bottom) << button;
    }
}

TEST_F(Town, WhatIsLockedTellsHowItOpens) {
    enterAs("veteran", [](Value& player) {
        setBack(player, 2, 2);
        for (const char* function : {"2", "5", "15", "18"}) player["funcUnlockStatusMap"][function] = true;
    });
    look("locked");
    EXPECT_TRUE(isShown("policyTitle/lockSpr"));
    EXPECT_FALSE(isShown("petBtn"));
    EXPECT_EQ(textOf("lockedNode0"), "Lv 3+");
    for (auto [target, condition] : {std::pair{"policyDoor", "Clear stage 5"},
                                     {"talentBtn", "Reach level 3"},
                                     {"__yugao_btn", "Clear stage 3"}}) {
        tap(target);
        ASSERT_TRUE(topWindow<UnlockNoticeLayer>()) << target;
        EXPECT_TRUE(sees(condition));
        tapAt({568, 130});
        wait(0.5f);
    }
    EXPECT_TRUE(town().isWorldInputEnabled());

    logInWith([](Value& player) { player["teamLevel"] = 3; });
    EXPECT_FALSE(isShown("lockedNode0"));
    EXPECT_TRUE(isShown("lockedNode27"));
}

TEST_F(Town, AnnouncesABuildingAndTwoButtonsOnce) {
    enterAs("veteran", [](Value& player) {
        setBack(player, 2, 1);
        player["funcUnlockStatusMap"]["15"] = true;
    });
    EXPECT_FALSE(isShown("bagBtn"));
    waitFor("achBtn");
    EXPECT_FALSE(isShown("bagBtn"));
    waitFor("bagBtn");
    waitUntil([&] { return !isShown("Mapbox") && !isShown("gachaTitle/lockSpr"); });
    EXPECT_TRUE(isShown("policyTitle/lockSpr"));

    const auto expectThemOpenWithoutShow = [&] {
        EXPECT_FALSE(isShown("Mapbox"));
        EXPECT_FALSE(isShown("gachaTitle/lockSpr"));
        EXPECT_TRUE(isShown("achBtn") && isShown("bagBtn"));
    };
    goToMapAndBack();
    expectThemOpenWithoutShow();
    logInAgain();
    expectThemOpenWithoutShow();
}

TEST_F(Town, MailAndTravelCarryDotsThatHideDuringADrama) {
    enterAs("veteran");
    wait(1);
    EXPECT_TRUE(hasDot("mailBtn"));
    EXPECT_TRUE(hasDot("travelTitle"));
    EXPECT_FALSE(hasDot("friendBtn"));

    FileUtils::instance().writeFile("pause.txt", "worldGuide.guideWait() holdOn:1");
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama("pause.txt");
    wait(0.3f);
    EXPECT_FALSE(hasDot("mailBtn"));
    wait(2);
    EXPECT_TRUE(hasDot("mailBtn"));
}

TEST_F(Town, AnotherPlayersFigureOffersItsCard) {
    enterAs("veteran");
    int views = 0;
    hub_figures::addOnlinePlayer(*town().getWorld(), {"7", "Willow", "Hero", 9, "MASTER_1", {}}, 455,
                                 [&] { ++views; });
    EXPECT_TRUE(sees("Willow"));
    tapAt({455, 165});
    tap(localized("LC_VIEW"));
    EXPECT_EQ(views, 1);

    const Node& figure = *town().getWorld()->getNPCByName("Willow");
    waitUntil([&, x = figure.getPositionX()] { return std::abs(figure.getPositionX() - x) > 100; });
}

TEST_F(Town, NamesOfFiguresOnOneSpotStandAboveEachOther) {
    enterAs("veteran");
    waitForTown();
    town().getWorld()->forEachEntity([](EntityObject& figure) { figure.setPositionX(700); });
    wait(0.1f);
    look("crowd");
    std::vector<float> heights;
    for (const Node* name : Screen::findAll("infoLabel"))
        heights.push_back(name->getParent()->convertToWorldSpace(name->getPosition()).y);
    std::ranges::sort(heights);
    ASSERT_GT(heights.size(), 2u);
    for (std::size_t i = 1; i < heights.size(); ++i) EXPECT_GT(heights[i] - heights[i - 1], 12);
}

TEST_F(Town, CountsPlayTimeInEverySceneUntilAnotherPlayerComes) {
    changeNumber("switch_antiAddction", 1);
    changeNumber("antiAddiction_perCheckTime", 0);
    changeNumber("antiAddiction_perSetTime", 7);
    PublisherSdk::instance().isOfAge = false;
    enterAs("veteran");
    const int before = record().getTotalPlayTimeOneDay();
    tap("fightBtn");
    wait(12);
    EXPECT_NEAR(record().getTotalPlayTimeOneDay(), before + 12, 1);
    EXPECT_EQ(WaitingChanges::getInstance()->list().size(), 1u);
    const int played = record().getTotalPlayTimeOneDay();
    bringNewRecord();
    EXPECT_GE(record().getTotalPlayTimeOneDay(), played);
    skipDays(1);
    wait(2);
    EXPECT_LT(record().getTotalPlayTimeOneDay(), 4);

    changeNumber("switch_antiAddction", 0);
    changeAccount("other");
    EXPECT_EQ(record().getTotalPlayTimeOneDay(), 0);
}

TEST_F(Town, GrowthHasItsDotsOnlyWhileItCanGoOn) {
    enterAs("veteran", [](Value& player) { player["talent"]["points"] = 3; });
    for (const bool canGrow : {true, false}) {
        wait(2);
        for (const char* button : {"qianghuaBtn", "dhammaBtn", "talentBtn"})
            EXPECT_EQ(hasDot(button), canGrow) << button;
        logInWith([](Value& player) {
            player["copper"] = 0;
            player["materialMap"] = ValueMap();
            player["talent"]["points"] = 0;
            player["DhammaManager"]["m_kinds"] = ValueList(6, ValueMap{{"curForge", 1}, {"curLevel", 60}});
            refreshManuals(player["DhammaManager"]);
        });
    }
}

}  // namespace
}  // namespace Orvanta
