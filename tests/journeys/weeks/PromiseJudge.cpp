#include "journeys/weeks/PromiseJudge.h"

#include <gtest/gtest.h>

#include "core/base/FindRecord.h"
#include "record/types/ActivityInfo.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

using Step = ActivityExtraInfo;

constexpr int kDaysOfCalendar = 30;
constexpr char kProducts[] = "stand-in/tables/products.json";
constexpr char kLeftBehind[] = "Left behind";

void add(Goods& sum, const Goods& more, int times = 1) {
    for (const auto& [id, count] : more) sum[id] += times * count;
    std::erase_if(sum, [](const auto& entry) { return entry.second == 0; });
}

Goods sumOf(const std::vector<Gift>& gifts) {
    Goods sum;
    for (const Gift& gift : gifts) add(sum, gift.goods);
    return sum;
}

bool isTrade(ActivityType type) {
    using enum ActivityType;
    return type == Words || type == ExchangeGoods || type == DiscountGifts;
}

bool isPass(ActivityType type) {
    return type == ActivityType::MonthCard || type == ActivityType::ForeverCard;
}

bool isTargetReached(Value& own, Value& target) {
    const int number = target["num"].asInt();
    switch (target["type"].asInt()) {
        case 1:
            return own["teamLevel"].asInt() >= number;
        case 2:
            return own["maxStageIdx"].asInt() >= number;
        case 7:
            return own["vipLev"].asInt() >= number;
        default:
            return false;
    }
}

void expectNoTargetWaits(Value& own) {
    Value& week = own["sevenDayTargetData"];
    const int today = 7 - (week["sevenDayTargetEndTime"].asInt() - serverTime()) / kSecondsOfDay;
    int daysDone = 0;
    for (const auto& [day, data] : week["sevenDayTargetStatusMap"].asMap()) {
        int done = 0;
        for (Value target : memberOf(data, "targetDataList").asList()) {
            done += target["getNormal"].asBool();
            if (std::stoi(day) > today || !isTargetReached(own, target)) continue;
            EXPECT_TRUE(target["getNormal"].asBool()) << "a target of day " << day << " waits";
            EXPECT_TRUE(target["getLimit"].asBool() || target["overTime"].asInt() < serverTime())
                << "a quick one's gift of day " << day << " waits";
        }
        daysDone += done >= 3;
    }
    EXPECT_TRUE(daysDone < 7 || week["hasGetFinalReward"].asBool()) << "the grand prize waits";
}

void expectNoTaskWaits(Value& own) {
    Value& carnival = own["carnival"];
    if (carnival["endTime"].asInt() < serverTime()) return;
    for (const auto& [type, group] : carnival["data"].asMap())
        for (const Value& task : memberOf(group, "task").asList())
            EXPECT_FALSE(memberOf(group, "isOpen").asBool() &&
                         memberOf(task, "status").asInt() == Step::kClaimable)
                << "a task of the carnival waits";
    EXPECT_NE(carnival["finalRewardData"]["status"].asInt(), Step::kClaimable)
        << "the carnival's prize waits";
}

void expectNoEventWaits(Value& own) {
    refreshActivities(own);
    for (auto [id, activity] : own["activityMap"].asMap()) {
        if (!isRunning(activity) || isTrade(typeOf(activity)) || typeOf(activity) == ActivityType::Meal)
            continue;
        Value& base = activity["base"];
        EXPECT_GE(base["progress"].asInt(), base["total"].asInt()) << id << ": an egg waits";
        EXPECT_FALSE(typeOf(activity) == ActivityType::SevenDaySpending &&
                     base["cost"].asInt() == Step::kClaimable)
            << id << " waits";
        for (Value step : activity["extra"].asList())
            EXPECT_FALSE(step["cost"].asInt() == 0 && step["status"].asInt() < Step::kClaimed &&
                         isReached(own, activity, step))
                << id << ": " << describeRewards(step) << " waits";
    }
}

void expectNoCardWaits(Value& own) {
    for (Value& row : readOwnRows("welfareCards")) {
        Value& card = own["card_map"][row["type"].asString()];
        const int end = card["end_time"].asInt();
        const bool isHeld = card["buyStatus"].asInt() != 0 && (end < 0 || end > serverTime());
        EXPECT_FALSE(isHeld && card["next_reward_time"].asInt() <= serverTime())
            << row["item_id"].asString() << " waits";
    }
}

