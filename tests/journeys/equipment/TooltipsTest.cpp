/*
 * Opens item tooltips, reward previews and set announcements, then checks what the player can read
 * and what a tap or the escape key takes away again. Words on the screen serve as the sign that a
 * window is there, while topWindow() and the waiting stack tell whether another one was left
 * behind or closed by mistake. Some tests go through an item box or a button, others call the
 * windows' own entry points directly. The waits matter, because the checks judge what is shown at
 * that very moment.
 */
#include "config/ConfigDataManager.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/equipment/tooltips/EquipSetActiveEffectUI.h"
#include "features/equipment/tooltips/EquipSetChecker.h"
#include "features/equipment/tooltips/IconTooltipUI.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "journeys/equipment/EquipmentJourney.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {
namespace {

using Tooltips = EquipmentJourney;

TEST_F(Tooltips, EachKindHasItsOwnAndStaysOnTheScreenUntilTheNextTap) {
    enter();
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    // The box stands low and to the right, 236 units from the 1136 that the checks below take as
    // the edge, so a wide tooltip beside it could run off the screen.
    box->setPosition(900, 110);
    Director::instance().runningScene()->addChild(box);
    box->setAllGlobalZOrder(1200);
    for (const auto& [id, words, ground] : {std::tuple{"Ore_3", "The forge asks", "bg-sprite"},
                                            {"Fragment_HERCULE_1", "Owned: 10/", "bg-sprite"},
                                            {"Fragment_Sword_2", "Fits: Swordsman", "bg-sprite"},
                                            {"Dagger_storm", "4 pieces", "bg-image"}}) {
        showItemInBox(*box, id, 1);
        tap(box);
        wait(0.5f);
        EXPECT_TRUE(sees(words)) << id;
        const Node& back = find(ground);
        // The corners are turned into world coordinates: the lower right one may reach 1136 at
        // most, the lower left one may not sink below 0.
        EXPECT_LE(back.convertToWorldSpace({back.getContentSize().width, 0}).x, 1136) << id;
        EXPECT_GE(back.convertToWorldSpace({0, 0}).y, 0) << id;
        look(id);
        tapAt({100, 300});
        wait(0.5f);
        EXPECT_FALSE(sees(words)) << id;
        // The window itself has to go, not just its words, or the next round would start with it
        // still open.
        EXPECT_FALSE(topWindow()) << id;
    }
}

TEST_F(Tooltips, APreviewShowsUpToThreeKnownRewards) {
    enter();
    // Four rewards go in, one more than a preview may list, so the last has to be left out.
    OverlapRewardsUI::showRewards({"Ore_3:12", "Bone_3:1", "Wood_3:2", "Leather_3:2"});
    wait(0.5f);
    look("preview");
    EXPECT_TRUE(sees("Blue steel x12"));
    EXPECT_FALSE(sees("Bear hide"));
    tapAt({100, 300});
    OverlapRewardsUI::showRewards({"Ore_3:1", "Bone_3:1"});
    // Follows the first preview without a wait and must replace it: one entry on the waiting stack
    // and none of the earlier rewards. The id without an item has to be passed over.
    OverlapRewardsUI::showRewards({"Wood_3:1", "Unknown:1"});
    wait(0.5f);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_FALSE(sees("Tiger bone"));
}

TEST_F(Tooltips, MakeRoomForTheNextWindow) {
    enter();
    tap("addBtn1");
    // Taken while nothing covers the window of addBtn1, as the measure for both comparisons below.
    const float moneyOrder = find("LabelNode1").getGlobalZOrder();
    const auto showIcon = [] {
        IconTooltipUI::getInstance()->setInfo(ConfigDataManager::getInstance()->getItemDataByName("Ore_3"),
                                              false);
        IconTooltipUI::getInstance()->showTip({300, 400});
    };
    for (const auto& [words, open] : std::vector<std::pair<const char*, std::function<void()>>>{
             {"Blue steel", [] { OverlapRewardsUI::showRewards({"Ore_3:12"}); }},
             {"Storm",
              [] {
                  EquipInfoTooltipUI::showTip({400, 500}, kStormSuit, "");
              }},
             {"The forge asks", showIcon}}) {
        wait(1);
        open();
        wait(0.5f);
        EXPECT_TRUE(sees(words));
        // One press has to do two things: take the tooltip away and bring up the question about
        // leaving the game.
        pressKey(KeyCode::escape);
        wait(1);
        look(words);
        EXPECT_TRUE(sees("leave the game"));
        EXPECT_FALSE(sees(words));
        EXPECT_LT(find("LabelNode1").getGlobalZOrder(), moneyOrder) << "the window below is covered";
        tap("Cancel");
        wait(0.5f);
        // Just the window of addBtn1 may remain. A tooltip forgotten on the stack would make this
        // 2.
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
        EXPECT_EQ(find("LabelNode1").getGlobalZOrder(), moneyOrder);
    }
}

TEST_F(Tooltips, APreviewClosesAlsoWhenAWindowHasOpenedBehindIt) {
    enter();
    OverlapRewardsUI::showRewards({"Ore_3:12"});
    // The preview is up already when this window opens. The tap must close the preview and spare
    // the later window.
    const ModuleUI* late = showWindow(ModuleUI::createDummy());
    wait(1);
    tapAt({100, 300});
    EXPECT_FALSE(sees("Blue steel"));
    EXPECT_EQ(topWindow(), late);
}

TEST_F(Tooltips, APiecesTooltipClosesAlsoWhenAWindowHasOpenedBehindIt) {
    enter();
    EquipInfoTooltipUI::showTip({400, 500}, kStormSuit, "");
    showWindow(ModuleUI::createDummy());
    wait(1);
    tapAt({100, 300});
    // The button stands for the tooltip here, since the dummy window is open as well.
    EXPECT_FALSE(isShown("forege-btn"));
}

TEST_F(Tooltips, TheSecondPieceOfASetIsAnnounced) {
    enter();
    CharacterData& leader = *record().getCurRoleData(StageType::Normal, 0);
    EquipSetChecker checker;
    checker.resetRole(leader.m_saveInstanceId);
    leader.changeSaveEquipData(CharacterEquipType::Weapon, kStormDagger);
    checker.onChangeEquip(true);
    EXPECT_FALSE(topWindow());
    leader.changeSaveEquipData(CharacterEquipType::Body, kStormSuit);
    // Changing a piece opens nothing by itself, even when it completes a pair. The window waits
    // for showEffectIfNeed.
    checker.onChangeEquip(false);
    EXPECT_FALSE(topWindow());
    checker.showEffectIfNeed();
    EXPECT_EQ(textOf("name-label"), "Storm set 2/4");
    wait(0.5f);
    look("setWindow");
    tap("3-ib");
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    EXPECT_TRUE(sees("The tavern"));
    // Three windows now lie on each other: the set, the link and the piece. Each has to close
    // alone, which is why the link window is asserted again after the tap.
    tap("icon-ib");
    EXPECT_TRUE(topWindow<EquipInfoTooltipUI>());
    wait(1);
    tapAt({100, 300});
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    topWindow()->closeWindow();
    wait(0.5f);
    tapAt({100, 300});
    // The first call has used up the announcement. Without another change of equipment a second
    // call must stay silent.
    checker.showEffectIfNeed();
    EXPECT_FALSE(topWindow());
}

TEST_F(Tooltips, AnEntityKeepsNothingOfTheFragmentBefore) {
    enter();
    IconTooltipUI& tooltip = *IconTooltipUI::getInstance();
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    tooltip.setInfo(tables.getItemDataByName("Fragment_HERCULE_1"), false);
    // Both calls go to the one shared tooltip with no showing in between, so a text of the
    // fragment that is not cleared here, such as the owned count, would appear beside the
    // entity's.
    tooltip.setCharEntInfo(tables.getCharacterEntInfoById("ASSA_1"));
    tooltip.showTip({300, 400});
    EXPECT_TRUE(sees("She grew up on the roofs"));
    EXPECT_FALSE(sees("Owned"));
    look("entityTip");
}

}  // namespace
}  // namespace Orvanta
