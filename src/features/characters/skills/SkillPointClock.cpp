#include "features/characters/skills/SkillPointClock.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/text/TimeTexts.h"
#include "player/time/secondsUntil.h"
#include "player/time/takeRefill.h"
#include "record/GameRecord.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

int period() {
    return std::max(getWholeParam("skillPointCDTime", 30), 1);
}

bool isFull() {
    const GameRecord& record = *GameRecord::getInstance();
    return record.getSC_CurSkillPoint() >= record.getSC_MaxSkillPoint();
}

void gain(std::int64_t points) {
    GameRecord& record = *GameRecord::getInstance();
    const auto count =
        std::min<std::int64_t>(record.getSC_CurSkillPoint() + points, record.getSC_MaxSkillPoint());
    record.setSC_CurSkillPoint(std::max(static_cast<int>(count), 0));
}

std::int64_t secondsSinceLast() {
    const int last = GameRecord::getInstance()->getLastGetSkillPointTime();
    return last >= 1 ? std::max<std::int64_t>(NetWorkTime::getTime() - last, 0) : 0;
}

void countFromNow() {
    GameRecord::getInstance()->setLastGetSkillPointTime(static_cast<int>(NetWorkTime::getTime()));
}

}  // namespace

void SkillPointClock::catchUp() {
    const std::int64_t elapsed = secondsSinceLast();
    if (elapsed >= period()) countFromNow();
    gain(elapsed / period());
    m_nextTime = NetWorkTime::getTime() + period() - elapsed % period();
    m_isCountingDown = !isFull();
}

void SkillPointClock::takeDue() {
    const GameRecord& record = *GameRecord::getInstance();
    const int missing = record.getSC_MaxSkillPoint() - record.getSC_CurSkillPoint();
    const int points = m_isCountingDown ? takeRefill(m_nextTime, missing, period()) : 0;
    if (points == 0) return;
    gain(points);
    countFromNow();
    m_isCountingDown = !isFull();
    NoticeManager::getInstance()->updateSkillNotice();
}

void SkillPointClock::restart() {
    m_nextTime = 0;
    resume();
}

void SkillPointClock::resume() {
    countFromNow();
    if (secondsUntil(m_nextTime) < 1) m_nextTime = NetWorkTime::getTime() + period();
    m_isCountingDown = true;
}

std::string SkillPointClock::getText() const {
    const GameRecord& record = *GameRecord::getInstance();
    const int count = record.getSC_CurSkillPoint();
    const int most = record.getSC_MaxSkillPoint();
    const int left = secondsUntil(m_nextTime);
    if (left < 1 || isFull()) return localized("id_sp_timeInfo_%d/%d_max", count, most);
    return localized("id_sp_timeInfo_%d/%d_%s", count, most, getCommonTimeStrMS(left));
}

}  // namespace Orvanta
