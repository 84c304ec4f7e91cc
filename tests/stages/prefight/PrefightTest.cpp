/*
 * Checks the windows between choosing a stage and fighting in it: drops, energy, team fights,
 * advice on power, and the pickers for aids, roles and items. Windows go onto the ModuleUI stack,
 * time runs until they can be tapped, and the tests then read the top of the stack, the records or
 * the last request sent. Lists such as drops, aids and table rows come from static functions and
 * need no window. Many tests change the tables before they open anything, because the windows and
 * lists are built from them.
 */
#include <gmock/gmock.h>

#include <regex>

#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/layout/LayoutLoader.h"
#include "features/shop/offers/notices/BuyTeamTicketLayer.h"
#include "modes/pve/raid/TeamFightUI.h"
#include "player/money/describeEnergy.h"
#include "stages/StagesTest.h"
#include "stages/prefight/ChooseAidExUI.h"
#include "stages/prefight/ForceFightUI.h"
#include "stages/prefight/PlayerTableView.h"
#include "stages/prefight/PrefightUI.h"
#include "stages/prefight/StageDrops.h"
#include "stages/prefight/StageInfoUI.h"
#include "stages/prefight/StageItemChooseListView.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "town/notices/MainSceneNoticeManager.h"

namespace Orvanta {

namespace {

using testing::ElementsAre;

class PrefightTest : public StagesTest {
protected:
    // Searches depth first, the root included, and gives the first match in child order, or null.
    // Most callers use the result unchecked, so the name has to exist in the layout.
    static Node* findIn(Node& root, const std::string& name) {
        if (root.getName() == name) return &root;
        for (Node* child : root.getChildren())
            if (Node* found = findIn(*child, name)) return found;
        return nullptr;
    }
    static ModuleUI* top() {
        // The pointer does not own the window; it is good only while something else, such as the
        // stack, holds the window.
        return ModuleUI::s_waitingStack.empty() ? nullptr : ModuleUI::s_waitingStack.back().get();
    }
    void tapLabelled(const char* name) {
        // The second lets the window finish opening before the tap. The search covers the top
        // window alone, so whatever lies above the wanted one has to be popped first.
        run(1);
        tapOn(findIn(*top(), name)->getChildByName("Button"));
    }
    static void knowAids(const std::vector<std::string>& ids) {
        // Cleared first, so that lists built from this table hold no aids but the ones named here.
        config().m_aidEntInfoMap.clear();
        for (const std::string& id : ids) config().m_aidEntInfoMap[id].Id = id;
    }
};

TEST_F(PrefightTest, DropsShowEachItemOnceAndFiveAtMost) {
    SimpleInfo stage;
    // Six different known items remain once "unknown" and the second Ore_1 are dropped. They are
    // listed by id and cut after five, so Wood_1 falls away.
    stage.winRewards1 = {"Wood_1@1", "unknown", "Ore_1@2", "Ore_1@5"};
    stage.winRewards3 = {"Tooth@1", "Gold_Coin@1", "Leather_1@1", "Ore_2@1"};
    stage.firstWinRewards2 = {"first_steel"};
    const auto items = [&](bool isFirstVisit) {
        std::vector<std::string> ids;
        for (const RewardDataInfo* reward : StageDrops::choose(stage, isFirstVisit))
            ids.push_back(reward->ItemId);
        return ids;
    };
    EXPECT_THAT(items(false), ElementsAre("Gold_Coin", "Leather_1", "Ore_1", "Ore_2", "Tooth"));
    // On a first visit the first-win rewards replace the usual ones instead of joining them;
    // "first_steel" leads to Ore_2.
    EXPECT_THAT(items(true), ElementsAre("Ore_2"));
}

TEST_F(PrefightTest, EnergyHasAColourAtBothEnds) {
    // Nine is red, 10 and 100 are both white, and only 101, above the maximum, is green.
    for (const auto& [energy, text] :
         {std::pair(9, "[fontColor=255#0#0]9[]/100"), std::pair(10, "[fontColor=255#255#255]10[]/100"),
          std::pair(100, "[fontColor=255#255#255]100[]/100"), std::pair(101, "[fontColor=0#255#0]101[]/100")})
        EXPECT_EQ(describeEnergy(energy, 100), text);
}

TEST_F(PrefightTest, TheKeptWindowShowsNothingOfTheStageBefore) {
    progress().unlockStage("stage5");
    progress().getStageRecodeInfoByStageId("stage5")->m_tasks[1].hasMission = true;
    PrefightUI* window = PrefightUI::create("stage5");
    auto* task = dynamic_cast<OrvantaRichLabel*>(findIn(*window, "task-1-node"));
    // Set by hand, so that a text left over from stage5 would show up after the window changes to
    // stage2.
    task->setString("Win within a minute");
    EXPECT_TRUE(findIn(*window, "drop3")->isVisible());

    EXPECT_EQ(PrefightUI::create("stage2"), window);
    EXPECT_EQ(task->getString(), "");
    EXPECT_FALSE(findIn(*window, "drop3")->isVisible());
    // The sum fixes the middle of the two drops at 350 without depending on the gap between them.
    EXPECT_EQ(findIn(*window, "drop1")->getPositionX() + findIn(*window, "drop2")->getPositionX(), 2 * 350)
        << "centred";

    // Holding the old window keeps its address taken; otherwise the new one could be created at
    // the same address and the comparison would prove nothing.
    const RefPtr<PrefightUI> former = window;
    GameRecord::clearAll();
    EXPECT_NE(PrefightUI::create("stage2"), former.get());
}

TEST_F(PrefightTest, ATeamFightNeedsItsStageATicketAndEnergy) {
    PrefightUI* window = PrefightUI::open("stage2", nullptr);
    // Made visible by hand, so the tap reaches the button and the conditions behind it decide.
    findIn(*window, "teamFightBtn")->setVisible(true);
    tapLabelled("teamFightBtn");
    run(3);
    // The first condition fails: the stage that team fights need has not been reached, so no
    // window opens.
    EXPECT_EQ(top(), window);

    progress().setMaxUnlockStageIdx(49);
    tapLabelled("teamFightBtn");
    EXPECT_TRUE(dynamic_cast<BuyTeamTicketLayer*>(top()));
    // The ticket offer has to go, since the next tap looks for its button in the top window.
    ModuleUI::popWindowAtOnce();
    run(1.5f);

    record().addMaterials("ChallengeTicket", 1);
    replies["stage/enter"] = "1001";
    tapLabelled("teamFightBtn");
    auto* team = dynamic_cast<TeamFightUI*>(top());
    ASSERT_TRUE(team);
    // Called directly in place of a tap in the team window; what counts is the request it sends.
    team->m_fightCallback();
    waitForReplies();
    EXPECT_THAT(sent.back().body, testing::HasSubstr(R"("isTeamFight":true)"));
}

TEST_F(PrefightTest, NoTicketIsSoldBeforeTheFreeTeamFightsAreKnown) {
    progress().setMaxUnlockStageIdx(49);
    // This reply carries no number of free fights, so the count is still unknown after the window
    // has asked for it.
    replies["getCurStageEnterTimes"] = "1001";
    PrefightUI* window = PrefightUI::open("stage2", nullptr);
    findIn(*window, "teamFightBtn")->setVisible(true);
    waitForReplies();
    while (top() != window) ModuleUI::popWindowAtOnce();

    // The tap asks once more. With one free fight the team window opens, although the player has
    // no ticket.
    replies["getCurStageEnterTimes"] = R"(1000{"freeTeamTimes": 1})";
    tapLabelled("teamFightBtn");
    waitForReplies();
    EXPECT_TRUE(dynamic_cast<TeamFightUI*>(top()));
}

TEST_F(PrefightTest, TheAdviceClosesOnlyAboveTheRecommendedPower) {
    const int power = record().getVisualBattlePoint(false);
    for (const int suggested : {power, power - 1}) {
        bool hasClosed = false;
        // A null window passed to the callback means the advice closed by itself; with equal power
        // the advice has to stay.
        showWindow(ForceFightUI::create(suggested, [&](ForceFightUI* ignored) { hasClosed = !ignored; }));
        run(1);
        EXPECT_EQ(hasClosed, suggested < power);
        EXPECT_EQ(top() == nullptr, hasClosed);
        // Removes the advice that the equal case leaves open, so the second pass starts with an
        // empty stack.
        ModuleUI::clearAllWindow();
    }
}

TEST_F(PrefightTest, TheReinforceDotGoesWithTheAdvice) {
    // A weapon at level 0 on character 1 gives the advice something to reinforce; the huge power
    // asked for below keeps the window open.
    record().m_equipDataMap[4].m_level = 0;
    record().m_characterDataMap[1].m_saveEquipInstanceIdMap[CharacterEquipType::Weapon] = 4;
    showWindow(ForceFightUI::create(1'000'000, nullptr));
    run(1);
    EXPECT_TRUE(MainSceneNoticeManager::getInstance()->getHasNotice("ForceFightbtn3"));
    ModuleUI::popWindow();
    run(1);
    EXPECT_FALSE(MainSceneNoticeManager::getInstance()->getHasNotice("ForceFightbtn3"));
}

TEST_F(PrefightTest, WhatComesLaterIsHiddenAtFirstWhateverTheLayoutShows) {
    const FileUtils& files = FileUtils::instance();
    files.createDirectory("UI/StageChoose");
    files.createDirectory("UI/Sweep");
    // The layouts lose their marks for hidden parts, so a part is invisible below only if the
    // window's own code hides it.
    for (const char* file :
         {"UI/StageChoose/stageChooseSweepLayer.csb", "UI/Sweep/FightSweepConfirmNode.csb"})
        files.writeFile(file, std::regex_replace(files.readFile(file), std::regex(R"( visible="0")"), ""));
    // Without this the loader could still use the layouts it read before the change; the call at
    // the end keeps the changed ones from later tests.
    layout_loader::clearCache();
    EXPECT_FALSE(findIn(*PrefightUI::create("stage2"), "teamFightInfoLabel")->isVisible());
    FightSweepConfirmUI* sweep = showWindow(FightSweepConfirmUI::create());
    for (const char* part : {"want-ib", "fight-bwl", "left-entertime-node"})
        EXPECT_FALSE(findIn(*sweep, part)->isVisible()) << part;
    layout_loader::clearCache();
}

TEST_F(PrefightTest, AidsAreListedOwnedFirstThenThoseInReach) {
    knowAids({"Aid1", "Aid2", "Aid3", "Aid4", "Aid5", "Aid6", "aid7", "aid8", "Boss9"});
    addAid("Aid2", 1);
    // Aid3 belongs to character 1 and is not offered. Of the ids not owned, aid7 and Boss9 are
    // left out, while the owned aid8 is listed in spite of its spelling.
    addAid("Aid3", 2, 1);
    addAid("aid8", 3);
    // Both need 10 fragments. Aid5 with 11 moves ahead of the other aids not owned, but Aid4 with
    // exactly 10 keeps its place among them.
    for (const auto& [id, held] : {std::pair("Fragment_Aid4", 10), std::pair("Fragment_Aid5", 11)}) {
        FragmentDataInfo fragment;
        fragment.requiredCount = 10;
        config().addFragmentInfo(id, fragment);
        config().m_itemInfoMap[id].Type = ItemType::Fragment;
        record().firstAttr_ownFragmentMap[id] = held;
    }
    std::vector<std::string> ids;
    for (const EntBagData& entry : ChooseAidExUI::listAids()) ids.push_back(entry.m_infoId);
    EXPECT_THAT(ids, ElementsAre("aid8", "Aid2", "Aid5", "Aid1", "Aid4", "Aid6"));
}

TEST_F(PrefightTest, AnAidMovesBetweenSlotsAndKeepsItsMark) {
    knowAids({"Aid1", "Aid2"});
    addAid("Aid2", 20);
    addAid("Aid1", 10);
    ChooseAidExUI* chooser = showWindow(ChooseAidExUI::create());
    // Entry 0 is aid 20 and entry 1 is aid 10. Aid 20 goes into slot 0, then moves to slot 1 and
    // leaves slot 0 empty for aid 10.
    for (const auto& [slot, entry] : {std::pair(0, 0), std::pair(1, 0), std::pair(0, 1)}) {
        chooser->chooseTab(slot);
        chooser->onRoleIconClicked(entry);
    }
    EXPECT_THAT(record().m_curAidId, ElementsAre(10, 20, -1));
    for (const EntBagData& entry : chooser->getEntries()) EXPECT_EQ(entry.m_state, EntBagData::State::Used);

    // Slot 0 is still chosen, so aid 20 moves back there and pushes out aid 10, whose entry must
    // lose its mark.
    chooser->onRoleIconClicked(0);
    EXPECT_THAT(record().m_curAidId, ElementsAre(20, -1, -1));
    EXPECT_EQ(chooser->getEntries()[1].m_state, EntBagData::State::Available);
}

TEST_F(PrefightTest, ALockedAidSlotExplainsItselfAfterTheTutorial) {
    config().m_commonFormulaParam.addParamByKey("aidLockLevel2", 1);
    config().m_commonFormulaParam.addParamByKey("aidLockLevel3", 3);
    // Slots count from 0 but the keys from 1. The configured 1 is raised to 2, while the 3 is used
    // as it stands.
    EXPECT_EQ(AidSlot::lockLevelOf(1), 2);
    EXPECT_EQ(AidSlot::lockLevelOf(2), 3);
    ChooseAidExUI* chooser = showWindow(ChooseAidExUI::create());
    for (const bool isTutorialDone : {false, true}) {
        if (isTutorialDone) record().setGuideStatus("guide_completed", true);
        run(1);
        tapOn(findIn(*findIn(*chooser, "a3-node"), "btn"));
        // Until the tutorial is done, a tap on the locked third slot opens nothing; afterwards
        // another window comes on top.
        EXPECT_EQ(top() != chooser, isTutorialDone);
    }
}

TEST_F(PrefightTest, TablesListWhatMayComeAlong) {
    const auto idsOf = [](const PlayerTableView::Cells& cells) {
        std::vector<int> ids;
        for (const CellItemDataInfo& cell : cells) ids.push_back(cell.equipInstanceId);
        return ids;
    };
    EXPECT_THAT(idsOf(PlayerTableView::listRoles({})), ElementsAre(1, 2, 3));
    // Both ASSA_1 characters pass with 1 as the second value; with 2 and no job given, nobody is
    // left.
    EXPECT_THAT(idsOf(PlayerTableView::listRoles({JobType::Assa, 1})), ElementsAre(1, 3));
    EXPECT_TRUE(PlayerTableView::listRoles({std::nullopt, 2}).empty());

    knowAids({"Aid1"});
    // The free aid and the one with character 2 are offered. The leader's own aid is not, nor is
    // one whose owner, 99, does not exist.
    for (const auto& [instanceId, owner] :
         {std::pair(1, -1), std::pair(2, 1), std::pair(3, 2), std::pair(4, 99)})
        addAid("Aid1", instanceId, owner);
    EXPECT_THAT(idsOf(PlayerTableView::listAids()), ElementsAre(1, 3));

    // The sweep item does not get this subtype here and is missing from the list, though the
    // player holds nine.
    for (const char* id : {"Consumables_exp1", "Consumables_tea"})
        config().getItemDataByName(id)->SubType = "SP";
    record().firstAttr_ownItemMap = {
        {"Consumables_exp1", 4}, {"Consumables_sweep", 9}, {"Consumables_tea", 2}};
    const PlayerTableView::Cells items = PlayerTableView::listItems();
    EXPECT_THAT(items, ElementsAre(testing::Field(&CellItemDataInfo::count, 2),
                                   testing::Field(&CellItemDataInfo::count, 4)));
}

TEST_F(PrefightTest, TheRolePickerClosesBesideItsPanelAndConfirmsByItsButton) {
    int confirms = 0;
    const auto open = [&] {
        showWindow(StageRoleChooseListView::create(StageType::Normal, 1, RoleType::Character, nullptr,
                                                   UITypeName::None))
            ->m_confirmCallback = [&] { ++confirms; };
        run(1);
    };
    open();
    // This point lies on the panel and leaves the picker open; the next one lies beside it and
    // closes it.
    tap(290, 590);
    EXPECT_TRUE(top());
    tap(900, 300);
    EXPECT_FALSE(top());

    open();
    tapLabelled("returnBtn");
    EXPECT_FALSE(top());
    // One confirmation after two closings shows that the tap beside the panel did not confirm.
    EXPECT_EQ(confirms, 1);
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_5"));
}

TEST_F(PrefightTest, TakingTheItemOffLeavesThePickerOpen) {
    std::vector<ItemBoxTouchEventType> events;
    showWindow(StageItemChooseListView::create(
        -1, [&](ItemBoxWithText*, ItemBoxTouchEventType event) { events.push_back(event); }));
    tapLabelled("unequip");
    EXPECT_THAT(events, ElementsAre(ItemBoxTouchEventType::unequip));
    // This tap also depends on the picker still being open, as the button is looked up in the top
    // window.
    tapLabelled("okBtn");
    EXPECT_FALSE(top());
}

}  // namespace

}  // namespace Orvanta
