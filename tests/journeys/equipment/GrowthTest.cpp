#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/growth/SmallBagUI.h"
#include "features/equipment/handbook/EquipSetHandbookUI.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/items/pack/ItemScrollView.h"
#include "journeys/equipment/EquipmentJourney.h"
#include "journeys/support/NewRecords.h"
#include "player/notices/GlobalObservableCenter.h"
#include "server/WebServers.h"
#include "server/pending/WaitingProgress.h"
#include "testing/server/GameServer.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

class EquipGrowth : public EquipmentJourney {
protected:
    void open(const std::string& tab = "") {
        tap("qianghuaBtn");
        waitFor("navEquipSetBtn");
        wait(1);
        if (!tab.empty()) tap("head-btns-node/" + tab);
    }

    void chooseRow(const std::string& itemId) {
        scrollTo(itemBox(itemId), "ListView_1");
        tapItem(itemId);
    }

    void pick(int index) {
        tap(find("bagNode/content").getChildren().at(find("bagNode/content").getChildrenCount() - 1 - index));
    }
};

struct GrowthWatch : IGlobalObserver {
    GrowthWatch() { GlobalObservableCenter::getInstance()->AddObserver(this); }
    ~GrowthWatch() override { GlobalObservableCenter::getInstance()->RemoveObserver(this); }
    void OBS_equipReinforeced(const EquipData* equip) override { levels.push_back(equip->m_strengtheningLv); }

    std::vector<int> levels;
};

TEST_F(EquipGrowth, StrengthensOnceAndThenToTheTop) {
    enter();
    const GrowthWatch watch;
    const int before = copper(), attack = power(), spent = record().statistics_totalCostCopper;
    open();
    look("reinforce");
    EXPECT_TRUE(hasNotice("ee_tab_0"));
    failOnServer("strengtheningEquip", "1001:1");
    tap("up-bwl");
    EXPECT_EQ(piece(kWornDagger).m_strengtheningLv, 0);
    wait(3);
    tap("up-bwl");
    EXPECT_EQ(copper(), before - 100);
    EXPECT_EQ(power(), attack + 3);
    tap("auto-up-bwl");
    EXPECT_EQ(piece(kWornDagger).m_strengtheningLv, 10);
    EXPECT_EQ(watch.levels, (std::vector{1, 10}));
    EXPECT_EQ(textOf("up-bwl"), "Max");
    EXPECT_FALSE(hasNotice("ee_tab_0"));
    tap("closeBtn");
    expectAgreementWithServer();
    EXPECT_EQ(record().statistics_totalCostCopper - spent, before - copper());

    changeAccount("other");
    EXPECT_EQ(EquipFuncLayer::getInstance()->getCurEquip(), nullptr);
}

// The player is quicker than the record that alone tells the price.
TEST_F(EquipGrowth, PricesThatNoAnswerTellsCountOnce) {
    server().speakLeanly();
    enter();
    const int before = copper(), spent = record().statistics_totalCostCopper;
    open();
    setLatency([] { return 3; });
    tap("auto-up-bwl");
    waitUntil([] { return piece(kWornDagger).m_strengtheningLv > 0; });
    chooseRow("Dagger_storm");
    tap("auto-up-bwl");
    waitUntil([] { return piece(kStormDagger).m_strengtheningLv > 0; });
    tap("closeBtn");
    tap("dhammaBtn");
    tap("auto-btn");
    waitUntil([] { return DhammaManager::getInstance()->m_kinds[0].curLevel > 0; });
    wait(20);
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
    EXPECT_EQ(record().statistics_totalCostCopper - spent, before - copper());
}

TEST_F(EquipGrowth, CountsForItsAchievementsThoughTheAnswerIsLost) {
    enter([](Value& player) { player["statistics_reinforceTimes"] = 4; });
    open();
    server().setSilence(2);
    int times = 4;
    for (const auto& [function, button] :
         {std::pair{"strengtheningEquip", "up-bwl"}, {"autoStrengtheningEquip", "auto-up-bwl"}}) {
        SCOPED_TRACE(function);
        const int before = piece(kWornDagger).m_strengtheningLv;
        failOnServer(function, "silent:1");
        tap(button);
        waitUntil([&] { return piece(kWornDagger).m_strengtheningLv > before; });
        wait(1);
        times += piece(kWornDagger).m_strengtheningLv - before;
        EXPECT_EQ(record().statistics_reinforceTimes, times);
        EXPECT_EQ(countCalls(function), 1);
        if (isShown("Confirm")) tap("Confirm");
    }
    logInAgain();
    EXPECT_EQ(record().statistics_reinforceTimes, times);
}

