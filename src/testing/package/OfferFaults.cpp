/*
 * Looks for offers that a player could repeat or use to come out with more gold than was paid.
 * readOffers picks the readers by file and turns gachas, bargains, activities and shop goods into
 * Offers, with cost and proceeds both in gold. findProfitableOffers compares the two and adds
 * stages that pay copper for no energy. Chances are averaged, so a draw counts as what it brings
 * in the long run.
 */
#include "testing/package/OfferFaults.h"

#include "core/text/TextHelpers.h"
#include "record/types/ActivityType.h"
#include "stages/MainRoad.h"
#include "testing/package/PriceList.h"
#include "testing/package/TableCells.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// What a player pays at a time and has after selling all that it brings, in gold.
struct Offer {
    // The member that names its row, and what stands there.
    const char* column;
    // Together with the column this must match a cell's text for lineOf to find the row; cost and
    // proceeds don't depend on it.
    std::string row;
    double cost;
    double proceeds;
};

using Offers = std::vector<Offer>;

struct Gacha {
    const char* file;
    // The parameter with the price of ten draws.
    const char* price;
    CoinType coin;
};

constexpr Gacha kGachas[] = {{"data/gacha/Normal_Gacha.json", "gacha_price_b", CoinType::Copper},
                             {"data/gacha/Rare_Gacha.json", "gacha_price_d", CoinType::Gold},
                             {"data/gacha/Vip_Gacha.json", "gacha_price_f", CoinType::Gold},
                             {"data/gacha/Limited_Gacha.json", "timeGachaTenCost", CoinType::Gold}};

// What is bought once or a few times may bring much copper, but no more gold than it costs.
struct Bargain {
    const char* file;
    const char* row;
    const char* price;
    const char* rewards;
};

constexpr Bargain kBargains[] = {{"data/vip/vipInfo.json", "VIPLevel", "vipBuyMoneyNum", "rewardId"},
                                 {"stand-in/tables/vipGifts.json", "Id", "Price", "Reward"}};

// One list serves all offers, built at the first call and not at program start.
const PriceList& prices() {
    static const PriceList list;
    return list;
}

// Turns a reward text into money first, then that money, copper included, into its worth in gold.
double sell(const std::string& rewards) {
    return prices().getWorth(prices().getProceedsOfAll(rewards));
}

// A hero who is there already comes as letters.
std::string rewardOfCard(Value card) {
    const std::string id = card["ItemID"].asString(), type = card["Type"].asString();
    const bool isSomebody = type == "PlayRole" || type == "AidEnt" || type == "PolicyEnt";
    // For a person the card's own number is ignored, and kLettersOfHero letters are counted.
    // Another card with the id X and Num 3 becomes "X:3".
    return isSomebody ? "Fragment_" + id + ":" + std::to_string(kLettersOfHero)
                      : id + ":" + std::to_string(card["Num"].asInt());
}

Offer readGacha(const Gacha& gacha) {
    const ValueList cards = readRows(gacha.file);
    double proceeds = 0;
    // Each card has the same chance, so the proceeds are the plain average. Dividing inside the
    // loop leaves 0 for an empty table, with no division by zero.
    for (const Value& card : cards) proceeds += sell(rewardOfCard(card)) / static_cast<double>(cards.size());
    // The parameter is for ten draws, the proceeds for one. The point in "10." keeps the fraction:
    // 285 gives 28.5.
    const double price = ServerTables::getParameter(gacha.price, 1) / 10.;
    return {"price", gacha.price, prices().getWorth(moneyOf(gacha.coin, price)), proceeds};
}

// Each draw brings its share of the chests, too.
Offer readDraw(Value& activity, double cost, int drawsToFirstPrize) {
    const std::vector<std::string> prizes = splitToStringVector(activity["base"]["rewards"].asString(), ",");
    double proceeds = 0;
    for (const std::string& prize : prizes) proceeds += sell(prize) / static_cast<double>(prizes.size());
    // One draw in this many surely brings the first prize, the others the average. With an average
    // of 10, a first prize worth 110 and 50 draws, that is 10 + (110 - 10) / 50 = 12. Zero means
    // that there is no such promise.
    if (drawsToFirstPrize > 0 && !prizes.empty())
        proceeds += (sell(prizes.front()) - proceeds) / drawsToFirstPrize;
    double chests = 0;
    // The chests are spread over the draws that the farthest one needs: chests worth 20 after 10
    // draws and 80 after 50 add 100 / 50 = 2 to each draw. Starting at 1 avoids a division by zero
    // when there are no steps.
    int draws = 1;
    for (Value step : activity["extra"].asList()) {
        chests += sell(describeRewards(step));
        draws = std::max(draws, step["cntTarget"].asInt());
    }
    return {"id", activity["base"]["id"].asString(), cost, proceeds + chests / draws};
}

