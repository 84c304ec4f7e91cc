/*
 * Keeps the activities in a map by id and moves their steps forward as the player acts. Entries
 * come from the saved record, from the server or, offline, from the config table. finishActivity
 * then passes a deed to the active entries of its type, where advance tries a special rule first
 * and the common counter second. The state of an activity as a whole sits in its first step, so
 * code that uses front() must first know that there are steps. Lookups go by type, and findRunning
 * also writes: it marks entries whose time is over.
 */
#include "features/activities/activities/ActivityRecord.h"

#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/files/IStreamIO.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "features/activities/activities/ActivityMgr.h"
#include "player/time/secondsUntil.h"
#include "record/AccountObservable.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "server/downloads/ImageDownloader.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

using Step = ActivityExtraInfo;

const PlayerScoped kForget([] { ActivityRecord::deleteInstance(); });

// Raises the progress to the level and never lowers it: a step at 12 stays there when told 10.
// Steps that are claimable or claimed are left alone, so a later level can't reopen them. With a
// target of 10, level 10 makes the step claimable.
void reachLevel(Step& step, int level) {
    if (step.status != Step::kInProgress || step.curProcess >= level) return;
    step.curProcess = level;
    if (level >= step.cntTarget) step.status = Step::kClaimable;
}

// False for a type that doesn't count towards its first step.
bool countTowards(Step& step, ActivityType type, const std::string& key, int value) {
    using enum ActivityType;
    // The first group holds levels, so the highest value wins: 30 and then 25 leaves 30. The
    // second holds counts that add up: 3 and then 2 makes 5. Counter takes any key, while the
    // other two need the key to equal the step's target. A key that doesn't match still returns
    // true, because the type itself is handled here.
    switch (type) {
        case CharacterPower:
        case TeamLevel:
        case GodEquip:
        case ServerCard:
            step.curProcess = std::max(step.curProcess, value);
            return true;
        case Counter:
        case EnemyKilled:
        case StagePassed:
            if (type == Counter || key == step.strTarget)
                step.curProcess = clampedSum(step.curProcess, value);
            return true;
        default:
            return false;
    }
}

}  // namespace

ActivityRecord::ActivityRecord() {
    AccountObservable::getInstance()->AddObserver(this);
    ImageDownloader::getInstance()->AddObserver(this);
}

ActivityRecord::~ActivityRecord() {
    // An empty refill drops the queued ids and lets go of the downloaded pictures, provided that
    // something had been announced.
    m_advanceNotices.refill({});
    AccountObservable::getInstance()->RemoveObserver(this);
    ImageDownloader::getInstance()->RemoveObserver(this);
}

// An entry with the same id is overwritten as a whole, progress included.
bool ActivityRecord::addActivity(const ActivityInfo& activity) {
    if (activity.basic.id.empty()) return false;
    m_activityContainer[activity.basic.id] = activity;
    return true;
}

void ActivityRecord::removeEndedActivities() {
    std::erase_if(m_activityContainer, [](const auto& entry) { return entry.second.hasEnded(); });
}

// Stored entries that are not among these stay. A replaced entry keeps its address in the map, but
// its list of steps is assigned anew, so a reference to a step must not be kept across this call.
void ActivityRecord::applyServerActivitys(const Activities& activities) {
    for (const auto& [id, activity] : activities) m_activityContainer[id] = activity;
}

void ActivityRecord::syncWithConfig() {
    if (!isOfflineVer()) return;
    // The pair is taken by value, so the saved progress is written into a copy and the table keeps
    // its own values.
    for (auto [id, activity] : ConfigDataManager::getInstance()->m_activityConfigMap) {
        // An id that is new to the map gets an empty entry here, which has no steps to copy. The
        // loop stops at the shorter list: with three steps in the table and two stored, the third
        // keeps the table's values, and stored steps beyond the table's are dropped.
        const ActivityInfo& stored = m_activityContainer[id];
        activity.basic.curStep = stored.basic.curStep;
        for (std::size_t i = 0; i < std::min(activity.extras.size(), stored.extras.size()); ++i) {
            activity.extras[i].status = stored.extras[i].status;
            activity.extras[i].curProcess = stored.extras[i].curProcess;
        }
        m_activityContainer[id] = activity;
    }
}

// Reads exactly what saveToRecord writes, in the same order, so the two must change together. Only
// ids, current steps, statuses and progress are saved. The rest of an entry keeps its defaults
// until syncWithConfig or a server copy supplies it.
void ActivityRecord::loadFromeRecord(IStreamIO& stream, int, int) {
    clearAllData();
    int count = 0;
    for (stream >> count; count > 0; --count) {
        ActivityInfo activity;
        int steps = 0;
        for (stream >> activity.basic.id >> activity.basic.curStep >> steps; steps > 0; --steps) {
            Step& step = activity.extras.emplace_back();
            stream >> step.status >> step.curProcess;
        }
        // Comes after the steps have been read, so an entry refused for its empty id still leaves
        // the stream at the start of the next one.
        addActivity(activity);
    }
    syncWithConfig();
}