TEST_F(EquipGrowth, ThePriceOnTheButtonIsTakenThoughAnAnswerWasLost) {
    enter();
    open();
    server().setSilence(2);
    failOnServer("strengtheningEquip", "silent:1");
    tap("up-bwl");
    waitUntil([] { return piece(kWornDagger).m_strengtheningLv == 1; });
    wait(1);
    const int before = copper(), price = numberOf("up-bwl");
    tap("up-bwl");
    EXPECT_EQ(copper(), before - price);
}

TEST_F(EquipGrowth, ANewRecordMovesNoPiece) {
    enter();
    open();
    chooseRow("Dagger_night");
    tap("auto-up-bwl");
    const auto listPieces = [this] {
        std::vector<int> ids;
        for (const PackListItemNode* row : find<ItemScrollView>("equip-list-node").getRows())
            ids.push_back(row->getEquipInstanceId());
        return ids;
    };
    std::vector<int> pieces = listPieces();
    changeOnServer([](Value& player) {
        player["equipMap"]["990"] = ValueMap{{"infoId", "Dagger_storm"}, {"id", 990}, {"chId", -1}};
    });
    bringNewRecord();
    pieces.push_back(990);
    EXPECT_EQ(listPieces(), pieces);
}

TEST_F(EquipGrowth, StopsAtTheTeamsLevelAndWithoutCopper) {
    enter([](Value& player) {
        player["teamLevel"] = 2;
        player["copper"] = 350;
    });
    open();
    tap("auto-up-bwl");
    tap("up-bwl");
    readAlert("id_force_level_limit");
    chooseRow("Dagger_night");
    tap("up-bwl");
    EXPECT_TRUE(isShown("confirmBtn"));
    EXPECT_EQ(copper(), 50);
    EXPECT_EQ(countCalls("strengtheningEquip"), 0);
}

TEST_F(EquipGrowth, RefinesWithPickedPiecesAndTheAutomaticFill) {
    enter();
    open("2");
    tap("up-bwl");
    readAlert("id_refin_put_m_equip");
    tap("slot_0");
    wait(1);
    pick(0);
    pick(1);
    EXPECT_TRUE(sees("(+26)"));
    EXPECT_GT(find<LoadingBar>("LoadingBar_0").getPercent(), 0);
    look("refine");
    tap("slot_0");
    pick(1);
    EXPECT_EQ(find<ItemBoxWithText>("slot_0").m_cellData.equipInstanceId, kReed);
    pick(1);
    EXPECT_TRUE(sees("(+6)"));

    tap("auto-up-bwl");
    tap("up-bwl");
    wait(2);
    EXPECT_GT(piece(kWornDagger).m_level, 1);
    EXPECT_FALSE(record().m_equipDataMap.contains(kStormSuit));
    EXPECT_TRUE(record().m_equipDataMap.contains(kNight));
    tap("Close");
    tap("closeBtn");
    expectAgreementWithServer();
}

TEST_F(EquipGrowth, APieceAtTheHighestLevelPromisesNoMore) {
    enter([](Value& player) { player["equipMap"]["0"]["refining_exp"] = 1000000; });
    open("2");
    EXPECT_TRUE(sees("Max"));
    look("highest");
    EXPECT_FALSE(sees("(+"));
}

TEST_F(EquipGrowth, ARefusedRefiningKeepsItsPieces) {
    enter();
    open("2");
    tap("auto-up-bwl");
    failOnServer("refiningEquip", "1001:1");
    tap("up-bwl");
    wait(3);
    EXPECT_TRUE(record().m_equipDataMap.contains(kReed));
    tap("up-bwl");
    wait(2);
    EXPECT_FALSE(record().m_equipDataMap.contains(kReed));
}

TEST_F(EquipGrowth, APieceThatWasPutOnLeavesItsSlot) {
    enter();
    open("2");
    tap("auto-up-bwl");
    tap("closeBtn");
    record().getCurRoleData(StageType::Normal, 0)->changeSaveEquipData(CharacterEquipType::Acc, kTempered);
    piece(kTempered).m_equipCharInstanceId = 1;
    open("2");
    tap("up-bwl");
    EXPECT_TRUE(record().m_equipDataMap.contains(kTempered));
    EXPECT_FALSE(record().m_equipDataMap.contains(kReed));
}

