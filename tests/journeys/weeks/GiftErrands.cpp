// What a player gets for coming, and for what he has done.
#include "config/ConfigDataManager.h"
#include "engine/ui/ListView.h"
#include "features/activities/signin/SignInCalendar.h"
#include "features/activities/titles/TitleMgr.h"
#include "journeys/weeks/Errands.h"
#include "record/types/SevenDayTargetData.h"

namespace Orvanta {
namespace {

constexpr int kWeek = 7;
constexpr char kDot[] = "_TopRightNoticeSpr";

bool takeGiftsBehind(DailyPlayer& player, const std::string& button) {
    player.tap(button);
    const bool hasTaken = takeGifts() > 0;
    closeAll();
    // Where this button goes, the others move up within a second.
    player.wait(1.5f);
    return hasTaken;
}

bool signInAndOpenChests(DailyPlayer& player) {
    return signIn(player) && takeGiftsBehind(player, "signBtn");
}

bool takeTownGifts(DailyPlayer& player) {
    constexpr char kMark[] = "roomNoticeArm";
    bool hasTaken = false;
    for (const auto& [button, sign] :
         {std::pair("sevenDaySignBtn", kMark), {"onlineRewardBtn", kMark}, {"acGiftBtn", kDot}})
        if (player.isShown(button + std::string("/") + sign)) hasTaken |= takeGiftsBehind(player, button);
    if (!player.isShown("godEquipBtn")) return hasTaken;
    player.open("godEquipBtn");
    takeGifts();
    closeAll();
    return true;
}

bool readMails(DailyPlayer& player) {
    return player.hasDot("mailBtn") && !claimMails().empty();
}

// The energy of the first days comes from there, too.
bool greetFriends(DailyPlayer& player) {
    constexpr std::size_t kFriends = 10;
    player.open("friendBtn");
    if (player.own()["friends"].asMap().size() < kFriends) {
        player.tap("add-friend-bwl");
        while (player.isShown("add-btn")) {
            player.tap("add-btn");
            player.tap("Confirm");
            // For the answer, which takes the row away.
            player.wait(1.5f);
        }
        player.tap("close-bwl");
    }
    takeGifts();
    closeAll();
    return true;
}

void openEggs(DailyPlayer& player) {
    while (player.isShown("open-bwl") && player.textOf("open-bwl") == "Open") {
        player.tap("open-bwl");
        player.wait(0.5f);
        player.tap("w1");
        player.wait(2);
        player.tap("get-bwl");
        player.wait(1);
    }
}

bool claimActivities(DailyPlayer& player) {
    // No dot tells of these.
    constexpr std::array<std::string_view, 2> kUntold{"gachaScore", "eggs"};
    player.tap("actBtn");
    player.waitFor("leftList");
    player.wait(0.5f);
    std::vector<std::string> waiting;
    for (const auto& row : player.find<ListView>("leftList").getItems()) {
        const Node* dot = row->getChildByName(kDot);
        if ((dot && dot->isVisible()) || std::ranges::count(kUntold, row->getName()) > 0)
            waiting.push_back(row->getName());
    }
    for (const std::string& id : waiting) {
        chooseEvent(id);
        takeGifts();
        openEggs(player);
    }
    closeAll();
    return !waiting.empty();
}

bool reachTargets(DailyPlayer& player) {
    constexpr int kTargets = 3;
    if (record().m_hasGetFinalReward) return false;
    player.open("sevenDayTargetBtn");
    for (int day = 1; day <= kWeek; ++day) {
        if (record().checkCurDayTargetDone(day)) continue;
        player.tapAt(Screen::middleOf(player.find("dayBtn" + std::to_string(day))));
        for (int target = 1; target <= kTargets; ++target)
            for (const std::string side : {"up", "down"})
                if (player.isShown(side + "BoxArm" + std::to_string(target)))
                    player.tap(side + "RewardBox" + std::to_string(target));
    }
    player.tap("finalGetBtn");
    closeAll();
    return true;
}

bool celebrateCarnival(DailyPlayer& player) {
    constexpr int kGroups = 4;
    if (!player.hasDot("carnivalBtn")) return false;
    player.tap("carnivalBtn");
    for (int group = 1; group <= kGroups; ++group) {
        const std::string tab = "leftAllNode/btn" + std::to_string(group);
        if (!player.isShown(tab + "/getNoticeArm")) continue;
        player.tap(tab);
        takeGifts();
    }
    player.tap("lastRewardBtn");
    takeGifts();
    closeAll();
    return true;
}

bool claimTitles(DailyPlayer& player) {
    if (!TitleMgr::getInstance()->hasClaimableTitle()) return false;
    player.tapAt(Screen::middleOf(player.find("headNode")));
    player.tap("title-tab");
    takeGifts();
    closeAll();
    return true;
}

bool claimMissions(DailyPlayer& player) {
    if (!player.hasDot("questBtn")) return false;
    player.tap("questBtn");
    player.wait(1);
    takeGifts();
    player.tap("tab-2-checkbox");
    player.wait(4);
    takeGifts();
    closeAll();
    return true;
}

}  // namespace

bool signIn(DailyPlayer& player) {
    if (record().getTodayIsSign()) return false;
    const std::string today = "d_" + std::to_string(SignInCalendar::countSignedDays() + 1);
    player.open("signBtn");
    player.tap(today + "/box");
    closeAll();
    return true;
}

bool becomeVip(DailyPlayer& player) {
    const auto& gifts = ConfigDataManager::getInstance()->m_signInGetVipMap;
    const int days = record().getSaveSignInDays();
    const auto waits = [&](int day) {
        return gifts.contains(day) && day <= days && !record().getIsGetSendVip(day);
    };
    bool hasRisen = false;
    for (int day = 1; day <= kWeek; ++day) {
        if (!waits(day)) continue;
        if (!std::exchange(hasRisen, true)) player.tap("vipBtn");
        const std::string gold = std::to_string(gifts.at(day).amount);
        player.scrollTo(beside("vipListView", gold));
        player.tap(beside(gold, "lingquBtn"));
        player.wait(0.5f);
    }
    closeAll();
    return hasRisen;
}

const std::vector<Errand> kGifts{
    {std::nullopt, signInAndOpenChests}, {std::nullopt, becomeVip},
    {std::nullopt, takeTownGifts},       {std::nullopt, readMails},
    {std::nullopt, greetFriends},        {std::nullopt, claimActivities},
    {std::nullopt, reachTargets},        {std::nullopt, celebrateCarnival},
    {std::nullopt, claimTitles},         {FuncUIType::Achievement, claimMissions}};

}  // namespace Orvanta