void expectPrizeOfRank(Value& mail) {
    static const std::multimap<std::string, const char*> kTables{
        {"Tavern star", "data/activity/gacha_score_rank_rewards.json"},
        {"Arena cup", "data/activity/pvp_score_rank_rewards.json"},
        {"Limited draw", "stand-in/tables/limitedGachaRanks.json"},
        {"The arena's thanks", "data/reward/PvpReward.json"},
        {"World match", "data/wulinMeeting/wulinreward.json"},
        {"The boss has gone", "data/reward/WorldBossReward.json"},
        {"The boss has gone", "data/reward/GuildBossReward.json"}};
    const auto [first, last] = kTables.equal_range(mail["title"].asString());
    if (first == last) return;
    const std::string text = mail["desc"].asString();
    const int rank = std::atoi(text.c_str() + text.find_first_of("0123456789"));
    EXPECT_TRUE(std::any_of(first, last,
                            [&](const auto& table) {
                                return Settlement::findPrize(table.second, rank) == mail["reward"].asString();
                            }))
        << mail["title"].asString() << ", " << text << ": " << mail["reward"].asString();
}

}  // namespace

void PromiseJudge::expectNothingWaits(Value own) {
    EXPECT_GE(own["lastSignUpTime"].asInt(), startOfToday()) << "today's cell of the calendar waits";
    Value& gifts = own["sevenDaySignData"];
    for (const Value& gift : gifts["signDatas"].asList())
        EXPECT_TRUE(memberOf(gift, "haveGet").asBool() || gifts["endTime"].asInt() > serverTime())
            << "one of the seven gifts waits";
    for (Value& gift : readOwnRows("signInVipGifts"))
        EXPECT_TRUE(
            (!own["hasSignedAMonth"].asBool() && gift["day"].asInt() > own["saveSignInDays"].asInt()) ||
            own["getSendVipStatusMap"][gift["day"].asString()].asBool())
            << "the VIP gift of day " << gift["day"].asInt() << " waits";
    for (const auto& [id, tier] : own["chargeRewards"].asMap())
        EXPECT_NE(memberOf(tier, "status").asInt(), 1) << "the first charge gift " << id << " waits";
    for (int level = 1; level <= own["vipLev"].asInt(); ++level)
        EXPECT_TRUE(own["vipTequanStatusMap"][std::to_string(level)].asBool())
            << "the gift of VIP " << level << " waits";
    for (const auto& [id, mail] : own["mailDataMap"].asMap())
        EXPECT_TRUE(memberOf(mail, "hasGetReward").asBool() || memberOf(mail, "reward").asString().empty())
            << "the mail \"" << memberOf(mail, "title").asString() << "\" waits";
    expectNoCardWaits(own);
    expectNoTargetWaits(own);
    expectNoTaskWaits(own);
    expectNoEventWaits(own);
}

void PromiseJudge::expectKept() {
    expectProducts();
    expectFirstCharges();
    expectWelfareCards();
    expectCalendar();
    expectSevenGifts();
    expectFirstWeek();
    expectVip();
    expectActivities();
    expectLeftBehind();
    expectMails();
    expectChests();
}

int PromiseJudge::countMails(const std::string& title) const {
    int count = 0;
    for (const auto& [id, mail] : memberOf(m_own, "mailDataMap").asMap())
        count += memberOf(mail, "title").asString() == title;
    return count;
}

const std::vector<Gift>& PromiseJudge::giftsOf(const std::string& deed) const {
    static const std::vector<Gift> nothing;
    const std::vector<Gift>* gifts = findRecord(m_gifts, deed);
    return gifts ? *gifts : nothing;
}

void PromiseJudge::expectOnce(const std::string& deed, const Goods& goods) const {
    EXPECT_EQ(countOf(deed), 1) << deed;
    EXPECT_EQ(sumOf(giftsOf(deed)), goods) << deed;
}

