/*
 * Plays the collection in which heroes, aids and formation entities are recruited and given stars
 * for fragments. A test notes fragments, total power and team power, presses the button, passes
 * the popups and compares. The popups block the collection until they are dismissed, so a test
 * must either expect them in their order or tap on until the collection is in front. Gains have to
 * outlast a new login, while a refusal or a change of account must leave no trace.
 */
#include "features/characters/collection/CharFriendshipEffTipLayer.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/popups/RoleUpgradeStarUI.h"
#include "features/characters/popups/UnlockRoleEffectExUI.h"
#include "features/characters/popups/UnlockRoleEffectUI.h"
#include "features/items/ItemReverseLinkUI.h"
#include "journeys/support/Journey.h"
#include "player/items/ItemBoxWithText.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

class Collection : public Veteran {
protected:
    void open() {
        MainTownScene::jumpToThisSceneAndShowEntHandBookUI();
        waitForWindow<EntHandbookUI>();
    }

    // Waits for one kind of popup, gives it three seconds before the picture and leaves it.
    // Announcements may follow, which the caller has to pass.
    template <class Popup>
    void celebrate(const std::string& picture) {
        waitForWindow<Popup>();
        wait(3);
        look(picture);
        tap("ReturnBtn");
    }

    // Each takes a touch after its first second.
    void readAnnouncements() {
        // A touch that comes too early is ignored and simply repeated in the next round, so this
        // copes with several announcements as well as with none.
        waitUntil([this] {
            if (!topWindow<EntHandbookUI>()) tapAt({20, 320});
            return topWindow<EntHandbookUI>();
        });
    }

    // From the top left, row by row.
    std::vector<std::string> readGrid(std::vector<std::string> ids) {
        // Height grows upwards, so the negated y puts upper rows first and x orders each row: (10,
        // 300), (200, 300), (10, 150). Cells of a row need exactly the same y.
        std::ranges::sort(ids, {}, [this](const std::string& id) {
            const Vec2 place = find(id).getPosition();
            return std::pair(-place.y, place.x);
        });
        return ids;
    }

    int totalPower() { return numberOf("power-total-add-richlabel"); }
};

}  // namespace

TEST_F(Collection, OpensOverNoBagThatASecondFingerHasOpened) {
    tap("charBtn");
    wait(1);
    // Two fingers hold two buttons and let go one right after the other, the collection's first.
    // Only the bag may be in front afterwards.
    touch("EquipItem2");
    touch("navCharSetBtn", 1);
    lift(1);
    lift();
    wait(2);
    look("bag");
    EXPECT_FALSE(topWindow<EntHandbookUI>());
    tap("CharUILayer/closeBtn");
    // A collection opened unseen beneath the bag would come to light here.
    EXPECT_FALSE(topWindow());
}

TEST_F(Collection, ARecruitJoinsCompletesFriendshipsAndStays) {
    open();
    look("heroes");
    // The ids go in out of order, so the result can come only from the places on the screen.
    const std::vector<std::string> order =
        readGrid({"GSWORD_1", "HERCULE_1", "Girl_by", "ASSA_1", "SWORD_1"});
    EXPECT_EQ(order, (std::vector<std::string>{"SWORD_1", "ASSA_1", "Girl_by", "HERCULE_1", "GSWORD_1"}));
    EXPECT_EQ(textOf("HERCULE_1/perLabel"), "25%");
    const int total = totalPower(), power = teamPower();
    EXPECT_TRUE(hasNotice("hb_Girl_by"));

    tap("Girl_by");
    // Owned against needed: recruiting takes 20 of the 25, which leaves the 5/20 checked below,
    // too few for the first star and for a notice.
    EXPECT_EQ(textOf("info-fragment-num-richlabel"), "25/20");
    tap("info-up-bwl");
    celebrate<UnlockRoleEffectUI>("new character");
    for (const char* title : {"Teacher and pupil", "Over the rooftops"}) {
        waitUntil([] { return topWindow<CharFriendshipEffTipLayer>(); });
        // The first second ignores it.
        touchAt({20, 20});
        lift();
        wait(1.2f);
        look("friendship");
        EXPECT_TRUE(sees(title));
        tapAt({20, 20});
    }
    EXPECT_EQ(textOf("info-name-label"), "Mei");
    EXPECT_EQ(textOf("info-fragment-num-richlabel"), "5/20");
    EXPECT_FALSE(hasNotice("hb_Girl_by"));
    EXPECT_GT(teamPower(), power);
    const int raised = totalPower();
    EXPECT_GT(raised, total);

    tap("friendship-btn");
    EXPECT_TRUE(sees("Teacher and pupil"));
    EXPECT_TRUE(sees("Over the rooftops"));
    EXPECT_FALSE(sees("The night watch"));
    tap("closeBtn");

    tap("close-btn");
    logInAgain();
    open();
    EXPECT_EQ(totalPower(), raised);
    EXPECT_TRUE(CharFriendshipMgr::getInstance()->actived("set_lessons"));
    tap("Girl_by");
    EXPECT_EQ(textOf("info-fragment-num-richlabel"), "5/20");
}

