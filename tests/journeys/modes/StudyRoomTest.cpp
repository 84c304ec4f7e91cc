#include "engine/ui/ListView.h"
#include "features/activities/missions/daily/DayMissionWithAchLayer.h"
#include "features/items/ItemReverseLinkUI.h"
#include "journeys/support/Road.h"
#include "modes/pve/study/StudyRoomMainUI.h"
#include "record/types/Mission.h"
#include "record/types/StudyRoomData.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "testing/server/GameServer.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

class StudyRoom : public Journey {
protected:
    void open() {
        tapInWorld("studySign");
        waitForWindow<StudyRoomMainUI>();
    }

    void seat(int room, const char* name) {
        tap(part(room, "addRoleBtn"));
        tap(beside("charListView", name));
        tap("returnBtn");
        wait(1);
    }

    // Null while it is hidden.
    Node* part(int room, const char* name) {
        const std::vector<Node*> found =
            Screen::findIn(*find<ListView>("StudyRoomMainLayer/listView").getItem(room), name);
        return found.empty() ? nullptr : found.front();
    }
};

TEST_F(StudyRoom, OneStudyIsCollectedWhenDueAndAnotherEarlyForGold) {
    enterAs("veteran", [](Value& player) {
        player["studyRoomDataMap"]["1"]["curLevel"] = 2;
        player["curStudyTimes"] = 1;
    });
    const int gold = record().m_saveGold;
    const int petExp = record().getOwnPetExp();
    open();
    look("rooms");
    seat(0, "Old Wen");
    EXPECT_TRUE(part(0, "studyEnt"));
    EXPECT_EQ(textOf("refreshNumText"), "1/3");
    seat(1, "Old Wen");
    EXPECT_TRUE(sees("studying already"));
    seat(1, "Bram");

    logInAgain();
    open();
    look("studying");
    EXPECT_THAT(textOf(part(0, "timeLabel")), testing::HasSubstr("00:00:"));
    tap(part(0, "simpleInfoBtn"));
    look("details");
    EXPECT_TRUE(sees("Effect 100%"));
    tap("RoomSimpleInfo/closeBtn");

    tap(part(1, "ingCheckNode/checkRBtn"));
    look("finish now");
    // Rarity 25, one star and the room's 125 %.
    EXPECT_EQ(numberOf("confirmBtn"), 50);
    tap("confirmBtn");
    wait(1.5f);
    EXPECT_EQ(record().m_saveGold, gold - 50);
    seat(1, "Bram");
    EXPECT_TRUE(sees("No studies are left today."));

    // As after a minute in the background.
    skipTime(60);
    waitUntil([this] { return part(0, "checkBtn"); }, 3);
    look("due");
    Node* collect = part(0, "checkBtn");
    const Vec2 place = Screen::middleOf(*collect);
    tapHastily(collect);
    tapAt(place);
    wait(1.5f);
    EXPECT_EQ(countCalls("getStudyResult"), 2);
    EXPECT_TRUE(part(0, "addRoleBtn"));
    expectAgreementWithServer();
    EXPECT_EQ(record().m_saveGold, gold - 50);
    EXPECT_EQ(record().getOwnPetExp(), petExp + 125 + 100);
}

TEST_F(StudyRoom, TheEffectThatARoomNamesHoldsForAllThatItBrings) {
    enterAs("veteran", [](Value& player) {
        for (const char* room : {"0", "1", "2"})
            player["studyRoomDataMap"][room]["curLevel"] = std::atoi(room) + 1;
    });
    open();
    for (const auto& [room, student, effect] :
         {std::tuple(0, "Old Wen", 100), {1, "Bram", 125}, {2, "Ayla", 150}}) {
        tap(part(room, "checkLBtn"));
        EXPECT_TRUE(sees("Effect " + std::to_string(effect) + "%"));
        tap("RoomSimpleInfo/closeBtn");
        const int petExp = record().getOwnPetExp(), scrolls = countOf("Consumables_exp1");
        seat(room, student);
        tap(part(room, "ingCheckNode/checkRBtn"));
        tap("confirmBtn");
        wait(1.5f);
        EXPECT_EQ(record().getOwnPetExp() - petExp, effect);
        EXPECT_GE((countOf("Consumables_exp1") - scrolls) * 100, 2 * effect);
    }
    expectAgreementWithServer();
}

