#include "battle/world/drama/DramaManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "engine/ui/Button.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/popups/MakeItemResultEffectUI.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/items/bag/SellItemUI.h"
#include "features/shop/offers/OpenTreasureBoxResultLayer.h"
#include "journeys/items/BagJourney.h"
#include "journeys/support/Agreement.h"
#include "journeys/support/NewRecords.h"
#include "player/items/ItemAndRoleWindows.h"
#include "record/types/PetData.h"
#include "server/record/RecordWatch.h"
#include "testing/server/GameServer.h"
#include "testing/server/rules/PlayerRules.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

class Bag : public BagJourney {
protected:
    bool isGray(const char* button) { return !find<ButtonWithLabel>(button).getButton()->isEnabled(); }

    void useUpHerbs() {
        record().setMaterialCount("Herb_1", 0);
        changeOnServer([](Value& player) { player["materialMap"]["Herb_1"] = 0; });
    }

    // The dialog's buttons refuse a second tap for a moment.
    void tapCalmly(const Target& target) {
        wait(0.9f);
        tap(target);
    }

    template <class Popup>
    void dismiss() {
        waitForWindow<Popup>();
        wait(2);
        look("popup");
        tapAt({568, 100});
        waitForWindow<BagLayer>();
    }
};

TEST_F(Bag, ListsEachTabRarestFirstAndReopensOnTheWeapons) {
    enter([](Value& player) { player["fragmentMap"] = ValueMap(); });
    openBag();
    for (auto [tab, expected] : {std::pair{"armorGround", "Armor_1"},
                                 {"helmetGround", ""},
                                 {"accGround", ""},
                                 {"materialGround", "Herb_1"},
                                 {"petGemGround", "Box_wood"},
                                 {"weaponGround", "Sword_2"}}) {
        tap(tab);
        wait(2);
        EXPECT_TRUE(!*expected || isListed(expected)) << tab;
        EXPECT_EQ(isShown("bagKongNode"), listed().empty()) << tab;
        EXPECT_TRUE(std::ranges::is_sorted(listed(), std::greater(), [](const std::string& id) {
            return item(id).Rarity;
        })) << tab;
        look(tab);
    }
    EXPECT_FALSE(isShown("itemGround"));
    tap("fragmentGround");
    EXPECT_TRUE(isShown("bagKongNode"));

    tap("materialGround");
    tap(inGrid("Pearl_1"));
    tapAt({10, 10});
    EXPECT_TRUE(topWindow<BagLayer>());
    tap("btnClose");
    tapAt({10, 10});
    EXPECT_FALSE(topWindow());
    openBag();
    wait(1);
    EXPECT_TRUE(isListed("Sword_2"));
}

TEST_F(Bag, ASecondHastyTapLeavesItOpen) {
    enter();
    const Vec2 button = Screen::middleOf(find("bagBtn"));
    tapHastily("bagBtn");
    wait(0.15f);
    tapAt(button);
    EXPECT_TRUE(topWindow<BagLayer>());
    tapAt(button);
    EXPECT_FALSE(topWindow());
}

TEST_F(Bag, ALongListFillsOverFramesAndSnapsToARow) {
    enter([](Value& player) {
        for (int id = 1000; id < 1060; ++id) addPiece(player, id, "Sword_1", id);
    });
    tapHastily("bagBtn");
    waitUntil([] { return topWindow<BagLayer>() && !boxes().empty(); });
    EXPECT_LT(boxes().size(), 10u);
    waitUntil([] { return boxes().size() == BagLayer::getInstance()->getGrid()->getCells().size(); });

    ListView& list = *BagLayer::getInstance()->getGrid()->getListView();
    touchAt({700, 150});
    slideTo({700, 300}, 0.5f);
    wait(0.3f);
    lift();
    wait(1);
    const float rows = list.getPercentVertical() / 100 *
                       (list.getInnerContainerSize().height - list.getContentSize().height) /
                       (list.getInnerContainerSize().height / static_cast<float>(list.getItemCount()));
    EXPECT_NEAR(rows, 1, 0.02f);
    EXPECT_FALSE(isShown("ItemInfo"));
}