TEST_F(EquipGrowth, TransfersALevelForStones) {
    enter([](Value& player) {
        player["equipMap"]["905"]["strengthening_lv"] = 4;
        player["equipMap"]["904"]["strengthening_lv"] = 4;
        player["itemMap"]["Consumables_shift"] = 14;
    });
    open("3");
    tap("whatbtn");
    look("transferRules");
    wait(1);
    tapAt({568, 60});
    chooseRow("Dagger_night");
    tap("dst-icon");
    chooseRow("Armor_suit_storm");
    readAlert("id_et_src_le_dst");
    chooseRow("Dagger_storm");
    EXPECT_TRUE(sees("14/15"));
    look("transfer");
    tap("material-icon");
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    topWindow()->closeWindow();
    tap("dst-bwl");
    chooseRow("Helmet_reed");
    tap("trans-bwl");
    wait(1);
    EXPECT_EQ(piece(kReed).m_strengtheningLv, 4);
    EXPECT_EQ(piece(kNight).m_strengtheningLv, 0);
    EXPECT_EQ(countOf("Consumables_shift"), 4);
    EXPECT_EQ(find<ItemBoxWithText>("dst-get-icon").m_cellData.equipInstanceId, kReed);
    tap("closeBtn");
    expectAgreementWithServer();
}

TEST_F(EquipGrowth, TransfersToTheChosenPieceWhateverNumbersTheServerGives) {
    enter([](Value& player) {
        player["equipMap"]["905"]["strengthening_lv"] = 4;
        player["itemMap"]["Consumables_shift"] = 14;
    });
    open("3");
    chooseRow("Dagger_night");
    tap("dst-icon");
    chooseRow("Helmet_reed");
    changeOnServer([](Value& player) { swapNumbers(player["equipMap"], kReed, kTempered); });
    bringNewRecord();
    tap("trans-bwl");
    wait(1);
    EXPECT_EQ(piece(kTempered).m_infoId, "Helmet_reed");
    EXPECT_EQ(piece(kTempered).m_strengtheningLv, 4);
    EXPECT_EQ(piece(kReed).m_strengtheningLv, 0);
}

TEST_F(EquipGrowth, TheHandbookShowsSetsAndLeadsBackToAnOwnedPiece) {
    enter([](Value& player) { eraseMember(player["equipMap"], "904"); });
    open();
    tap("navEquipSetBtn");
    EXPECT_EQ(textOf("name-label"), "Sun set ");
    EXPECT_FALSE(isShown("left-arrow-btn"));
    tap("1/4 pcs");
    tap("3-checkbox");
    EXPECT_EQ(textOf("name-label"), "Sage's set ");
    EXPECT_FALSE(isShown("right-arrow-btn"));
    tap("4-checkbox");
    look("no sets");
    EXPECT_EQ(textOf("name-label"), "No sets for this hero");
    EXPECT_FALSE(isShown("bot-1-ib/Icon"));
    tap("2-checkbox");
    EXPECT_NE(textOf("name-label"), "Sun set ");
    tap(find<ListView>("head-listview").getItem(2)->getChildByName("__item_box"));
    look("handbook");
    tap("right-arrow-btn");
    EXPECT_NEAR(find<ListView>("head-listview").getPercentHorizontal(), 50, 1);
    drag("head-listview", {-300, 0});
    wait(1);
    EXPECT_TRUE(isShown("left-arrow-btn"));

    tap("bot-3-ib");
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    topWindow()->closeWindow();
    tap("bot-1-ib");
    ASSERT_TRUE(topWindow<EquipInfoTooltipUI>());
    EXPECT_TRUE(sees("Storm set (0/4)"));
    EXPECT_TRUE(sees("15% chance"));
    look("equipTooltip");
    tap("forege-btn");
    ASSERT_TRUE(topWindow<EquipFuncLayer>());
    EXPECT_EQ(topWindow<EquipFuncLayer>()->getCurEquipId(), kStormDagger);
}

TEST_F(EquipGrowth, AMissingPieceWithoutLinksTellsOfItself) {
    enter([](Value& player) { player["equipMap"] = ValueMap(); });
    open();
    tap("navEquipSetBtn");
    EXPECT_EQ(textOf("name-label"), "Sun set ");
    tap("bot-1-ib");
    ASSERT_TRUE(topWindow<EquipInfoTooltipUI>());
    EXPECT_TRUE(sees("Sun set (0/4)"));
}

