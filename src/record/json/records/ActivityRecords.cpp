/*
 * Maps the JSON of activities, sign-ins, targets and offers onto their record types. Each describe
 * specialization returns a list that pairs a JSON key with a member and, where needed, a default
 * or a reader function. An activity is nested: its base part goes through readBase, which applies
 * the separate list of ActivityBasicInfo, while its extra part is left to the type of the member.
 * The functions here keep no state of their own between calls.
 */
#include "record/json/DescribeRecord.h"
#include "record/types/ActivityInfo.h"
#include "record/types/CarnivalData.h"
#include "record/types/FirstChargeData.h"
#include "record/types/FulikaData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"

namespace Orvanta {

// Activities, sign-ins, targets and offers.

static void readBase(const JsonValue& object, const char* key, ActivityBasicInfo& out) {
    const JsonValue* base = JsonReader::find(object, key);
    // The list of ActivityBasicInfo runs even when the key is missing: a default-built JsonValue,
    // which is a JSON null, then takes the place of the object. Returning early instead would
    // bypass the defaults which that list gives.
    const JsonValue nothing;
    recordFields<ActivityBasicInfo>().read(base ? *base : nothing, out);
}

// Only base has a reader of its own, because its defaults have to apply even to an activity that
// comes without that member.
template <>
RecordFields<ActivityInfo> describe() {
    return {
        {"base", &ActivityInfo::basic, readBase},
        {"extra", &ActivityInfo::extras},
    };
}

// The id is the one member listed without a default; the others name "" or 0. startTime and
// endTime are texts, while endTimestamp is a number, so one can't be used in place of the other.
template <>
RecordFields<ActivityBasicInfo> describe() {
    return {
        {"id", &ActivityBasicInfo::id},
        {"title", &ActivityBasicInfo::title, ""},
        {"startTime", &ActivityBasicInfo::startTime, ""},
        {"endTime", &ActivityBasicInfo::endTime, ""},
        {"desc", &ActivityBasicInfo::desc, ""},
        {"rewards", &ActivityBasicInfo::rewards, ""},
        {"icon", &ActivityBasicInfo::icon, ""},
        {"curStep", &ActivityBasicInfo::curStep, 0},
        {"type", &ActivityBasicInfo::type, 0},
        {"subtype", &ActivityBasicInfo::subtype, 0},
        {"cost", &ActivityBasicInfo::cost, 0},
        {"progress", &ActivityBasicInfo::progress, 0},
        {"total", &ActivityBasicInfo::total, 0},
        {"dayTimes", &ActivityBasicInfo::dayTimes, 0},
        {"dayGacha", &ActivityBasicInfo::dayGacha, 0},
        {"trailerBgImage", &ActivityBasicInfo::trailerBgImage, ""},
        {"trailerStartTime", &ActivityBasicInfo::trailerStartTime, ""},
        {"trailerDesc", &ActivityBasicInfo::trailerDesc, ""},
        {"showItemId", &ActivityBasicInfo::showItemId, ""},
        {"endTimestamp", &ActivityBasicInfo::endTimestamp, 0},
        {"vipLimitLevel", &ActivityBasicInfo::vipLimitLevel, 0},
        {"worth", &ActivityBasicInfo::worth, 0},
    };
}

// Only status names a default. For the other members this list promises no value when the JSON
// leaves them out.
template <>
RecordFields<ActivityExtraInfo> describe() {
    return {
        {"status", &ActivityExtraInfo::status, 0},    {"strTarget", &ActivityExtraInfo::strTarget},
        {"cntTarget", &ActivityExtraInfo::cntTarget}, {"desc", &ActivityExtraInfo::desc},
        {"rewardIds", &ActivityExtraInfo::rewardIds}, {"curProcess", &ActivityExtraInfo::curProcess},
        {"cost", &ActivityExtraInfo::cost},           {"limit", &ActivityExtraInfo::limit},
    };
}

// Turns a number into a flag: 0 gives false, while 1, 2 or -1 give true. A missing key takes the
// default 0 and so gives false.
static void numberAsFlag(const JsonValue& object, const char* key, bool& out) {
    out = JsonReader::getInt(object, key, 0) != 0;
}

// haveGet is a bool in the record but a number in the JSON, hence the extra reader.
template <>
RecordFields<SevenDaySignData> describe() {
    return {
        {"rewardId", &SevenDaySignData::rewardId},
        {"haveGet", &SevenDaySignData::haveGet, numberAsFlag},
    };
}

template <>
RecordFields<SevenDayTargetData> describe() {
    return {
        {"type", &SevenDayTargetData::type},
        {"num", &SevenDayTargetData::num},
        {"desc", &SevenDayTargetData::desc},
        {"rewardId", &SevenDayTargetData::rewardId},
        {"limitRewardId", &SevenDayTargetData::limitRewardId},
        {"getNormal", &SevenDayTargetData::getNormal},
        {"getLimit", &SevenDayTargetData::getLimit},
        {"overTime", &SevenDayTargetData::overTime},
    };
}

// An offer without a type gets type 1, so it can't be told from one that names 1 itself. Changing
// this default moves all such offers to another type.
template <>
RecordFields<FirstChargeData> describe() {
    return {
        {"id", &FirstChargeData::id, ConfigText{}},
        {"desc1", &FirstChargeData::desc1, ConfigText{}},
        {"rewardIds", &FirstChargeData::rewardIds, ConfigText{}},
        {"status", &FirstChargeData::status, ConfigInt{}},
        {"title", &FirstChargeData::title, ConfigText{}},
        {"type", &FirstChargeData::type, ConfigInt{1}},
        {"money", &FirstChargeData::money, ConfigInt{}},
    };
}

// A missing type counts as 1 here too, as in FirstChargeData.
template <>
RecordFields<FulikaData> describe() {
    return {
        {"type", &FulikaData::type, ConfigInt{1}},
        {"item_id", &FulikaData::item_id, ConfigText{}},
        {"buy_reward", &FulikaData::buy_reward, ConfigText{}},
        {"day_reward", &FulikaData::day_reward, ConfigText{}},
        {"end_time", &FulikaData::end_time, ConfigInt{}},
        {"next_reward_time", &FulikaData::next_reward_time, ConfigInt{}},
        {"price", &FulikaData::price, ConfigInt{}},
        {"buyStatus", &FulikaData::buyStatus, ConfigInt{}},
    };
}

template <>
RecordFields<CarnivalTaskData> describe() {
    return {
        {"status", &CarnivalTaskData::status, ConfigInt{}},
        {"num", &CarnivalTaskData::num, ConfigInt{}},
        {"desc", &CarnivalTaskData::desc, ConfigText{}},
        {"rewards", &CarnivalTaskData::rewards, ConfigText{}},
    };
}

// A totalProcess of 0 can arrive from the JSON, so code that divides curProcess by it must check
// first.
template <>
RecordFields<CarnivalFinalRewardData> describe() {
    return {
        {"status", &CarnivalFinalRewardData::status, ConfigInt{}},
        {"desc", &CarnivalFinalRewardData::desc, ConfigText{}},
        {"rewards", &CarnivalFinalRewardData::rewards, ConfigText{}},
        {"curProcess", &CarnivalFinalRewardData::curProcess, ConfigInt{}},
        {"totalProcess", &CarnivalFinalRewardData::totalProcess, ConfigInt{}},
    };
}

// Here type is a text, unlike the numeric type of FirstChargeData and FulikaData. A carnival that
// doesn't mention isOpen counts as closed.
template <>
RecordFields<CarnivalInfoData> describe() {
    return {
        {"type", &CarnivalInfoData::type, ConfigText{}},
        {"task", &CarnivalInfoData::task},
        {"title", &CarnivalInfoData::title, ConfigText{}},
        {"isOpen", &CarnivalInfoData::isOpen, false},
    };
}

}  // namespace Orvanta
