/*
 * Follows the link from a window that lacks fragments to the tavern and back. The way there and
 * back is shared, with the window expected at the end given as a type. That window has to return
 * by itself, as no test opens it again. The skill window is the exception and must stay closed.
 */
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/window/CharInfoLayer.h"
#include "journeys/support/Town.h"

namespace Orvanta {
namespace {

// From a window that lacks fragments to their source, and back to that window.
class FragmentLinks : public Journey {
protected:
    void SetUp() override {
        Journey::SetUp();
        // One fragment is too few for a star, so the button leads to the sources.
        enterAs("veteran", [](Value& player) { player["fragmentMap"]["Fragment_ASSA_1"] = 1; });
        waitForTown();
    }

    // No draw is made: once Btn1 is there, the tavern is left again.
    template <class Window>
    void drawAndComeBackTo() {
        tap(beside("The tavern", "touch-btn"));
        waitFor("Btn1");
        wait(1);
        tap("btnClose");
        waitUntil([] { return topWindow<Window>(); }, 30);
        wait(1);
        look("back");
    }
};

TEST_F(FragmentLinks, LeadFromTheStarTab) {
    tap("charBtn");
    tap("head-btns-node/2");
    tap("up-bwl");
    drawAndComeBackTo<CharInfoLayer>();
    tap("head-node/SWORD_1");
    EXPECT_EQ(textOf("char-info-node/name-richlabel"), "Bram");
}

TEST_F(FragmentLinks, LeadFromTheCollection) {
    tap("charBtn");
    tap("navCharSetBtn");
    tap("HERCULE_1");
    tap("info-up-bwl");
    drawAndComeBackTo<EntHandbookUI>();
}

TEST_F(FragmentLinks, LeadFromTheRecruitWindow) {
    tap("skillBtn");
    waitFor("skillPointInfoLabel");
    scrollTo("Borin", "charListView");
    tap("Borin");
    tap("info-up-bwl");
    tap(beside("The tavern", "touch-btn"));
    leaveGacha();
    // The skill window is none of those that the town opens again.
    wait(2);
    EXPECT_FALSE(topWindow());
    // Opening it by hand must still work.
    tap("skillBtn");
    waitFor("skillPointInfoLabel");
}

}  // namespace
}  // namespace Orvanta
