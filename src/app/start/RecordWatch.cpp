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
#include "server/ServerSession.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// Without a frame for so many seconds the phone has slept.
constexpr double kNap = 300;
constexpr double kPauseBetweenTries = 60;
// The server's midnight may come a little later than it does here.
constexpr int kSecondsAfterMidnight = 5;

// Not in a battle, a tutorial, a change of scenes, nor while a deed waits for its reply.
bool doesPlayerStandStill() {
    const StateEnableModuleUI* host = ModuleUI::s_parentLayer;
    if (!host || !host->isRunning() || Director::instance().isSceneChangePending()) return false;
    if (dynamic_cast<const GameFrame*>(host) || dynamic_cast<const ResultLayer*>(host)) return false;
    return GlobalObservableCenter::getInstance()->isNotifyEnabled() &&
           !DramaManager::getGlobalDramaManager()->isDramaPlaying() &&
           WebServerWaitUI::getUI()->getRequestCount() == 0;
}

}  // namespace

void RecordWatch::start() {
    noteFreshRecord();
    if (!isOfflineVer())
        Director::instance().scheduler().schedule([this](float) { tick(); }, this, 1, "RecordWatch");
}

void RecordWatch::noteFreshRecord() {
    m_day = getNetworkTimeAtTotay(0, 0, 0);
    m_lastTick = now();
    m_nextTry = 0;
    m_isOld = false;
}

void RecordWatch::tick() {
    const double time = now();
    const std::int64_t today = getNetworkTimeAtTotay(0, 0, 0);
    if (std::exchange(m_lastTick, time) + kNap < time) m_isOld = true;
    if (today != m_day && NetWorkTime::getTime() >= today + kSecondsAfterMidnight) m_isOld = true;
    if (!m_isOld || time < m_nextTry || !doesPlayerStandStill()) return;
    m_nextTry = time + kPauseBetweenTries;
    // What a tap began now would not be in the record.
    WebServerWaitUI::getUI()->holdTaps(true);
    ServerSession::loadRecord([this](bool isOk) {
        WebServerWaitUI::getUI()->holdTaps(false);
        if (isOk) noteFreshRecord();
    });
}

}  // namespace Orvanta
