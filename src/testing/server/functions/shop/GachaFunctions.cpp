// The three gachas, and the limited one with its board.
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "player/money/Payment.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Serves single and tenfold card draws, paid or free, and the ranking that belongs to the limited
// gacha. A request goes through draw, which settles the price, lets pickRow choose a table row for
// each card and has give put the prize into the player's record. The wrappers drawInTavern and
// drawLimited then add their own statistics or score to the reply. Free draw times, hero counts
// and scores live in that record, so the order in which it is read and changed matters.
constexpr int kDrawsToHero = 10;
constexpr int kLimitedActivity = 45;
constexpr int kRivals = 24;
constexpr char kLimitedBoard[] = "getTimeGachaRank";

// The functions below tell one gacha from another by its address, so pass it on by reference: a
// copy would equal neither kNormal nor kRare.
struct Gacha {
    const char* pool;
    CoinType coin;
    // This and tenPrice are names of parameters that draw looks up in the server tables, not
    // amounts.
    const char* onePrice;
    const char* tenPrice;
    // In the record: the time of the next free draw, and the draws that count for a hero, if any do.
    const char* freeAt;
    // Null means that no hero is guaranteed. It also decides which statistic and which reply keys
    // drawInTavern uses.
    const char* counted;
    // In seconds. A wait shorter than a day runs from the draw itself, so 600 means ten minutes
    // later. Whole days run from the last midnight: with two days, a free draw on Monday at 15:00
    // brings the next on Wednesday at 00:00.
    int wait;
};

constexpr Gacha kNormal{
    "Normal", CoinType::Copper, "gacha_price_a", "gacha_price_b", "normalGachaFreeAt", nullptr, 600};
constexpr Gacha kRare{"Rare",           CoinType::Gold, "gacha_price_c", "gacha_price_d", "rareGachaFreeAt",
                      "rareGachaCount", kSecondsOfDay};
constexpr Gacha kVip{"Vip",           CoinType::Gold,   "gacha_price_e", "gacha_price_f", "vipGachaFreeAt",
                     "vipGachaCount", 2 * kSecondsOfDay};
constexpr Gacha kLimited{"Limited",          CoinType::Gold,           "timeGachaOneCost",
                         "timeGachaTenCost", "nextFreeLimitGachaTime", "limitedGachaCount",
                         kSecondsOfDay};

// Field and wait both come from the constants above, so a changed wait reaches this list by
// itself.
const KeptTime kFreeDraws[] = {KeptTime(kNormal.freeAt, kNormal.wait), KeptTime(kRare.freeAt, kRare.wait),
                               KeptTime(kVip.freeAt, kVip.wait), KeptTime(kLimited.freeAt, kLimited.wait)};
// A free normal draw needs one left here as well as a wait that is over; the other gachas ask for
// the wait alone.
const DailyCounter kFreeNormalDraws("freeGachaTimes", "maxFreeGachaTimes", 5);

// Seconds until the next free draw. A time already past gives 0, not a negative number, and draw
// relies on this when it compares with 0.
int getWait(ServerCall& call, const Gacha& gacha) {
    return std::max(call.player()[gacha.freeAt].asInt() - serverTime(), 0);
}

ValueMap makeCard(const std::string& kind, const std::string& id, int count) {
    return {{"gachaType", kind}, {"infoId", id}, {"num", count}};
}

ValueMap makeEntityCard(const std::string& kind, const std::string& id, Value entity, const Value& data) {
    ValueMap card = makeCard(kind, id, 1);
    card["instanceId"] = entity["id"];
    card["data"] = data;
    return card;
}

// For a grant of one piece, whose map has a single entry under a key not known beforehand. An
// empty map gives a none value, which giveChart tests for.
Value firstOf(const Value& entities) {
    return entities.asMap().empty() ? Value() : entities.asMap().begin()->second;
}

ValueMap giveCounted(ServerCall& call, const std::string& kind, const std::string& id, int count) {
    grantAside(call, id + ":" + std::to_string(count));
    return makeCard(kind, id, count);
}

// When the grant brings no chart, the player gets one Jade_1 instead, and the card shows that
// material.
ValueMap giveChart(ServerCall& call, const std::string& id) {
    const Value chart = firstOf(grantAside(call, id + ":1")["policyMap"]);
    return chart.isNone() ? giveCounted(call, "Material", "Jade_1", 1)
                          : makeEntityCard("Policy", id, chart, chart);
}

