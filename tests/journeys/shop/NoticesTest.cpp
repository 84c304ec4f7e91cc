#include "features/shop/offers/NoNoticeAgainLayer.h"
#include "features/shop/offers/NoNoticeAgainModel.h"
#include "features/shop/offers/notices/BuyTeamTicketLayer.h"
#include "features/shop/offers/notices/CommonSkipLayer.h"
#include "features/shop/offers/notices/GotoLevelUpHintLayer.h"
#include "features/shop/offers/notices/MtNotEnoughNoticeLayer.h"
#include "features/shop/offers/notices/NoCoinSkipLayer.h"
#include "features/shop/offers/notices/NoExpSkipLayer.h"
#include "features/shop/offers/notices/NoPetExpSkipLayer.h"
#include "features/shop/offers/notices/NoPetGemSkipLayer.h"
#include "features/shop/offers/notices/PetFeedSkipLayer.h"
#include "features/shop/offers/notices/VipLevUpSkipLayer.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/shop/ShopJourney.h"
#include "player/money/ExpShortage.h"

namespace Orvanta {

namespace {

class Notices : public ShopJourney {
protected:
    // The button closes the notice, and then the action runs once.
    template <class Notice>
    void expectAction(Notice* notice, std::function<void()> Notice::*action, const char* button) {
        int runs = 0;
        notice->*action = [&] {
            EXPECT_FALSE(topWindow());
            ++runs;
        };
        showWindow(notice);
        wait(1);
        look(button);
        tap(button);
        EXPECT_EQ(runs, 1) << button;
    }
};

TEST_F(Notices, RunTheActionsOfTheirOpeners) {
    enterWith();
    expectAction(NoExpSkipLayer::create(false), &NoExpSkipLayer::onSkipBuy, "skipBuyBtn");
    expectAction(NoExpSkipLayer::create(true), &NoExpSkipLayer::onSkipStage, "skipExpStageBtn");
    expectAction(PetFeedSkipLayer::create(), &PetFeedSkipLayer::onSkip, "skipFeedBtn");
    expectAction(VipLevUpSkipLayer::create(), &VipLevUpSkipLayer::onSkip, "skipBtn");
    expectAction(CommonSkipLayer::create(FuncSkipType::Stage), &CommonSkipLayer::onSkip, "skipBtn");
    expectAction(CommonSkipLayer::create(FuncSkipType::ArtifactGem), &CommonSkipLayer::onSkip, "skipBtn");
    expectAction(GotoLevelUpHintLayer::create(), &GotoLevelUpHintLayer::onStory, "juqinBtn");
    expectAction(GotoLevelUpHintLayer::create(), &GotoLevelUpHintLayer::onTrial, "lilianBtn");
    expectAction(GotoLevelUpHintLayer::create(), &GotoLevelUpHintLayer::onAdventure, "chuangdangBtn");
    expectAction(NoNoticeAgainLayer::create("key"), &NoNoticeAgainLayer::m_confirmCallback, "confirmBtn");

    showNoExpStorageAlertInSectionUI(70);
    wait(0.5f);
    look("level");
    EXPECT_TRUE(sees("Team level 60, needed: 70"));
}

TEST_F(Notices, SomeKnowTheirWayThemselves) {
    enterWith();
    showWindow(NoCoinSkipLayer::create());
    tap("skipBuyBtn");
    waitFor("gold60");
    tap("closeBtn");
    showWindow(MtNotEnoughNoticeLayer::create("test"));
    tap("skipShopBtn");
    waitFor("Treasure shop");
    tap("closeBtn");

    record().m_funcUnlockStatusMap.erase(FuncUIType::Tower);
    showWindow(MtNotEnoughNoticeLayer::create("test"));
    tap("skipTiantiBtn");
    EXPECT_TRUE(sees("The tower is not open"));
    wait(3);
    showWindow(NoPetGemSkipLayer::create());
    tap("closeBtn");
    showWindow(NoPetExpSkipLayer::create());
    tap("skipTiantiStageBtn");
    waitFor("Climb the tower");
}

TEST_F(Notices, AReminderCanBeTurnedOff) {
    enterWith();
    for (const bool isWanted : {false, true}) {
        showWindow(NoNoticeAgainLayer::create("key"));
        tap("no-notice-checkbox");
        tap("closeBtn");
        EXPECT_EQ(NoNoticeAgainModel::getInstance()->isNotice("key"), isWanted);
        EXPECT_TRUE(NoNoticeAgainModel::getInstance()->isNotice("other"));
    }
}

TEST_F(Notices, ARaidTicketCountsOnlyWhenTheServerSellsIt) {
    enterWith(R"({"gold": 40})");
    const int before = countOf("ChallengeTicket");
    int bought = 0;
    showWindow(BuyTeamTicketLayer::create())->onBought = [&] { ++bought; };
    tap("buyBtn");
    look("ticket");
    tap("buyBtn");
    dismissAlert();
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(numberOf("ownLabel"), before + 1);
    EXPECT_EQ(gold(), 10);
    expectAgreementWithServer();
}

}  // namespace

}  // namespace Orvanta
