#include "journeys/deeds/UnluckyDoer.h"
#include "journeys/support/Following.h"
#include "journeys/support/RequestKinds.h"
#include "modes/pve/PveMainScene.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// Where no deed of the table is done.
const std::vector<Deed>& listPlaces() {
    const auto hub = [](const std::string& tab) {
        return std::vector<Step>{[tab] { openHub(tab); }, pause()};
    };
    static const std::vector<Deed> kPlaces{
        {"Ranks", {""}, {"rankBtn", pause()}, {}},
        {"Profile", {""}, {"headNode", pause()}, {}},
        {"Settings", {""}, {"setBtn", pause()}, {}},
        {"Friends", {""}, {"friendBtn", pause(2)}, {}},
        {"ChargeShop", {""}, {"chongzhiBtn", pause(2)}, {}},
        {"Heroes", {""}, {"charBtn", pause(2)}, {}},
        {"HeroSkills", {""}, {"charBtn", pause(2), "head-btns-node/3"}, {}},
        {"Tower", {""}, hub(PVE_TOWER_TAG), {}},
        {"Trials", {""}, hub(PVE_LILIAN_TAG), {}},
        {"WorldBoss", {""}, hub(PVE_BOSS_TAB), {}},
        {"WantedMissions", {""}, hub(PVE_XUANSHANG_TAG), {}},
        {"Stories", {""}, hub(PVE_LIEZHUAN_TAB), {}},
        {"Duels", {""}, hub(PVE_LUNJIAN_TAB), {}},
        {"Tavern", {""}, {enter("gacha", "Btn1")}, {}},
        {"TownShop", {""}, {enter("shop", "buyBtn")}, {}},
        {"Mines", {""}, {enter("jinkuang", "mine1")}, {}},
        {"TravelMap", {""}, {enter("travel", "closeBtn")}, {}},
        {"WorldMatch", {""}, {enter("wulin", "closeBtn")}, {}},
    };
    return kPlaces;
}

// The ways to these lead elsewhere the next day, or time goes on there.
constexpr std::array<std::string_view, 4> kMoving{"ClaimsSevenDayTarget", "OpensFinalSevenDayChest",
                                                  "EndsTowerSweep", "EndsTowerSweepForGold"};

struct News {
    const Deed* deed;
    bool isNight;

    friend void PrintTo(const News& news, std::ostream* out) { *out << news.deed->name; }
};

std::vector<News> chooseNews() {
    constexpr std::array<std::string_view, 4> kUsual{"Refines", "OpensBox", "EntersStage", "WantedMissions"};
    std::vector<News> news;
    for (const std::vector<Deed>* places : {&std::as_const(Deeds::all()), &listPlaces()})
        for (const Deed& deed : *places)
            for (const bool isNight : {false, true})
                if (!deed.endsBattle() && std::ranges::count(kMoving, deed.name) == 0 &&
                    (readSetting("ALL", 0) || std::ranges::count(kUsual, deed.name) > 0))
                    news.push_back({&deed, isNight});
    return news;
}

std::string nameNews(const testing::TestParamInfo<News>& info) {
    return info.param.deed->name + "_follows_" + (info.param.isNight ? "night" : "news");
}

// What another phone may do meanwhile, all at once.
void bringNews(Value& player) {
    for (const char* number : {"gold", "copper", "energy", "ownPetExp", "pvpCoin", "growthMoney",
                               "curSkillPointBuyTimes", "curEnergyBuyTimes", "curStudyTimes"})
        player[number] = player[number].asInt() + 1;
    for (const char* map : {"materialMap", "itemMap", "fragmentMap", "ownPetGemMap", "ownTreasureBoxMap"}) {
        ValueMap counts = player[map].asMap();
        for (auto& [id, count] : counts) count = count.asInt() + 1;
        player[map] = counts;
    }
    ValueMap pieces = player["equipMap"].asMap();
    for (auto& [id, piece] : pieces) piece["strengthening_lv"] = piece["strengthening_lv"].asInt() + 1;
    player["equipMap"] = pieces;
}

std::string getPlace() {
    if (ModuleUI* window = topWindow()) return Screen::describe(*window);
    return ModuleUI::s_parentLayer ? classOf(*ModuleUI::s_parentLayer) : "";
}