TEST_F(Bag, ANewPieceHasARedDotUntilItsTabWasSeen) {
    enter();
    EquipData helmet;
    helmet.m_infoId = "Helmet_1";
    helmet.m_saveInstanceId = 1999;
    record().addEquipDataToMap(helmet);
    openBag();
    const std::string key = NoticeManager::getBagEquipBtnKey(static_cast<int>(CharacterEquipType::Hat));
    EXPECT_TRUE(hasNotice(key));
    look("red dot");
    tap("helmetGround");
    EXPECT_FALSE(hasNotice(key));
}

TEST_F(Bag, EachKindShowsItsTextsPriceAndButtons) {
    enter();
    openBag();
    struct Case {
        const char* tab;
        const char* id;
        const char* words;
        std::array<bool, 3> buttons;
    };
    for (const Case& shown : std::vector<Case>{
             {"materialGround", "Pearl_1", "Merchants pay gold", {false, true, false}},
             {"petGemGround", "Consumables_speaker", "", {false, true, false}},
             {"petGemGround", "Extra_lantern", "The pedlar", {false, true, false}},
             {"petGemGround", "Box_wood", "rattles", {true, true, true}},
             {"fragmentGround", "Fragment_Sword_2", "You have 14/10", {true, false, true}},
             {"weaponGround", "Sword_2", "Not worn", {true, false, true}},
         }) {
        tap(shown.tab);
        tap(inGrid(shown.id));
        EXPECT_TRUE(sees(shown.words));
        EXPECT_EQ(numberOf("botLabel"), item(shown.id).getSellPrice(-1)) << shown.id;
        EXPECT_EQ((std::array{isShown("BtnL"), isShown("Btn_m"), isShown("BtnR")}), shown.buttons)
            << shown.id;
        look(shown.id);
    }
}

TEST_F(Bag, AWornSetPieceShowsItsWearerAndHowFarItsSetIs) {
    enter();
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    tables.m_equipSetInfoMap["trial"] = {
        .Id = "trial", .Title = "Trial", .Desc = "Two: swift\\nThree: strong"};
    for (auto& [id, kind] : tables.m_equipInfoMap)
        kind.equipSetId = id == "Dagger_1" || id == "Armor_1" ? "trial" : "";
    openBag();
    tap(piece(record()
                  .getCurRoleData(StageType::Normal, 0)
                  ->m_saveEquipInstanceIdMap.at(CharacterEquipType::Weapon)));
    EXPECT_TRUE(sees("Ayla wears this."));
    EXPECT_TRUE(sees("Trial(2/3)"));
    EXPECT_TRUE(sees("Two: swift"));
    look("set piece");
    tap("BtnR");
    EXPECT_TRUE(sees("What is worn can't be sold."));
    EXPECT_EQ(countCalls("sellEquip"), 0);
}