void PromiseJudge::expectDaily(const std::string& deed,
                               const std::function<bool(double time)>& isOffered) const {
    std::set<int> days;
    for (const Gift& gift : giftsOf(deed))
        EXPECT_TRUE(days.insert(dayOf(gift.time)).second) << deed << ": twice on a day";
    for (const Gift& done : giftsOf(kDayDone))
        EXPECT_TRUE(days.contains(dayOf(done.time)) || !isOffered(done.time)) << deed << ": not on each day";
}

void PromiseJudge::expectProducts() const {
    constexpr double kOfferLasts = 2 * kSecondsOfDay;
    std::vector<std::pair<double, int>> bonuses;
    double begin = now();
    for (const auto& [deed, gifts] : m_gifts) begin = std::min(begin, gifts.front().time);
    for (Value& product : readOwnRows("products")) {
        const std::string id = product["itemId"].asString();
        const std::vector<Gift>& gifts = giftsOf("checkPay " + id);
        EXPECT_EQ(gifts.size(), giftsOf(kPayment + id).size()) << id << ": payments and what they brought";
        bool isFirst = product["double_open"].asInt() != 0;
        for (const Gift& gift : gifts) {
            const char* extra = std::exchange(isFirst, false) ? "double_Gold_Coin" : "additional_Gold_Coin";
            const int gold = product["Gold_Coin"].asInt() + product[extra].asInt();
            bonuses.emplace_back(gift.time, sumOf({gift})["Gold_Coin"] - gold);
        }
    }
    std::ranges::sort(bonuses);
    // The offer of the first days goes with the first payment.
    int offer = goodsOf(memberOf(memberOf(m_own, "limitTimeCharge"), "limitTimeChargeRewards").asString())
                    .at("Gold_Coin");
    for (const auto& [time, bonus] : bonuses)
        EXPECT_EQ(bonus, time < begin + kOfferLasts ? std::exchange(offer, 0) : 0) << "a payment's gold";
}

void PromiseJudge::expectFirstCharges() const {
    int paid = 0;
    for (Value& product : readOwnRows("products"))
        paid += product["price"].asInt() * countOf("checkPay " + product["itemId"].asString());
    for (Value& gift : readOwnRows("firstCharges"))
        if (paid >= gift["money"].asInt())
            expectOnce("getFirstChargeReward " + gift["id"].asString(),
                       goodsOf(gift["rewardIds"].asString()));
}

// The first gift of a card has with it what the purchase brings.
void PromiseJudge::expectWelfareCards() const {
    int ownedBonuses = 0;
    for (Value& card : readOwnRows("welfareCards")) {
        const std::string product = card["item_id"].asString();
        const std::string deed = "serverCard/getReward " + card["type"].asString();
        const int days = ServerTables::findRow(kProducts, "itemId", product)["days"].asInt();
        const std::vector<Gift>& purchases = giftsOf("checkPay " + product);
        const Goods daily = goodsOf(card["day_reward"].asString());
        Goods first = daily;
        add(first, goodsOf(card["buy_reward"].asString()));
        int bonuses = 0;
        for (const Gift& gift : giftsOf(deed)) {
            bonuses += gift.goods == first;
            EXPECT_TRUE(gift.goods == first || gift.goods == daily) << deed;
        }
        ownedBonuses += static_cast<int>(purchases.size()) - bonuses;
        expectDaily(deed, [&](double time) {
            return std::ranges::any_of(purchases, [&](const Gift& purchase) {
                return purchase.time <= time && (days == 0 || time < purchase.time + days * kSecondsOfDay);
            });
        });
    }
    EXPECT_EQ(countMails("Your welfare card"), ownedBonuses);
}

void PromiseJudge::expectCalendar() const {
    const std::vector<Gift>& gifts = giftsOf("getSignDayReward");
    for (int day = 0; day < std::ssize(gifts); ++day) {
        Value row = ServerTables::findRow("data/signIn/sign_reward.json", "sign",
                                          std::to_string(day % kDaysOfCalendar + 1));
        const int vip = row["requiredVip"].asInt();
        Goods goods;
        add(goods, goodsOf(row["reward"].asString()),
            vip > 0 && vip <= gifts[day].vipLevel ? row["multiple"].asInt() : 1);
        EXPECT_EQ(gifts[day].goods, goods) << "calendar, day " << day + 1;
    }
    expectDaily("getSignDayReward", [](double) { return true; });
    for (Value& gift : readOwnRows("signInVipGifts"))
        if (gift["day"].asInt() <= std::ssize(gifts))
            expectOnce("getSendVip " + gift["day"].asString(), {{"Gold_Coin", gift["gold"].asInt()}});
}

