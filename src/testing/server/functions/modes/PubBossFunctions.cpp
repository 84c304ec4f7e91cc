// The world's boss and each guild's: all who fight one share its wounds and its ranking for a day.
#include "engine/base/Clock.h"
#include "record/json/JsonReader.h"
#include "record/types/PubBossConfigData.h"
#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/DamageRanking.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/today.h"

namespace Orvanta {
namespace {

// Each call settles the days that are over and then builds a Boss, which joins the record that all
// its fighters share (health, hits, killer) with the player's own (fights, rest, drum). Settling
// mails the prizes and removes the old bosses; the constructor finds the gap and begins a new day.
// A fight takes two calls: startHit() checks the hours and the rest and opens it, hit() closes it
// and takes the damage off the shared health.
constexpr int kWorld = 0;
constexpr char kWorldKey[] = "world";
// Bounds both the ranks that can win a prize and the rows of one answer.
constexpr int kMostRows = 100;
const KeptTime kNextFight("pubBosses/*/next_time", KeptTime::kDay);

// Of the days that are over. It also reaches who has left the guild since.
const Settlement kPrizes([](ServerCall& call) {
    Value& bosses = call.shared()["pubBosses"];
    // Goes through a copy, because the loop removes bosses from the shared map.
    for (const auto& [key, boss] : ValueMap(bosses.asMap())) {
        if (memberOf(boss, "day").asInt() == today()) continue;
        // Gone before the mails are sent, so a boss is settled once. The hits are read from the
        // copy.
        eraseMember(bosses, key);
        const char* prizes =
            key == kWorldKey ? "data/reward/WorldBossReward.json" : "data/reward/GuildBossReward.json";
        const DamageRanking ranking(memberOf(boss, "hits"));
        for (int rank = 0; const auto& row : ranking.getRows(0, kMostRows)) {
            // Ranks count from 1, the rows from 0: the first row asks for the prize of rank 1. A
            // rank without a prize gets no mail.
            const std::string prize = Settlement::findPrize(prizes, ++rank);
            if (!prize.empty())
                sendMail(
                    call.playerOf(row.name),
                    {"The boss has gone", "Your blows have earned you rank " + std::to_string(rank) + ".",
                     "The watch", prize});
        }
    }
});

// A boss as one call sees it.
class Boss {
public:
    // Binds both records by reference, so what the methods write is stored at once. On a new day
    // the player's drum and open fight are kept, while the count of fights and the rest are
    // dropped, and the prices begin again with the first row.
    explicit Boss(ServerCall& call)
        : m_call(call),
          m_type(call.request["type"].asInt()),
          m_config(ServerTables::findRow("data/worldBoss/worldBoss.json", "Id", std::to_string(m_type))),
          m_shared(call.shared()["pubBosses"][findKey()]),
          m_own(call.player()["pubBosses"][std::to_string(m_type)]) {
        if (m_shared.isNone()) beginDay();
        // A fight over midnight wounds the new day's boss.
        if (m_own["day"].asInt() != today())
            m_own = ValueMap{{"day", today()},
                             {"drumbuff", m_own["drumbuff"].asInt()},
                             {"isFighting", m_own["isFighting"].asBool()}};
    }

    void tellStatus() {
        const DamageRanking ranking(m_shared["hits"]);
        // The place counts from 0 and is also the index of the player's row, which is how the
        // score is found. It is negative for a player without a hit, whose score is then 0.
        const int place = ranking.getPlace(m_call.account());
        m_call.reply = ValueMap{{"cur_hp", m_shared["hp"]},
                                {"killer", m_shared["killer"].asString()},
                                {"hp", m_config["Hp"]},
                                {"atk", m_config["Attack"]},
                                {"def", m_config["Defence"]},
                                {"skill", m_config["Skill"]},
                                {"rank", place},
                                {"score", place < 0 ? 0 : ranking.getRows(place, 1).front().damage}};
        for (const char* key : {"times", "next_time", "drumbuff"}) m_call.reply[key] = m_own[key].asInt();
    }

    void startHit() {
        PubBossConfigData hours;
        hours.timeRanges = JsonReader::parsePubBossTimeConfig(m_config["Time"].asString());
        if (!hours.isActive()) refuse("not active");
        // Asked only here. A fight that began while the boss was alive still counts in the ranking
        // if others have killed it meanwhile.
        if (m_shared["hp"].asInt() <= 0) refuse("boss is dead");
        // Must come before the count goes up, because findPrice() chooses the row by the fights so
        // far. The rest below is then taken from the row for the new count.
        payForHaste();
        add(m_own["times"], 1);
        m_own["next_time"] = static_cast<int>(now()) + findPrice()["CdTime"].asInt();
        m_own["isFighting"] = true;
        tellStatus();
    }

    void hit() {
        if (!m_own["isFighting"].asBool()) refuse("boss not started");
        // One start allows one hit; a second report is refused.
        m_own["isFighting"] = false;
        // The drum lasts for one fight, and after it buyDrum() sells another.
        m_own["drumbuff"] = 0;
        // The rest begins when the fight has ended.
        m_own["next_time"] = static_cast<int>(now()) + findPrice()["CdTime"].asInt();
        wound(m_call.account(), m_call.request["hit"].asInt());
        tellStatus();
    }

