/*
 * Answers what single features ask of the record: tutorial steps, sign-ins, cards, charge offers,
 * carnival, mails, seven-day targets and notices. Most of it is look-ups in maps that are filled
 * elsewhere, and several setters change only entries that exist already. Time limits are measured
 * against NetWorkTime, not the device's clock. Progress of seven-day targets is not stored but
 * worked out from the rest of the record at each check.
 */
#include <algorithm>
#include <ctime>

#include "app/start/ModeFlags.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TimeTexts.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/FirstChargeData.h"
#include "record/types/FulikaData.h"
#include "record/types/MailData.h"
#include "record/types/ServerCardData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/TowerParam.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

namespace {

// The count of signed days runs from 0 to 29; the sign-in after 29 starts again at 0.
constexpr int kSignInCycle = 30;
// Server times up to this one mean that there is no offer.
constexpr int kNoOfferTime = 100;
// So many normal rewards must have been taken before a day counts as done.
constexpr int kTargetsOfDoneDay = 3;

// The values are those of the type field in ServerCardData.
enum CardType : int { MonthCard = 11, LifelongCard = 16 };

// Where the clocks are changed, a day may have 23 or 25 hours.
std::time_t oneDayAfter(std::time_t time) {
    std::tm date{};
    localtime_r(&time, &date);
    // mktime carries the overflow on: 32 January becomes 1 February.
    ++date.tm_mday;
    // Lets mktime find out whether summer time applies on the new date, instead of taking over
    // that of the old one.
    date.tm_isdst = -1;
    return std::mktime(&date);
}

// An end at 5000 leaves 600 seconds at 4400 and 0 at 5200, so callers never see a negative rest.
int offerLeftTime(int endTime) {
    if (endTime <= kNoOfferTime) return 0;
    return std::max(0, clampToInt(endTime - NetWorkTime::getTime()));
}

// The first match in key order. The return type follows the map: a const map gives a pointer to
// const.
template <class Records, class Matches>
auto findFirst(Records& records, Matches matches) -> decltype(&records.begin()->second) {
    for (auto& [id, record] : records) {
        if (matches(record)) return &record;
    }
    return nullptr;
}

}  // namespace

void GameRecord::registerToGuideMap(const std::string& guideId, const std::string& widgetId) {
    // The first widget registered for a step stays; later calls for the same step have no effect.
    m_guideWidgetMap.emplace(guideId, widgetId);
}

std::string GameRecord::getWidgetIdByGuideId(const std::string& guideId) const {
    const std::string* widgetId = findRecord(m_guideWidgetMap, guideId);
    return widgetId ? *widgetId : "";
}

void GameRecord::setGuideStatus(const std::string& guideId, bool isCompleted) {
    // Unlike the widgets above, a status can be overwritten, also back to not completed.
    m_guideStatusMap[guideId] = isCompleted;
    saveCacheGuideStatusMap();
}

bool GameRecord::getIsCompletedByGuideId(const std::string& guideId) const {
    const bool* isCompleted = findRecord(m_guideStatusMap, guideId);
    // In debug mode each step counts as completed, even one without an entry.
    return isDebugMode || (isCompleted && *isCompleted);
}

bool GameRecord::getTodayIsSign() const {
    // The stored time is a midnight, so the sign-in holds until the following midnight. The
    // initial 0 lies so far back that a new player counts as not signed.
    return NetWorkTime::getTime() < oneDayAfter(m_lastSignUpTime);
}

void GameRecord::getTodaySignReward() {
    // Only keeps the books; no reward is handed out here. From 28 the count goes to 29, from 29 to
    // 0, where the day flags are cleared for a new cycle. Calling it twice on one day counts
    // twice, so getTodayIsSign has to be asked first.
    m_SaveSignInDays = m_SaveSignInDays >= kSignInCycle - 1 ? 0 : m_SaveSignInDays + 1;
    if (m_SaveSignInDays == 0) {
        clearWeekSignInStatus();
        m_hasSignedAMonth = true;
    }
    m_lastSignUpTime = getNetworkTimeAtTotay(0, 0, 0);
}

void GameRecord::setWeekSignInStatus(int day, bool status) {
    m_weekSignInStatusMap.emplace(day, status);
}

bool GameRecord::getIsWeekSignIn(int day) const {
    return m_weekSignInStatusMap.contains(day);
}

void GameRecord::clearWeekSignInStatus() {
    m_weekSignInStatusMap.clear();
}

void GameRecord::setGetVipStatus(int level, bool status) {
    m_getSendVipStatusMap.emplace(level, status);
}

