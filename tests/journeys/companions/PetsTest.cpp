#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "engine/render/Sprite.h"
#include "engine/ui/LoadingBar.h"
#include "features/companions/pets/GemComposeUI.h"
#include "features/companions/pets/PetFeedUI.h"
#include "features/companions/pets/PetManagerUI.h"
#include "features/companions/pets/PetUnlockUI.h"
#include "features/shop/offers/notices/NoPetExpSkipLayer.h"
#include "features/shop/offers/notices/NoPetGemSkipLayer.h"
#include "journeys/companions/CompanionJourney.h"
#include "record/types/PetData.h"
#include "stages/prefight/ForceFightUI.h"
#include "town/hub/MainTownScene.h"

using namespace Orvanta;

namespace {

class Pets : public CompanionJourney {
protected:
    static void setPet(Value& player, int index, const ValueMap& members) {
        changeEntry(player["petDataList"], index, [&](Value& pet) {
            for (const auto& [key, value] : members) pet[key] = value;
        });
    }

    // Its first three slots are open: for rubies, emeralds and rubies.
    static void raiseFirstPet(Value& player) { setPet(player, 0, {{"curLevel", 3}, {"maxExp", 120}}); }

    void enter(const Preparation& prepare = nullptr) { enterAndOpen("petBtn", prepare); }
    void tapSlot(int number) { tap("box" + std::to_string(number) + "/btn"); }
    bool hasHint(int number) { return isShown("box" + std::to_string(number) + "/boxNoticeArm"); }
    int total(const std::string& stat) { return numberOf("PetManagerLayer/info-prop-node/" + stat); }
    static std::string gemIn(int number) { return record().m_petDataVec[0].gemMap.at(number - 1); }