TEST_F(Bag, SellsPartOfEachKindOfStackAndThenTheRest) {
    enter();
    const std::vector<std::pair<const char*, std::string>> stacks{{"petGemGround", "Consumables_speaker"},
                                                                  {"materialGround", "Pearl_1"},
                                                                  {"fragmentGround", "Fragment_Ore_2"},
                                                                  {"petGemGround", "Extra_lantern"},
                                                                  {"petGemGround", "Gem_Atk1"},
                                                                  {"petGemGround", "Box_wood"}};
    auto expected = money();
    openBag();
    for (const auto& [tab, id] : stacks) {
        SCOPED_TRACE(id);
        const int count = countOf(id);
        (item(id).PriceType == 1 ? expected.first : expected.second) += count * item(id).getSellPrice(-1);
        tap(tab);
        wait(2);
        Ids others = listed();
        std::erase(others, id);
        scrollTo(inGrid(id));
        tap(inGrid(id));
        const char* sale = isShown("BtnR") ? "BtnR" : "Btn_m";
        tapCalmly(sale);
        for (const char* button : {"redBtn", "addBtn", "addBtn", "redBtn"})
            tap(std::string("selectAllNode/") + button);
        EXPECT_EQ(textOf("numberNode"), "2/" + std::to_string(count));
        look("dialog");
        tapCalmly("sellBtn");
        EXPECT_EQ(textOf("numberNode"), "1/" + std::to_string(count - 2));
        look("sold");
        tap("Cancel");
        tap(tab);
        EXPECT_EQ(find<ItemBoxWithText>(inGrid(id)).getNum(), count - 2);

        wait(2);
        scrollTo(inGrid(id));
        tap(inGrid(id));
        tapCalmly(sale);
        tap("maxBtn");
        tap("addBtn");
        tapCalmly("sellBtn");
        waitForWindow<BagLayer>();
        EXPECT_EQ(listed(), others);
        EXPECT_FALSE(isShown("ItemInfo"));
        EXPECT_EQ(money(), expected);
    }
    logInAgain();
    EXPECT_EQ(money(), expected);
    for (const auto& [tab, id] : stacks) EXPECT_EQ(countOf(id), 0) << id;
}

TEST_F(Bag, AChosenCountOutlivesANapAsFarAsThereIsSoMuch) {
    enter();
    openBag();
    tap("materialGround");
    wait(2);
    tap(inGrid("Pearl_1"));
    tapCalmly("Btn_m");
    tap("selectAllNode/addBtn");
    tap("selectAllNode/addBtn");
    skipTime(400);
    wait(3);
    EXPECT_EQ(textOf("numberNode"), "3/4");
    changeOnServer([](Value& player) { player["materialMap"]["Pearl_1"] = 2; });
    skipTime(400);
    wait(3);
    EXPECT_EQ(textOf("numberNode"), "2/2");
}

TEST_F(Bag, SaysThatATabIsEmptyWhenItsLastItemIsSold) {
    enter([](Value& player) { player["materialMap"] = ValueMap{{"Pearl_1", 1}}; });
    openBag("materialGround");
    tap(inGrid("Pearl_1"));
    EXPECT_FALSE(isShown("bagKongNode"));
    tap("Btn_m");
    tap("sellBtn");
    waitForWindow<BagLayer>();
    EXPECT_TRUE(isShown("bagKongNode"));
}

TEST_F(Bag, AGemThatAPetWearsStillCountsAfterASale) {
    enter();
    record().m_petDataVec.at(0).gemMap[0] = "Gem_Atk1";
    openBag("petGemGround");
    scrollTo(inGrid("Gem_Atk1"));
    const int count = find<ItemBoxWithText>(inGrid("Gem_Atk1")).getNum();
    tap(inGrid("Gem_Atk1"));
    tap("Btn_m");
    tap("sellBtn");
    tapCalmly("Cancel");
    EXPECT_EQ(find<ItemBoxWithText>(inGrid("Gem_Atk1")).getNum(), count - 1);
}

TEST_F(Bag, AnItemUsedUpElsewhereDoesNotComeBackWhenAGapCloses) {
    enter();
    openBag("materialGround");
    wait(2);
    useUpHerbs();
    tap("fragmentGround");
    tap("materialGround");
    tap(inGrid("Pearl_1"));
    tap("Btn_m");
    tap("sellBtn");
    wait(2);
    EXPECT_TRUE(isListed("Pearl_1"));
    EXPECT_FALSE(isListed("Herb_1"));
}

