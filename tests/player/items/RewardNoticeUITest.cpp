/*
 * Opens the reward window with various rewards and checks its button, list and title and what it
 * leaves in the player's record. open creates a window, shows it and waits in shown for the
 * opening animation, so that touches find it in place; find and button then fetch its parts by
 * name. The close handler counts its calls and opens a dummy window, which lets a test see that
 * another window may open while this one closes.
 */
#include "player/items/RewardNoticeUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "record/GameRecord.h"
#include "record/storage/OnlineLocalStorage.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class RewardNoticeUITest : public WindowTest {
protected:
    void TearDown() override {
        WindowTest::TearDown();
        ConfigDataManager::deleteInstance();
        GameRecord::deleteInstance();
    }

    RewardNoticeUI* open(const std::vector<std::string>& rewards, bool grant = false) {
        const auto onClose = [this] {
            ++closings;
            // Opening a window from within the handler is the case under test: it must survive the
            // closing that is under way.
            ModuleUI::addModuleUI(ModuleUI::createDummy());
        };
        return shown(showWindow(RewardNoticeUI::create("For you", rewards, onClose, grant)));
    }
    RewardNoticeUI* shown(RewardNoticeUI* window) {
        run(kAnimation);
        return window;
    }
    template <class T>
    static T* find(RewardNoticeUI* window, const std::string& name) {
        // The named parts are looked up from the window's first child, so the window must have
        // one.
        return ChildBinder(window->getChildren().front()).g<T*>(name);
    }
    static ButtonWithLabel* button(RewardNoticeUI* window) {
        return find<ButtonWithLabel>(window, "rewardBoxBtn");
    }

    int closings = 0;
};

TEST_F(RewardNoticeUITest, ItsButtonClosesItAndTheNextWindowMayOpen) {
    RewardNoticeUI* window = open({"Gold_Coin:10", "Copper_Coin:5"});
    EXPECT_EQ(button(window)->getLabel()->getString(), localized("Ok"));
    EXPECT_EQ(find<ListView>(window, "listView")->getItemCount(), 2);
    GuideHelper parent;
    int steps = 0;
    parent.m_guideFinishCallback = [&] { ++steps; };
    // The window gets the address of a local, so it has to be closed before the test ends.
    window->m_parentGuideHelper = &parent;

    // A tap beside the button must not close the window.
    tap(5, 5);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    // The extra reference keeps the button alive after its window has gone. Both taps come before
    // the closing animation runs, and together they may count as one closing and one guide step.
    const RefPtr<Button> pressed = button(window)->getButton();
    tapOn(pressed);
    tapOn(pressed);
    run(kAnimation);
    EXPECT_EQ(closings, 1);
    EXPECT_EQ(steps, 1);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    // The one window left is the dummy from the close handler.
    EXPECT_FALSE(dynamic_cast<RewardNoticeUI*>(ModuleUI::s_waitingStack.back().get()));
}

TEST_F(RewardNoticeUITest, ManyRewardsScroll) {
    RewardNoticeUI* window =
        open({"Gold_Coin:1", "Gold_Coin:2", "Gold_Coin:3", "Gold_Coin:4", "Gold_Coin:5"});
    const auto* list = find<ListView>(window, "listView");
    EXPECT_EQ(list->getContentSize().width, 350);
    const Vec2 middle = list->convertToWorldSpace({175, 55});
    press(middle.x, middle.y);
    // Drags 100 points to the left in ten steps. The content has to follow by more than 50, which
    // leaves room for a part of the way that does not scroll.
    for (int x = 10; x <= 100; x += 10) move(middle.x - static_cast<float>(x), middle.y);
    release(middle.x - 100, middle.y);
    EXPECT_LT(list->getInnerPosition().x, -50);
}

TEST_F(RewardNoticeUITest, AGiftOfTheFirstChargeHasItsOwnTitle) {
    GiftInfo gift;
    gift.rewardIds = "Gold_Coin:10,Copper_Coin:5";
    ConfigDataManager::getInstance()->m_giftInfoMap["first"] = gift;
    // An unknown gift id gives null and opens no window, so callers must check the result before
    // they use it.
    EXPECT_EQ(showChargeRewardNotice("Gift", "unknown", nullptr, false), nullptr);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    RewardNoticeUI* window = shown(showChargeRewardNotice("Gift", "first", nullptr, false));
    EXPECT_EQ(find<ListView>(window, "listView")->getItemCount(), 2);
    EXPECT_EQ(find<Armature>(window, "titleArm")->getAnimation()->getCurrentMovementName(), "Shouchong");
    EXPECT_TRUE(find<Node>(window, "firstRewardNode")->isVisible());
    tapOn(button(window)->getButton());
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
}

TEST_F(RewardNoticeUITest, GrantedRewardsEnterTheRecord) {
    // Gold_Coin needs an entry with this type and subtype for the grant to reach m_saveGold. Two
    // rewards with the same id add up: 10 + 5 = 15.
    ItemDataInfo gold;
    gold.Type = ItemType::Currency;
    gold.SubType = "c1";
    ConfigDataManager::getInstance()->addItemData("Gold_Coin", gold);
    RewardNoticeUI* window = open({"Gold_Coin:10", "Gold_Coin:5"}, true);
    EXPECT_EQ(button(window)->getLabel()->getString(), localized("Get"));
    EXPECT_EQ(GameRecord::getInstance()->m_saveGold, 15);
    // This window is created but not shown; its label is set on creation. Although it grants, it
    // has the plain Ok.
    window = RewardNoticeUI::create(localized("FirstCharge Gift"), {}, nullptr, true);
    EXPECT_EQ(button(window)->getLabel()->getString(), localized("Ok"));
}

TEST_F(RewardNoticeUITest, ItSavesAlsoWhenItGrantsNothing) {
    OnlineLocalStorage& settings = *OnlineLocalStorage::getInstance();
    settings.LoadStorage("player");
    settings.SetValueT("seen", 1, false);
    open({"Gold_Coin:10"});
    // Loading again reads the stored state, so the 1 is still there only if opening the window has
    // saved it.
    settings.LoadStorage("player");
    EXPECT_EQ(settings.GetInt("seen", 0), 1);
    // The fixture's TearDown does not delete this singleton, so the test does.
    OnlineLocalStorage::deleteInstance();
}

}  // namespace
}  // namespace Orvanta
