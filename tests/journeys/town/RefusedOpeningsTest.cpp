/*
 * Refuses server requests with "1001", or puts an unreadable layout file in place, and then checks
 * that the player still gets back to the town. openInVain refuses, opens, waits for the message
 * and hands over to expectAWayHome, which taps exits picked by isWayOut until isHome holds. The
 * cases walk through their openings in one session, so each opening starts from the town the last
 * one returned to.
 */
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutDocument.h"
#include "engine/ui/Widget.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"

namespace Orvanta {
namespace {

class RefusedOpenings : public Journey {
protected:
    // A window on top, an open request or a pending scene change each mean that the player has not
    // arrived yet, even if the town already runs.
    static bool isHome() {
        const MainTownScene* host = MainTownScene::getHost();
        return host && host->isRunning() && !topWindow() && !isWaiting() &&
               !director().isSceneChangePending() && director().events().areTouchesEnabled();
    }

    static bool isWayOut(Node& node) {
        const auto* widget = dynamic_cast<const Widget*>(&node);
        if (!widget || !widget->isTouchEnabled() || !Screen::isInSight(node)) return false;
        std::string name = node.getName();
        return strTolower(name).find("close") != std::string::npos || name == "returnbtn";
    }

    // By what is in front: the answer to an alert, or a button that closes.
    void expectAWayHome() {
        // Home is checked before each tap, so nine taps at most can lead there; a tenth ends in
        // giveUp. A round that finds no exit just waits another second, which gives a late window
        // time to appear.
        constexpr int kMostTaps = 10;
        for (int taps = 0; taps < kMostTaps; ++taps) {
            wait(1);
            if (isHome()) return;
            const auto ways = Screen::findAll({"a way out", isWayOut, Place::current()});
            Node* way = ways.empty() ? nullptr : ways.back();
            // An answer to an alert outranks a close button, and "Give up" outranks "Confirm" when
            // both show, because the later match overwrites way.
            for (const char* answer : {"Confirm", "Give up"})
                if (Node* button = Screen::find(answer)) way = button;
            if (way) tapAt(Screen::middleOf(*way));
        }
        giveUp("There is no way out", Place::current());
    }

    void openInVain(const std::string& name, const std::function<void()>& open) {
        SCOPED_TRACE(name);
        // The refusal has to stand before open runs, or the first reply could arrive and fill the
        // window.
        failOnServer("*", "1001");
        open();
        waitUntil([this] { return sees("didn't work") || sees("can't be reached"); });
        look(name);
        expectAWayHome();
        failOnServer("*", "");
    }
};

TEST_F(RefusedOpenings, WhatWaitsForAFirstReplyTellsOfItsRefusalAndCanBeLeft) {
    enterAs("veteran");
    waitForTown();
    for (const char* button : {"friendBtn", "soulBtn", "chongzhiBtn", "addBtn3"})
        openInVain(button, [&] { tap(button); });
    for (const char* building : {"gachaDoor", "shopDoor", "pveDoor", "pvpDoor", "gangDoor", "wulinDoor",
                                 "jinkuangDoor", "travelDoor"})
        openInVain(building, [&] { tapInWorld(building); });
    for (const std::string& tab : {PVE_BOSS_TAB, PVE_XUANSHANG_TAG})
        openInVain(tab, [&] { PveMainScene::jumpToThisScene(tab); });
}

TEST_F(RefusedOpenings, AHubThatShowsNothingYetOffersItsOtherTabs) {
    enterAs("veteran");
    waitForTown();
    failOnServer("genRandomStageName", "1001");
    PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
    waitFor(textWith("didn't work"));
    wait(1);
    look("empty");
    tap(PVE_TOWER_TAG);
    EXPECT_TRUE(isShown("towerPreFightV3"));
    tap(PVE_LILIAN_TAG);
    // The refused tab must not replace the tower page: the message appears while towerPreFightV3
    // stays on show.
    EXPECT_TRUE(isShown("towerPreFightV3") && sees("didn't work"));
    failOnServer("genRandomStageName", "");
    tap(PVE_LILIAN_TAG);
    EXPECT_FALSE(isShown("towerPreFightV3"));
    look("filled");
    tap("closeBtn");
    waitForTown();
}

TEST_F(RefusedOpenings, AWayOutWhoseTownCannotBeBuiltStaysOpen) {
    constexpr char kTown[] = "UI/MainScene/ZhuChengLayer.csb";
    enterAs("veteran");
    waitForTown();
    const FileUtils& files = FileUtils::instance();
    ASSERT_TRUE(files.createDirectory("UI/MainScene"));
    expectMissing(kTown);
    for (const auto& [building, exit] :
         {std::pair("pveDoor", "closeBtn"), std::pair("pvpDoor", "closeBtn"),
          std::pair("gachaDoor", "btnClose"), std::pair("travelDoor", "closeBtn"),
          std::pair("wulinDoor", "closeBtn")}) {
        SCOPED_TRACE(building);
        tapInWorld(building);
        waitFor(exit);
        wait(1);
        // With the town and the cached layouts dropped, the exit has to read kTown again and meets
        // "none". The first tap must therefore leave the exit on the screen, and the second, after
        // the file is gone, must reach the town.
        MainTownScene::releaseSelf();
        LayoutDocument::clearCache();
        ASSERT_TRUE(files.writeFile(kTown, "none"));
        tap(exit);
        files.removeFile(kTown);
        tap(exit);
        waitForTown();
    }
}

}  // namespace
}  // namespace Orvanta
