#include "features/characters/skills/SkillPoints.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TimeTexts.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"

namespace Orvanta::SkillPoints {
namespace {

GameRecord& record() {
    return *GameRecord::getInstance();
}

int period() {
    return std::max(getWholeParam("skillPointCDTime", 30), 1);
}

bool isFull() {
    return record().getSC_CurSkillPoint() >= record().getSC_MaxSkillPoint();
}

}  // namespace

bool takeDue() {
    const int last = record().getLastGetSkillPointTime();
    const int elapsed = clampedDifference(0, secondsUntil(last));
    const int due = last >= 1 ? std::max(elapsed, 0) / period() : 0;
    const int before = record().getSC_CurSkillPoint();
    record().setSC_CurSkillPoint(
        std::max(std::min(clampedSum(before, due), record().getSC_MaxSkillPoint()), 0));
    // The device's clock may have been set.
    if (isFull() || last < 1 || elapsed < 0)
        restart();
    else
        record().setLastGetSkillPointTime(last + due * period());
    return record().getSC_CurSkillPoint() > before;
}

void spendOne() {
    takeDue();
    record().setSC_CurSkillPoint(std::max(record().getSC_CurSkillPoint() - 1, 0));
}

void restart() {
    record().setLastGetSkillPointTime(static_cast<int>(NetWorkTime::getTime()));
}

std::int64_t getNextTime() {
    return isFull() ? 0 : std::int64_t{record().getLastGetSkillPointTime()} + period();
}

std::string describe() {
    const int count = record().getSC_CurSkillPoint();
    const int most = record().getSC_MaxSkillPoint();
    const int left = secondsUntil(getNextTime());
    if (left < 1) return localized("id_sp_timeInfo_%d/%d_max", count, most);
    return localized("id_sp_timeInfo_%d/%d_%s", count, most, getCommonTimeStrMS(left));
}

}  // namespace Orvanta::SkillPoints
