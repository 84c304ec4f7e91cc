#include "battle/world/drama/WorldDramaCommand.h"

#include "battle/actors/entity/EntArmature.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaBehaviors.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "core/base/Logging.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

namespace {

constexpr float kMouthSecondsPerLetter = 0.25f;

}  // namespace

// A skip deletes the command while its voice goes on.
WorldDramaCommand::~WorldDramaCommand() {
    if (m_soundId >= 0) AudioManager::getInstance()->setFinishCallback(m_soundId, nullptr);
    stopTalkMouth();
}

void WorldDramaCommand::setStop() {
    DramaCommand::setStop();
    if (m_soundId >= 0) {
        AudioManager::getInstance()->setFinishCallback(m_soundId, nullptr);
        AudioManager::getInstance()->stopSoundByID(std::exchange(m_soundId, -1));
    }
    stopTalkMouth();
}

void WorldDramaCommand::startTalk(const std::string& speakerName, const std::string& line) {
    m_talkNpcName = speakerName;
    m_mouthTalkTime = UTF8Count(line) * kMouthSecondsPerLetter;
}

void WorldDramaCommand::playVoice(const std::string& name) {
    AudioManager* audio = AudioManager::getInstance();
    m_soundId = name.empty() ? -1 : audio->playSoundEffectOnce(name, false);
    if (m_soundId < 0) return;
    audio->setFinishCallback(m_soundId, [this](int, const std::string&) {
        m_soundId = -1;
        if (m_isStopWhenSoundEnd) m_isStop = true;
    });
}

void WorldDramaCommand::stopTalkMouth() {
    const std::string name = std::exchange(m_talkNpcName, {});
    if (name.empty() || !GameFrame::s_pCurFrame) return;
    const EntityObject* speaker = GameFrame::s_pCurFrame->getNPCByName(name);
    if (!speaker) return;
    speaker->getMainRender()->enableMouseTalkAnim(false);
    if (EntArmature* rider = speaker->getRiderRender()) rider->enableMouseTalkAnim(false);
}

void WorldDramaCommand::waitForTarget() {
    if (!waitsForPress()) return;
    m_lacksTarget = true;
    m_patience = 2;
    showWaitUI();
}

void WorldDramaCommand::waitForShowing() {
    m_lacksTarget = waitsForPress();
    m_patience = 15;
}

void WorldDramaCommand::waitForUncovering() {
    m_lacksTarget = waitsForPress();
    m_patience = 1;
    m_elapsedTime = 0;
}

// A step whose window never comes is given up, and not the game.
void WorldDramaCommand::lookForTarget(float dt) {
    if (!isHeldUp()) m_elapsedTime += dt;
    removeWaitUI();
    m_lacksTarget = false;
    runDramaBehavior(*this);
    if (!m_lacksTarget || m_elapsedTime < m_patience) return;
    log("Class GuideHelper:the guideWidget is nullptr!,please check you config: " + m_dramaData.behavior);
    DramaManager::getGlobalDramaManager()->setStartUnlockAllTouch(true);
    DramaManager::getGlobalDramaManager()->m_isStepLeftOut = true;
    setStop();
}

void WorldDramaCommand::startPlay() {
    LogDebug("startPlay", ("start command:" + m_dramaData.behavior).c_str());
    runDramaBehavior(*this);
    m_elapsedTime = 0;
    LogDebug("startPlay", ("end command:" + m_dramaData.behavior).c_str());
}

void WorldDramaCommand::updatePlay(float dt, bool isPass) {
    if (m_lacksTarget) return lookForTarget(dt);
    DramaCommand::updatePlay(dt, isPass);
    if (m_elapsedTime <= m_mouthTalkTime) return;
    stopTalkMouth();
    // With the sound off no voice ever ends.
    if (m_dramaData.waitFor == WAIT_NONE && m_isStopWhenSoundEnd && m_soundId < 0) setStop();
}

}  // namespace Orvanta
