// What the town offers each day, apart from fights.
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/join/GuildViewUI.h"
#include "features/shop/gacha/GatyaResultLayer.h"
#include "features/shop/shops/ShopCurrency.h"
#include "journeys/weeks/Errands.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// Without a speaker in the bag nothing is tapped, and the errand reports that it did nothing.
bool callOut(DailyPlayer& player) {
    if (player.countOwned("itemMap", "Consumables_speaker") == 0) return false;
    player.tap("bg-btn");
    player.tap("speaker-btn");
    player.typeInto("BroadcastMessageUI/input-textfield", "Good morning, river town!");
    player.tap("BroadcastMessageUI/send-bwl");
    closeAll();
    player.tap("pack-up-btn");
    return true;
}

// Whatever the pedlar wants, as long as there is enough of it.
bool trade(DailyPlayer& player) {
    // Each offer is pressed whether or not the goods suffice, and the result tells only whether
    // the barter was there, not whether anything was traded.
    constexpr int kOffers = 4;
    player.open("actBtn");
    const bool isThere = !Screen::findAll("leftList/barter").empty();
    if (isThere) chooseEvent("barter");
    for (int offer = 0; isThere && offer < kOffers; ++offer) {
        const std::string button = "step" + std::to_string(offer) + "/get-btn";
        player.scrollTo(button);
        player.press(button, {"claimActivityReward"});
    }
    closeAll();
    return isThere;
}

bool shakeTheTree(DailyPlayer& player) {
    player.tap("addBtn1");
    const bool hasShaken = player.press("oneBuyBtn", {"buyCopper"}, 1);
    takeGifts();
    closeAll();
    return hasShaken;
}

bool drawCards(DailyPlayer& player) {
    // Paid draws stop before they touch the savings: they need 1800 + 200 = 2000 gold. With 2100,
    // one draw at 1800 leaves 300, and the loop ends.
    constexpr int kSavings = 200;
    constexpr int kSpareCopper = 100000;
    constexpr int kTenDraws = 1800;
    constexpr int kFreeDraws = 5;
    // The result window must be on top before the pause starts, otherwise the taps that follow
    // could come too early.
    const auto draw = [&](const char* button) {
        player.tap(button);
        player.waitUntil([] { return topWindow<GatyaResultLayer>(); });
        player.wait(2.5f);
        player.tap("AgainBtn");
        closeAll();
    };
    player.tapInWorld("gachaDoor");
    player.waitFor("Btn1");
    player.wait(1);
    // The label is read again after each rest of 601 seconds, and the loop ends as soon as it no
    // longer says Free, or after five draws.
    for (int draws = 0; draws < kFreeDraws && player.textOf("Btn1") == "Free"; ++draws) {
        draw("Btn1");
        player.rest(601);
        player.wait(1);
    }
    // These two are drawn only when free and at most once per visit. Gold and copper are spent
    // through the other buttons.
    for (const char* button : {"Btn3", "Btn5"})
        if (player.textOf(button) == "Free") draw(button);
    while (gold() >= kTenDraws + kSavings) draw("Btn4");
    // What the growth of the team leaves over.
    while (copper() >= kSpareCopper) draw("Btn2");
    player.tap("btnClose");
    waitForTown();
    return true;
}

// In the shop whose window is open, with what is earned there, but for the gold that the draws take.
bool buyGoods(DailyPlayer& player, const char* table) {
    bool hasBought = false;
    for (Value& goods : readRows(table)) {
        const std::string id = goods["ItemId"].asString();
        // Goods priced in gold are left alone, since drawCards is what spends the gold.
        if (ShopCurrency::of(goods["PriceType"].asInt()).coin == CoinType::Gold) continue;
        // The press stands on the right of |=, so it happens for each remaining row even after a
        // purchase. A short-circuiting || would stop buying after the first success.
        hasBought |= player.press(id + "/costIconNode", {"buyRandomItem"});
    }
    closeAll();
    return hasBought;
}

Target inBag(const std::string& id) {
    return beside("bagListNode", itemBox(id));
}

