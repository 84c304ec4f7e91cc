// On a phone's line answers overtake each other: one that comes late may be from before what the player has
// done since.
#include "features/activities/titles/TitleMgr.h"
#include "journeys/shop/ShopJourney.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {
namespace {

// Within a second the player taps on while the question is under way.
struct Overtaken {
    // The request whose answer is held back; it has to be one that askAndGoOn sends, or nothing is
    // overtaken.
    const char* question;
    std::function<void(Journey&)> prepare;
    std::function<void(Journey&)> askAndGoOn;
    // Reads the screen once the late answer is in, and returns the text that the player sees.
    std::function<std::string(Journey&)> look;
    const char* expected;
};

class LateAnswers : public ShopJourney, public testing::WithParamInterface<Overtaken> {};

TEST_P(LateAnswers, SetNothingBack) {
    const Overtaken& course = GetParam();
    enterWith(R"({"energy": 50, "teamLevel": 5})");
    course.prepare(*this);
    wait(1);
    // The fault is set after prepare, so that no request made there is the one held back.
    failOnServer(course.question, "slow:1");
    course.askAndGoOn(*this);
    // The late answer must have come in before the look, or the check would pass while the older
    // data is still on its way.
    wait(6);
    EXPECT_EQ(course.look(*this), course.expected);
}

const Overtaken kCourses[] = {
    {"getCurEnergyBuyTimes",
     [](Journey& player) {
         // One purchase is made here and a second one in askAndGoOn. The label has to read 80
         // after both, although the question was asked before the second.
         player.tap("addBtn3");
         player.tap("buy-bwl");
         ModuleUI::clearAllWindow();
     },
     [](Journey& player) {
         player.tapHastily("energyTimeInfoBtn");
         // The pauses add up to 0.8 seconds, within the second in which the answer is still out.
         player.wait(0.2f);
         player.tapHastily("addBtn3");
         player.wait(0.6f);
         player.tapHastily("buy-bwl");
     },
     [](Journey& player) {
         ModuleUI::clearAllWindow();
         player.tap("addBtn3");
         return std::string(player.textOf("goldLabel"));
     },
     "80"},
    {"carnival/info", [](Journey&) {},
     [](Journey& player) {
         player.tapHastily("carnivalBtn");
         player.wait(0.85f);
         player.tapHastily("carnivalBtn");
         player.waitFor("CarnivalLayer/timeLabel");
         player.wait(0.4f);
         player.tapHastily(beside("Reach level 3", "getBtn"));
     },
     [](Journey& player) {
         player.tap("leftAllNode/btn2");
         player.tap("leftAllNode/btn1");
         return std::string(player.textOf(beside("Reach level 3", "getBtn")));
     },
     "Claimed"},
    {"getGachaFreeTimeInfo",
     [](Journey& player) {
         player.tap("gachaDoor");
         player.waitFor("Btn5");
     },
     [](Journey& player) {
         player.tapHastily("Btn5");
         showNewRecord();
     },
     [](Journey& player) {
         player.tap("AgainBtn");
         player.wait(1);
         return std::string(player.textOf("Btn5"));
     },
     "Once 400"},
};

INSTANTIATE_TEST_SUITE_P(Each, LateAnswers, testing::ValuesIn(kCourses));

// The town asks for the gold, and is told again what the first letter has changed. By then the server has
// paid the second one.
TEST_F(ShopJourney, ALateAnswerPaysNoLetterTwice) {
    enterWith();
    tap("gachaDoor");
    waitFor("btnClose");
    wait(1);
    // Earlier calls may be in the count already, so the wait below looks for one more than these.
    const int asked = countCalls("enterTravel");
    failOnServer("enterTravel", "slow:1");
    tap("btnClose");
    waitUntil([&] { return countCalls("enterTravel") > asked && isShown("mailBtn"); });
    tapHastily("mailBtn");
    wait(0.6f);
    tapHastily("Supplies");
    wait(0.1f);
    tapHastily("getOneBtn");
    wait(0.5f);
    // Set between the two letters: the first is paid at the usual speed, and only the answer to
    // the second is late.
    failOnServer("getOneMailReward", "slow:1");
    tapHastily("A purse");
    wait(0.1f);
    tapHastily("getOneBtn");
    wait(6);
    // One call for each letter; a third would mean that a paid letter had been claimed again.
    EXPECT_EQ(countCalls("getOneMailReward"), 2);
    EXPECT_EQ(gold(), onServer()["gold"].asInt());
}

TEST_F(ShopJourney, ALateAnswerPutsOnNoTitleThatTheServerHasNot) {
    enterWith();
    tapAt(Screen::middleOf(find("headNode")));
    tap("title-tab");
    const Target first = beside(textWith("Win stage 10"), "btn");
    const Target second = beside(textWith("Team level 10"), "btn");
    tap(first);
    tap(second);
    failOnServer("userTitleSet", "slow:1");
    tapHastily(first);
    wait(0.4f);
    tapHastily(second);
    wait(5);
    // The two requests cross, so the game is measured against the server's record and not against
    // a fixed title.
    EXPECT_EQ(TitleMgr::getInstance()->curTitle, onServer()["UserTitle"]["curTitle"].asString());
    tap(second);
    EXPECT_EQ(TitleMgr::getInstance()->curTitle, "wanderer");
}

}  // namespace
}  // namespace Orvanta
