#include "features/items/GiftUI.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/support/Town.h"
#include "stages/chapters/StageChoose.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {
namespace {

class OldMenu : public Journey {
protected:
    void openMenu() {
        MainSceneNew::jumpToThisSceneAndShowEquipUI();
        wait(0.2f);
    }
};

TEST_F(OldMenu, ABeginnerSeesFewButtonsAndTheForgeUnlock) {
    enterAs("veteran", [](Value& player) { setBack(player, 4, 5); });
    openMenu();
    for (const char* hidden : {"rankBtn", "achBtn", "gacBtn", "policyBtn", "giftAll"})
        EXPECT_FALSE(isShown(hidden)) << hidden;
    EXPECT_TRUE(isShown("forgeBtn/lockSpr"));
    waitUntil([&] { return !isShown("lockSpr"); });
    EXPECT_TRUE(record().getIsForgeUnlock());
    tap("forgeBtn");
    expectAndClose("EquipCreateLayer");
    EXPECT_FALSE(sees("Please wait"));

    tap("fightArm");
    waitUntil([] { return StageChoose::getInstance() && !MainSceneNew::s_self; });
}

TEST_F(OldMenu, AVeteranReachesItsWindowsAndGoesBackToTheTown) {
    enterAs("veteran", [](Value& player) { player["guideStatusMap"]["guide_win_10"] = true; });
    openMenu();
    expectAndClose("FirstChargeNoticeLayer");
    waitUntil([&] { return !isShown("lockSpr"); }, 20);
    look("menu");
    for (auto [button, window] : {std::pair{"signBtn", "SignInLayer"},
                                  {"achBtn", "AchievementUILayer"},
                                  {"actBtn", "ActivityUI"},
                                  {"mailBtn", "MailUILayer"},
                                  {"worldBossBtn", "PubBossPreUIV3"},
                                  {"rankBtn", "RankUI"},
                                  {"talentBtn", "TalentUI"},
                                  {"bagBtn", "BagLayer"}}) {
        SCOPED_TRACE(button);
        tap(button);
        expectAndClose(window);
    }
    ShopLayer::getInstance();
    tap("shopBtn");
    EXPECT_FALSE(sees("Please wait")) << "the shop is built";
    MainSceneNew::jumpToThisScene();
    waitForTown();
    EXPECT_TRUE(sees("Rowan"));

    for (auto [button, scene] : {std::pair{"towerBtn", "PveMainScene"}, {"arenaBtn", "PvpMainScene"}}) {
        openMenu();
        while (topWindow()) ModuleUI::popWindowAtOnce();
        tap(button);
        expectAndClose(scene);
    }

    openMenu();
    while (topWindow()) ModuleUI::popWindowAtOnce();
    tap("gacBtn");
    leaveGacha();
}

TEST_F(OldMenu, TheChatWorksAfterAHastyVisitToTheTown) {
    enterAs("veteran");
    goToMap();
    MainSceneNew::jumpToThisScene();
    waitForTown();
    openMenu();
    while (topWindow()) ModuleUI::popWindowAtOnce();
    tap("bg-btn");
    EXPECT_TRUE(isShown("send-bwl"));
}

TEST_F(OldMenu, UsedGiftsLeaveNoGap) {
    enterAs("veteran");
    record().setIsGetGift2(true);
    openMenu();
    MainSceneNew::s_self->getChildByName("MainScene")->getChildByName("giftAll")->setVisible(true);
    EXPECT_FALSE(isShown("gift1"));
    EXPECT_EQ(find("gift2").getPositionX(), 80);
    tap("giftBtn_0");
    topWindow<GiftUI>()->m_doneCallback();
    waitFor("ShopLayer");
}

}  // namespace
}  // namespace Orvanta
