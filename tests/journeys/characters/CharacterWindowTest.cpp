/*
 * Plays the character window through its user interface: each test but the last starts from a
 * player record, edited where needed, opens the window, taps nodes by name and compares labels,
 * slots or records with what it noted before. The equipment tests share one path through the bag,
 * where inspect opens a piece and pick also puts it on. A new login stands for proof that a change
 * was saved. Several tests stack windows on purpose and check which of them lies in front and
 * takes the touch.
 */
#include "battle/world/drama/DramaManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "engine/io/FileUtils.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/lists/PlayerHeadListNode.h"
#include "features/characters/window/CharInfoLayer.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/handbook/EquipSetHandbookUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "features/items/pack/PackLayer.h"
#include "features/shop/offers/BuyCopperNoticeTreeLayer.h"
#include "features/social/friends/SuggestFriendUI.h"
#include "journeys/characters/GrowthJourney.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// giveSpares and some tests also write these ids as the map keys "900" and "901", so numbers and
// strings have to change together.
constexpr int kSpareDagger = 900;
constexpr int kSpareHelmet = 901;

// The record edits are static, so that enter() can take them by name or a lambda can call them
// among further edits.
class CharacterWindow : public GrowthJourney {
protected:
    // Nothing is spare but a better dagger and the helmet of the set that Ayla's coat belongs to.
    static void giveSpares(Value& player) {
        // This map replaces the whole bag at the end, which drops every spare piece. Worn pieces
        // must be carried over first, or slots would name pieces that no longer exist.
        ValueMap pieces;
        // Two maps are called equipMap: a character's leads from slot to piece id, the player's
        // from piece id to the piece.
        for (auto [id, character] : player["characterEntMap"].asMap())
            for (const auto& [slot, piece] : character["equipMap"].asMap())
                pieces[piece.asString()] = player["equipMap"][piece.asString()];
        // A chId of -1 means that nobody wears the piece. To give it to somebody, set chId and
        // fill that character's slot as well.
        pieces["900"] = ValueMap{{"infoId", "Dagger_1"},
                                 {"id", kSpareDagger},
                                 {"atk", 200},
                                 {"refining_exp", 50000},
                                 {"chId", -1}};
        pieces["901"] =
            ValueMap{{"infoId", "Helmet_1"}, {"id", kSpareHelmet}, {"def", 8}, {"base_def", 8}, {"chId", -1}};
        player["equipMap"] = pieces;
    }

    // Keeps the pieces in record slots 1 and 2. Must come before giveSpares, which gathers what is
    // still worn: in the other order the pieces taken off would stay in the bag as spares.
    static void halfDress(Value& player) {
        Value& worn = player["characterEntMap"]["1"]["equipMap"];
        worn = ValueMap{{"1", worn["1"]}, {"2", worn["2"]}};
        giveSpares(player);
    }

    std::string shownName() { return textOf("char-info-node/name-richlabel"); }
    // Gives -1 for an empty slot. Node names run one ahead of the record's slot keys: a piece
    // under key "2" shows in EquipItem3.
    int pieceIn(const char* slot) { return find<ItemBoxWithText>(slot).m_cellData.equipInstanceId; }
    bool isButtonOn() { return find<Button>("up-bwl/Button").isTouchEnabled(); }

    // Opens the bag from the slot and taps the row whose icon carries the piece, without putting
    // it on. If no row matches, nothing is tapped and nothing fails here, so the caller's next
    // check has to notice.
    void inspect(const char* slot, int piece) {
        wait(1);
        tap(slot);
        wait(1);
        for (PackListItemNode* row : PackLayer::getInstance()->getItemScrollView()->getRows())
            if (row->getChild<ItemBoxWithText>("Icon")->m_cellData.equipInstanceId == piece) tap(row);
    }

    // Puts the inspected piece on and leaves the bag open; the caller has to close it. Works just
    // for pieces that show npx-btn, so not for one that another character wears.
    void pick(const char* slot, int piece) {
        inspect(slot, piece);
        tap("npx-btn");
        wait(1);
    }
};

