// Whether the game keeps what it promises to somebody who pays and comes every day (docs/journeys.md).
#include "journeys/weeks/Errands.h"
#include "journeys/weeks/GiftBook.h"
#include "record/types/ActivityInfo.h"
#include "support/readSetting.h"
#include "support/readSetting.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

constexpr int kWeek = 7;
constexpr int kMonth = 30;

class PayingDays : public DailyPlayer {
protected:
    void onChange(const ServerCall& call, const Value& before, const Value& after) override {
        m_gifts.note(call, before, after);
    }

    void beginAsEverybodyDoes() {
        playFirstEvening();
        m_offer = own()["limitTimeCharge"]["limitTimeChargeRewards"].asString();
        for (Value& product : readOwnRows("products")) buy(product["itemId"].asString());
    }

    // The calendar's chests wait, for the end of its month.
    void playDay() {
        signIn(*this);
        run(kPaid);
        takePartOnce();
        run(kGifts);
    }

    void comeBackTomorrow() {
        sleepFor(1);
        ++m_day;
    }

    void expectAllKept() {
        expectProducts();
        expectCalendar();
        expectFirstWeek();
        expectVip();
        expectActivities();
        expectMails();
    }

private:
    struct Event {
        Errand errand;
        bool isDone = false;
    };

    void run(const std::vector<Errand>& errands) {
        for (const Errand& errand : errands)
            if (isOpen(errand)) errand.run(*this);
    }
    static bool isOpen(const Errand& errand) {
        return !errand.function || record().getFuncIsUnlock(*errand.function);
    }

    // In one event a day, so that no day gets long.
    void takePartOnce() {
        const auto next = std::ranges::find_if(
            m_events, [](const Event& event) { return !event.isDone && isOpen(event.errand); });
        if (next == m_events.end()) return;
        next->errand.run(*this);
        next->isDone = true;
    }

    void expectGifts(const std::string& deed, const std::vector<Goods>& gifts) {
        EXPECT_EQ(m_gifts.of(deed), gifts) << deed;
    }

    void expectProducts() {
        Goods offer = goodsOf(m_offer);
        for (Value& product : readOwnRows("products")) {
            const std::string id = product["itemId"].asString();
            const char* extra =
                product["double_open"].asInt() != 0 ? "double_Gold_Coin" : "additional_Gold_Coin";
            const int gold = product["Gold_Coin"].asInt() + product[extra].asInt();
            expectGifts("checkPay " + id, {{{"Gold_Coin", gold + std::exchange(offer["Gold_Coin"], 0)}}});
        }
        for (Value& gift : readOwnRows("firstCharges"))
            expectGifts("getFirstChargeReward " + gift["id"].asString(),
                        {goodsOf(gift["rewardIds"].asString())});
        for (Value& card : readOwnRows("welfareCards")) {
            const std::string daily = card["day_reward"].asString();
            std::vector<Goods> gifts(countDaysOf(card["item_id"].asString()), goodsOf(daily));
            gifts.front() = goodsOf(daily + "," + card["buy_reward"].asString());
            expectGifts("serverCard/getReward " + card["type"].asString(), gifts);
        }
    }
    int countDaysOf(const std::string& product) const {
        const int most =
            ServerTables::findRow("stand-in/tables/products.json", "itemId", product)["days"].asInt();
        return most > 0 ? std::min(m_day, most) : m_day;
    }

    void expectCalendar() {
        std::vector<Goods> gifts;
        for (int day = 0; day < m_day; ++day) {
            Value row = ServerTables::findRow("data/signIn/sign_reward.json", "sign",
                                              std::to_string(day % kMonth + 1));
            const int vip = row["requiredVip"].asInt();
            gifts.push_back(goodsOf(row["reward"].asString()));
            if (vip > 0 && vip <= record().getVipLev())
                for (auto& [id, count] : gifts.back()) count *= row["multiple"].asInt();
        }
        expectGifts("getSignDayReward", gifts);
        gifts.clear();
        for (Value& gift : readOwnRows("sevenDaySigns"))
            if (std::ssize(gifts) < m_day) gifts.push_back(goodsOf(gift["rewardId"].asString()));
        expectGifts("get7DaySignReward", gifts);
        for (Value& gift : readOwnRows("signInVipGifts"))
            if (gift["day"].asInt() <= m_day)
                expectGifts("getSendVip " + gift["day"].asString(), {{{"Gold_Coin", gift["gold"].asInt()}}});
    }

    void expectFirstWeek() {
        int target = 0;
        int lastDay = 0;
        for (Value& row : readOwnRows("sevenDayTargets")) {
            const int day = row["day"].asInt();
            target = std::exchange(lastDay, day) == day ? target + 1 : 0;
            if (day > m_day) break;
            const std::string deed =
                "getSevenDayTargetReward " + std::to_string(day) + " " + std::to_string(target);
            expectGifts(deed + " false", {goodsOf(row["rewardId"].asString())});
            expectGifts(deed + " true", {goodsOf(row["limitRewardId"].asString())});
        }
        if (m_day < kWeek) return;
        expectGifts("getSevenDayFinalReward",
                    {goodsOf(own()["sevenDayTargetData"]["finalReward"].asString())});
        expectGifts("carnival/getFinalReward",
                    {goodsOf(own()["carnival"]["finalRewardData"]["rewards"].asString())});
    }

    void expectVip() {
        for (int level = 1; level <= record().getVipLev(); ++level) {
            Value vip = ServerTables::findVip(level);
            Goods gift = goodsOf(vip["rewardId"].asString());
            gift["Gold_Coin"] -= vip["vipBuyMoneyNum"].asInt();
            expectGifts("getVipTequanReward " + std::to_string(level), {gift});
        }
    }