TEST_F(Collection, AidsAndFormationEntitiesAreMadeAndEveryKindGetsAStar) {
    open();
    for (const auto& [tab, id] : {std::pair{"mark-2-btn", "Aid_Sentry"},
                                  {"mark-3-btn", "Policy_Drummer"},
                                  {"mark-1-btn", "ASSA_1"}}) {
        tap(tab);
        tap(id);
        look(id);
        // ASSA_1 is owned from the start and skips this part; the other two must be made before
        // they can get a star.
        if (textOf("info-up-bwl") == "Recruit") {
            tap("info-up-bwl");
            celebrate<UnlockRoleEffectExUI>("made");
            readAnnouncements();
        }
        // Read after the recruiting, which changes these values itself, so that the comparison
        // covers the star alone.
        const int fragments = numberOf("info-fragment-num-richlabel"), total = totalPower(),
                  power = teamPower();
        tap("info-up-bwl");
        celebrate<RoleUpgradeStarUI>("star");
        // The first star costs 20 and the next 40, so 25 fragments would turn into 5/40.
        EXPECT_EQ(textOf("info-fragment-num-richlabel"), std::to_string(fragments - 20) + "/40") << id;
        EXPECT_GT(totalPower(), total) << id;
        EXPECT_GT(teamPower(), power) << id;
    }
    const int total = totalPower();
    tap("close-btn");
    logInAgain();
    open();
    EXPECT_EQ(totalPower(), total);
}

TEST_F(Collection, TooFewFragmentsLeadToTheirSourcesAndTheLastStarEndsIt) {
    logInWith([](Value& player) { player["characterEntMap"]["1"]["starLevel"] = 5; });
    open();
    tap("ASSA_1");
    EXPECT_EQ(textOf("info-fragment-num-richlabel"), "MAX");
    tap("HERCULE_1");
    tap("info-up-bwl");
    EXPECT_TRUE(topWindow<ItemReverseLinkUI>());
    // The window sees for itself that the fragments do not suffice and never asks the server.
    EXPECT_EQ(countCalls("role/fragment"), 0);
}

TEST_F(Collection, ARefusalCostsNothingAndLocksNothing) {
    open();
    const int total = totalPower();
    // Recruiting and giving a star call different functions, so each is refused once. The second
    // round also shows that the first left the window usable.
    for (const auto& [function, id] : {std::pair{"role/fragment", "Girl_by"}, {"on_custom", "ASSA_1"}}) {
        failOnServer(function, "1001");
        tap(id);
        const std::string fragments = textOf("info-fragment-num-richlabel");
        tap("info-up-bwl");
        wait(3);
        // Exactly one call: the press went out, and the refusal was not followed by another try.
        EXPECT_EQ(countCalls(function), 1);
        EXPECT_TRUE(topWindow<EntHandbookUI>());
        EXPECT_EQ(textOf("info-fragment-num-richlabel"), fragments);
    }
    EXPECT_EQ(totalPower(), total);
    tap("close-btn");
    EXPECT_FALSE(topWindow());
}

TEST_F(Collection, AnotherPlayerSeesNothingOfTheFormerOne) {
    open();
    tap("Girl_by");
    tap("info-up-bwl");
    celebrate<UnlockRoleEffectUI>("new character");
    readAnnouncements();
    tap("close-btn");

    changeAccount("other");
    // Both players meet the same manager object, so it must have dropped what the former one had
    // completed.
    EXPECT_FALSE(CharFriendshipMgr::getInstance()->actived("set_lessons"));
    open();
    EXPECT_EQ(textOf("info-name-label"), "Ayla");
    EXPECT_EQ(totalPower(), 13);
    tap("Girl_by");
    EXPECT_EQ(textOf("info-up-bwl"), "Recruit");
    EXPECT_EQ(textOf("info-fragment-num-richlabel"), "0/20");
}

}  // namespace Orvanta