TEST_F(CharacterWindow, ShowsTheLeaderAgainAfterAnotherHeroAndTab) {
    enter();
    openHeroes();
    look("leader");
    EXPECT_EQ(shownName(), "Ayla");
    EXPECT_EQ(shownPower(), ayla().m_power);
    EXPECT_FALSE(isShown("lev-richlabel"));
    auto& heads = find<ListView>("head-node/content-listview");
    // An assertion, because the items read below would not exist in a shorter list.
    ASSERT_EQ(heads.getItemCount(), 5);
    EXPECT_TRUE(heads.getItem(0)->getChildByName("ASSA_1"));
    EXPECT_TRUE(heads.getItem(3)->getChildByName("placeholder"));
    tap("right-arrow-btn");
    EXPECT_NEAR(heads.getPercentVertical(), 100, 0.1);
    tap("left-arrow-btn");
    EXPECT_NEAR(heads.getPercentVertical(), 0, 0.1);
    // A short drag may not leave the strip standing off its edge: after the wait it is expected
    // back at 0.
    drag(&heads, {0, 30}, 1);
    wait(1);
    EXPECT_NEAR(heads.getPercentVertical(), 0, 0.1);

    // Leaves the window on another hero and another tab, so that a remembered choice would show
    // when it opens again.
    tap("head-btns-node/3");
    tap("head-node/MASTER_1");
    EXPECT_EQ(shownName(), "Old Wen");
    EXPECT_TRUE(sees("Pillar of fire"));
    EXPECT_EQ(numberOf("lev-richlabel"), 60);
    tap("closeBtn");

    openHeroes();
    EXPECT_EQ(shownName(), "Ayla");
    EXPECT_TRUE(sees("Attributes"));
    tap("head-node/SWORD_1");
    EXPECT_EQ(shownName(), "Bram");
    tap("navCharSetBtn");
    waitForWindow<EntHandbookUI>();
}

TEST_F(CharacterWindow, TheSheetTellsWhereAMissingFriendIsFound) {
    // Recruiting her takes 20 fragments. With one, a tap on her has to open the sources and not
    // just a tooltip.
    enter([](Value& player) { player["fragmentMap"]["Fragment_Girl_by"] = 1; });
    openHeroes();
    drag("detail-info-node/content-listview", {0, 200});
    wait(2);
    look("friendships");
    // Enough fragments: only the tooltip.
    tap("set_watch/Aid_Sentry");
    EXPECT_TRUE(topWindow<CharInfoLayer>());
    tapAt({250, 320});
    // A finger that moves 60 sideways on the icon is dragging, so this must not count as the tap
    // that follows.
    drag("set_rooftops/Girl_by", {60, 0});
    EXPECT_TRUE(topWindow<CharInfoLayer>());
    tap("set_rooftops/Girl_by");
    waitForWindow<ItemReverseLinkUI>();
    tap("closeBtn");

    // Measured on Ayla as the yardstick: if her rows stayed when Bram is chosen, the height could
    // not fall below half of it.
    const float twoSets = find("CharDetailInfoItemJBNode").getContentSize().height;
    tap("head-node/SWORD_1");
    EXPECT_LT(find("CharDetailInfoItemJBNode").getContentSize().height, twoSets / 2);

    tap("head-node/ASSA_1");
    tap("set_rooftops/Girl_by");
    tap(beside("The tavern", "touch-btn"));
    waitFor("Tavern");
    wait(1);
    tap("btnClose");
    // Nothing here opens the window again; it has to come back by itself after the tavern. The
    // same holds after the try-out below.
    waitUntil([] { return topWindow<CharInfoLayer>(); }, 30);
}

TEST_F(CharacterWindow, TheTryOutLeadsBackAndLeavesNoTwin) {
    enter();
    openHeroes();
    tap("demoBtn");
    waitFor("PauseBtn", 30);
    wait(3);
    tap("PauseBtn");
    tap("Exit");
    waitUntil([] { return topWindow<CharInfoLayer>(); }, 30);
    wait(1);
    EXPECT_EQ(shownName(), "Ayla");
    // The record holds three characters, so a hero added for the try-out and left behind would
    // make a fourth.
    EXPECT_EQ(record().m_characterDataMap.size(), 3u);
    tap("head-node/SWORD_1");
    EXPECT_EQ(shownName(), "Bram");
}