    // Whoever holds a pass has its second step each day.
    int countGiftsDue(Value& activity, int index) const {
        Value step = activity["extra"].asList().at(index);
        const ActivityType type = typeOf(activity);
        if (type == ActivityType::MonthCard || type == ActivityType::ForeverCard)
            return index == 0 ? 1 : countDaysOf(step["strTarget"].asString());
        // The first week pays back as a whole.
        const bool isWhole = type == ActivityType::SevenDaySpending;
        const Value state = isWhole && index == 0 ? activity["base"]["cost"] : step["status"];
        return state.asInt() == ActivityExtraInfo::kClaimed ? 1 : 0;
    }

    // Each step that is free and reached has given what its row says.
    void expectActivities() {
        Value own = this->own();
        for (auto [id, activity] : own["activityMap"].asMap()) {
            const ValueList steps = activity["extra"].asList();
            for (int index = 0; index < std::ssize(steps); ++index) {
                Value step = steps[index];
                const std::string deed = "claimActivityReward " + id + " " + std::to_string(index);
                const std::string promise = typeOf(activity) == ActivityType::SevenDaySpending
                                                ? "Gold_Coin:" + std::to_string(getRefund(activity["base"]))
                                                : describeRewards(step);
                // A meal's energy is no such good.
                if (typeOf(activity) != ActivityType::Meal)
                    expectGifts(deed, std::vector(countGiftsDue(activity, index), goodsOf(promise)));
                const bool isFree =
                    step["cost"].asInt() == 0 && step["status"].asInt() < ActivityExtraInfo::kClaimed;
                EXPECT_FALSE(isFree && isReached(own, activity, step)) << deed << " waits";
            }
        }
    }

    void expectMails() {
        Value own = this->own();
        Goods promised;
        std::map<std::string, int> titles;
        for (auto [id, mail] : own["mailDataMap"].asMap()) {
            const std::string title = mail["title"].asString(), rewards = mail["reward"].asString();
            ++titles[title];
            for (const auto& [item, count] : goodsOf(rewards)) promised[item] += count;
            expectPrizeOfRank(title, mail["desc"].asString(), rewards);
        }
        Goods claimed;
        for (const Goods& gift : m_gifts.of("getAllMailReward"))
            for (const auto& [item, count] : gift) claimed[item] += count;
        EXPECT_EQ(claimed, promised);
        expectEachEventOnce(titles);
    }

    static void expectPrizeOfRank(const std::string& title, const std::string& text,
                                  const std::string& prize) {
        static const std::multimap<std::string, const char*> kTables{
            {"Tavern star", "data/activity/gacha_score_rank_rewards.json"},
            {"Arena cup", "data/activity/pvp_score_rank_rewards.json"},
            {"Limited draw", "stand-in/tables/limitedGachaRanks.json"},
            {"The arena's thanks", "data/reward/PvpReward.json"},
            {"World match", "data/wulinMeeting/wulinreward.json"},
            {"The boss has gone", "data/reward/WorldBossReward.json"},
            {"The boss has gone", "data/reward/GuildBossReward.json"}};
        const auto [first, last] = kTables.equal_range(title);
        if (first == last) return;
        const int rank = std::atoi(text.c_str() + text.find_first_of("0123456789"));
        EXPECT_TRUE(std::any_of(
            first, last,
            [&](const auto& table) { return Settlement::findPrize(table.second, rank) == prize; }))
            << title << ", " << text << ": " << prize;
    }

    // Nothing that he could have claimed comes by mail, but the calendar's chests.
    void expectEachEventOnce(std::map<std::string, int>& titles) {
        for (const char* late : {"Left behind", "Your pass", "Your welfare card"})
            EXPECT_EQ(titles[late], 0) << late;
        EXPECT_EQ(titles["Extra gifts"], std::ssize(readOwnRows("firstCharges")));
        if (m_day > kMonth) {
            EXPECT_EQ(titles["A chest"], std::ssize(readRows("data/signIn/sign_days.json")));
            for (const char* event :
                 {"Power race", "Tavern star", "Arena cup", "Limited draw", "World match"})
                EXPECT_EQ(titles[event], 1) << event;
            EXPECT_EQ(titles["The boss has gone"], 2);
        }
    }

    int m_day = 1;
    std::string m_offer;
    GiftBook m_gifts;
    std::vector<Event> m_events{{{FuncUIType::RandomShop, goShopping}},
                                {{FuncUIType::Gacha,
                                  [](DailyPlayer& player) {
                                      for (const char* button : {"Btn2", "Btn4"}) player.drawInTavern(button);
                                      return true;
                                  }}},
                                {{std::nullopt, drawTheLimitedOne}},
                                {{FuncUIType::ArenaPvp,
                                  [](DailyPlayer& player) {
                                      player.visitArena();
                                      return true;
                                  }}},
                                {{FuncUIType::Guild, hitTheGuildBoss}},
                                {{FuncUIType::PubBoss, hitTheWorldBoss}},
                                {{FuncUIType::WorldMatch, joinTheWorldMatch}}};
};

TEST_F(PayingDays, KeepEachPromiseOnce) {
    const int days = readSetting("PAYING_DAYS", 3);
    beginAsEverybodyDoes();
    playDay();
    for (int day = 2; day <= days; ++day) {
        comeBackTomorrow();
        playDay();
        std::printf("day %2d  level %2d  gold %6d\n", day, record().m_teamLevel, gold());
        std::fflush(stdout);
    }
    expectAllKept();
}

}  // namespace
}  // namespace Orvanta
