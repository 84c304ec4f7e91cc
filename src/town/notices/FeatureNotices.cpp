/*
 * Turns the state of features such as missions, mail, draws, guild, pets and friends into red
 * dots. Each function looks at the present state and switches its own keys, so they do not depend
 * on one another's order. Only the two mission functions share something: each switches its tab in
 * the registry, and then the common button is derived from both tabs as they stand there.
 */
#include "town/notices/FeatureNotices.h"

#include <algorithm>

#include "config/tables/getWholeParam.h"
#include "core/base/FindRecord.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/companions/pets/PetRules.h"
#include "features/guild/GuildMgr.h"
#include "features/social/friends/FriendMgr.h"
#include "record/FreeDraws.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "record/types/FirstChargeData.h"
#include "record/types/MailData.h"
#include "record/types/PetData.h"
#include "server/NetWorkTime.h"
#include "town/notices/NoticeKeys.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {
namespace {

constexpr char kDayMissionTab[] = "notice_dm_tab";
constexpr char kAchievementTab[] = "notice_ach_tab";
// Of first charges and carnival tasks.
constexpr int kClaimable = 1;
constexpr std::size_t kShownHangupTasks = 3;

// The test sees only the value of an entry; an empty map gives false.
template <class Map, class Test>
bool anyValue(const Map& map, Test test) {
    return std::ranges::any_of(map, [&test](const auto& entry) { return test(entry.second); });
}

bool isClaimable(const Mission& mission) {
    return mission.m_isComplete && !mission.m_isClaimed;
}

void updateMissionButton(NoticeRegistry& dots) {
    // Reads the tabs back from the registry, so the caller must have switched its own tab before.
    dots.switchNotice(StringDefine::NOTICE_DM_UI,
                      dots.isShowNotice(kDayMissionTab) || dots.isShowNotice(kAchievementTab));
}

bool hasFinishedHangupTask(const std::vector<HangupTaskData>& tasks) {
    const auto isFinished = [now = NetWorkTime::getTime()](const HangupTaskData& task) {
        // With time 1000 and time_cost 5 the end is 1000 + 60 × 5 = 1300, so the task is finished
        // from 1301 on. The 64-bit 60 has the product computed in 64 bits.
        return task.status != 0 && task.time + std::int64_t{60} * task.config.time_cost < now;
    };
    return std::any_of(tasks.begin(),
                       tasks.begin() + static_cast<long>(std::min(tasks.size(), kShownHangupTasks)),
                       isFinished);
}

bool hasBetterGem(const PetData& pet) {
    return std::ranges::any_of(pet.gemMap, [&pet](const auto& entry) {
        const std::optional<PetSlot> slot = findPetSlot(pet, entry.first);
        // Closed slots and keys without a slot are passed over before a gem is looked for.
        return slot && slot->isOpen && findBetterGem(*slot);
    });
}

}  // namespace

void feature_notices::updateDayMissions(NoticeRegistry& dots) {
    const auto hasDot = [](const Mission& mission) {
        const std::string& stage = mission.unlockStage;
        // A mission with an empty unlockStage has no further condition; otherwise that stage must
        // be open at normal difficulty.
        return isClaimable(mission) &&
               (stage.empty() || StageRecordManager::getInstance()->checkStageIsUnlockWithDif(
                                     stage, SectionDifficulty::Normal));
    };
    dots.switchNotice(kDayMissionTab,
                      anyValue(DayMissionManager::getInstance()->getDayMissionRecordInfo(), hasDot));
    updateMissionButton(dots);
}

void feature_notices::updateAchievements(NoticeRegistry& dots) {
    MissionManager& missions = *MissionManager::getInstance();
    bool hasAny = false;
    for (const auto& [type, mission] : missions.m_allAchievementMap) {
        // There is no early stop, as the tab of each type has to be switched.
        const bool hasDot = isClaimable(mission) && missions.isNeedShow(mission);
        dots.switchNotice(NoticeKeys::getAchTabKey(type), hasDot);
        hasAny |= hasDot;
    }
    dots.switchNotice(kAchievementTab, hasAny);
    updateMissionButton(dots);
}