TEST_F(CharacterWindow, APickedPieceStaysOnAndTheFormerCanBeWornAgain) {
    enter(giveSpares);
    openHeroes();
    // Noted before the change, since the slot names only the piece worn now and the test needs
    // this id to find the old one in the bag.
    const int former = pieceIn("EquipItem3");
    const int before = shownPower();
    pick("EquipItem3", kSpareDagger);
    look("picker");
    EXPECT_EQ(pieceIn("EquipItem3"), kSpareDagger);
    const int after = shownPower();
    EXPECT_GT(after, before);
    // The window's own button closes the bag too.
    tap("CharUILayer/closeBtn");
    EXPECT_FALSE(topWindow());

    // After a new login the power comes from the stored record, so the same figure shows that the
    // dagger was saved and not merely displayed.
    logInAgain();
    openHeroes();
    EXPECT_EQ(shownPower(), after);
    pick("EquipItem3", former);
    // Exactly the first value, not just a lower one: no part of the dagger's bonus may remain.
    EXPECT_EQ(shownPower(), before);
    tap("ButtonBack");
    EXPECT_TRUE(topWindow<CharInfoLayer>());
}

TEST_F(CharacterWindow, NoOtherHeroIsChosenWhileThePickerIsOpen) {
    enter(giveSpares);
    openHeroes();
    // Taken while the head is uncovered. The later touches go to this bare point and so hit
    // whatever lies there at that moment.
    const Vec2 head = Screen::middleOf(find("head-node/MASTER_1"));
    // First while the bag still slides in, then on the row that covers the head.
    tapHastily("EquipItem3");
    tapAt(head);
    wait(1);
    tapAt(head);
    look("head under the picker");
    EXPECT_EQ(shownName(), "Ayla");
    tapAt({20, 20});
    tap("ButtonBack");
    wait(1);
    tapAt(head);
    EXPECT_EQ(shownName(), "Old Wen");
}

TEST_F(CharacterWindow, ItsButtonsLieOnNoOtherWindowThatOpensOverAHeldSlot) {
    enter(giveSpares);
    openHeroes();
    tap("EquipItem3");
    wait(1);
    // Finger 1 stays down on this slot until lift(1), while the taps in between open two more
    // layers over the window.
    touch("EquipItem4", 1);
    tapHastily("PackListItemNode/Icon");
    tapHastily("Reinforce");
    waitForWindow<EquipFuncLayer>();
    lift(1);
    wait(1);
    // Reaches the button only if the character window has not put its own buttons over this one
    // when the held slot was let go.
    tap("navEquipSetBtn");
    waitForWindow<EquipSetHandbookUI>();
    tap("EquipSetHandbookLayer/closeBtn");
    EXPECT_TRUE(topWindow<EquipFuncLayer>());
}

TEST_F(CharacterWindow, ItsButtonsLieOnNoOtherWindowOnceANewRecordHasClosedThePicker) {
    enter(giveSpares);
    openHeroes();
    inspect("EquipItem3", kSpareDagger);
    tap("Reinforce");
    waitForWindow<EquipFuncLayer>();
    // The picker lies beneath the window in front and closes on the new record. That must not make
    // the character window raise its buttons, which would catch the next taps.
    showNewRecord();
    wait(1);
    tap("closeBtn");
    wait(1);
    tap("navCharSetBtn");
    waitForWindow<EntHandbookUI>();
    // The handbook's button is close-btn with a hyphen, the character window's is closeBtn; mixing
    // them up closes the wrong window.
    tap("close-btn");
    wait(1);
    EXPECT_TRUE(topWindow<CharInfoLayer>());
}

TEST_F(CharacterWindow, ItsSlotsAndCloseButtonLieAboveThePickerAlone) {
    enter(giveSpares);
    openHeroes();
    wait(1);
    tap("EquipItem3");
    // Whatever opens meanwhile.
    MainTownScene::showEntHandbookUI(-1, "");
    waitForWindow<EntHandbookUI>();
    tap("close-btn");
    wait(1);
    // The taps below mean something only with the bag in front again, hence an assertion.
    ASSERT_TRUE(topWindow<PackLayer>());
    // The slot belongs to the window under the bag, so it can be checked only if it was raised
    // above the bag again after the handbook closed.
    tap("EquipItem1");
    EXPECT_TRUE(find<ItemBoxWithText>("EquipItem1").isChecked());
    tap("CharUILayer/closeBtn");
    EXPECT_FALSE(topWindow());
}

TEST_F(CharacterWindow, APieceThatAnotherWearsStaysWithHim) {
    enter([](Value& player) {
        giveSpares(player);
        // Both sides of the record have to agree: the piece names character 2, and his slot "2"
        // names the piece.
        player["equipMap"]["900"]["chId"] = 2;
        player["characterEntMap"]["2"]["equipMap"]["2"] = kSpareDagger;
    });
    openHeroes();
    const int worn = pieceIn("EquipItem3");
    // Uses inspect instead of pick, because the button that pick would tap must be missing here.
    inspect("EquipItem3", kSpareDagger);
    EXPECT_TRUE(sees("Attack 24+85"));
    EXPECT_FALSE(isShown("npx-btn"));
    EXPECT_EQ(pieceIn("EquipItem3"), worn);
}