TEST_F(Bag, ASaleClosesItsOwnDialogOnlyAndNeverSellsWhatIsNotThere) {
    enter();
    EXPECT_FALSE(showSellItemUI("Nothing_1"));
    useUpHerbs();
    showSellItemUI("Herb_1");
    tap("sellBtn");
    tap("maxBtn");
    tapCalmly("sellBtn");
    EXPECT_EQ(countCalls("sellMaterial"), 0);
    tap("Cancel");

    const RefPtr<SellItemUI> dialog = showSellItemUI("Pearl_1");
    tap("maxBtn");
    tapHastily("sellBtn");
    const AlertViewUI* above = showWindow(AlertViewUI::create({.text = "Above"}));
    waitUntil([] { return countOf("Pearl_1") == 0; });
    wait(1);
    EXPECT_EQ(topWindow(), above);
    EXPECT_FALSE(dialog->isRunning());
}

TEST_F(Bag, ASlowServerSellsAndOpensOnce) {
    enter();
    openBag("petGemGround");
    tap(inGrid("Box_wood"));
    for (const auto& [button, function] :
         {std::pair{"BtnL", "openTreasureBox"}, {"sellBtn", "sellTreasureBox"}}) {
        failOnServer(function, "slow:1");
        const Vec2 place = Screen::middleOf(find(button));
        // Taps go on until the waiting indicator takes them.
        for (const double end = uptime() + 1.2; uptime() < end; nextFrame()) {
            touchAt(place);
            lift();
        }
        wait(4);
        EXPECT_EQ(countCalls(function), 1);
        if (!topWindow<OpenTreasureBoxResultLayer>()) continue;
        tap("ReturnBtn");
        tap(inGrid("Box_wood"));
        tap("BtnR");
        tap("addBtn");
    }
    EXPECT_EQ(countOf("Box_wood"), 17);
}

TEST_F(Bag, SellsThePieceOfItsDetailsWhateverNumberTheServerGivesIt) {
    enter();
    openBag();
    tap(piece(kGoodSword));
    changeOnServer([](Value& player) { swapNumbers(player["equipMap"], kSword, kGoodSword); });
    bringNewRecord();
    tap("BtnR");
    tap("Confirm");
    wait(1);
    EXPECT_FALSE(isListed("Sword_2"));
}

// Another phone has sold the chosen one.
TEST_F(Bag, ShowsNoOtherPieceInPlaceOfASoldOne) {
    enter();
    openBag();
    tap(piece(kGoodSword));
    changeOnServer([](Value& player) {
        eraseMember(player["equipMap"], std::to_string(kGoodSword));
        addPiece(player, 1999, "Sword_2", 48);
    });
    bringNewRecord();
    EXPECT_TRUE(isListed("Sword_2"));
    EXPECT_FALSE(isShown("BtnR"));
}

TEST_F(Bag, SellsAPieceAfterConfirming) {
    enter();
    auto expected = money();
    (item("Sword_1").PriceType == 1 ? expected.first : expected.second) += item("Sword_1").getSellPrice(-1);
    openBag();
    const RefPtr<Node> box(&find(piece(kSword)));
    tap(piece(kSword));
    const std::size_t before = boxes().size();
    tap("BtnR");
    look("question");
    tap("confirmBtn");
    wait(0.6f);
    look("sold");
    EXPECT_EQ(boxes().size(), before - 1);
    EXPECT_FALSE(isShown("ItemInfo"));
    EXPECT_EQ(money(), expected);
    tap("ButtonBack");
    openBag();
    EXPECT_EQ(box->getReferenceCount(), 1u) << "the bag keeps boxes only of what there is";
    logInAgain();
    EXPECT_EQ(money(), expected);
    EXPECT_FALSE(record().getEquipDataByInstanceId(kSword));
    EXPECT_TRUE(record().getEquipDataByInstanceId(kOtherSword));
}

TEST_F(Bag, WhatIsSoldGoesThoughTheAnswerIsLost) {
    enter();
    openBag("materialGround");
    tap(inGrid("Pearl_1"));
    tapCalmly("Btn_m");
    tap("selectAllNode/maxBtn");
    server().setSilence(2);
    failOnServer("sellMaterial", "silent:1");
    tapCalmly("sellBtn");
    waitUntil([] { return countOf("Pearl_1") == 0; });
    wait(2);
    EXPECT_FALSE(isListed("Pearl_1"));
    EXPECT_FALSE(isShown("ItemInfo"));
}

