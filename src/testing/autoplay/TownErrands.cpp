#include "testing/autoplay/TownErrands.h"

#include "config/ConfigDataManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"
#include "record/GameRecord.h"
#include "record/types/MailData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersActivities.h"
#include "server/functions/WebServersPlayer.h"
#include "server/functions/WebServersRewards.h"
#include "server/transport/ReturnCodes.h"
#include "testing/autoplay/DriverSteps.h"
#include "testing/autoplay/GameCycle.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

using Phase = GameCycle::Phase;

constexpr int kDraws = 10;
constexpr int kRareDrawAchievements = 2500;
constexpr BonusSource kSignInBonus = 8;

GameRecord& record() {
    return *GameRecord::getInstance();
}

std::vector<std::string> readUnclaimedMails() {
    std::vector<std::string> rewards;
    for (const auto& [id, mail] : record().m_mailDataMap) {
        if (mail.hasGetReward) continue;
        record().setMailDataStatus(id, true, false);
        std::ranges::copy(splitToStringVector(mail.reward, ","), std::back_inserter(rewards));
    }
    return rewards;
}

void takeMailRewards(const std::vector<std::string>& rewards) {
    audio_utils::playUISound(SoundID::SD_MAIL_GET_REWARDS);
    record().setAllMailDataRewardHasGot();
    grantFormatRewards(rewards);
}

int signInMultiple(int day) {
    const ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const int level = tables.getSignInVipLevel(day);
    return level >= 1 && record().getVipLev() >= level ? tables.getSignInVipRate(day) : 1;
}

void takeSignInReward(const std::string& reward, int multiple) {
    audio_utils::playUISound("signNormal");
    record().getTodaySignReward();
    grantRewards({reward}, multiple);
    analyseRewardBonus(reward, kSignInBonus, "Get_SignInCoin");
}

// The key of the first that is complete and unclaimed.
template <class Key>
std::optional<Key> findClaimable(const std::map<Key, Mission>& missions) {
    for (const auto& [key, mission] : missions)
        if (mission.isComplete() && !mission.m_isClaimed) return key;
    return std::nullopt;
}

// Here and for daily missions a failed claim counts as made, or it would be asked for without end.
void closeAchievement(int type, bool isPaid) {
    MissionManager& missions = *MissionManager::getInstance();
    Mission* mission = findRecord(missions.m_allAchievementMap, type);
    if (!mission) return;
    mission->m_isClaimed = true;
    NoticeManager::getInstance()->hadClaimAch(type);
    if (!isPaid) return;
    missions.m_totalAchPoint += mission->m_getAchPoint;
    showRewards(mission->rewards);
    record().save();
}

void closeDayMission(const std::string& id, bool isPaid) {
    DayMissionManager& missions = *DayMissionManager::getInstance();
    Mission* mission = missions.getDayMissionRecordByKey(id);
    if (!mission) return;
    mission->m_isClaimed = true;
    NoticeManager::getInstance()->hadClaimDM(id);
    if (!isPaid) return;
    audio_utils::playUISound("dm_claimSuccess");
    missions.addVitality(mission->vitality);
    missions.hadClaimedMission(id);
    showRewards(mission->rewards);
}

}  // namespace

void TownErrands::_doGachaPhase() {
    m_cycle.m_phase = Phase::idle;
    WebServersActivities::getRareCard(kDraws, [this](const std::string& code, const auto&...) {
        if (ReturnCodes::checkRetCodeIsOk(code))
            MissionManager::getInstance()->finishAchievementRow(kRareDrawAchievements,
                                                                record().statistics_rareGatyaTimes);
        m_cycle.m_phase = Phase::operationsDrama;
    });
}

void TownErrands::collectMails() {
    m_cycle.m_phase = Phase::idle;
    ServerSession::getMailData([this](bool, const ServerSession::MailMap& mails) {
        if (!mails.empty()) record().m_mailDataMap = mails;
        WebServersPlayer::getAllMailReward([this, rewards = readUnclaimedMails()](bool isOk, bool) {
            if (isOk) takeMailRewards(rewards);
            m_cycle.m_phase = Phase::signIn;
        });
    });
}

void TownErrands::signIn() {
    std::vector<std::string> rewards;
    ConfigDataManager::getInstance()->getSignInRewards(rewards);
    const int day = record().getSaveSignInDays() + 1;
    const std::string* reward = findRecordAt(rewards, day);
    if (record().getTodayIsSign() || !reward) {
        m_cycle.m_phase = Phase::claims;
        return;
    }
    m_cycle.m_phase = Phase::idle;
    const int multiple = signInMultiple(day);
    WebServersRewards::getSignDayReward(*reward, multiple, [this, reward = *reward, multiple](bool isOk) {
        if (isOk) takeSignInReward(reward, multiple);
        uploadProgress();
    });
}

void TownErrands::uploadProgress() {
    WebServersActivities::uploadAchievement(MissionManager::getInstance()->m_allAchievementMap, [this](bool) {
        WebServersActivities::uploadDayMission([this](bool) { m_cycle.m_phase = Phase::claims; });
    });
}

void TownErrands::_doAchDMPhase() {
    m_cycle.m_phase = Phase::idle;
    const auto closeBy = [this](auto close, auto key) {
        return [this, close, key](const std::string& code) {
            close(key, ReturnCodes::checkRetCodeIsOk(code));
            _doAchDMPhase();
        };
    };
    if (const auto type = findClaimable(MissionManager::getInstance()->m_allAchievementMap))
        return WebServersActivities::getAchievementReward(*type, closeBy(closeAchievement, *type));
    if (const auto id = findClaimable(DayMissionManager::getInstance()->getDayMissionRecordInfo()))
        return WebServersActivities::getDayMissionReward(*id, closeBy(closeDayMission, *id));
    inNextTurn([this] { m_cycle.chapters._doNormalStagePhase(true); });
}

}  // namespace Orvanta