TEST_F(CharacterWindow, AnEmptySlotIsFilledAndTheSetAnnounced) {
    enter(halfDress);
    openHeroes();
    look("emptySlots");
    // The coat was left on by halfDress, so the helmet joins it and the set's name has to appear.
    pick("EquipItem1", kSpareHelmet);
    look("set");
    EXPECT_TRUE(sees("For the road"));
    tapAt({20, 20});
    tap("ButtonBack");
    EXPECT_EQ(pieceIn("EquipItem1"), kSpareHelmet);
    // halfDress emptied this slot too. It stays empty, so the pick filled the chosen slot alone.
    EXPECT_EQ(pieceIn("EquipItem4"), -1);
}

TEST_F(CharacterWindow, AutoEquipWearsTheBestOrOnlyPoses) {
    enter(giveSpares);
    openHeroes();
    const int before = shownPower();
    tap("auto-equip-bwl");
    wait(1);
    EXPECT_EQ(pieceIn("EquipItem3"), kSpareDagger);
    EXPECT_GT(shownPower(), before);
    // Power is shown in a second place on the sheet, which must follow the change too.
    EXPECT_EQ(numberOf("detail-info-node/power-richlabel"), shownPower());

    // Counted after the first press, which had something to change. The second finds the best
    // already worn, so the number of uploads may not grow.
    const int uploads = countCalls("uploadCacheWebserversOper");
    tap("auto-equip-bwl");
    wait(1);
    EXPECT_EQ(countCalls("uploadCacheWebserversOper"), uploads);
    EXPECT_EQ(onServer()["equipMap"]["900"]["chId"].asInt(), 1);
}

TEST_F(CharacterWindow, FragmentsGiveStarsUpToTheFifth) {
    enter([](Value& player) {
        // One star below the top, with fragments to spare, so a single press reaches the end and
        // the button turns to Max.
        player["characterEntMap"]["1"]["starLevel"] = 4;
        player["fragmentMap"]["Fragment_ASSA_1"] = 999;
    });
    openHeroes("2");
    look("stars");
    const int before = shownPower();
    tap("up-bwl");
    tap("ReturnBtn");
    wait(1);
    EXPECT_EQ(textOf("up-bwl"), "Max");
    EXPECT_GT(shownPower(), before);
    const int left = numberOf("have-richlabel");
    EXPECT_LT(left, 999);
    // She has too few fragments, so the same button now leads to their sources instead of giving a
    // star.
    tap("head-node/SWORD_1");
    tap("up-bwl");
    EXPECT_TRUE(topWindow<ItemReverseLinkUI>());

    logInAgain();
    openHeroes("2");
    EXPECT_EQ(textOf("up-bwl"), "Max");
    EXPECT_EQ(numberOf("have-richlabel"), left);
}

TEST_F(CharacterWindow, RarityTakesMaterialsAndCopper) {
    enter([](Value& player) {
        // One step costs 5000, which leaves 19000.
        player["copper"] = 24000;
        player["materialMap"]["Leather_1"] = 4;
        player["characterEntMap"]["3"]["advanceLv"] = 2;
    });
    openHeroes("4");
    const int before = shownPower();
    tap("up-bwl");
    tap("ReturnBtn");
    wait(1);
    look("rarity");
    EXPECT_GT(shownPower(), before);
    EXPECT_EQ(copper(), 19000);
    // Looks at the green part of the colour alone, which is enough to tell red text from white.
    EXPECT_EQ(find<ButtonWithLabel>("up-bwl").getCastLabel()->getTextColor().g, 0);
    tap("head-node/SWORD_1");
    EXPECT_EQ(textOf("up-bwl"), "Max");

    // The edit goes on top of the saved record: Green+1 and 7 jade, which is 10 less the 3 that
    // the step took, must have outlived the login.
    logInWith([](Value& player) { player["materialMap"]["Leather_1"] = 3; });
    openHeroes();
    EXPECT_TRUE(sees("Green+1"));
    tap("head-btns-node/4");
    EXPECT_EQ(numberOf("Advance_jade/have-richlabel"), 7);
    EXPECT_FALSE(isButtonOn());
}

