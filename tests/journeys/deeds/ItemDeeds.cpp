// The bag, the shops and their offers.
#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "features/shop/offers/notices/BuyTeamTicketLayer.h"
#include "journeys/deeds/Doer.h"
#include "town/navigation/TownNavigators.h"

namespace Orvanta {
namespace {

// The first argument of `beside` is the landmark and the second is what gets touched, as in
// `beside("sweep-ten-checkbox", "sweep-bwl")`. Here the landmark is the bag's list.
Target inBag(const char* item) {
    return beside("bagListNode", itemBox(item));
}

// The way to the dialog in which `sellBtn` ends the sale. The tab comes before the item, which is
// looked for in the list that the tab shows. For "Box_wood" with "BtnR" the steps are bagBtn,
// petGemGround, a pause, the box, a pause and BtnR. Pass `button` where the item's window has no
// `Btn_m` for selling, as with boxes and fragments.
std::vector<Step> toSellDialog(const char* tab, const char* item, const char* button = "Btn_m") {
    return {"bagBtn", tab, pause(), reach(inBag(item)), pause(), button};
}

// On the price: the box in the middle has a tooltip.
Step buyCard(const std::string& item) {
    // The item is captured by value, since the step runs long after the argument is gone. An empty
    // vector stands for the node's own origin, so the tap lands where `costIconNode` begins.
    return
        [item](Doer& player) { player.tapAt(player.find(item + "/costIconNode").convertToWorldSpace({})); };
}

// Opens the shop by a direct call, without a tap in the town. The half second after `buyBtn` is
// there lets the window settle before the deed touches it.
const Step openTownShop = [](Doer& player) {
    TownNavigators::showRandomShopUI();
    player.waitFor("buyBtn");
    player.wait(0.5f);
};

// Shared by the rows that draw, which differ in the button and in what the player has.
const std::vector<Step> kTavern{enter("gacha", "Btn1"), pause()};

// A row holds a name, the server functions it is to call, the way there, the deed itself, JSON for
// the player's data, when it can be done again, and calls to make beforehand. Trailing fields may
// be left out. Tests find the rows through `Deeds::all()`. The data decides which case a button
// leads to: `DrawsForCopper` and `DrawsForFree` both tap `Btn1`, but the first puts the free draws
// far into the future, while the second leaves no copper to pay with.
const Deeds kItems{
    {"SellsMaterial", {"sellMaterial"}, toSellDialog("materialGround", "Pearl_1"), {"sellBtn"}},
    {"SellsItem", {"sellItem"}, toSellDialog("petGemGround", "Consumables_speaker"), {"sellBtn"}},
    {"SellsFragment",
     {"sellFragment"},
     toSellDialog("fragmentGround", "Fragment_Ore_2", "BtnR"),
     {"sellBtn"}},
    {"SellsExtraItem", {"sellExtraItem"}, toSellDialog("petGemGround", "Extra_lantern"), {"sellBtn"}},
    {"SellsGem", {"sellPetGem"}, toSellDialog("petGemGround", "Gem_Atk1"), {"sellBtn"}},
    {"SellsBox", {"sellTreasureBox"}, toSellDialog("petGemGround", "Box_wood", "BtnR"), {"sellBtn"}},
    {"OpensBox", {"openTreasureBox"}, {"bagBtn", "petGemGround", pause(), inBag("Box_wood")}, {"BtnL"}},
    {"SellsEquipment",
     {"sellEquip"},
     {"bagBtn", pause(), inBag("Dagger_night"), "BtnR"},
     {"confirmBtn"},
     R"({"equipMap": {"905": {"infoId": "Dagger_night", "id": 905, "chId": -1},
                      "906": {"infoId": "Dagger_night", "id": 906, "chId": -1}}, "equipSn": 2000})"},
    {"MakesItemOfFragments",
     {"makeItemByFragmentId"},
     {"bagBtn", "fragmentGround", pause(), reach(inBag("Fragment_Ore_2"))},
     {"BtnL"},
     R"({"fragmentMap": {"Fragment_Ore_2": 70}})"},