// Turns a table row into a grant and the card that shows it. The shape of the card depends on the
// kind: charts, equipment and entities carry the data of the new piece, the rest just an id and a
// number.
ValueMap give(ServerCall& call, Value row) {
    const std::string kind = row["Type"].asString();
    const std::string id = row["ItemID"].asString();
    if (kind == "Policy") return giveChart(call, id);
    if (kind == "Equip") {
        const Value piece = firstOf(grantAside(call, id + ":1")["equipMap"]);
        return makeEntityCard(kind, id, piece, piece);
    }
    if (kind != "PlayRole" && kind != "AidEnt" && kind != "PolicyEnt")
        return giveCounted(call, kind, id, row["Num"].asInt());
    // Has to be asked before anything is created, or the new entity would itself count as owned.
    // An owned "X" turns into kLettersOfHero pieces of "Fragment_X".
    if (ownsEntity(call.player(), id)) return giveCounted(call, "Fragment", "Fragment_" + id, kLettersOfHero);
    if (kind == "PlayRole") {
        Value role = createCharacter(call.player(), id);
        return makeEntityCard("Role", id, role["charData"], role);
    }
    const Value entity =
        firstOf(grantAside(call, id + ":1")[kind == "AidEnt" ? "aidEntMap" : "policyEntMap"]);
    // Only an "AidEnt" has its data wrapped once more, under "aidData".
    return makeEntityCard(kind, id, entity, kind == "AidEnt" ? Value(ValueMap{{"aidData", entity}}) : entity);
}

