/*
 * Opens popups directly, without the way a player takes to them, and checks their contents and how
 * they close. Data that a window reads is put in place before it opens: help text in the file
 * cache, rank rewards in the configuration, a mail function in the Java bridge. Most checks of
 * closing rest on an empty window stack, so a case that opens several windows has to close each
 * before the next.
 */
#include "config/ConfigDataManager.h"
#include "engine/platform/JavaBridge.h"
#include "engine/ui/ListView.h"
#include "journeys/support/Town.h"
#include "server/downloads/OnlineFileCache.h"
#include "town/navigation/RateLogicUI.h"
#include "town/windows/HelpDetailLayer.h"
#include "town/windows/PolicyUnlockHint.h"
#include "town/windows/RewardTablePopups.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

class SharedWindows : public Journey {
protected:
    void SetUp() override {
        // The base prepares the journey first; entering the game builds on it.
        Journey::SetUp();
        enterAs("veteran");
    }
};

TEST_F(SharedWindows, ALongHelpTextScrollsAndATapBesideItCloses) {
    std::string text;
    for (int line = 1; line <= 30; ++line) text += "Rule " + std::to_string(line) + ": play fair.\n";
    OnlineFileCache::getInstance()->appendFileData("data/rules.txt", text);
    HelpDetailLayer::presentByFile("data/rules.txt");
    wait(0.5f);
    look("help");
    drag("content-scrollview", {0, 120});
    // A tap on the text must not close the window, as the next line still looks for its scroll
    // view.
    tap("content-scrollview");
    EXPECT_GT(find<ScrollView>("content-scrollview").getPercentVertical(), 0);
    tapAt({100, 300});
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(SharedWindows, RankRewardsFillTheirSlots) {
    std::string ranks =
        R"([{"MinRank": 0, "MaxRank": 0, "Reward": "Gold_Coin:1"}, {"MinRank": 1, "MaxRank": 1, "Reward":
        "Gold_Coin:11,Unknown:1,Copper_Coin:22,Consumables_sweep:3,Gold_Coin:44,Gold_Coin:55"})";
    // Adds ten ranges of seven ranks, from 4-10 to 67-73. With rank 1 that makes the 11 rows
    // expected below; the entry for rank 0 gets no row.
    for (int rank = 4; rank < 70; rank += 7)
        ranks += R"(, {"Reward": "Gold_Coin:5", "MinRank": )" + std::to_string(rank) + R"(, "MaxRank": )" +
                 std::to_string(rank + 6) + "}";
    put("data/activity/pvp_score_rank_rewards.json", ranks + "]");
    ConfigDataManager::getInstance()->loadPvpRankActivityRewardList();
    showPvpRankActivityRewardsUI();
    wait(0.5f);
    look("ranks");
    const ListView& list = find<ListView>("cotent-listview");
    EXPECT_EQ(list.getItemCount(), 11);
    // Row 0 belongs to rank 1. Of its Gold_Coin amounts 11, 44 and 55 the first is shown, and the
    // Unknown item does not disturb the slots for copper and the x3 item.
    EXPECT_EQ(textOf(list.getItem(0)->getChildByName("2-label")), "11");
    EXPECT_EQ(textOf(list.getItem(0)->getChildByName("1-label")), "22");
    EXPECT_TRUE(textOf(list.getItem(0)->getChildByName("3-label")).ends_with("x3"));
    EXPECT_TRUE(sees("Rank 4-10"));
    // The range 4-10 has a single reward, so its second slot stays hidden.
    EXPECT_FALSE(list.getItem(1)->getChildByName("2-ib")->isVisible());
    EXPECT_TRUE(isShown("drop-tip-label"));
    scrollTo("Rank 67-73");
    // The hint that there is more below goes away at the end of the list, and the drag must not
    // count as a tap that closes.
    drag("cotent-listview", {0, 100});
    EXPECT_FALSE(isShown("drop-tip-label"));
    EXPECT_TRUE(topWindow());
    tapAt({568, 300});
    EXPECT_EQ(topWindow(), nullptr);

    const std::function<ModuleUI*()> others[] = {showPvpRoleUI, showTimeLimitGachaCharRewardsUI,
                                                 [] { return showImageUI("UI/MainScene/fight.png"); }};
    for (const auto& show : others) {
        // Stops here if no window was made, since the tap and the empty stack would then prove
        // nothing.
        ASSERT_TRUE(show());
        wait(0.5f);
        look("popup");
        tapAt({30, 300});
        EXPECT_EQ(topWindow(), nullptr);
    }
}

TEST_F(SharedWindows, AChartWithoutMissionShowsOnlyItself) {
    showPolicyUnlockHintUI(ConfigDataManager::getInstance()->getPolicyInfoByName("Policy7"));
    wait(0.5f);
    look("chart");
    EXPECT_EQ(textOf("name-label"), "The crane's wing");
    // A tap beside the chart must leave it open, or the next line would find no ok-btn.
    tapAt({30, 300});
    tap("ok-btn");
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(SharedWindows, SourceRowsTellOfTheirTap) {
    ModuleUI* window = showWindow(ModuleUI::createDummy());
    int taps = 0;
    float y = 180;
    for (const auto create :
         {createReverseForgeListItem, createReverseEntHandbookListItem, createReverseZBGListItem}) {
        Widget* row = create([&](Ref*) { ++taps; });
        // The sum grows before it is used, so the rows stand at 270, 360 and 450 and do not share
        // a position.
        row->setPosition(568, y += 90);
        window->addChild(row);
        // Raised so that the row lies in front of the window and its button receives the tap.
        row->setAllGlobalZOrder(1000);
        tap(row->getChildByName("touch-btn"));
    }
    EXPECT_EQ(taps, 3);
}

TEST_F(SharedWindows, TheRatePromptCanBePutOffOrAnsweredByMail) {
    showWindow(RateLogicUI::create());
    wait(0.5f);
    look("rate");
    tap("nextBtn");
    EXPECT_EQ(record().getRateGapCount(), 1);

    std::string recipient;
    const std::string text = "Ljava/lang/String;";
    // Takes the place of the Java method before the button is tapped. The signature names four
    // strings and no result; the second string is the recipient.
    JavaBridge::instance().setFunction("org/quarrytop/cpp/GameHelper", "sendMail",
                                       "(" + text + text + text + text + ")V",
                                       [&](const JavaArguments& arguments) {
                                           recipient = std::get<std::string>(arguments[1]);
                                           return JavaResult();
                                       });
    showWindow(RateLogicUI::create());
    tap("feedbackBtn");
    EXPECT_EQ(topWindow(), nullptr);
    EXPECT_EQ(recipient, "feedback@example.com");
}

}  // namespace
}  // namespace Orvanta