TEST_F(CharacterWindow, WhereNoLinkLeadsTheItemTellsTheWay) {
    // Emptied before entering, so that no shop is left as a source and the item has to describe
    // the way in words.
    put("data/shop/randomShopInfo.json", "[]");
    enter([](Value& player) { player["materialMap"]["Advance_jade"] = 0; });
    openHeroes("4");
    tap("Advance_jade/icon-ib");
    EXPECT_TRUE(sees("Won in duels"));
}

TEST_F(CharacterWindow, MoneyLiesAboveItAgainOnceCopperHasBeenOffered) {
    enter([](Value& player) { player["copper"] = 0; });
    openHeroes("4");
    // Looks up both nodes at each call, as the window in front changes in between. It needs an
    // open window, which the assertion further down ensures.
    const auto isMoneyAbove = [this] {
        return find("LabelNode1").getGlobalZOrder() > topWindow()->getGlobalZOrder();
    };
    EXPECT_TRUE(isMoneyAbove());
    tap("up-bwl");
    tap("Confirm");
    waitForWindow<BuyCopperNoticeTreeLayer>();
    tap("closeBtn");
    wait(1);
    ASSERT_TRUE(topWindow<CharInfoLayer>());
    EXPECT_TRUE(isMoneyAbove());
}

TEST_F(CharacterWindow, ANewRecordLiftsNoMoneyAboveTheQuestionInFrontOfIt) {
    enter();
    openHeroes();
    showAlert("Really?");
    ASSERT_TRUE(topWindow<AlertViewUI>());
    // With the alert in front, the new record may refresh the window but must leave the money at
    // this very height; it rises only once the alert is gone.
    const float below = find("LabelNode1").getGlobalZOrder();
    showNewRecord();
    EXPECT_EQ(find("LabelNode1").getGlobalZOrder(), below);
    ModuleUI::popWindow();
    wait(1);
    ASSERT_TRUE(topWindow<CharInfoLayer>());
    EXPECT_GT(find("LabelNode1").getGlobalZOrder(), below);
}

TEST_F(CharacterWindow, MoneyLiesAboveItAlsoWhenItOpensBehindAnAlert) {
    enter();
    // Does not wait for the window, so that the alert is there before it opens.
    tapHastily("charBtn");
    ModuleUI* alert = showWindow(AlertViewUI::create({.text = "Really?"}), 1500);
    waitForWindow<CharInfoLayer>();
    // Secures the state in question: the window has opened, yet something lies in front of it.
    // Otherwise the last check would prove little.
    ASSERT_FALSE(topWindow()->isOnTop());
    alert->closeWindow();
    wait(1);
    EXPECT_GT(find("LabelNode1").getGlobalZOrder(), topWindow()->getGlobalZOrder());
}

TEST_F(CharacterWindow, ARefusalChangesNothingAndTheNextPlayerSeesOnlyHisOwn) {
    enter();
    openHeroes("4");
    failOnServer("role/advance", "1001");
    tap("up-bwl");
    wait(3);
    EXPECT_EQ(ayla().m_advanceLv, 0);
    EXPECT_EQ(numberOf("have-richlabel"), 10);
    // The next player does not have this hero, so a choice carried over from the former account
    // would show.
    tap("head-node/MASTER_1");
    tap("closeBtn");

    const Value veteran = onServer();
    changeOnServer(
        [&](Value& player) {
            // Hands over progress only, so the second account can reach the window but keeps its
            // own heroes. The copy is needed because veteran is const.
            for (const char* key : {"guideStatusMap", "funcUnlockStatusMap", "recordInfos", "maxStageIdx"})
                player[key] = Value(veteran)[key];
        },
        "second");
    changeAccount("second");
    openHeroes();
    EXPECT_EQ(shownName(), "Ayla");
    EXPECT_EQ(shownPower(), ayla().m_power);
    EXPECT_FALSE(isShown("head-node/MASTER_1"));
}