void ActivityRecord::saveToRecord(IStreamIO& stream) {
    stream << static_cast<int>(m_activityContainer.size());
    for (const auto& [id, activity] : m_activityContainer) {
        stream << id << activity.basic.curStep << static_cast<int>(activity.extras.size());
        for (const Step& step : activity.extras) stream << step.status << step.curProcess;
    }
}

void ActivityRecord::finishActivity(ActivityType type, const std::string& key, int value) {
    if (type == ActivityType::ItemUsed) ActivityMgr::getInstance()->onUseItem(key, value);
    // The level comes from GameRecord and the passed value is dropped. GrowupRewards activities
    // follow the same level, so they are served first by a nested call, which goes no deeper
    // because its type is a different one.
    if (type == ActivityType::TeamLevel) {
        value = GameRecord::getUserLevel();
        finishActivity(ActivityType::GrowupRewards, key, value);
    }
    for (auto& [id, activity] : m_activityContainer) {
        if (activity.extras.empty()) continue;
        // Stands before the comparison of types, so a deed of any type marks the ended activities
        // that have steps.
        if (activity.hasEnded()) {
            activity.extras.front().status = Step::kEnded;
        } else if (activity.isActived() && activity.getType() == type) {
            advance(activity, key, value);
            NoticeManager::getInstance()->updateActivity(id);
        }
    }
}

void ActivityRecord::advance(ActivityInfo& activity, const std::string& key, int value) {
    Step& step = activity.extras.front();
    const int before = step.status;
    // True means that a special rule has dealt with the deed, and the common counter must not add
    // it again. The status from before the call is needed because the rule may overwrite it, and
    // statusChanged is told only of a real difference.
    if (processNewSpecialActivity(activity, step, key, value)) {
        if (step.status != before) ActivityMgr::getInstance()->statusChanged(activity.basic.id, 0);
    } else if (before <= Step::kInProgress && countTowards(step, activity.getType(), key, value)) {
        if (step.curProcess >= step.cntTarget) step.status = Step::kClaimable;
        GameRecord::getInstance()->save();
    }
}

bool ActivityRecord::processNewSpecialActivity(ActivityInfo& activity, Step& step, const std::string&,
                                               int value) {
    using enum ActivityType;
    ActivityBasicInfo& basic = activity.basic;
    switch (activity.getType()) {
        case Meal:
            // Meal and SignIn ignore the value and work out the status afresh, one from the meal
            // times and one from today's sign-in.
            step.status = m_energyConfig.getMealStatus(step);
            return true;
        // Changes nothing, but returning true keeps the common counter away from it.
        case RedeemCode:
            return true;
        case SignIn:
            step.status = GameRecord::getInstance()->getTodayIsSign() ? Step::kClaimed : Step::kClaimable;
            return true;
        case GrowupRewards:
            // Each step has a level of its own as its target, so one deed can make several of them
            // claimable.
            for (Step& level : activity.extras) reachLevel(level, value);
            return true;
        case SevenDaySpending:
            // Here cost holds a status and not a price: once it has left kInProgress, spending no
            // longer counts. Otherwise the value is added to the current day, if there is such a
            // step, and then falls through to be added to the total as well.
            if (basic.cost != Step::kInProgress) return true;
            if (Step* day = findRecordAt(activity.extras, basic.curStep))
                day->curProcess = clampedSum(day->curProcess, value);
            [[fallthrough]];
        case TotalGoldSpent:
        case TotalCopperSpent:
            basic.progress = clampedSum(basic.progress, value);
            // For TotalCopperSpent advance goes on to countTowards, which has no case for that
            // type, so only the total changes.
            return activity.getType() != TotalCopperSpent;
        default:
            return false;
    }
}

void ActivityRecord::onAddPassNormalLvlTimes(int count) {
    ActivityMgr::getInstance()->onPassNormalStage("", count);
}

ActivityInfo* ActivityRecord::findActivity(const std::string& id) {
    return findRecord(m_activityContainer, id);
}

// Gives the first match in the map's unspecified order, whether it is running or not. Callers have
// to check its time themselves.
const ActivityInfo* ActivityRecord::getActivityByType(ActivityType type) const {
    for (const auto& [id, activity] : m_activityContainer) {
        if (activity.getType() == type) return &activity;
    }
    return nullptr;
}