void PromiseJudge::expectSevenGifts() const {
    const std::vector<Gift>& gifts = giftsOf("get7DaySignReward");
    const ValueList rows = readOwnRows("sevenDaySigns");
    ASSERT_LE(gifts.size(), rows.size());
    for (int index = 0; index < std::ssize(gifts); ++index)
        EXPECT_EQ(gifts[index].goods, goodsOf(memberOf(rows[index], "rewardId").asString())) << index;
    const bool isOver = gifts.size() == rows.size();
    expectDaily("get7DaySignReward", [&](double time) { return !isOver || time < gifts.back().time; });
}

void PromiseJudge::expectFirstWeek() {
    std::map<std::string, int> targets;
    for (Value& row : readOwnRows("sevenDayTargets")) {
        const std::string day = row["day"].asString();
        const std::string deed = "getSevenDayTargetReward " + day + " " + std::to_string(targets[day]++);
        for (const auto& [kind, rewards] : {std::pair(" false", "rewardId"), {" true", "limitRewardId"}})
            if (countOf(deed + kind) > 0) expectOnce(deed + kind, goodsOf(row[rewards].asString()));
    }
    Value& week = m_own["sevenDayTargetData"];
    if (week["hasGetFinalReward"].asBool())
        expectOnce("getSevenDayFinalReward", goodsOf(week["finalReward"].asString()));
}

void PromiseJudge::expectVip() {
    for (int level = 1; level <= m_own["vipLev"].asInt(); ++level) {
        Value vip = ServerTables::findVip(level);
        Goods gift = goodsOf(vip["rewardId"].asString());
        add(gift, {{"Gold_Coin", -vip["vipBuyMoneyNum"].asInt()}});
        expectOnce("getVipTequanReward " + std::to_string(level), gift);
    }
}

void PromiseJudge::expectActivities() {
    for (auto [id, activity] : m_own["activityMap"].asMap()) {
        // A meal's energy is no such good.
        if (isTrade(typeOf(activity)) || typeOf(activity) == ActivityType::Meal) continue;
        for (int index = 0; index < std::ssize(activity["extra"].asList()); ++index)
            expectStep(id, activity, index);
    }
}

void PromiseJudge::expectStep(const std::string& id, Value& activity, int index) const {
    const ActivityType type = typeOf(activity);
    Value step = activity["extra"].asList().at(index);
    const std::string deed = "claimActivityReward " + id + " " + std::to_string(index);
    Goods goods = goodsOf(describeRewards(step));
    add(goods, {{"Gold_Coin", -step["cost"].asInt()}});
    // The first week pays back as a whole.
    const bool isWhole = type == ActivityType::SevenDaySpending;
    if (isWhole) goods = {{"Gold_Coin", getRefund(activity["base"])}};
    if (!isPass(type)) {
        const Value state = isWhole && index == 0 ? activity["base"]["cost"] : step["status"];
        if (state.asInt() == Step::kClaimed) return expectOnce(deed, goods);
        EXPECT_EQ(countOf(deed), 0) << deed;
        return;
    }
    const std::string product = step["strTarget"].asString();
    const std::vector<Gift>& purchases = giftsOf("checkPay " + product);
    for (const Gift& gift : giftsOf(deed)) EXPECT_EQ(gift.goods, goods) << deed;
    // Whoever holds a pass has its first step for each purchase, its second each day.
    if (index == 0) {
        EXPECT_LE(countOf(deed), std::ssize(purchases)) << deed;
        return;
    }
    const int days = ServerTables::findRow(kProducts, "itemId", product)["days"].asInt();
    expectDaily(deed, [&](double time) {
        return !purchases.empty() && purchases.front().time <= time &&
               (days == 0 || time < purchases.front().time + days * kSecondsOfDay);
    });
}