bool GameRecord::getIsGetSendVip(int level) const {
    return m_getSendVipStatusMap.contains(level);
}

bool GameRecord::hasEarnedSendVip(int day) const {
    // With 4 signed days, days 1 to 4 are earned. Once a cycle was completed every day is, since
    // the count then restarts at 0 and would no longer tell.
    return m_hasSignedAMonth || day <= m_SaveSignInDays || getIsGetSendVip(day);
}

void GameRecord::setVipTequanStatus(int level, bool status) {
    m_vipTequanStatusMap.emplace(level, status);
}

bool GameRecord::getIsGetVipTequan(int level) const {
    return m_vipTequanStatusMap.contains(level);
}

void GameRecord::setShopPromotionTypeStatus(const std::string& type, bool status) {
    m_shopPromotionStatusMap.emplace(type, status);
}

bool GameRecord::getShopPromotionIsDone(const std::string& type) const {
    return m_shopPromotionStatusMap.contains(type);
}

void GameRecord::setServerCardData(const std::string& id, const ServerCardData& card) {
    m_serverCardDataMap[id] = card;
}

ServerCardData* GameRecord::getServerCardDataById(const std::string& id) {
    return findRecord(m_serverCardDataMap, id);
}

ServerCardData* GameRecord::getServerCardDataByType(int type) {
    const auto find = [this](auto matches) { return findFirst(m_serverCardDataMap, matches); };
    // A card that names its type wins over the guesses below.
    if (ServerCardData* card = find([=](const ServerCardData& card) { return card.type == type; }))
        return card;
    // Cards may come without their type; only a lifelong one never ends.
    const auto findUntyped = [find](bool hasEnd) {
        // A type of 0 means that none was sent. Of several such cards the first by id is taken.
        return find(
            [=](const ServerCardData& card) { return card.type == 0 && (card.end_time > 0) == hasEnd; });
    };
    if (type == LifelongCard) return findUntyped(false);
    if (type == MonthCard) return findUntyped(true);
    // Other types cannot be told from the end time, so they need an exact match.
    return nullptr;
}

ServerCardData* GameRecord::getServerCardDataByIdOrType(const std::string& id, int type) {
    ServerCardData* card = getServerCardDataById(id);
    return card ? card : getServerCardDataByType(type);
}

int GameRecord::getDiscountChargeLeftTime() const {
    return offerLeftTime(m_DiscountChargeEntTime);
}

int GameRecord::getLimitTimeChargeLeftTime() const {
    return offerLeftTime(m_LimitTimeChargeEndTime);
}

const FirstChargeData& GameRecord::getFirstChargeDataByType(int type) const {
    // Gives the returned reference something to refer to when no tier has this type. It is shared
    // by all such calls and outlives them.
    static const FirstChargeData none;
    const auto* found =
        findFirst(m_firstChargeDataMap, [=](const FirstChargeData& data) { return data.type == type; });
    return found ? *found : none;
}

bool GameRecord::isFirstChargeOffered() const {
    constexpr int kTaken = 2;
    // Without any tiers there is no offer either.
    return std::ranges::any_of(m_firstChargeDataMap,
                               [](const auto& tier) { return tier.second.status != kTaken; });
}

void GameRecord::setFirstChargeData(const std::string& id, const FirstChargeData& data) {
    // Tiers with an unknown id are dropped, not added.
    if (FirstChargeData* known = findRecord(m_firstChargeDataMap, id)) *known = data;
}

const CarnivalInfoData* GameRecord::getCarnivalDataByType(const std::string& type) const {
    return findRecord(m_carnivalInfoDataMap, type);
}

void GameRecord::setCarnivalInfoData(const std::string& type, int index, const CarnivalTaskData& task) {
    constexpr int kRewardReady = 1;
    bool isRewardReady = false;
    if (CarnivalInfoData* page = findRecord(m_carnivalInfoDataMap, type)) {
        // Only the status is taken over; the task keeps its other values.
        if (CarnivalTaskData* known = findRecordAt(page->task, index)) known->status = task.status;
        isRewardReady = std::any_of(page->task.begin(), page->task.end(),
                                    [](const CarnivalTaskData& task) { return task.status == kRewardReady; });
    }
    if (!isRewardReady) setCanGetCarnivalReward(false);
}

const FulikaData* GameRecord::getFulikaDataByType(int type) const {
    return findRecord(m_fulikaDataMap, type);
}

void GameRecord::setFulikaData(int type, const FulikaData& data) {
    if (FulikaData* known = findRecord(m_fulikaDataMap, type)) *known = data;
}