// A record comes to the place where the deed is done.
class Following : public UnluckyDoer, public testing::WithParamInterface<News> {
protected:
    void takeRecord() {
        if (GetParam().isNight) {
            skipDays(1);
        } else {
            changeOnServer(bringNews);
            RecordWatch::getInstance()->noteOld();
        }
        waitUntil([] { return RecordWatch::getInstance()->isSure(); });
        rest(5);
    }
};

TEST_P(Following, ShowsWhatItShowsWhenItIsOpenedAnew) {
    const auto& [deed, isNight] = GetParam();
    approach(*deed);
    rest(2);
    const std::string place = getPlace();
    takeRecord();
    if (getPlace() != place) return;
    const ScreenTexts followed = readScreen();
    look("followed");
    turnHome();
    // Some ways can be gone once, and others change the player.
    const PlayerDescription before = describePlayer();
    if (!attempt([&] { follow(GetParam().deed->way); })) return;
    rest(5);
    if (getPlace() != place || describePlayer() != before) return;
    std::cout << "COMPARED " << place << std::endl;
    EXPECT_EQ(tellDifference(followed, readScreen()), "") << place;
}

INSTANTIATE_TEST_SUITE_P(Deeds, Following, testing::ValuesIn(chooseNews()), nameNews);

// The record tells that it is done, and has it already.
class LostAnswer : public UnluckyDoer, public testing::WithParamInterface<const char*> {};

TEST_P(LostAnswer, CountsOnceInSight) {
    const Deed& deed = *std::ranges::find(Deeds::all(), GetParam(), &Deed::name);
    approach(deed);
    failOnServer(deed.functions.front(), "cutOff:1");
    follow(deed.deed);
    rest(5);
    const ScreenTexts shown = readScreen();
    turnHome();
    follow(deed.way);
    rest(5);
    EXPECT_EQ(tellDifference(shown, readScreen()), "");
}

INSTANTIATE_TEST_SUITE_P(Deeds, LostAnswer,
                         testing::Values("ClaimsAchievement", "SignsIn", "FeedsPet", "InspiresForFort",
                                         "ClaimsVipGift"),
                         [](const auto& info) { return info.param + std::string("_lost"); });

// What the place has asked for with a new record comes behind the deed's answer, and is from before it.
class LateNews : public UnluckyDoer, public testing::WithParamInterface<const Deed*> {
protected:
    void failReaders(const std::string& fault) {
        for (const std::string& reader : readers())
            if (reader != "getAllRecord") failOnServer(reader, fault);
    }
};

TEST_P(LateNews, UndoesNothingInSight) {
    const Deed& deed = *GetParam();
    approach(deed);
    failReaders("slow");
    changeOnServer([](Value& player) { player["copper"] = player["copper"].asInt() + 1; });
    RecordWatch::getInstance()->noteOld();
    waitUntil([] { return RecordWatch::getInstance()->isSure(); });
    if (!attempt([&] { follow(deed.deed); })) GTEST_SKIP() << "the window has closed";
    rest(10);
    failReaders("");
    const std::string place = getPlace();
    const ScreenTexts shown = readScreen();
    logInAgain();
    waitForTown();
    const PlayerDescription before = describePlayer();
    // What the deed has done away with may be missing on the way.
    attempt([&] { follow(deed.way); });
    rest(5);
    if (getPlace() != place || describePlayer() != before) GTEST_SKIP() << "no way leads there again";
    EXPECT_EQ(tellDifference(shown, readScreen()), "") << place;
}

// Those that show their outcome until the player leaves, or another round by then.
constexpr std::array<std::string_view, 7> kPassing{
    "ReadsScroll",    "ClaimsFirstClear", "StartsTowerSweep", "GetsMissedCopperBack",
    "ClaimsAllMails", "RedeemsCode",      "JoinsWorldMatch"};

std::vector<const Deed*> chooseOvertaking() {
    constexpr std::array<std::string_view, 5> kUsual{"CollectsAllEnergy", "PartsWithFriend", "Donates",
                                                     "HarvestsMine", "BeatsTheDrum"};
    std::vector<const Deed*> deeds;
    for (const Deed& deed : Deeds::all())
        if (!deed.endsBattle() && std::ranges::count(kPassing, deed.name) == 0 &&
            (readSetting("ALL", 0) || std::ranges::count(kUsual, deed.name) > 0))
            deeds.push_back(&deed);
    return deeds;
}

INSTANTIATE_TEST_SUITE_P(Deeds, LateNews, testing::ValuesIn(chooseOvertaking()),
                         [](const auto& info) { return info.param->name + "_overtakes"; });

}  // namespace
}  // namespace Orvanta