void feature_notices::updateMail(NoticeRegistry& dots) {
    const GameRecord& record = *GameRecord::getInstance();
    // A mail counts while its reward is unclaimed and it is not deleted. The server's flag lights
    // the dot even when no mail here counts.
    const bool hasReward = anyValue(
        record.m_mailDataMap, [](const MailData& mail) { return !mail.hasGetReward && !mail.hasDelete; });
    const bool hasNews =
        record.getWebserverNotifyInfoByType(StringDefine::NTIF_NEWMAIL) == StringDefine::RET_YES;
    dots.switchNotice("mailBtn", hasReward || hasNews);
}

void feature_notices::updateFreeGacha(NoticeRegistry& dots, int normalWait, int rareWait) {
    // A wait of 0 or less is over. The normal draw also needs one left: wait 0 with none left
    // gives no dot, while the rare draw depends on its wait alone.
    const bool isNormalFree = normalWait <= 0 && FreeDraws::getInstance()->left > 0;
    const bool isRareFree = rareWait <= 0;
    dots.switchNotice("notice_gacha_n_btn", isNormalFree);
    dots.switchNotice("notice_gacha_r_btn", isRareFree);
    dots.switchNotices({"notice_gacha_ui", "notice_force_hint_gacha_char"}, isNormalFree || isRareFree);
}

void feature_notices::updateTravel(NoticeRegistry& dots) {
    dots.switchNotice("notice_travel_ui", GameRecord::getInstance()->getCurTravelTimes() >= 1);
}

void feature_notices::updateGuild(NoticeRegistry& dots) {
    const GuildMgr& guild = *GuildMgr::getInstance();
    // Without loaded data or members there is nothing to judge below, so just the entry dot goes
    // off.
    if (!guild.m_isInfoLoaded || guild.m_memberMap.empty()) return dots.hidenNotice("gd_ui");
    const bool canDonate = guild.getDonateCount() < getWholeParam("guild_donate_times", 1);
    const bool hasFinishedTask = hasFinishedHangupTask(guild.m_hangupTasks);
    dots.switchNotices({"gd_dt", "gd_dt_b1", "gd_dt_b2"}, canDonate);
    dots.switchNotice("gd_st", hasFinishedTask);
    dots.switchNotice("gd_ui", canDonate || hasFinishedTask);
}

void feature_notices::updatePet(NoticeRegistry& dots) {
    const GameRecord& record = *GameRecord::getInstance();
    int owned = 0;
    bool hasGem = false;
    for (const PetData& pet : record.m_petDataVec) {
        if (!isPetUnlocked(pet)) continue;
        ++owned;
        hasGem |= hasBetterGem(pet);
    }
    // owned - 1 is the last unlocked pet as long as the unlocked ones stand first in the vector:
    // with three of them, index 2.
    const PetData* last = findRecordAt(record.m_petDataVec, owned - 1);
    const bool canFeed = last && last->maxExp != 0 && record.getOwnPetExp() >= getWholeParam("petCost_a", 1);
    dots.switchNotice("pet_ui", hasGem || canFeed);
}

void feature_notices::updateFriends(NoticeRegistry& dots) {
    const FriendMgr& friends = *FriendMgr::getInstance();
    // Until the list is loaded the dot keeps its state instead of going off.
    if (!friends.m_isListLoaded) return;
    dots.switchNotice("notice_friend_ui",
                      anyValue(friends.m_friends, [](const FriendData& one) { return one.get == "g"; }));
}

void feature_notices::updateFirstCash(NoticeRegistry& dots) {
    const GameRecord& record = *GameRecord::getInstance();
    const auto waits = [](const auto& reward) { return reward.status == kClaimable; };
    // Tasks on a page that is not open do not count, whatever their status.
    const auto hasTask = [waits](const CarnivalInfoData& page) {
        return page.isOpen && std::ranges::any_of(page.task, waits);
    };
    dots.switchNotice("firstCash", anyValue(record.m_firstChargeDataMap, waits));
    dots.switchNotice("carnivalBtn", anyValue(record.m_carnivalInfoDataMap, hasTask) ||
                                         waits(record.m_carnivalFinalRewardData) ||
                                         record.getCanGetCarnivalReward());
}

void feature_notices::updateTitles(NoticeRegistry& dots) {
    dots.switchNotices({"head_node", "title_tab"}, TitleMgr::getInstance()->hasClaimableTitle());
}

}  // namespace Orvanta