TEST_F(CharacterWindow, ATutorialLeadsThroughSlotAndSkills) {
    enter(giveSpares);
    struct Step {
        std::string wait, guide, target;
    };
    const std::string moment = "guideWait() holdOn:0.6";
    const Step steps[] = {
        {moment, "guide_charUIEnter", "charBtn"},
        {R"(waitEvent("EquipLayer_end") holdOn:60)", "guide_charSwitchSkill", "head-btns-node/3"},
        {moment, "guide_skillLevelUpBtn1", "Skill_1/levelUpBtn"},
        {moment, "guide_charUIEquipSlot2", "EquipItem3"},
        {moment, "guide_charUIEquipListClose", "ButtonBack"},
        {moment, "guide_charUIClose", "CharUILayer/closeBtn"},
    };
    std::string drama;
    // Each step becomes two script lines, the wait and the guide, such as worldGuide.guideWait()
    // holdOn:0.6 followed by worldGuide.showGuideById("guide_charUIEnter", ...) waitInput.
    for (const Step& step : steps)
        drama += "worldGuide." + step.wait + "\nworldGuide.showGuideById(\"" + step.guide +
                 R"(", "OK", 0, -140, 0, 90, "", 2, 0, "") waitInput)" + "\n";
    FileUtils& files = FileUtils::instance();
    ASSERT_TRUE(files.writeFile("heroes_lesson.txt", drama));
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = MainTownScene::getSelf();
    dramas.startPlayWorldDrama(files.fullPath("heroes_lesson.txt"));

    for (const Step& step : steps) {
        SCOPED_TRACE(step.guide);
        // The callback is set once a guide is up; a tap before that would not answer it.
        waitUntil([] { return MainTownScene::getSelf()->m_guideFinishCallback != nullptr; });
        tap(step.target);
    }
    waitUntil([&] { return !dramas.isDramaPlaying(); });
    // The level shows that the taps also reached the buttons under the guide and did not merely
    // dismiss it.
    EXPECT_EQ(ayla().getSkillLevelById("Skill_1"), 2);
    EXPECT_FALSE(topWindow());
}

TEST_F(CharacterWindow, RedDotsGoWithWhatTheyOffer) {
    enter([](Value& player) {
        // One point and three jade pay for exactly one step each, so both dots must go after a
        // single use.
        player["curSkillPoint"] = 1;
        player["materialMap"]["Advance_jade"] = 3;
    });
    const auto hasDot = [this](const char* target) {
        // A dot that was never made and one that is hidden both count as none.
        const Node* dot = find(target).getChildByName("_TopRightNoticeSpr");
        return dot && dot->isVisible();
    };
    openHeroes("3");
    for (const char* tab : {"head-btns-node/2", "head-btns-node/3", "head-btns-node/4"})
        EXPECT_TRUE(hasDot(tab)) << tab;
    tap("Skill_1/levelUpBtn");
    wait(1);
    EXPECT_FALSE(hasDot("head-btns-node/3"));
    tap("head-btns-node/4");
    tap("up-bwl");
    tap("ReturnBtn");
    EXPECT_FALSE(hasDot("head-btns-node/4"));
    tap("head-node/SWORD_1");
    EXPECT_FALSE(hasDot("head-btns-node/2"));
}

TEST_F(CharacterWindow, AShortStripOfPlayersEndsInOneInvitation) {
    enter();
    PlayerHeadListNode* strip = PlayerHeadListNode::create();
    ListView* list = ListView::create();
    list->setDirection(ScrollView::Direction::horizontal);
    list->setContentSize({600, 130});
    strip->addChild(list, 0, "content-listview");
    for (const char* arrow : {"left-arrow-btn", "right-arrow-btn"})
        strip->addChild(Button::create(), 0, arrow);
    // The strip is put together by hand here, so the list and both arrows must hang on it under
    // their names before this call.
    strip->initAfterCSBLoaded();
    strip->setPosition(568, 320);
    ModuleUI* window = ModuleUI::createDummy();
    window->addChild(strip);
    showWindow(window);
    std::string chosen;
    strip->m_headCallback = [&](const std::string& id) { chosen = id; };
    const auto player = [](const char* id) { return PlayerHeadListModel{id, "UI/avatar/ASSA_1.png", id}; };

    strip->refreshUI({player("Odo"), player("Pia")});
    // Pia comes twice and must be kept once: Odo, Pia and Ulf with one placeholder make 4 items,
    // and index 2 is Ulf.
    strip->appendData({player("Pia"), player("Ulf")});
    wait(1);
    ASSERT_EQ(list->getItemCount(), 4);
    tap(list->getItem(2)->getChildren().front());
    EXPECT_EQ(chosen, "Ulf");
    tap("placeholder");
    EXPECT_TRUE(topWindow<SuggestFriendUI>());
}

}  // namespace
}  // namespace Orvanta