TEST_F(Bag, ARolesFragmentLeadsToTheCollectionWhichMaySpendIt) {
    enter([](Value& player) { player["fragmentMap"] = ValueMap{{"Fragment_Girl_by", 25}}; });
    openBag("fragmentGround");
    tap(inGrid("Fragment_Girl_by"));
    look("details");
    tap("BtnL");
    waitForWindow<EntHandbookUI>();
    look("collection");
    record().addFragments("Fragment_Girl_by", -20);
    tap("close-btn");
    wait(1);
    look("spent");
    EXPECT_EQ(find<ItemBoxWithText>(inGrid("Fragment_Girl_by")).getNum(), 5);
    EXPECT_TRUE(sees("You have 5/20"));
}

TEST_F(Bag, InItsSelectionModeATapTellsThePiece) {
    enter();
    int chosen = -1;
    BagLayer::getInstance()->setBagForReinforce(
        true, [&chosen](int id) { chosen = id; }, kOtherSword);
    openBag();
    EXPECT_TRUE(find(piece(kOtherSword)).getChildByName("Here"));
    EXPECT_FALSE(isShown("materialGround"));
    tap(piece(kSword));
    EXPECT_EQ(chosen, kSword);
    EXPECT_FALSE(isShown("ItemInfo"));
    tapAt({10, 10});
    openBag();
    tap(piece(kGoodSword));
    EXPECT_EQ(chosen, kSword);
    EXPECT_TRUE(isShown("ItemInfo") && isShown("materialGround") && !isShown("itemGround"));
}

TEST_F(Bag, InMaterialModeRubbishComesFirstAndTheRestIsMarked) {
    enter();
    ConfigDataManager::getInstance()->getItemDataByName("Herb_1")->SubType = "rubbish";
    openBag();
    BagLayer::getInstance()->getGrid()->setBagItemsWithBagListByType(ItemType::Material, "", true);
    wait(2);
    for (const ItemBoxWithText* box : boxes())
        EXPECT_EQ(box->getChildByName("caiIcon")->isVisible(),
                  box->m_cellData.getItemData()->SubType != "rubbish");
    EXPECT_EQ(boxes().front()->m_cellData.getItemData()->SubType, "rubbish");
}

TEST_F(Bag, AnotherPlayerSeesNothingOfTheFormerOne) {
    enter();
    BagLayer::getInstance()->setBagForReinforce(
        true, [](int) { FAIL(); }, -1);
    changeAccount("player2");
    showWindow(BagLayer::getInstance());
    wait(1);
    EXPECT_EQ(listed(), Ids{"Dagger_1"});
    EXPECT_TRUE(isShown("materialGround"));
}

TEST_F(Bag, MakesAPieceAndAMaterialFromFragments) {
    constexpr char kDot[] = "fragmentGround/_TopRightNoticeSpr";
    enter([](Value& player) {
        player["fragmentMap"] =
            ValueMap{{"Fragment_Sword_2", 14}, {"Fragment_Ore_2", 7}, {"Fragment_ASSA_1", 500}};
    });
    const auto swords = [] {
        return std::ranges::count(record().m_equipDataMap, "Sword_2",
                                  [](const auto& piece) { return piece.second.m_infoId; });
    };
    const auto before = std::pair(swords(), countOf("Ore_2"));
    openBag();
    failOnServer("makeItemByFragmentId", "cutOff:1");
    for (const char* id : {"Fragment_Sword_2", "Fragment_Ore_2"}) {
        EXPECT_TRUE(isShown(kDot));
        tap("fragmentGround");
        wait(2);
        scrollTo(inGrid(id));
        tap(inGrid(id));
        tap("BtnL");
        dismiss<MakeItemResultEffectUI>();
        EXPECT_EQ(numberOf(inGrid(id)), countOf(id));
        EXPECT_TRUE(isGray("BtnL"));
    }
    EXPECT_FALSE(isShown(kDot)) << "nobody joins twice";
    for (int login = 0; login < 2; ++login) {
        EXPECT_EQ(std::pair(swords(), countOf("Ore_2")), std::pair(before.first + 1, before.second + 1));
        EXPECT_EQ(std::pair(countOf("Fragment_Sword_2"), countOf("Fragment_Ore_2")), std::pair(4, 2));
        if (login == 0) logInAgain();
    }
}