void GameRecord::removeMailDataFromMap(const std::string& id) {
    m_mailDataMap.erase(id);
}

// Both flags are overwritten, so a caller that changes one must pass the current value of the
// other. The delete flag only marks the mail, which stays in the map until removeMailDataFromMap.
void GameRecord::setMailDataStatus(const std::string& id, bool hasRead, bool hasDelete) {
    MailData* mail = findRecord(m_mailDataMap, id);
    if (!mail) return;
    mail->hasRead = hasRead;
    mail->hasDelete = hasDelete;
}

void GameRecord::setMailDataRewardHasGot(const std::string& id) {
    if (MailData* mail = findRecord(m_mailDataMap, id)) mail->hasGetReward = true;
}

void GameRecord::setAllMailDataRewardHasGot() {
    for (auto& [id, mail] : m_mailDataMap) mail.hasGetReward = true;
}

// Replaces the whole target. An unknown day or index changes nothing.
void GameRecord::setSevenDayTargetData(int day, int index, const SevenDayTargetData& data) {
    std::vector<SevenDayTargetData>* targets = findRecord(m_sevenDayTargetStatusMap, day);
    SevenDayTargetData* known = targets ? findRecordAt(*targets, index) : nullptr;
    if (known) *known = data;
}

bool GameRecord::checkSevenDayTargetStatus(int day, int index, int& progress) {
    const std::vector<SevenDayTargetData>* targets = findRecord(m_sevenDayTargetStatusMap, day);
    const SevenDayTargetData* target = targets ? findRecordAt(*targets, index) : nullptr;
    // Here progress keeps the caller's value.
    if (!target) return false;
    // The caller's progress goes in as the fallback for kinds that cannot be worked out, and is
    // then compared like any other. A level target of 20 at team level 18 gives 18 and false.
    progress = getTargetProgress(target->type, progress);
    return progress >= target->num;
}

int GameRecord::getTargetProgress(int targetType, int unknown) {
    switch (targetType) {
        case 1:
            return m_teamLevel;
        case 2:
            return StageRecordManager::getInstance()->getMaxUnlockStageIdx();
        case 3:
            return m_curDayEnergyBuyTimes;
        case 4:
            return statistics_maxCharPower;
        case 5:
            return static_cast<int>(m_characterDataMap.size());
        case 6:
            return m_curDayShopBuyTimes;
        case 7:
            return m_VipLev;
        case 8: {
            const TowerParam* run = getCurTowerParam();
            // Floors count from 0, so index 4 is progress 5. Without a run it is 0.
            return run ? clampedSum(run->curFloorIdx, 1) : 0;
        }
        case 9: {
            const ServerCardData* card = getServerCardDataByType(MonthCard);
            // A month card with an end time counts as 1. Otherwise the caller's progress stands,
            // not 0.
            return card && card->end_time >= 1 ? 1 : unknown;
        }
        default:
            return unknown;
    }
}

bool GameRecord::checkCurDayTargetDone(int day) const {
    const std::vector<SevenDayTargetData>* targets = findRecord(m_sevenDayTargetStatusMap, day);
    // Counts normal rewards taken, not targets reached. An unknown day is never done.
    return targets && std::count_if(targets->begin(), targets->end(), [](const SevenDayTargetData& target) {
                          return target.getNormal;
                      }) >= kTargetsOfDoneDay;
}

int GameRecord::getDoneDayTargetNum() const {
    return static_cast<int>(
        std::count_if(m_sevenDayTargetStatusMap.begin(), m_sevenDayTargetStatusMap.end(),
                      [this](const auto& day) { return checkCurDayTargetDone(day.first); }));
}

bool GameRecord::haveNewSevenDaySignCanGet() const {
    // An empty list counts as all taken, so nothing is offered before the days have arrived.
    const bool areAllTaken = std::all_of(m_sevenDaySignDataVec.begin(), m_sevenDaySignDataVec.end(),
                                         [](const SevenDaySignData& day) { return day.haveGet; });
    return !areAllTaken && NetWorkTime::getTime() >= m_SevenDaySignNextTime;
}

std::string GameRecord::getWebserverNotifyInfoByType(const std::string& type) const {
    const std::string* text = findRecord(m_webserverNotifyInfoMap, type);
    return text ? *text : "";
}

// Has to be called once a text was used, or setWebserverNotifyInfo will ignore the next one of
// that type.
void GameRecord::removeNotifyByType(const std::string& type) {
    m_webserverNotifyInfoMap.erase(type);
}

}  // namespace Orvanta