Value pick(Value& player, const ValueList& rows) {
    // Refuses an empty pool before the roll, since there would be no index to return. The hero
    // filter in pickRow can leave such a pool.
    if (rows.empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return rows[roll(player, static_cast<int>(rows.size()))];
}

// What an event marks as likelier lies in the pool twice.
void favourMarked(Value& player, ValueList& rows) {
    const Value* event = findRunningActivity(player, ActivityType::GachaChanceUp);
    if (!event) return;
    std::set<std::string> marked;
    for (const Value& step : memberOf(*event, "extra").asList())
        marked.merge(splitToStringSet(memberOf(step, "strTarget").asString(), ","));
    // Reads from a temporary copy, because appending to rows while walking over it could
    // invalidate the iterators. In a pool of 40 with one marked row, that row's chance goes from 1
    // in 40 to 2 in 41.
    std::ranges::copy_if(ValueList(rows), std::back_inserter(rows), [&marked](const Value& row) {
        return marked.contains(memberOf(row, "ItemID").asString());
    });
}

Value pickRow(Value& player, const Gacha& gacha) {
    // Counts from 0 to 9 and wraps. A stored 9 becomes 0, which makes this draw the hero's;
    // starting from 0, that is the tenth. A tenfold draw therefore passes 0 exactly once, wherever
    // it starts.
    if (gacha.counted) player[gacha.counted] = (player[gacha.counted].asInt() + 1) % kDrawsToHero;
    const bool isHeroDue = gacha.counted && player[gacha.counted].asInt() == 0;
    // A due hero comes from the RareTen table whichever gacha is drawn, and from its "PlayRole"
    // rows alone.
    ValueList rows =
        readRows(std::string("data/gacha/") + (isHeroDue ? "RareTen" : gacha.pool) + "_Gacha.json");
    if (isHeroDue)
        std::erase_if(rows, [](const Value& row) { return memberOf(row, "Type").asString() != "PlayRole"; });
    // Comes after the hero filter, so that a marked hero is doubled in the guaranteed draw too and
    // no row that was filtered out returns.
    if (&gacha == &kRare) favourMarked(player, rows);
    return pick(player, rows);
}

// Answers the number of cards.
int draw(ServerCall& call, const Gacha& gacha) {
    Value& player = call.player();
    const int times = call.request["times"].asInt();
    if (times != 1 && times != 10) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const bool isNormal = &gacha == &kNormal;
    // A single draw takes the free one whenever it can, without being asked. Ten draws are always
    // paid for and leave the free draw as it was.
    if (times == 1 && getWait(call, gacha) == 0 && (!isNormal || kFreeNormalDraws.getLeft(call) > 0)) {
        // Whole days end at midnight: "once a day" is for whoever comes each day, at whatever hour.
        player[gacha.freeAt] = (gacha.wait < kSecondsOfDay ? serverTime() : startOfToday()) + gacha.wait;
        if (isNormal) kFreeNormalDraws.count(call);
    } else {
        payPrice(player, static_cast<int>(gacha.coin),
                 ServerTables::getParameter(times == 1 ? gacha.onePrice : gacha.tenPrice, 1));
    }
    ValueList cards;
    // Each card is given before the next row is picked, so a hero drawn twice within the same ten
    // comes as fragments the second time.
    for (int i = 0; i < times; ++i) {
        Value row = pickRow(player, gacha);
        Value card = give(call, row);
        // The quality is that of the drawn row, even if give put something else in its place.
        card["quality"] = row["Quality"];
        cards.push_back(card);
    }
    call.reply["gachaItemInfoList"] = cards;
    tellMoney(call);
    tellAllProperties(call);
    return times;
}

void tellWaits(ServerCall& call) {
    call.reply["leftNormalFreeTime"] = getWait(call, kNormal);
    call.reply["leftRareFreeTime"] = getWait(call, kRare);
}

void tellFreeDraws(ServerCall& call) {
    tellWaits(call);
    call.reply["leftRareFreeTime2"] = getWait(call, kVip);
    call.reply["leftFreeTimes"] = kFreeNormalDraws.getLeft(call);
    call.reply["maxFreeTimes"] = call.player()["maxFreeGachaTimes"];
    // The number of draws since the count last wrapped: 7 means that the third draw from now
    // brings the hero.
    call.reply["mustGetTimes"] = call.player()[kRare.counted].asInt();
    call.reply["mustGetTimes2"] = call.player()[kVip.counted].asInt();
}

// The gacha is a template argument so that each one yields a plain function for the table at the
// end.
template <const Gacha& gacha>
void drawInTavern(ServerCall& call) {
    const int times = draw(call, gacha);
    add(call.player()[gacha.counted ? "statistics_rareGatyaTimes" : "statistics_normalGatyaTimes"], times);
    for (const char* key : {"statistics_normalGatyaTimes", "statistics_rareGatyaTimes"})
        call.reply[key] = call.player()[key].asInt();
    tellFreeDraws(call);
    // Must follow tellFreeDraws, which has filled "leftRareFreeTime" and "mustGetTimes" with the
    // values of kRare. After a draw from kVip these keys have to hold those of kVip.
    call.reply[gacha.counted ? "leftRareFreeTime" : "nextFreeTime"] = getWait(call, gacha);
    if (gacha.counted) call.reply["mustGetTimes"] = call.player()[gacha.counted];
}

void drawLimited(ServerCall& call) {
    Value* activity = findActivityOfType(call.player(), kLimitedActivity);
    // An activity can still be in the record after its end, so the time is checked as well. The
    // end second itself is already too late.
    if (!activity || (*activity)["base"]["endTimestamp"].asInt() <= serverTime())
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const int times = draw(call, kLimited);
    // One point for each draw, free or paid.
    add(call.player()["timeGachaScore"], times);
    call.player()["timeGachaScoredAt"] = serverTime();
    // Unlike the waits of the other gachas, this is a point in time and not the seconds left.
    call.reply[kLimited.freeAt] = call.player()[kLimited.freeAt].asInt();
}

void listByLimitedDraws(ServerCall& call) {
    constexpr const char* kNames[] = {"Alder", "Briar", "Cedar", "Dune", "Ember", "Fern", "Gale", "Heath"};
    constexpr const char* kTitles[] = {" the Bold", " the Wise", " the Young"};
    ValueList rows;
    // Eight names with three titles make 24 different rivals, so a larger kRivals would read past
    // the end of kTitles. Scores fall by whole division: 93 for the first, 45 for the second, 6
    // for the tenth ("Briar the Wise") and 1 for the last.
    for (int i = 0; i < kRivals; ++i)
        rows.push_back(ValueMap{{"name", std::string(kNames[i % 8]) + kTitles[i / 8]},
                                {"score", 96 / (i + 1) - 3},
                                {"iconId", i % 2 ? "1" : "0"}});
    for (const std::string& account : call.listPlayers()) {
        Value& player = call.playerOf(account);
        const int score = player["timeGachaScore"].asInt();
        // Players without a point, or without the ranked activity, stay off the board.
        if (score > 0 && findRankedActivity(player, ActivityType::TimeLimitedCharGacha))
            rows.emplace_back(makeBoardRow(call, account, score, player["timeGachaScoredAt"].asInt()));
    }
    call.reply["data"] = rows;
}

// Its ranks count from 0.
void tellLimitedBoard(ServerCall& call) {
    // Starts a new reply in which -1 stands for "not on the board", and it stays so unless a row
    // bears the player's own record id.
    call.reply = ValueMap{{"selfRank", -1}, {"selfScore", call.player()["timeGachaScore"].asInt()}};
    ValueList page;
    for (Value& row : getBoardRows(call, kLimitedBoard)) {
        const int rank = row["rank"].asInt() - 1;
        row["rank"] = rank;
        if (row["recordId"] == call.player()["record_id"]) call.reply["selfRank"] = rank;
        // The start is included and the end is not: 0 and 10 give the first ten. The player's own
        // rank is found above even when it lies outside this page.
        if (rank >= call.request["start"].asInt() && rank < call.request["end"].asInt()) page.push_back(row);
    }
    call.reply["rankInfo"] = page;
}

void tellRankRewards(ServerCall& call) {
    call.reply["gachaLimitCharRewardList"] = readOwnRows("limitedGachaRanks");
}

const ServerFunctions kFunctions{
    {"getGachaFreeTimeInfo", tellFreeDraws},
    {"gachaNormal", drawInTavern<kNormal>},
    {"gachaSpecial", drawInTavern<kRare>},
    {"gachaVip", drawInTavern<kVip>},
    {"timeLimitGacha", drawLimited},
    {kLimitedBoard, tellLimitedBoard},
    {"record gacha", tellWaits},
    {"config gacha", tellRankRewards},
    {std::string("board ") + kLimitedBoard, listByLimitedDraws},
};

}  // namespace

}  // namespace Orvanta