bool ActivityRecord::isActived(ActivityType type) const {
    const ActivityInfo* activity = getActivityByType(type);
    return activity && activity->isActived();
}

bool ActivityRecord::isHalfEnergyCostActived() const {
    return isDebugMode || isActived(ActivityType::HalfEnergyCost);
}

bool ActivityRecord::isDoubleChargeActived() const {
    return isDebugMode || isActived(ActivityType::DoubleCharge);
}

bool ActivityRecord::isHalfGoldBuyEnergyActived() const {
    return isDebugMode || isActived(ActivityType::HalfPriceEnergy);
}

// Goes by the end time alone and doesn't ask whether the activity has begun.
bool ActivityRecord::isTimelimitedCharGachaActived() const {
    const ActivityInfo* activity = getActivityByType(ActivityType::TimeLimitedCharGacha);
    return activity && secondsUntil(activity->basic.endTimestamp) > 0;
}

// A parameter of 0 switches the button off, and without the parameter it is on. The button goes
// once all steps are claimed, and a fund without steps counts as such, since all_of is true for an
// empty list.
bool ActivityRecord::isNeedShowGrowFoundNewBtn() const {
    const ActivityInfo* fund = getActivityByType(ActivityType::GrowthFund);
    return fund && fund->isActived() && getFormulaParam("mainTownSwitch_acGrowthFundNewBtn", 1) != 0 &&
           !std::ranges::all_of(fund->extras, &Step::isClaimed);
}

// Unlike getActivityByType, it goes on to the next entry when one isn't running. An entry that has
// not begun yet is passed over unchanged, so it can be found later.
const ActivityInfo* ActivityRecord::findRunning(ActivityType type) {
    for (auto& [id, activity] : m_activityContainer) {
        if (activity.getType() != type || activity.extras.empty() ||
            activity.extras.front().status == Step::kEnded)
            continue;
        if (activity.isActived()) return &activity;
        if (activity.hasEnded()) activity.extras.front().status = Step::kEnded;
    }
    return nullptr;
}

// The target of the first step serves as the multiplier: 2 doubles. Without a running activity, 1
// leaves the amount as it is.
int ActivityRecord::getFactor(ActivityType type) {
    const ActivityInfo* activity = findRunning(type);
    return activity ? activity->extras.front().cntTarget : 1;
}

std::string ActivityRecord::getRunningId(ActivityType type) {
    const ActivityInfo* activity = findRunning(type);
    return activity ? activity->basic.id : "";
}

std::vector<std::string> ActivityRecord::getGachaChanceUpDetail(int slot, bool asTargets) {
    const ActivityInfo* activity = getGachaChanceUpActivedActivity();
    const Step* step = activity ? findRecordAt(activity->extras, slot) : nullptr;
    if (!step || (asTargets && step->strTarget.empty())) return {};
    return asTargets ? splitToStringVector(step->strTarget, ",") : step->rewardIds;
}

std::vector<std::string> ActivityRecord::listDrawnItems() {
    std::vector<std::string> items;
    const auto add = [&items](const std::vector<std::string>& rewards) {
        // Keeps what stands before the first colon or at sign: "101:5" gives "101". Without
        // either, find_first_of returns npos and the whole text stays. Duplicates are kept.
        for (const std::string& reward : rewards)
            items.push_back(reward.substr(0, reward.find_first_of(":@")));
    };
    for (const int slot : {0, 1}) {
        add(getGachaChanceUpDetail(slot, true));
        add(getGachaChanceUpDetail(slot, false));
    }
    for (const ActivityType type : {ActivityType::ActivityGacha, ActivityType::LuckyGacha})
        if (isActived(type)) add(splitToStringVector(getActivityByType(type)->basic.rewards, ","));
    if (isTimelimitedCharGachaActived())
        add(splitToStringVector(getActivityByType(ActivityType::TimeLimitedCharGacha)->basic.showItemId,
                                ","));
    return items;
}

std::string ActivityRecord::fetchActivityGachaTempRewardId() {
    // Reading empties the field, so a second call gets an empty text until a new id is stored.
    return std::exchange(m_tempRewardId, "");
}

void ActivityRecord::OBS_OnRecoardLoaded() {
    std::deque<std::string> announced;
    for (auto& [id, activity] : m_activityContainer) {
        if (activity.getType() == ActivityType::AdvanceNotice && activity.isActived())
            announced.push_back(id);
        // For this type too cost holds a status, and loading a record turns one in progress into a
        // claimable one.
        if (activity.getType() == ActivityType::OneTimeGift && activity.basic.cost == Step::kInProgress)
            activity.basic.cost = Step::kClaimable;
    }
    m_advanceNotices.refill(std::move(announced));
}

}  // namespace Orvanta
