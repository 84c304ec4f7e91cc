#include "testing/server/rules/DailyCounter.h"

#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

DailyCounter::DailyCounter(const char* countKey, const char* limitKey, const char* vipColumn)
    : m_countKey(countKey), m_limitKey(limitKey), m_vipColumn(vipColumn) {
    all().push_back(this);
}

DailyCounter::DailyCounter(const char* countKey, const char* limitKey, int limit)
    : m_countKey(countKey), m_limitKey(limitKey), m_fixedLimit(limit) {
    all().push_back(this);
}

DailyCounter::DailyCounter(const char* countKey) : m_countKey(countKey) {
    all().push_back(this);
}

void DailyCounter::refreshAll(Value& player) {
    // The counts that a prepared player begins with are today's.
    const Value countedDay = std::exchange(player["countedDay"], today());
    const bool isNewDay = !countedDay.isNone() && countedDay.asInt() != today();
    Value vip = ServerTables::findVip(player["vipLev"].asInt());
    for (const DailyCounter* counter : all()) {
        Value& count = player[counter->m_countKey];
        count = isNewDay ? 0 : count.asInt();
        if (counter->m_limitKey)
            player[counter->m_limitKey] =
                counter->m_vipColumn ? vip[counter->m_vipColumn].asInt() : counter->m_fixedLimit;
    }
}

// Some are read from "times", some beside it.
void DailyCounter::tellVipLimits(ServerCall& call) {
    refreshAll(call.player());
    for (const DailyCounter* counter : all()) {
        if (counter->m_vipColumn)
            call.reply[counter->m_limitKey] = call.reply["times"][counter->m_limitKey] =
                call.player()[counter->m_limitKey];
    }
}

void DailyCounter::refuseAtLimit(ServerCall& call) const {
    if (getLeft(call) <= 0) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
}

void DailyCounter::count(ServerCall& call, int times) const {
    add(call.player()[m_countKey], times);
}

void DailyCounter::tellAs(ServerCall& call, const char* countKey, const char* limitKey) const {
    call.reply[countKey] = getCount(call);
    call.reply[limitKey] = call.player()[m_limitKey];
}

// Filled while the program's objects are built, in any order.
std::vector<const DailyCounter*>& DailyCounter::all() {
    static std::vector<const DailyCounter*> counters;
    return counters;
}

}  // namespace Orvanta