    void tellRanking() {
        const DamageRanking ranking(m_shared["hits"]);
        const int count = std::min(m_call.request["count"].asInt(), kMostRows);
        ValueList rows;
        for (const auto& [account, damage] : ranking.getRows(m_call.request["index"].asInt(), count)) {
            ValueMap player = describePlayer(m_call, account);
            rows.push_back(ValueMap{{"id", player["ac"]},
                                    {"icon", player["icon"]},
                                    {"nickname", player["name"]},
                                    {"hit", damage}});
        }
        // The reply is the list itself here, not a map with a list in it.
        m_call.reply = rows;
    }

    void buyDrum() {
        if (m_own["drumbuff"].asInt() > 0) throw Refusal{ReturnCodes::RET_NOT_OK};
        pay(m_call.player()["gold"], m_config["InspireCost"].asInt(), ReturnCodes::RET_NOT_ENOUGH_GOLD);
        m_own["drumbuff"] = 1;
    }

private:
    [[noreturn]] static void refuse(const char* text) { throw Refusal{ReturnCodes::RET_NOT_OK, text}; }

    std::string findKey() {
        // The first check of the type, made while the object is still being built, so an unknown
        // one leaves no record among the shared bosses.
        if (m_config.isNone()) refuse("no data");
        if (m_type == kWorld) return kWorldKey;
        const std::string guild = m_call.player()["guildId"].asString();
        if (guild.empty()) refuse("boss no guild");
        // The prefix keeps a guild that is called "world" apart from the world's boss.
        return "guild " + guild;
    }

    void wound(const std::string& account, int damage) {
        if (damage <= 0) return;
        // The whole blow counts for the ranking, even what goes beyond the health that is left.
        add(m_shared["hits"][account], damage);
        const int hp = m_shared["hp"].asInt();
        // Only the blow that brings the health down to 0 makes a killer: 80 against 50 left does,
        // and a later one against 0 doesn't.
        if (hp > 0 && damage >= hp) noteKill(account);
        m_shared["hp"] = std::max(hp - damage, 0);
    }

    void noteKill(const std::string& account) {
        m_shared["killer"] = describePlayer(m_call, account)["name"];
        if (m_type == kWorld) add(m_call.playerOf(account)["statistics_worldBossKillTimes"], 1);
    }

    void beginDay() {
        m_shared = ValueMap{{"day", today()}, {"hp", m_config["Hp"]}};
        if (m_type != kWorld) return;
        // The townsfolk strike first, by the square of their level: level 30 deals 900. It goes
        // through wound(), so it costs the boss health as well as filling the ranking.
        for (const Townsperson& person : kTownsfolk) wound(person.account, person.level * person.level);
    }

    // The row for as many fights as the player has had, or the last one.
    Value findPrice() {
        // The last fitting row wins, so the rows of a type must go up by "Number": with 0, 3 and
        // 5, a player who has had 4 fights gets the row of 3. If none fits, the price is empty.
        const Value& rows = ServerTables::readJson("data/worldBoss/worldBossRefresh.json");
        Value price;
        for (Value row : rows.asList())
            if (row["Id"].asInt() == m_type && row["Number"].asInt() <= m_own["times"].asInt()) price = row;
        return price;
    }

    // The game offers the price some seconds longer than the rest lasts; what it says it pays is taken.
    void payForHaste() {
        Value price = findPrice();
        const int cost = price["Cost"].asInt();
        // A row without a cost asks for no payment and doesn't look at the rest either.
        if (cost <= 0) return;
        if (m_call.request["is_pay"].asInt() == 0) {
            if (now() < m_own["next_time"].asInt()) refuse("boss in cd");
            return;
        }
        // The row names the currency, so the purse isn't always the gold.
        Value& purse = purseOf(m_call.player(), price["PriceType"].asInt());
        if (purse.asInt() < cost) refuse("boss no money");
        add(purse, -cost);
    }

    // The order of these members matters: they are set in the order in which they stand, and
    // findKey(), which chooses the shared record, needs the call, the type and the config before
    // it.
    ServerCall& m_call;
    const int m_type;
    Value m_config;
    Value& m_shared;
    Value& m_own;
};

// Yesterday's boss is another one.
Boss findBoss(ServerCall& call) {
    // Before the constructor, which begins a new day only where no boss is stored. Without this it
    // would go on with yesterday's.
    Settlement::settleAll(call);
    return Boss(call);
}

const ServerFunctions kFunctions{
    {"getPubBossStatus", [](ServerCall& call) { findBoss(call).tellStatus(); }},
    {"startHitPubBoss", [](ServerCall& call) { findBoss(call).startHit(); }},
    {"hitPubBoss", [](ServerCall& call) { findBoss(call).hit(); }},
    {"getPubBossHitRank", [](ServerCall& call) { findBoss(call).tellRanking(); }},
    {"buyPubBossInspire", [](ServerCall& call) { findBoss(call).buyDrum(); }},
};

}  // namespace

}  // namespace Orvanta