// Expects the bag to be open and leaves it open, as sellJewels goes on in the same window.
void openBoxes(DailyPlayer& player) {
    player.tap("petGemGround");
    player.wait(2);
    Value own = player.own();
    for (const auto& [id, count] : own["ownTreasureBoxMap"].asMap()) {
        if (count.asInt() == 0) continue;
        player.scrollTo(inBag(id));
        player.tap(inBag(id));
        // Nine boxes go through BtnL, ten or more through Btn_m.
        player.press(count.asInt() < 10 ? "BtnL" : "Btn_m", {"openTreasureBox"}, 10);
    }
}

bool sellJewels(DailyPlayer& player) {
    bool hasSold = false;
    player.tap("materialGround");
    player.wait(2);
    for (const char* id : {"Jade_1", "MoonPearl_1", "Tooth"}) {
        if (player.countOwned("materialMap", id) == 0) continue;
        player.scrollTo(inBag(id));
        player.tap(inBag(id));
        player.tap("Btn_m");
        player.tap("maxBtn");
        hasSold |= player.press("sellBtn", {"sellMaterial"}, 1);
    }
    return hasSold;
}

// Only a sale counts as success. On a day when boxes are opened but no jewel is sold, the errand
// returns false and the bag is not noted as used.
bool emptyTheBag(DailyPlayer& player) {
    player.open("bagBtn");
    openBoxes(player);
    const bool hasSold = sellJewels(player);
    closeAll();
    return hasSold;
}

// For herbs and pearls.
void furnishStudyRooms(DailyPlayer& player) {
    // In each pair the first button leads to the offer and the second one pays for it. A button
    // that is not shown is skipped, so a room that can't be unlocked doesn't keep the other from
    // being upgraded.
    for (const auto& [button, price] :
         {std::pair("unlockBtn", "RoomUnlockLayer/unlockBtn"), {"beforeCheckNode/checkRBtn", "upgradeBtn"}}) {
        if (!player.isShown(button)) continue;
        player.tap(button);
        player.press(price, {"unlockNewStudyRoom"}, 1);
        leaveWindowsAbove(1);
    }
}

bool sendToStudy(DailyPlayer& player) {
    player.tapInWorld("studySign");
    player.waitFor("StudyRoomMainLayer/listView");
    player.wait(0.5f);
    furnishStudyRooms(player);
    bool hasStudied = false;
    for (const int hero : player.listHeroes()) {
        // The button is gone when no place is free, and the remaining heroes stay at home.
        if (!player.isShown("addRoleBtn")) break;
        player.tap("addRoleBtn");
        // The list is searched by the hero's saved title, as listHeroes gives only numbers.
        const std::string name = record().m_characterDataMap.at(hero).m_saveTitle;
        player.scrollTo(beside("charListView", name), "charListView");
        player.tap(beside("charListView", name));
        player.tap("returnBtn");
    }
    // The results are asked for only after a rest of just over a minute, and they alone decide
    // what the errand returns.
    player.rest(61);
    player.wait(1);
    hasStudied = player.press("checkBtn", {"getStudyResult"});
    closeAll();
    return hasStudied;
}

void sendOnGuildTasks(DailyPlayer& player) {
    const GuildMgr& guild = *GuildMgr::getInstance();
    player.tap("zawuBtnDoor");
    player.wait(1);
    for (int index = 0; index < std::ssize(guild.m_hangupTasks); ++index) {
        // The nodes are numbered from 1 and the tasks from 0, so index 0 is task-1-node.
        const std::string task = "task-" + std::to_string(index + 1) + "-node";
        if (!player.isShown(task + "/take-bwl")) continue;
        const std::size_t size = guild.m_hangupTasks[index].config.need_count;
        const std::vector<int> heroes = player.listHeroes();
        // This also keeps heroes[hero] below within range, since the first heroes of the list are
        // the ones sent.
        if (heroes.size() < size) break;
        player.tap(task + "/take-bwl");
        for (std::size_t hero = 0; hero < size; ++hero)
            player.tap(record().m_characterDataMap.at(heroes[hero]).m_infoId);
        player.tap("go-bwl");
        // Each task is waited out and claimed before the next is taken. That frees the heroes
        // again and is why the claim can look at the first running place every time.
        player.rest(121);
        player.wait(1);
        player.press("tasking-1-node/btn", {"claimHangupTask"}, 1);
    }
    closeAll();
}