TEST_F(Bag, ARefusalChangesNothingAndTheBagGoesOn) {
    enter();
    const auto before = money();
    failOnServer("sellExtraItem", "1051");
    failOnServer("makeItemByFragmentId", "1051");
    openBag("petGemGround");
    tap(inGrid("Extra_lantern"));
    tap("Btn_m");
    tap("sellBtn");
    wait(3);
    tap("Cancel");
    tap("fragmentGround");
    tap(inGrid("Fragment_Sword_2"));
    tap("BtnL");
    wait(3);
    EXPECT_EQ(std::tuple(countOf("Extra_lantern"), countOf("Fragment_Sword_2"), money()),
              std::tuple(8, 14, before));

    failOnServer("makeItemByFragmentId", "");
    tap("BtnL");
    dismiss<MakeItemResultEffectUI>();
    tap("ButtonBack");
    EXPECT_FALSE(topWindow());
}

TEST_F(Bag, ReinforceOpensTheEquipmentWindowOnThePiece) {
    enter();
    openBag();
    tap(piece(kGoodSword));
    tap("BtnL");
    waitForWindow<EquipFuncLayer>();
    look("equipment window");
    EXPECT_EQ(EquipFuncMgr::getInstance()->m_curEquipId, kGoodSword);
}

TEST_F(Bag, TenBoxesShowWhatWasInThemThoughARecordComes) {
    enter([](Value& player) { player["ownTreasureBoxMap"]["Box_wood"] = 19; });
    openBag("petGemGround");
    tap(inGrid("Box_wood"));
    tap("Btn_m");
    waitForWindow<OpenTreasureBoxResultLayer>();
    RecordWatch::getInstance()->noteOld();
    wait(8);
    EXPECT_TRUE(topWindow<OpenTreasureBoxResultLayer>());
    expectAgreementWithServer();
}

TEST_F(Bag, OpensTenBoxesAndOne) {
    enter([](Value& player) { player["ownTreasureBoxMap"]["Box_wood"] = 19; });
    const int herbs = countOf("Herb_1");
    openBag("petGemGround");
    for (const char* button : {"Btn_m", "BtnL"}) {
        tap(inGrid("Box_wood"));
        EXPECT_EQ(isGray("Btn_m"), countOf("Box_wood") == 9);
        tap(button);
        waitForWindow<OpenTreasureBoxResultLayer>();
        wait(8);
        look("result");
        tap("ReturnBtn");
    }
    EXPECT_EQ(find<ItemBoxWithText>(inGrid("Box_wood")).getNum(), 8);
    EXPECT_EQ(countOf("Herb_1"), herbs + 8);
    const auto before = money();
    logInAgain();
    EXPECT_EQ(std::tuple(countOf("Box_wood"), countOf("Herb_1"), money()), std::tuple(8, herbs + 8, before));
}

TEST_F(Bag, ListsWhatManyBoxesHeldWhenAllIsShown) {
    enter();
    openBag("petGemGround");
    const int before = countOf("Extra_lantern");
    tap(inGrid("Extra_lantern"));
    showWindow(OpenTreasureBoxResultLayer::create("Box_wood", {"Extra_lantern:1", "Extra_lantern:2"}));
    wait(2);
    tap("ReturnBtn");
    EXPECT_EQ(find<ItemBoxWithText>(inGrid("Extra_lantern")).getNum(), before + 3);
}

}  // namespace

}  // namespace Orvanta