// Goods that are only found have no price here, however many a player has.
std::optional<Offer> readExchange(Value& step) {
    const std::string goods = step["strTarget"].asString();
    const auto wanted = readRewards(goods);
    // One part that is for sale is enough to make it an offer.
    if (std::ranges::none_of(wanted, [](const auto& one) { return prices().isForSale(one.first); }))
        return {};
    return Offer{"strTarget", goods, prices().getPriceOfAll(goods), sell(describeRewards(step))};
}

void addActivity(Offers& offers, Value activity) {
    const ActivityType type = typeOf(activity);
    if (type == ActivityType::ActivityGacha)
        offers.push_back(readDraw(activity, activity["base"]["cost"].asInt(), 0));
    if (type == ActivityType::LuckyGacha)
        offers.push_back(readDraw(activity, ServerTables::getParameter("luckyGachaTen", 1) / 10.,
                                  ServerTables::getParameter("luckyGachaFixedTimes", 1)));
    // The draws above read their steps in readDraw, so here they fall through to the continue.
    for (Value step : activity["extra"].asList()) {
        // Compares gold with gold alone, as for kBargains; copper in the gift doesn't count.
        if (type == ActivityType::DiscountGifts)
            offers.push_back({"desc", step["desc"].asString(), step["cntTarget"].asDouble(),
                              prices().getProceedsOfAll(describeRewards(step)).gold});
        if (type != ActivityType::Words && type != ActivityType::ExchangeGoods) continue;
        if (const auto exchange = readExchange(step)) offers.push_back(*exchange);
    }
}

// The other coins can't be bought.
void addShop(Offers& offers, const std::string& file) {
    for (Value& goods : readRows(file)) {
        const auto coin = static_cast<CoinType>(goods["PriceType"].asInt());
        if (coin != CoinType::Gold && coin != CoinType::Copper) continue;
        // The lowered price holds only while the discount is above 0; otherwise the column "Price"
        // counts.
        const double price = goods[goods["discount"].asInt() > 0 ? "offPrice" : "Price"].asDouble();
        offers.push_back({"ItemId", goods["ItemId"].asString(), prices().getWorth(moneyOf(coin, price)),
                          sell(goods["ItemId"].asString() + ":" + goods["Num"].asString())});
    }
}

Offers readOffers(const std::string& file) {
    Offers offers;
    for (const Gacha& gacha : kGachas)
        if (file == gacha.file) offers.push_back(readGacha(gacha));
    for (const Bargain& bargain : kBargains) {
        if (file != bargain.file) continue;
        // A row without a price is skipped, or its cost of 0 would make a profit of whatever gold
        // it brings.
        for (Value& row : readRows(file))
            if (const double price = row[bargain.price].asDouble(); price > 0)
                offers.push_back({bargain.row, row[bargain.row].asString(), price,
                                  prices().getProceedsOfAll(row[bargain.rewards].asString()).gold});
    }
    if (file == "stand-in/tables/activities.json")
        for (const Value& activity : readRows(file)) addActivity(offers, activity);
    if (file.starts_with("data/shop/")) addShop(offers, file);
    return offers;
}

// A chapter's stage is won as often as a player likes.
bool isEndlessPurse(const std::string& file) {
    constexpr std::string_view kFolder = "data/stage/";
    if (!file.starts_with(kFolder) || !file.ends_with(".xml")) return false;
    // Cuts off folder and ending: for "data/stage/abc.xml" the last point is at 14 and the folder
    // takes 11, which leaves the 3 letters "abc".
    const std::string name = file.substr(kFolder.size(), file.rfind('.') - kFolder.size());
    Value stage = ServerTables::findStage(name);
    const std::vector<int> copper = splitToIntVector(stage["coinGet"].asString(), ",");
    // A section below 0 means that the stage has no place in a chapter. Of the copper numbers the
    // last decides, so "0,50" pays; the test for an empty list must come before back().
    return ServerTables::findPlace(stageOfRecordId(name)).section >= 0 && stage["spExpend"].asInt() == 0 &&
           !copper.empty() && copper.back() > 0;
}

int lineOf(const std::string& file, const Offer& offer) {
    int line = 0;
    visitCells(file, [&](const TableCell& cell) {
        if (line == 0 && cell.attribute == offer.column && cell.text == offer.row) line = cell.line;
    });
    return std::max(line, 1);
}

}  // namespace

std::vector<TableFault> findProfitableOffers(const std::string& file) {
    std::vector<TableFault> faults;
    for (const Offer& offer : readOffers(file))
        if (offer.proceeds > offer.cost)
            faults.push_back({lineOf(file, offer),
                              createStringFromFormat("%s %s costs %.1f gold and brings %.1f", offer.column,
                                                     offer.row.c_str(), offer.cost, offer.proceeds)});
    if (isEndlessPurse(file)) faults.push_back({1, "this stage costs no energy and pays copper each time"});
    return faults;
}

}  // namespace Orvanta
