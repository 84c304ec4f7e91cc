// What a player gets for coming, and for what he has done.
#include "features/activities/titles/TitleMgr.h"
#include "journeys/weeks/Errands.h"
#include "record/types/ActivityType.h"
#include "server/WebServers.h"

namespace Orvanta {
namespace {

bool signIn(FreePlayer& player) {
    constexpr int kWeek = 7;
    player.ask("getSignDayReward");
    player.ask("get7DaySignReward");
    for (int chest = 0; chest < 4; ++chest) player.ask("getSignWeekRewards", {{"index", chest}});
    for (int day = 1; day <= kWeek; ++day) player.ask("getSendVip", {{"day", day}});
    return true;
}

// The energy of the first days comes from there, too.
bool greetFriends(FreePlayer& player) {
    player.ask("getSuggestFriends");
    const Value others = player.answer["data"];
    for (const auto& [account, data] : others.asMap()) player.ask("addFriend", {{"to_ac", account}});
    player.ask("giftAllFriendEnergy");
    return player.ask("getAllFriendEnergy");
}

bool readMails(FreePlayer& player) {
    return player.ask("getAllMailReward");
}

// Those that cost no gold.
bool claimActivities(FreePlayer& player) {
    bool hasClaimed = false;
    Value own = player.own();
    for (auto [id, activity] : own["activityMap"].asMap()) {
        const auto type = static_cast<ActivityType>(activity["base"]["type"].asInt());
        if (type == ActivityType::OneTimeGift) player.ask("getReturnGifts", {{"activityId", id}});
        if (type == ActivityType::DiscountGifts || type == ActivityType::GrowthFund) continue;
        for (int step = 0; step < std::ssize(activity["extra"].asList()); ++step)
            hasClaimed |= player.ask("claimActivityReward", {{"id", id}, {"step", step}});
    }
    return hasClaimed;
}

bool enjoyTheFirstWeek(FreePlayer& player) {
    constexpr int kDays = 7;
    constexpr int kTargets = 3;
    player.readRecord();
    for (int day = 1; day <= kDays; ++day)
        for (int target = 0; target < kTargets; ++target) {
            int progress = 0;
            if (!player.record().checkSevenDayTargetStatus(day, target, progress)) continue;
            for (const bool isLimited : {true, false})
                player.ask("getSevenDayTargetReward",
                           {{"dayIndex", day}, {"dataIndex", target}, {"isLimit", isLimited}});
        }
    player.ask("getSevenDayFinalReward");
    Value own = player.own();
    for (auto [type, group] : own["carnival"]["data"].asMap())
        for (int task = 0; task < std::ssize(group["task"].asList()); ++task)
            player.ask("carnival/getTaskReward", {{"type", type}, {"index", task}});
    player.ask("carnival/getFinalReward");
    return true;
}

bool claimTitles(FreePlayer& player) {
    player.readRecord();
    for (const auto& [id, progress] : TitleMgr::getInstance()->m_progresses)
        if (!progress.claimed && progress.IsAcheived()) player.ask("userTitleClaim", {{"id", id}});
    return true;
}

bool claimMissions(FreePlayer& player) {
    constexpr int kChests = 4;
    player.awaitDone([](const Done<>& done) { serverSession().uploadCacheWebserversOper(done); });
    bool hasClaimed = false;
    Value own = player.own();
    for (auto [id, mission] : own["dayMissionMap"].asMap())
        if (mission["isComplete"].asBool() && !mission["isClaimed"].asBool())
            hasClaimed |= player.ask("getAchRewardForDM", {{"id", id}});
    for (int chest = 0; chest < kChests; ++chest) player.ask("claimChestForDM", {{"index", chest}});
    for (auto [type, achievement] : own["achMap"].asMap())
        if (achievement["isComplete"].asBool() && !achievement["isClaimed"].asBool())
            hasClaimed |= player.ask("getAchReward", {{"type", achievement["type"]}});
    return hasClaimed;
}

}  // namespace

const std::vector<Errand> kGifts{{std::nullopt, signIn},
                                 {std::nullopt, readMails},
                                 {std::nullopt, greetFriends},
                                 {std::nullopt, claimActivities},
                                 {std::nullopt, enjoyTheFirstWeek},
                                 {std::nullopt, claimTitles},
                                 {FuncUIType::Achievement, claimMissions}};

}  // namespace Orvanta
