#include "features/characters/skills/SkillPointClock.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/player/NetWorkTime.h"
#include "core/text/TextHelpers.h"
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
    m_countdown = period() - static_cast<int>(elapsed % period());
    m_isCountingDown = !isFull();
}

void SkillPointClock::passSecond() {
    if (!m_isCountingDown || --m_countdown > 0) return;
    // The countdown stands still while the game is in the background.
    gain(std::max<std::int64_t>(secondsSinceLast() / period(), 1));
    countFromNow();
    m_isCountingDown = !isFull();
    m_countdown = m_isCountingDown ? period() : 0;
    NoticeManager::getInstance()->updateSkillNotice();
}

void SkillPointClock::restart() {
    m_countdown = 0;
    resume();
}

void SkillPointClock::resume() {
    countFromNow();
    if (m_countdown < 1) m_countdown = period();
    m_isCountingDown = true;
}

std::string SkillPointClock::getText() const {
    const GameRecord& record = *GameRecord::getInstance();
    const int count = record.getSC_CurSkillPoint();
    const int most = record.getSC_MaxSkillPoint();
    if (m_countdown < 1 || isFull()) return localized("id_sp_timeInfo_%d/%d_max", count, most);
    return localized("id_sp_timeInfo_%d/%d_%s", count, most,
                     createStringFromFormat("%02d:%02d", m_countdown / 60 % 60, m_countdown % 60));
}

}  // namespace Orvanta
