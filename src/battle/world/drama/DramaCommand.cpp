#include "battle/world/drama/DramaCommand.h"

#include "battle/world/drama/DramaManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {

namespace {

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

}  // namespace

void DramaCommand::update(float dt, bool isPass) {
    if (std::exchange(m_isFirstUpdate, false)) {
        dramas().removeWaitUI();
        removeWaitUI();
        startPlay();
        if (waitsForPress()) dramas().setIsLockAllTouch(true);
    } else if (!m_isStop) {
        updatePlay(dt, isPass);
    }
}

void DramaCommand::updatePlay(float dt, bool isPass) {
    const DramaWaitMode mode = m_dramaData.waitFor;
    if (mode == WAIT_EVENT_OR_HOLD_ON && isHeldUp()) return;
    m_elapsedTime += dt;
    const bool isTimed =
        mode == WAIT_HOLD_ON || mode == WAIT_HOLD_ON_OR_INPUT || mode == WAIT_EVENT_OR_HOLD_ON;
    if (isTimed ? m_dramaData.holdOnTime < m_elapsedTime : mode == WAIT_INPUT && isPass) setStop();
}

void DramaCommand::onUserPress() {
    if (!waitsForPress()) return;
    setStop();
    if (dramas().m_waittingForPrefix == WaittingForPrefix::TalkBubble)
        AudioManager::getInstance()->playSoundEffectOnce("click_drama_talk", true);
    dramas().setWaittingForPrefix(WaittingForPrefix::None);
}

void DramaCommand::onUserEvent(const std::string& event) {
    if (m_dramaData.waitFor != WAIT_EVENT && m_dramaData.waitFor != WAIT_EVENT_OR_HOLD_ON) return;
    if (!m_dramaData.params.empty() && m_dramaData.params[0].strValue == event) setStop();
}

void DramaCommand::onChoose(int index) {
    if (m_dramaData.waitFor != WAIT_CHOOSE || m_dramaData.params.empty() || m_isStop) return;
    const std::vector<std::string> branches = splitToStringVector(m_dramaData.params[0].strValue, ",");
    const std::string* branch = findRecordAt(branches, index);
    if (!branch) return;
    dramas().initDramaData(branch->c_str());
    setStop();
}

void DramaCommand::setStop() {
    m_isStop = true;
    removeWaitUI();
}

void DramaCommand::waitForEventOrTime() {
    m_dramaData.waitFor = m_dramaData.waitFor == WAIT_HOLD_ON ? WAIT_EVENT_OR_HOLD_ON : WAIT_EVENT;
    // What the step would have brought never comes.
    if (dramas().m_isStepLeftOut) setStop();
}

void DramaCommand::waitForEvent(const std::string& event) {
    m_dramaData.waitFor = WAIT_EVENT;
    m_dramaData.params = {{Param::String, event}};
}

void DramaCommand::showWaitUI() {
    dramas().commandWaitLayer().show();
}

void DramaCommand::removeWaitUI() {
    dramas().commandWaitLayer().remove();
}

bool DramaCommand::isHeldUp() {
    return WebServerWaitUI::getUI()->getRequestCount() > 0 || dramas().m_isIngoreWaitUISwallowed;
}

bool DramaCommand::waitsForPress() const {
    return m_dramaData.waitFor == WAIT_INPUT || m_dramaData.waitFor == WAIT_HOLD_ON_OR_INPUT;
}

}  // namespace Orvanta
