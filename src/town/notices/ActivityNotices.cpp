/*
 * Works out which activities show a red dot and passes the result to the registry. An update
 * stores the activity's state, switches its tab and any button of its own, then derives the common
 * entry dot from the set of dotted names. The clock pass compares with the stored states and
 * updates only what changed. A separate counter serves the dots that are raised and cleared by
 * hand.
 */
#include "town/notices/ActivityNotices.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "town/notices/NoticeKeys.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {
namespace {

using enum ActivityType;

// They have a button of their own in the town, or only change a rule.
constexpr ActivityType kUnlistedTypes[] = {
    SignIn,        GodEquip,       LevelRewards,    ForeverCard,
    AdvanceNotice, SevenDaySign,   MonthCard,       TimeLimitedCharGacha,
    DoubleCharge,  HalfEnergyCost, HalfPriceEnergy, GrowthFund,
};

constexpr std::pair<ActivityType, const char*> kOwnButtons[] = {
    {SignIn, StringDefine::NOTICE_SIGNIN_UI},
    {GrowthFund, "growthFundNewBtn"},
    {MonthCard, "monthCardBtn"},
    {LevelRewards, "acGiftBtn"},
};

bool hasOfflineRewards() {
    const GameRecord& record = *GameRecord::getInstance();
    return record.getOfflineCopperNum() != 0 || record.getOfflineDoubleCopperNum() != 0 ||
           record.getOfflineExpNum() != 0 || record.getOfflineDoubleExpNum() != 0;
}

}  // namespace

// Where else could the holder of a pass claim its gifts?
bool ActivityNotices::isListed(const ActivityInfo& activity) {
    if (activity.getType() == OfflineRewards) return hasOfflineRewards();
    // A held pass is listed even if its type is in the table above, so this test comes before the
    // lookup.
    if (activity.isPassHeld()) return true;
    return std::ranges::count(kUnlistedTypes, activity.getType()) == 0;
}

void ActivityNotices::updateAll(NoticeRegistry& dots) {
    // Names of activities that have left the container would otherwise keep the entry dot on, as
    // the loop visits only those present.
    m_dottedNames.clear();
    for (const auto& [name, activity] : ActivityRecord::getInstance()->m_activityContainer)
        update(dots, name);
}

void ActivityNotices::update(NoticeRegistry& dots, const std::string& name) {
    const ActivityInfo* activity = findRecord(ActivityRecord::getInstance()->m_activityContainer, name);
    if (!activity) return;
    // Stored before the listing test, so that the clock pass can also compare activities outside
    // the window.
    const bool hasDot = m_states[name] = isOn(name, *activity);
    if (isListed(*activity)) {
        dots.switchNotice("notice_ac_" + name, hasDot);
        m_dottedNames.erase(name);
        if (hasDot) m_dottedNames.insert(name);
    }
    for (const auto& [buttonType, key] : kOwnButtons)
        if (buttonType == activity->getType()) dots.switchNotice(key, hasDot);
    dots.switchNotice(StringDefine::NOTICE_ACTIVITY_UI, !m_dottedNames.empty());
}

void ActivityNotices::updateByClock(NoticeRegistry& dots) {
    for (const auto& [name, activity] : ActivityRecord::getInstance()->m_activityContainer)
        if (m_states[name] != isOn(name, activity)) update(dots, name);
}

bool ActivityNotices::isOn(const std::string& name, const ActivityInfo& activity) const {
    // Opening the preview silences only the preview: once active with something to claim, the
    // activity has its dot again.
    return (!m_seenTrailers.contains(name) && activity.isInTrailer()) ||
           (activity.isActived() && activity.canClaim());
}

void ActivityNotices::complete(NoticeRegistry& dots, const std::string& name) {
    dots.showNotice(NoticeKeys::getActivityTabKey(name));
    ++m_completedCount;
    dots.showNotice(StringDefine::NOTICE_ACTIVITY_UI);
}

void ActivityNotices::claim(NoticeRegistry& dots, const std::string& name) {
    const std::string key = NoticeKeys::getActivityTabKey(name);
    // A claim without a dot must not lower the count. After two completed activities the first
    // claim leaves 1 and the entry dot on, the second leaves 0 and hides it.
    if (!dots.isShowNotice(key)) return;
    dots.hidenNotice(key);
    if (--m_completedCount <= 0) dots.hidenNotice(StringDefine::NOTICE_ACTIVITY_UI);
}

}  // namespace Orvanta
