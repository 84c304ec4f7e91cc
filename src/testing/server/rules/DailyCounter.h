#pragma once

#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// Something that a player may do so many times a day. An object at file scope is enough: from then on its
// count and its limit stand in every record, and each day begins at 0.
class DailyCounter {
public:
    // The record's two members, and the column of the VIP table that has the limit, or a fixed one.
    DailyCounter(const char* countKey, const char* limitKey, const char* vipColumn);
    DailyCounter(const char* countKey, const char* limitKey, int limit);
    // What is only counted.
    explicit DailyCounter(const char* countKey);
    DailyCounter(const DailyCounter&) = delete;

    static void refreshAll(Value& player);
    // The limits that a higher VIP level has raised.
    static void tellVipLimits(ServerCall& call);

    int getCount(ServerCall& call) const { return call.player()[m_countKey].asInt(); }
    int getLeft(ServerCall& call) const { return call.player()[m_limitKey].asInt() - getCount(call); }
    void refuseAtLimit(ServerCall& call) const;
    // Whatever the limit.
    void count(ServerCall& call, int times = 1) const;
    // Count and limit, under the record's names.
    void tell(ServerCall& call) const { tellAs(call, m_countKey, m_limitKey); }
    void tellAs(ServerCall& call, const char* countKey, const char* limitKey) const;

private:
    static std::vector<const DailyCounter*>& all();

    const char* m_countKey;
    const char* m_limitKey = nullptr;
    const char* m_vipColumn = nullptr;
    int m_fixedLimit = 0;
};

}  // namespace Orvanta