TEST_F(EquipGrowth, TheTutorialLeadsToBothButtons) {
    enterToLearn("reinforce");
    for (const auto& [hint, button] :
         {std::pair{"enter", "qianghuaBtn"}, {"once", "up-bwl"}, {"auto", "auto-up-bwl"}}) {
        waitFor(textWith(localized(std::string("id_guide_equip_") + hint)));
        tap(button);
    }
    waitUntil([] { return record().getIsCompletedByGuideId("guide_out_reinforce"); });
    EXPECT_EQ(piece(kWornDagger).m_strengtheningLv, 3);
}

TEST_F(EquipGrowth, TheHandbookReopensAfterAMissingPiecesStage) {
    enter([](Value& player) {
        eraseMember(player["equipMap"], "904");
        player["recordInfos"]["stage10"]["passLevel"] = 2;
    });
    open();
    tap("navEquipSetBtn");
    tap(find<ListView>("head-listview").getItem(2)->getChildByName("__item_box"));
    tap("bot-3-ib");
    tap(beside("uiname-label", "touch-btn"));
    returnToTown();
    waitForWindow<EquipSetHandbookUI>();
}

TEST_F(EquipGrowth, ATooltipOpensTheWindowOnItsPieceAndHearsOfThatVisitOnly) {
    enter();
    int growths = 0;
    EquipInfoTooltipUI::showTip({400, 500}, kStormSuit, "");
    EquipInfoTooltipUI::getInstance()->m_reinforceSuccessCallback = [&growths] { ++growths; };
    tap("forege-btn");
    tap("up-bwl");
    EXPECT_EQ(piece(kStormSuit).m_strengtheningLv, 1);

    EquipInfoTooltipUI::showTip({400, 500}, kStormSuit, "");
    wait(1);
    EXPECT_TRUE(sees("210+26"));
    tap("forege-btn");
    EXPECT_TRUE(topWindow<EquipFuncLayer>());
    tap("closeBtn");
    wait(1);
    open();
    tap("up-bwl");
    EXPECT_EQ(growths, 1);
}

TEST_F(EquipGrowth, TheCharacterWindowsListShowsWhatItsTooltipHasStrengthened) {
    enter();
    tap("charBtn");
    wait(2);
    tap("EquipItem3");
    wait(1);
    tap("+288");
    wait(1);
    look("fromTheList");
    tap("forege-btn");
    tap("tabs-node/up-bwl");
    tap("EquipFuncLayer/closeBtn");
    EXPECT_EQ(piece(kStormDagger).m_strengtheningLv, 1);
    waitFor("+324");
}

TEST_F(EquipGrowth, AnUploadForgetsOnlyWhatItCarried) {
    enter();
    auto& waiting = WaitingProgress::change().m_tmpCacheStatisticsMap;
    waiting = {{"statistics_deadTimes", 1}, {"statistics_rebornTimes", 1}};
    failOnServer("uploadStatisticsData", "slow");
    WebServers::uploadStatisticsData([](bool) {});
    record().setTmpCacheStatisticsMap("statistics_deadTimes", 2);
    waitUntil([&waiting] { return !waiting.contains("statistics_rebornTimes"); });
    EXPECT_EQ(waiting["statistics_deadTimes"], 2);
}

TEST_F(EquipGrowth, AMergeKeepsTheBoxesOfItemsThatStay) {
    enter();
    SmallBagNode& bag = showWindow(SmallBagUI::create())->getBagNode();
    const auto entry = [](const char* id, int count) {
        return SmallBagItemModel{-1, findItemRecord(id), nullptr, count};
    };
    bag.refreshData({entry("Ore_1", 2), entry("Ore_2", 3)});
    const ItemBoxWithText* kept = bag.getItemData(1)->box;
    bag.refreshMergeDataByItemInfo({entry("Ore_3", 4), entry("Ore_2", 5)});
    EXPECT_EQ(bag.getItemData(0)->box, kept);
    EXPECT_EQ(kept->getNum(), 5);
    tap(bag.getItemData(1)->box);
    EXPECT_EQ(bag.getSelectItemData()->item->ItemID, "Ore_3");
}

}  // namespace
}  // namespace Orvanta