    {"BuysAtTownShop", {"buyRandomItem"}, {openTownShop}, {buyCard("Ore_2")}},
    {"RefreshesTownShop", {"refreshShopList"}, {openTownShop}, {"refreshBtn"}},
    {"ShakesMoneyTree",
     {"buyCopper"},
     {"addBtn1", pause()},
     {"oneBuyBtn"},
     R"({"curCopperBuyTimes": 19})",
     Deed::Again::nextDay},
    {"BuysEnergy",
     {"buyEnergy"},
     {"addBtn3", pause()},
     {"buy-bwl"},
     R"({"curEnergyBuyTimes": 2})",
     Deed::Again::nextDay},
    {"DrawsForCopper",
     {"gachaNormal"},
     kTavern,
     {"Btn1"},
     R"({"normalGachaFreeAt": 2000000000, "rareGachaFreeAt": 2000000000})"},
    {"DrawsForFree",
     {"gachaNormal"},
     kTavern,
     {"Btn1"},
     R"({"copper": 0, "freeGachaTimes": 4})",
     Deed::Again::nextDay},
    {"DrawsTenForGold", {"gachaSpecial"}, kTavern, {"Btn4"}},
    {"DrawsAsVip", {"gachaVip"}, kTavern, {"Btn5"}},
    {"DrawsTheLimitedOne", {"timeLimitGacha"}, {"timeLimitedCharGachaBtn", pause(2)}, {"ten-btn"}},
    {"ClaimsVipGift",
     {"getVipTequanReward"},
     {"iconNode/chargeBtn", "TequanBtn", pause(2), "TequanBtn"},
     {"FlingquNode"},
     "{}",
     Deed::Again::never},
    {"ClaimsOnlineReward", {"getOnlineReward"}, {pause(61), "onlineRewardBtn"}, {"getBtn"}},
    {"BuysSweepTickets",
     {"buyItem"},
     {[](Doer&) { showFightSweepUI("stage2", "", 0); }, pause(), "sweep-bwl", pause()},
     {"buyBtn"},
     R"({"itemMap": {"Consumables_sweep": 0}})",
     Deed::Again::notTomorrow},
    {"OpensMoneyTreeChest",
     {"getBuyCopperChestReward"},
     {"addBtn1", pause(), "tenBuyBtn", pause(5),
      [](Doer& player) {
          // A fixed point instead of a named node, so a change of the window's layout can move the
          // chest away from it. The tap has to bring up `b1-btn`, which is the deed.
          player.tapAt({568, 300});
      },
      pause()},
     {"b1-btn"},
     "{}",
     Deed::Again::nextDay},
    {"ClaimsFirstCharge",
     {"getFirstChargeReward"},
     {"addBtn2", pause(), "gold60", awaitPayment(), "closeBtn", pause(), "firstCashBtn", pause()},
     {"buyBtn"},
     R"({"limitTimeCharge": {"haveLimitTimeCharge": false}})",
     Deed::Again::never},
    {"BuysTeamTicket",
     {"stage/buyTeamTicket"},
     {[](Doer&) { showWindow(BuyTeamTicketLayer::create()); }, pause()},
     {"buyBtn"}},
    {"Shouts",
     {"useTLItem"},
     {"bg-btn", "speaker-btn", type("BroadcastMessageUI/input-textfield", "Hear me")},
     {"BroadcastMessageUI/send-bwl"}},
    {"PaysForGold", {"checkPay"}, {"addBtn2", pause()}, {"gold60"}},
    {"PaysForGrowthFund",
     {"checkPay"},
     {"addBtn2", pause(), [](Doer& player) { player.scrollTo("growthFund"); }},
     {"growthFund"},
     "{}",
     Deed::Again::never},
};

}  // namespace
}  // namespace Orvanta