// Answers what came by mail of it.
Goods PromiseJudge::expectTasksOfCarnival() {
    Goods mailed;
    const auto expect = [&](const std::string& deed, const Value& reward) {
        const Goods goods = goodsOf(memberOf(reward, "rewards").asString());
        if (countOf(deed) > 0)
            expectOnce(deed, goods);
        else if (memberOf(reward, "status").asInt() == Step::kClaimed)
            add(mailed, goods);
    };
    Value& carnival = m_own["carnival"];
    for (const auto& [type, group] : carnival["data"].asMap()) {
        const ValueList& tasks = memberOf(group, "task").asList();
        for (int index = 0; index < std::ssize(tasks); ++index)
            expect("carnival/getTaskReward " + type + " " + std::to_string(index), tasks[index]);
    }
    expect("carnival/getFinalReward", carnival["finalRewardData"]);
    return mailed;
}

// What he had reached when an event ended, and not claimed. The eggs' gold is left to chance.
void PromiseJudge::expectLeftBehind() {
    Goods owed = expectTasksOfCarnival();
    bool hasLeftEggs = false;
    for (auto [id, activity] : m_own["activityMap"].asMap()) {
        if (!hasEnded(activity)) continue;
        const int end = activity["base"]["endTimestamp"].asInt();
        const auto isInTime = [&](Value& step) {
            if (typeOf(activity) != ActivityType::ChargeCount) return isReached(m_own, activity, step);
            int payments = 0;
            for (const auto& [deed, gifts] : m_gifts)
                if (deed.starts_with("checkPay"))
                    payments += static_cast<int>(
                        std::ranges::count_if(gifts, [&](const Gift& gift) { return gift.time < end; }));
            return payments >= step["cntTarget"].asInt();
        };
        for (Value step : activity["extra"].asList())
            if (step["cost"].asInt() == 0 && step["status"].asInt() < Step::kClaimed && isInTime(step))
                add(owed, goodsOf(describeRewards(step)));
        Value& base = activity["base"];
        if (typeOf(activity) == ActivityType::SevenDaySpending && base["cost"].asInt() != Step::kClaimed)
            add(owed, {{"Gold_Coin", getRefund(base)}});
        hasLeftEggs |=
            typeOf(activity) == ActivityType::ChargeGacha && base["total"].asInt() > countOf("chargeGacha");
    }
    Goods mailed;
    for (auto [id, mail] : m_own["mailDataMap"].asMap())
        if (mail["title"].asString() == kLeftBehind) add(mailed, goodsOf(mail["reward"].asString()));
    if (hasLeftEggs) EXPECT_GT(mailed["Gold_Coin"], std::exchange(owed["Gold_Coin"], mailed["Gold_Coin"]));
    EXPECT_EQ(mailed, owed) << kLeftBehind;
}

void PromiseJudge::expectMails() {
    Goods promised;
    for (auto [id, mail] : m_own["mailDataMap"].asMap()) {
        add(promised, goodsOf(mail["reward"].asString()));
        expectPrizeOfRank(mail);
    }
    Goods claimed;
    int firstCharges = 0;
    for (const auto& [deed, gifts] : m_gifts) {
        if (deed.starts_with("getAllMailReward") || deed.starts_with("getOneMailReward"))
            add(claimed, sumOf(gifts));
        if (deed.starts_with("getFirstChargeReward")) firstCharges += static_cast<int>(gifts.size());
    }
    EXPECT_EQ(claimed, promised);
    EXPECT_EQ(countMails("Extra gifts"), firstCharges);
    for (const char* event : {"Power race", "Tavern star", "Arena cup", "Limited draw"})
        EXPECT_LE(countMails(event), 1) << event;
}

// Those of a full calendar that he has left come by mail.
void PromiseJudge::expectChests() const {
    const int full = countOf("getSignDayReward") / kDaysOfCalendar;
    int opened = 0;
    for (const auto& [deed, gifts] : m_gifts)
        if (deed.starts_with("getSignWeekRewards")) opened += static_cast<int>(gifts.size());
    for (const auto& [days, isOpened] : memberOf(m_own, "weekSignInStatusMap").asMap())
        opened -= isOpened.asBool();
    const int left = full * static_cast<int>(readRows("data/signIn/sign_days.json").size()) - opened;
    EXPECT_EQ(countMails("A chest"), left);
}

}  // namespace Orvanta