// The yard is the base of the whole visit: each part closes its windows before the next door is
// tapped, and leaveBtn comes last. The result is true even if nothing was given or bought.
bool serveTheGuild(DailyPlayer& player) {
    enterGuild(player);
    player.tap("donateImgBtn");
    player.wait(0.5f);
    player.press("copper-bwl", {"guildDonate"});
    closeAll();
    sendOnGuildTasks(player);
    player.tap("shangdianBtnDoor");
    player.waitFor("contentListView");
    player.wait(1);
    buyGoods(player, "data/guild/guildRandomShopInfo.json");
    player.tap("leaveBtn");
    waitForTown();
    return true;
}

bool travel(DailyPlayer& player) {
    player.tapInWorld("travelDoor");
    player.waitFor(textWith("Travel points"));
    player.wait(1);
    bool hasTravelled = false;
    // The number of tours is read once and then counted down here. With 3 left, the button is
    // pressed three times.
    for (int tours = player.numberOf("leftTimesInfo"); tours > 0; --tours) {
        hasTravelled |= player.press("travelOneBtn", {"startTravel"}, 1);
        // The next one waits until they are back.
        player.wait(1);
    }
    player.tap("closeBtn");
    waitForTown();
    return hasTravelled;
}

bool praiseSomebody(DailyPlayer& player) {
    player.tap("rankBtn");
    player.wait(1);
    const bool hasPraised = player.press("favorBtn", {"thumbUp"}, 1);
    closeAll();
    return hasPraised;
}

}  // namespace

bool goShopping(DailyPlayer& player) {
    player.tapInWorld("shopDoor");
    player.waitFor("contentListView");
    player.wait(1);
    return buyGoods(player, "data/shop/randomShopInfo.json");
}

// Returns false without a tap when the button is not on show, so it can be called on days without
// such an offer.
bool drawTheLimitedOne(DailyPlayer& player) {
    if (!player.isShown("timeLimitedCharGachaBtn")) return false;
    player.open("timeLimitedCharGachaBtn");
    player.tap("one-btn");
    player.waitUntil([] { return topWindow<GatyaResultLayer>(); });
    player.wait(2.5f);
    player.tap("AgainBtn");
    closeAll();
    return true;
}

// Ends in the guild's yard in either case. A member arrives there directly; anybody else gets the
// guild window, asks to join OpenGate and goes through the door again, where only the yard will
// do.
void enterGuild(DailyPlayer& player) {
    const auto isInYard = [&] { return player.isShown("zawuBtnDoor"); };
    player.tapInWorld("gangDoor");
    player.waitUntil([&] { return isInYard() || topWindow<GuildViewUI>(); }, 30);
    player.wait(1);
    if (isInYard()) return;
    player.tap(beside("OpenGate", "request-bwl"));
    closeAll();
    player.tapInWorld("gangDoor");
    player.waitUntil(isInYard, 30);
    player.wait(1);
}

bool joinTheWorldMatch(DailyPlayer& player) {
    constexpr int kRound = 180;
    // Rests until the next multiple of 180 seconds, to join at the start of a round. At 1000 the
    // remainder is 100, so the rest is 80 and ends at 1080; exactly on a multiple it is a full
    // 180.
    player.rest(kRound - static_cast<int>(now()) % kRound);
    player.tapInWorld("wulinDoor");
    player.waitFor("timeInfoLabel");
    player.wait(1);
    player.tap("joinBtn");
    player.waitFor("Registered");
    player.tap("closeBtn");
    waitForTown();
    return true;
}

// The errands run in this order, so the draws take the spare copper before the shops are visited.
// The first three have no function: they run from the first evening on and don't count among the
// functions used.
const std::vector<Errand> kTown{{std::nullopt, callOut},
                                {std::nullopt, trade},
                                {std::nullopt, shakeTheTree},
                                {FuncUIType::Gacha, drawCards},
                                {FuncUIType::Bag, emptyTheBag},
                                {FuncUIType::Travel, travel},
                                {FuncUIType::Rank, praiseSomebody},
                                {FuncUIType::RandomShop, goShopping},
                                {FuncUIType::StudyRoom, sendToStudy},
                                {FuncUIType::Guild, serveTheGuild},
                                {FuncUIType::WorldMatch, joinTheWorldMatch}};

}  // namespace Orvanta
