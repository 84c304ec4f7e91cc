// Whether the game keeps what it promises to somebody who pays and comes every day (docs/journeys.md).
#include <cstdlib>

#include "journeys/weeks/Errands.h"
#include "journeys/weeks/GiftBook.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/CharacterRules.h"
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

    void expectAllKept(int days) {
        expectProducts(days);
        expectCalendar(days);
        expectFirstWeek(days);
        expectVip();
        expectActivities();
        expectMails(days);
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

    void expectProducts(int days) {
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
            std::vector<Goods> gifts(countDaysOf(card["item_id"].asString(), days), goodsOf(daily));
            gifts.front() = goodsOf(daily + "," + card["buy_reward"].asString());
            expectGifts("serverCard/getReward " + card["type"].asString(), gifts);
        }
    }
    static int countDaysOf(const std::string& product, int days) {
        const int most =
            ServerTables::findRow("stand-in/tables/products.json", "itemId", product)["days"].asInt();
        return most > 0 ? std::min(days, most) : days;
    }

    void expectCalendar(int days) {
        std::vector<Goods> gifts;
        for (int day = 0; day < days; ++day) {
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
            if (std::ssize(gifts) < days) gifts.push_back(goodsOf(gift["rewardId"].asString()));
        expectGifts("get7DaySignReward", gifts);
        for (Value& gift : readOwnRows("signInVipGifts"))
            if (gift["day"].asInt() <= days)
                expectGifts("getSendVip " + gift["day"].asString(), {{{"Gold_Coin", gift["gold"].asInt()}}});
    }

    void expectFirstWeek(int days) {
        int target = 0;
        int lastDay = 0;
        for (Value& row : readOwnRows("sevenDayTargets")) {
            const int day = row["day"].asInt();
            target = std::exchange(lastDay, day) == day ? target + 1 : 0;
            if (day > days) break;
            const std::string deed =
                "getSevenDayTargetReward " + std::to_string(day) + " " + std::to_string(target);
            expectGifts(deed + " false", {goodsOf(row["rewardId"].asString())});
            expectGifts(deed + " true", {goodsOf(row["limitRewardId"].asString())});
        }
        if (days < kWeek) return;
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

    // Each step that is free, when it is reached: what its row says, once, but the passes and meals each day.
    void expectActivities() {
        Value own = this->own();
        for (auto [id, activity] : own["activityMap"].asMap()) {
            const ValueList steps = activity["extra"].asList();
            for (int index = 0; index < std::ssize(steps); ++index) {
                Value step = steps[index];
                const std::string deed = "claimActivityReward " + id + " " + std::to_string(index);
                const std::vector<Goods>& gifts = m_gifts.of(deed);
                for (const Goods& gift : gifts) EXPECT_EQ(gift, goodsOf(describeRewards(step))) << deed;
                EXPECT_FALSE(step["cost"].asInt() == 0 && step["status"].asInt() < 2 &&
                             isReached(own, activity, step))
                    << deed << " waits";
            }
        }
    }

    void expectMails(int days) {
        Goods promised;
        std::map<std::string, int> titles;
        Value own = this->own();
        for (auto [id, mail] : own["mailDataMap"].asMap()) {
            EXPECT_TRUE(mail["mailType"].asInt() == 0 || mail["hasGetReward"].asBool())
                << mail["title"].asString();
            ++titles[mail["title"].asString()];
            for (const auto& [item, count] : goodsOf(mail["reward"].asString())) promised[item] += count;
        }
        Goods claimed;
        for (const Goods& gift : m_gifts.of("getAllMailReward"))
            for (const auto& [item, count] : gift) claimed[item] += count;
        std::erase_if(promised, [](const auto& entry) { return entry.second == 0; });
        EXPECT_EQ(claimed, promised);
        for (const auto& [title, count] : titles) std::printf("%s: %d\n", title.c_str(), count);
        (void)days;
    }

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
    const char* wanted = std::getenv("PAYING_DAYS");
    const int days = wanted ? std::atoi(wanted) : 3;
    beginAsEverybodyDoes();
    for (int day = 1; day <= days; ++day) {
        if (day > 1) sleepFor(1);
        playDay();
        std::printf("day %2d  level %2d  gold %6d\n", day, record().m_teamLevel, gold());
        std::fflush(stdout);
    }
    expectAllKept(days);
}

}  // namespace
}  // namespace Orvanta