TEST_F(StudyRoom, AYieldWhoseReplyIsLostHasArrived) {
    enterAs("veteran");
    const int petExp = record().getOwnPetExp();
    open();
    seat(0, "Old Wen");
    skipTime(3600);
    waitUntil([this] { return part(0, "checkBtn"); }, 3);
    server().setSilence(2);
    failOnServer("getStudyResult", "silent:1");
    tap(part(0, "checkBtn"));
    waitFor(textWith("it is done"));
    EXPECT_GT(record().getOwnPetExp(), petExp);
    waitUntil([this] { return part(0, "addRoleBtn"); });
    expectAgreementWithServer();
}

TEST_F(StudyRoom, ARoomIsUnlockedAndRaisedUntilTheHerbsAreGone) {
    enterAs("veteran", [](Value& player) {
        merge(player["materialMap"], ValueMap{{"Ore_1", 20}, {"Herb_1", 12}, {"Pearl_1", 4}});
    });
    open();
    tap("ruleBtn");
    wait(1);
    look("rules");
    tapAt({568, 320});

    tap(part(1, "unlockBtn"));
    look("unlock");
    tap("RoomUnlockLayer/unlockBtn");
    wait(1.5f);
    for (int level = 1; level < 3; ++level) {
        tap(part(1, "beforeCheckNode/checkRBtn"));
        look("upgrade");
        tap("upgradeBtn");
        wait(1.5f);
    }
    tap(part(1, "beforeCheckNode/checkRBtn"));
    look("highest");
    EXPECT_EQ(textOf("upgradeBtn"), "Max");
    EXPECT_TRUE(sees("Lv 3 Jade bed:"));
    tap("RoomInfoLayer/closeBtn");

    tap(part(2, "unlockBtn"));
    tap("RoomUnlockLayer/unlockBtn");
    EXPECT_TRUE(sees("You can't pay all of the price."));
    tap("needBox2");
    ASSERT_TRUE(topWindow<ItemReverseLinkUI>());
    Mission achievement{.desc = "Win ten fights", .title = "Brawler"};
    topWindow<ItemReverseLinkUI>()->addAchDirect(&achievement);
    scrollTo(beside("name-richlabel", "touch-btn"));
    tap(beside("name-richlabel", "touch-btn"));
    waitForWindow<DayMissionWithAchLayer>();
    topWindow()->closeWindow();
    EXPECT_TRUE(topWindow<StudyRoomMainUI>()) << "only the price has gone";
    EXPECT_EQ(countCalls("unlockNewStudyRoom"), 3);
    expectAgreementWithServer();
    EXPECT_EQ(record().getStudyRoomDataByIdx(1)->curLevel, 3);
}

TEST_F(StudyRoom, AMissingItemLeadsToWhereItIsGot) {
    enterAs("veteran", [](Value& player) {
        for (const char* item : {"Ore_1", "Herb_1"}) player["materialMap"][item] = 0;
    });
    open();
    tap(part(1, "unlockBtn"));
    tap("needBox2");
    look("herbs");
    EXPECT_FALSE(sees("The tavern")) << "has none";
    EXPECT_TRUE(sees("The treasure shop"));
    topWindow()->closeWindow();
    tap("RoomUnlockLayer/closeBtn");
    tap(part(0, "beforeCheckNode/checkRBtn"));
    tap("needBox1");
    look("where to get");
    scrollTo(beside("The tavern", "touch-btn"));
    tap(beside("The tavern", "touch-btn"));
    waitFor("Tavern");
    wait(1);
    tap("btnClose");
    waitFor("stageChooseNode/fightBtn", 30);
    wait(2);
    EXPECT_EQ(topWindow(), nullptr) << "the town doesn't reopen the study room";
}

TEST_F(StudyRoom, ACharacterIsRecruitedFromItsListAndStudies) {
    enterAs("veteran");
    open();
    tap(part(0, "addRoleBtn"));
    scrollTo("Mei", "charListView");
    tap("Mei");
    tap("info-up-bwl");
    tap("ReturnBtn");
    waitUntil([this] {
        if (!topWindow<StageRoleChooseListView>()) tapAt({20, 20});
        return topWindow<StageRoleChooseListView>();
    });
    scrollTo("Mei", "charListView");
    tap("Mei");
    look("recruited");
    tap("returnBtn");
    wait(1);
    EXPECT_TRUE(part(0, "studyEnt"));
    EXPECT_EQ(record().m_characterDataMap.at(record().getStudyRoomDataByIdx(0)->curStudyCharId).m_infoId,
              "Girl_by");
}

}  // namespace

}  // namespace Orvanta
