#include "testing/autoplay/TownErrands.h"

#include "config/ConfigDataManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/player/CurrencyReports.h"
#include "core/player/RewardNotices.h"
#include "core/text/TextHelpers.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "server/WebServers.h"
#include "testing/autoplay/DriverSteps.h"
#include "testing/autoplay/GameCycle.h"
#include "town/notices/NoticeManager.h"
#include "town/topbar/TopFrameNode.h"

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
    showFormatRewardNotice(rewards, nullptr, true, 1);
    TopFrameNode::getInstance()->refreshEnergyNum();
}

int signInMultiple(int day) {
    const ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const int level = tables.getSignInVipLevel(day);
    return level >= 1 && record().getVipLev() >= level ? tables.getSignInVipRate(day) : 1;
}

void takeSignInReward(const std::string& reward, int multiple) {
    audio_utils::playUISound("signNormal");
    record().getTodaySignReward();
    showRewardNotice({reward}, nullptr, true, multiple);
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
    showRewardNotice(mission->rewards, nullptr, false, 1);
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
    TopFrameNode::getInstance()->refreshEnergyNum();
    showRewardNotice(mission->rewards, nullptr, false, 1);
}

}  // namespace

void TownErrands::_doGachaPhase() {
    m_cycle.m_phase = Phase::idle;
    WebServers::getRareCard(kDraws, [this](const std::string& code, const auto&...) {
        if (WebServers::checkRetCodeIsOk(code))
            MissionManager::getInstance()->finishAchievementRow(kRareDrawAchievements,
                                                                record().statistics_rareGatyaTimes);
        m_cycle.m_phase = Phase::operationsDrama;
    });
}

void TownErrands::collectMails() {
    m_cycle.m_phase = Phase::idle;
    WebServers::getMailData([this](bool, const WebServers::MailMap& mails) {
        if (!mails.empty()) record().m_mailDataMap = mails;
        WebServers::getAllMailReward([this, rewards = readUnclaimedMails()](bool isOk) {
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
    WebServers::getSignDayReward(*reward, multiple, [this, reward = *reward, multiple](bool isOk) {
        if (isOk) takeSignInReward(reward, multiple);
        uploadProgress();
    });
}

void TownErrands::uploadProgress() {
    WebServers::uploadAchievement(MissionManager::getInstance()->m_allAchievementMap, [this](bool) {
        WebServers::uploadDayMission([this](bool) { m_cycle.m_phase = Phase::claims; });
    });
}

void TownErrands::_doAchDMPhase() {
    m_cycle.m_phase = Phase::idle;
    const auto closeBy = [this](auto close, auto key) {
        return [this, close, key](const std::string& code) {
            close(key, WebServers::checkRetCodeIsOk(code));
            _doAchDMPhase();
        };
    };
    if (const auto type = findClaimable(MissionManager::getInstance()->m_allAchievementMap))
        return WebServers::getAchievementReward(*type, closeBy(closeAchievement, *type));
    if (const auto id = findClaimable(DayMissionManager::getInstance()->getDayMissionRecordInfo()))
        return WebServers::getDayMissionReward(*id, closeBy(closeDayMission, *id));
    inNextTurn([this] { m_cycle.chapters._doNormalStagePhase(true); });
}

}  // namespace Orvanta
