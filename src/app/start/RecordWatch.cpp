#include "app/start/RecordWatch.h"

#include "battle/ui/results/ResultLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "core/files/ResourceFiles.h"
#include "core/player/GlobalObservableCenter.h"
#include "core/player/NetWorkTime.h"
#include "core/text/TimeTexts.h"
#include "core/windows/ModuleUI.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/activities/missions/DayMissionManager.h"
#include "server/ServerSession.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// Without a frame for so many seconds the phone has slept.
constexpr double kNap = 300;
constexpr double kPauseBetweenTries = 60;
// The server's midnight may come a little later than it does here.
constexpr int kSecondsAfterMidnight = 5;
constexpr std::int64_t kNever = std::numeric_limits<std::int64_t>::max();

// Not in a battle, a tutorial or a change of scenes.
bool doesPlayerStandStill() {
    const StateEnableModuleUI* host = ModuleUI::s_parentLayer;
    if (!host || !host->isRunning() || Director::instance().isSceneChangePending()) return false;
    if (dynamic_cast<const GameFrame*>(host) || dynamic_cast<const ResultLayer*>(host)) return false;
    return GlobalObservableCenter::getInstance()->isNotifyEnabled() &&
           !DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

}  // namespace

void RecordWatch::start() {
    noteFreshRecord();
    m_isAsking = false;
    if (!isOfflineVer())
        Director::instance().scheduler().schedule([this](float) { tick(); }, this, 0, "RecordWatch");
}

void RecordWatch::noteFreshRecord() {
    m_day = getNetworkTimeAtTotay(0, 0, 0);
    m_dayEnd = DayMissionManager::getInstance()->getDayEnd();
    if (m_dayEnd <= NetWorkTime::getTime()) m_dayEnd = kNever;
    m_lastTick = now();
    m_nextTry = 0;
    m_isOld = false;
}

// In each frame, so that no tap after a nap comes before it. What it began would not be in the record, or
// close with its window.
void RecordWatch::tick() {
    const double time = now();
    const std::int64_t today = getNetworkTimeAtTotay(0, 0, 0);
    // Or somebody has set the clock, forward or back.
    if (std::abs(time - std::exchange(m_lastTick, time)) > kNap) m_isOld = true;
    const std::int64_t lately = NetWorkTime::getTime() - kSecondsAfterMidnight;
    if ((today != m_day && lately >= today) || lately >= m_dayEnd) m_isOld = true;
    WebServerWaitUI& taps = *WebServerWaitUI::getUI();
    const bool isDue = m_isOld && (m_isAsking || uptime() >= m_nextTry) && doesPlayerStandStill();
    taps.postponeTaps(isDue);
    if (!isDue || m_isAsking || taps.getRequestCount() > 0) return;
    m_nextTry = uptime() + kPauseBetweenTries;
    m_isAsking = true;
    ServerSession::loadRecord([this](bool isOk) {
        m_isAsking = false;
        if (isOk) noteFreshRecord();
    });
}

}  // namespace Orvanta
