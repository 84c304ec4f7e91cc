/*
 * A one-second timer adds to the day's played seconds in the game record and now and then hands
 * the total to the cache of values for the servers. Seconds since the last hand-over are also kept
 * apart, so that they can be added to a record again. Start reads the settings and installs the
 * timer; stop removes it and forgets the kept seconds.
 */
#include "town/hub/PlayTimeCounter.h"

#include <memory>

#include "config/tables/ParameterTables.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TimeTexts.h"
#include "engine/director/Scheduler.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/UnsentChoice.h"
#include "server/NetWorkTime.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {
namespace {

constexpr char kTimer[] = "AntiAddictionTime";

const PlayerScoped forget(stopPlayTimeCounter);

// Played since the servers last heard of it.
int s_untoldSeconds = 0;

// The seconds are copied when the inner function is made, so a later reset of the counter doesn't
// change what it adds.
const UnsentChoice kUntold([] {
    return [seconds = s_untoldSeconds](const FormerIds&) {
        GameRecord& record = *GameRecord::getInstance();
        record.setTotalPlayTimeOneDay(clampedSum(record.getTotalPlayTimeOneDay(), seconds));
    };
});

// A period of zero or less is never due, which also keeps the remainder from dividing by zero.
bool isDue(int seconds, int period) {
    return period > 0 && seconds % period == 0;
}

}  // namespace

void startPlayTimeCounter() {
    if (getFormulaParam("switch_antiAddction", 0) == 0 ||
        !GameRecord::getInstance()->getIsOpenAntiAddiction())
        return;
    const int checkPeriod = getWholeParam("antiAddiction_perCheckTime", 60);
    const int uploadPeriod = getWholeParam("antiAddiction_perSetTime", 30);
    // The day's start sits behind a shared pointer because the tick is a const lambda and copies
    // of it must see the same day.
    const auto tick = [checkPeriod, uploadPeriod,
                       day = std::make_shared<std::int64_t>(getNetworkTimeAtTotay(0, 0, 0))](float) {
        GameRecord& record = *GameRecord::getInstance();
        const std::int64_t today = getNetworkTimeAtTotay(0, 0, 0);
        const bool isNewDay = std::exchange(*day, today) != today;
        const int played = isNewDay ? 0 : record.getTotalPlayTimeOneDay();
        const int playedNow = clampedSum(played, 1);
        record.setTotalPlayTimeOneDay(playedNow);
        // Yesterday's seconds don't belong to today's total, so a new day starts again from this
        // one second.
        s_untoldSeconds = isNewDay ? 1 : s_untoldSeconds + 1;
        // Both checks use the total before this second: with a period of 30, the tick that finds
        // 30 sends 31. Zero is due too, so a day's first second both flags and sends.
        if (isDue(played, checkPeriod)) record.setShouldCheckAddiction(true);
        if (!isDue(played, uploadPeriod)) return;
        CacheWebserversData::getInstance()->setOper(OPTYPE_ANTI_ADDICTION, std::to_string(playedNow), true);
        s_untoldSeconds = 0;
    };
    Node::scheduler().schedule(tick, CacheWebserversData::getInstance(), 1, kTimer);
}

void stopPlayTimeCounter() {
    s_untoldSeconds = 0;
    Node::scheduler().unschedule(kTimer, CacheWebserversData::getInstance());
}

}  // namespace Orvanta