    void fit(const std::string& gemId) {
        tapItem(gemId);
        tap("equipBtn");
    }
};

TEST_F(Pets, OpensOnTheLastUnlockedOneAndPagesToBothEnds) {
    enter([](Value& player) {
        setPet(player, 0, {{"curLevel", 5}, {"maxExp", 0}, {"hp", 1}});
        setPet(player, 1, {{"isUnlocked", true}});
    });
    look("pets");
    EXPECT_EQ(textOf("levLabel"), "Level 1");
    EXPECT_EQ(total("hp"), 121);
    EXPECT_EQ(numberOf("power-total-add-richlabel"), 60 + 4 * 10 + 20 + 4);
    EXPECT_TRUE(isShown("feedNoticeArm"));
    tap("leftBtn");
    EXPECT_EQ(textOf("feedBtn"), "Top level");
    EXPECT_FALSE(isShown("feedNoticeArm") || isShown("leftArm"));
    tap("feedBtn");
    EXPECT_TRUE(topWindow<PetManagerUI>());

    tap("rightBtn");
    tap("rightBtn");
    look("locked");
    EXPECT_FALSE(isShown("rightArm"));
    EXPECT_EQ(textOf("lockLabel"), "Locked");
    EXPECT_TRUE(dynamic_cast<Sprite&>(*find("petNode").getChildren().front()).getGLProgramState());
    EXPECT_TRUE(isShown("box1/Suo_1"));
    EXPECT_FALSE(isShown("box1/unlockLabel"));
    tap("feedBtn");
    EXPECT_TRUE(sees("not open yet"));
    tapSlot(1);
    EXPECT_TRUE(sees("joins you once"));
    tap("skipFeedBtn");
    EXPECT_EQ(textOf("expLabel"), "0/60") << "the second pet is fed";
    closeTop();
    readRules("rules");
    closeTop();
    EXPECT_FALSE(topWindow());
}

TEST_F(Pets, BothEntriesOfTheAdviceOnPowerLeadToThem) {
    enterAs("veteran");
    showWindow(ForceFightUI::create(99999, nullptr));
    for (const char* entry : {"btn2/btn1", "btn5/btn1"}) {
        tap(entry);
        ASSERT_TRUE(topWindow<PetManagerUI>()) << entry;
        closeTop();
    }
}

TEST_F(Pets, ALockedFirstOneOrNoneAtAllStillGiveAWindow) {
    enter([](Value& player) { setPet(player, 0, {{"unlock_level", 70}}); });
    EXPECT_EQ(textOf("lockLabel"), "At level 70");
    tapSlot(1);
    tap("skipFeedBtn");
    EXPECT_TRUE(topWindow<PetManagerUI>());

    logInWith([](Value& player) { player["petDataList"] = player["shenqiDataList"] = ValueList(); });
    for (const char* button : {"petBtn", "shenqiBtn"}) {
        open(button);
        look("empty");
        EXPECT_FALSE(isShown("leftArm") || isShown("rightArm"));
        closeTop();
        EXPECT_FALSE(topWindow());
    }
}

TEST_F(Pets, AStagePaysFoodAndGemsAndTheHintsFollow) {
    enterAfterStage(12, [](Value& player) {
        player["ownPetExp"] = 0;
        player["ownPetGemMap"] = ValueMap();
    });
    open("petBtn");
    EXPECT_FALSE(isShown("feedNoticeArm"));
    tap("feedBtn");
    tap("feedOneBtn");
    EXPECT_TRUE(topWindow<NoPetExpSkipLayer>());
    EXPECT_EQ(countCalls("addPetExp"), 0);
    for (int windows = 0; windows < 3; ++windows) closeTop();
    EXPECT_FALSE(isShown("petBtn/_TopRightNoticeSpr"));

    openMap();
    play("stage13");
    tap("closeBtn");
    open("petBtn");
    EXPECT_TRUE(isShown("feedNoticeArm"));
    closeTop();
    EXPECT_TRUE(isShown("petBtn/_TopRightNoticeSpr"));
    logInAgain();
    EXPECT_EQ(record().getOwnPetExp(), 30);
    EXPECT_EQ(record().m_petGemMap.size(), 1u);
}

TEST_F(Pets, FeedingRaisesOneToItsTopAndBringsTheNext) {
    enter();
    const int power = teamPower();
    const int food = record().getOwnPetExp();
    EXPECT_EQ(textOf("box2/unlockLabel"), "At level 2");
    tap("feedBtn");
    for (int tap = 0; tap < 2; ++tap) {
        tapHastily("feedOneBtn");
        wait(0.4f);
    }
    wait(1);
    EXPECT_EQ(numberOf("soulNumLabel"), food - 10);
    EXPECT_NEAR(find<LoadingBar>("expLoadingBar").getPercent(), 33.3f, 0.1f);

    tapHastily("feedTenBtn");
    waitUntil([&] { return numberOf("level") == 3; });
    EXPECT_EQ(textOf("petFeedLayer/atk"), "+0") << "until the effects have played";
    const Node& stats = find("petFeedLayer/info-prop-node");
    const auto withoutArrows = stats.getChildrenCount();
    waitUntil([&] { return textOf("petFeedLayer/atk") == "+12"; });
    EXPECT_EQ(stats.getChildrenCount(), withoutArrows + 4);
    look("grown");
    EXPECT_TRUE(hasHeard("shenshoulevelup.ogg"));
    EXPECT_FALSE(isShown("box3/lockInfoNode"));

    wait(1);
    for (int meals = 0; meals < 3; ++meals) tapCalmly("feedTenBtn");
    ASSERT_TRUE(topWindow<PetUnlockUI>());
    look("new pet");
    EXPECT_EQ(find<LoadingBar>("expLoadingBar").getPercent(), 100);
    tap("confirmBtn");
    ASSERT_TRUE(topWindow<PetManagerUI>());
    EXPECT_EQ(textOf("levLabel"), "Level 1");
    EXPECT_EQ(total("atk"), 24 + 10);
    EXPECT_GT(teamPower(), power);
    tap("leftBtn");
    EXPECT_EQ(textOf("feedBtn"), "Top level");

    const int raised = teamPower();
    logInAndOpen("petBtn");
    EXPECT_EQ(total("atk"), 34);
    EXPECT_EQ(teamPower(), raised);
    EXPECT_EQ(record().getOwnPetExp(), food - 10 - 4 * 90);
}

TEST_F(Pets, ASlowMealIsPaidOnce) {
    enter();
    tap("feedBtn");
    failOnServer("addPetExp", "slow:1");
    tapImpatiently("feedTenBtn");
    wait(4);
    EXPECT_EQ(countCalls("addPetExp"), 1);
}

TEST_F(Pets, APetGrowsOnBelowAPanelWhoseReplyWasLost) {
    enter();
    tap("feedBtn");
    failOnServer("addPetExp", "cutOff:1");
    tapCalmly("feedOneBtn");
    tapCalmly("feedTenBtn");
    waitUntil([&] { return numberOf("level") == 3; });
    closeTop();
    EXPECT_EQ(textOf("levLabel"), "Level 3");
}

TEST_F(Pets, TheHintToFeedGoesWithTheFood) {
    enter([](Value& player) { player["ownPetExp"] = 10; });
    EXPECT_TRUE(isShown("feedNoticeArm"));
    tapSlot(2);
    tap("skipFeedBtn");
    tapCalmly("feedOneBtn");
    closeTop();
    EXPECT_FALSE(isShown("feedNoticeArm"));
}

TEST_F(Pets, TheServerCorrectsTheFoodAndAReplyWithoutPetsBreaksNothing) {
    enter();
    changeOnServer([](Value& player) { player["ownPetExp"] = 15; });
    tap("feedBtn");
    tapCalmly("feedTenBtn");
    EXPECT_TRUE(sees("Not enough pet experience"));
    EXPECT_EQ(numberOf("soulNumLabel"), 15);

    failOnServer("addPetExp", "emptyBody");
    tapCalmly("feedOneBtn");
    // The record comes in place of what the reply lacks, and closes the panel.
    waitUntil([&] { return !isShown("feedOneBtn"); });
    tap("feedBtn");
    record().m_petDataVec.clear();
    tapCalmly("feedOneBtn");
    closeTop();
    tapSlot(1);
    closeTop();
    EXPECT_FALSE(topWindow());
}

TEST_F(Pets, GemsAreFittedSwappedAndRemoved) {
    enter(raiseFirstPet);
    const int power = teamPower();
    const float restingX = find("gemSetNode").getPositionX();
    tapSlot(2);
    EXPECT_TRUE(isShown(itemBox("Gem_Hp1")) && !isShown(itemBox("Gem_Atk1")));
    tap("PetManagerLayer/ruleBtn");
    closeTop();
    ASSERT_TRUE(topWindow<PetManagerUI>());

    tapSlot(1);
    fit("Gem_Atk1");
    look("panel");
    EXPECT_EQ(total("atk"), 5);
    EXPECT_TRUE(hasHint(1));
    fit("Gem_Atk2");
    EXPECT_EQ(total("atk"), 15);
    EXPECT_FALSE(hasHint(1));
    EXPECT_EQ(record().m_petGemMap.at("Gem_Atk1"), 10);
    tap("delBtn");
    EXPECT_EQ(total("atk"), 0);
    const int uploads = countCalls("uploadCacheWebserversOper");
    tap("delBtn");
    EXPECT_EQ(countCalls("uploadCacheWebserversOper"), uploads);

    tap("oneKeySetBtn");
    EXPECT_EQ(gemIn(1) + gemIn(2) + gemIn(3) + gemIn(4), "Gem_Atk2Gem_Hp1Gem_Atk2");
    EXPECT_EQ(total("atk"), 30);
    EXPECT_GT(teamPower(), power);
    tap("oneKeyDelBtn");
    EXPECT_EQ(total("atk"), 0);
    EXPECT_EQ(teamPower(), power);
    tap("oneKeySetBtn");

    Node& closeButton = find("GemEquipLayer/closeBtn");
    tapHastily(&closeButton);
    tapAt(Screen::middleOf(closeButton));
    wait(1);
    EXPECT_NEAR(find("gemSetNode").getPositionX(), restingX, 0.1f);
    const auto stock = record().m_petGemMap;
    logInAndOpen("petBtn");
    EXPECT_EQ(total("atk"), 30);
    EXPECT_EQ(record().m_petGemMap, stock);
}

TEST_F(Pets, AGemStaysFittedThoughTheUploadFailedAndTheGameWasQuit) {
    inEarlierRun([this] {
        enter();
        failOnServer("uploadCacheWebserversOper", "1001");
        tapSlot(1);
        fit("Gem_Atk2");
        EXPECT_EQ(onServer()["ownPetGemMap"]["Gem_Atk2"].asInt(), 2);
    });
    enter();
    EXPECT_EQ(gemIn(1), "Gem_Atk2");
    EXPECT_EQ(record().m_petGemMap.at("Gem_Atk2"), 1);
}

TEST_F(Pets, ComposingUsesUpNoGemThatHasJustBeenFitted) {
    enter([](Value& player) { player["ownPetGemMap"] = ValueMap{{"Gem_Atk1", 3}}; });
    tapSlot(1);
    failOnServer("uploadCacheWebserversOper", "1001:1");
    tap("oneKeySetBtn");
    tap("oneKeyComposeBtn");
    EXPECT_EQ(record().m_petGemMap, (std::map<std::string, int>{{"Gem_Atk1", 2}}));

    tap("delBtn");
    failOnServer("composeGem", "slow:1");
    tapHastily("oneKeyComposeBtn");
    tapAt(Screen::middleOf(find("oneKeySetBtn")));
    wait(4);
    EXPECT_EQ(gemIn(1), "");
    EXPECT_TRUE(isShown(itemBox("Gem_Atk2")));
}

TEST_F(Pets, ThePanelClosesWhenFeedingShowsAnotherPet) {
    enter([](Value& player) {
        raiseFirstPet(player);
        setPet(player, 1, {{"isUnlocked", true}});
    });
    tap("leftBtn");
    tapSlot(1);
    tapSlot(4);
    EXPECT_TRUE(sees("Pet level 3, needed: 5"));
    tap("skipFeedBtn");
    closeTop();
    EXPECT_FALSE(isShown("delBtn"));
    EXPECT_EQ(textOf("levLabel"), "Level 1");
}

TEST_F(Pets, GemsAreComposedUpToTheirTop) {
    enter(raiseFirstPet);
    tapSlot(1);
    tapItem("Gem_Atk1");
    look("compose");
    readRules("gem rules");
    failOnServer("composeGem", "slow:1");
    tapHastily("composeBtn");
    tapHastily("composeBtn");
    waitUntil([&] { return textOf("gemNameLabel") == "Cut ruby"; });
    EXPECT_EQ(countCalls("composeGem"), 1);
    tap("composeBtn");
    EXPECT_EQ(textOf("gemNameLabel"), "Royal ruby");
    EXPECT_EQ(textOf("composeBtn"), "Max");
    tap("composeBtn");
    closeTop();

    tap("oneKeyComposeBtn");
    EXPECT_FALSE(hasHeard("didang_fail.ogg"));
    tap("oneKeyComposeBtn");
    EXPECT_TRUE(hasHeard("didang_fail.ogg"));
    tapItem("Gem_Atk2");
    tap("composeBtn");
    look("too few");
    EXPECT_EQ(countCalls("composeGem"), 4);

    logInAgain();
    using Stock = std::map<std::string, int>;
    EXPECT_EQ(record().m_petGemMap,
              (Stock{{"Gem_Atk1", 1}, {"Gem_Atk2", 2}, {"Gem_Atk3", 1}, {"Gem_Hp1", 1}, {"Gem_Hp2", 1}}));
}

TEST_F(Pets, WithoutGemsTheWayLeadsToTheTeamRaid) {
    enter([](Value& player) {
        raiseFirstPet(player);
        player["ownPetGemMap"] = ValueMap{{"Gem_Atk1", 1}};
    });
    tapSlot(1);
    tap("oneKeySetBtn");
    EXPECT_EQ(gemIn(1) + gemIn(3), "Gem_Atk1");
    tapSlot(2);
    EXPECT_TRUE(topWindow<NoPetGemSkipLayer>());
    closeTop();
    EXPECT_FALSE(isShown("delBtn"));

    tapSlot(1);
    look("no gems");
    isDebugMode = false;
    record().m_funcUnlockStatusMap.erase(FuncUIType::TeamRaid);
    tap("jumpBtn");
    EXPECT_TRUE(sees("team raid is not open"));
    record().m_funcUnlockStatusMap[FuncUIType::TeamRaid] = true;
    tap("jumpBtn");
    waitForRaidHub();
}

TEST_F(Pets, TheBagSellsGems) {
    enterAndOpen("bagBtn", nullptr);
    tap("petGemGround");
    tapItem("Gem_Hp1");
    tap("Sell");
    tap("sellBtn");
    logInAgain();
    EXPECT_EQ(record().m_petGemMap.at("Gem_Hp1"), 3);
}

// No guide of the town begins it by itself.
TEST_F(Pets, ATutorialLeadsThroughTheWindow) {
    enterAs("veteran");
    record().m_guideStatusMap.erase("guide_completed");
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = MainTownScene::getSelf();
    dramas.startPlayWorldDrama("data/drama/guide_out_pet.txt");
    for (const char* target : {"petBtn", "feedBtn", "feedOneBtn", "petFeedLayer/closeBtn", "box1/btn",
                               "oneKeySetBtn", "GemEquipLayer/closeBtn", "PetManagerLayer/closeBtn"}) {
        waitUntil([] { return MainTownScene::getSelf()->m_guideFinishCallback != nullptr; });
        wait(0.6f);
        look("pointer");
        tap(target);
    }
    waitUntil([] { return !isDramaPlaying(); }, 2);
    EXPECT_EQ(gemIn(1), "Gem_Atk2");
}

}  // namespace
