#include "battle/world/drama/DramaManager.h"

#include <iostream>
#include <sstream>

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/StageTracking.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/start/GameIniter.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/ChooseUI.h"
#include "battle/world/drama/DramaBehaviors.h"
#include "battle/world/drama/DramaParser.h"
#include "battle/world/drama/WorldDramaCommand.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/base/SelfPlay.h"
#include "core/files/ResourceFiles.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "player/rules/GuideStatus.h"
#include "record/StageRecordManager.h"
#include "server/downloads/OnlineFileCache.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

// What a stage needs of a drama to stay playable when its story is left out.
constexpr std::string_view kKeptOnRepeatPass[] = {"enterMapLimitState",
                                                  "exitMapLimitState",
                                                  "win",
                                                  "lose",
                                                  "playMusic",
                                                  "stopMusic",
                                                  "changeBgMusic",
                                                  "stopBgMusic",
                                                  "stopBossMusic",
                                                  "addEntityByGroupId",
                                                  "addEntityByGroupIdDelay",
                                                  "setActivate",
                                                  "setMinLimitHp",
                                                  "disableMinLimitHp",
                                                  "resetAllSkillCD"};

bool isGuideDrama(const std::string& fileName) {
    return fileName.find("guide_") != std::string::npos;
}

// The play-test driver of the whole game has the tutorial behind it, and leaves each victory by this guide.
bool leadsDriverOut(const std::string& fileName) {
    return fileName.ends_with("guide_win_back.txt") && playsWholeGame();
}

// Nobody could follow a guide through a battle's controls any more.
bool isForFallenHero(const GuideHelper* helper) {
    const GuideHelper* controls = GameFrame::currentControls();
    return controls && helper == controls && GameFrame::currentPlayer() &&
           GameFrame::currentPlayer()->getCurHp() <= 0;
}

// The packaged variant of a drama with this ending in place of ".txt"; empty when there is none.
std::string findVariant(const std::string& fileName, const char* ending) {
    const std::string variant = fileName.substr(0, std::max<std::size_t>(fileName.size(), 4) - 4) + ending;
    return FileUtils::instance().fileExists(variant) ? variant : "";
}

DramaLogicData darken(float dark, float seconds, float holdOn) {
    return {"world",
            "showScreenDark",
            {{Param::Integer, "", dark}, {Param::Float, "", seconds}},
            holdOn,
            WAIT_HOLD_ON};
}

// Which parameter says how long the camera takes; null for what doesn't move it.
const std::size_t* findCameraTime(const DramaLogicData& statement) {
    static const std::map<std::string, std::size_t> kTimes{
        {"moveCameraToObj", 2}, {"setCameraScale", 2}, {"resumeCameraScale", 0}};
    return findRecord(kTimes, statement.behavior);
}

// Nobody waits for a walk, or for more than a moment. What comes next may count from the screen, so the
// camera jumps.
DramaLogicData inShort(DramaLogicData statement) {
    constexpr float kTimeToCome = 0.1f;
    const std::size_t* time = findCameraTime(statement);
    if (time && *time < statement.params.size()) statement.params[*time].value = 0;
    statement.isSkipped = true;
    statement.holdOnTime = time ? 0 : kTimeToCome;
    statement.waitFor = WAIT_HOLD_ON;
    return statement;
}

void logBehaviorOfDrama(const std::string& text) {
    const GameFrame* frame = GameFrame::s_pCurFrame;
    LogBehavior(text + (frame ? frame->getBehaviorLogCharInfoMsg() : ""));
}

void prepareBattleForGuide(GameWorld& world, const std::string& fileName) {
    world.pauseLogic(false, true, true);
    if (OperateLayer* controls = GameFrame::currentControls()) controls->setEnableAllBtnClick(true);
    logEventWithCommonParams("startPlayGuideDrama", {{"dramaFileName", fileName}});
}

[[maybe_unused]] const auto kHearsWindows = ModuleUI::s_tellDrama = [](const std::string& event) {
    DramaManager::getGlobalDramaManager()->onUserEvent(event);
};

}  // namespace

DramaManager* DramaManager::getGlobalDramaManager() {
    // Never deleted: windows that end with the process still tell it so.
    static auto* manager = new DramaManager;
    return manager;
}

DramaManager::DramaManager()
    : m_startWaitLayer([] { return true; }),
      m_commandWaitLayer([this] { return !m_isIngoreWaitUISwallowed && isFrontCommandSwallowedTouch(); }) {}

DramaManager::~DramaManager() {
    clear();
    Node::scheduler().unscheduleAll(&m_grabbedUserEvents);
}

void DramaManager::startPlayWorldDrama(const std::string& fileName, bool isGrabUserEvent) {
    const bool isMissing = !OnlineFileCache::getInstance()->isFileExist(fileName);
    if (isMissing || (isGuideDrama(fileName) && getIsGuideDramaDone() && !leadsDriverOut(fileName))) {
        // It is over at once, but a stage's script that has asked for it may start another.
        return Node::scheduler().runOnMainThread([this] {
            if (!m_isDramaPlaying) endStageScript();
        });
    }
    if (currentMode().isOnlyWatched || GameIniter::getInstance()->isRelogining()) {
        m_isDramaPlaying = false;
        return;
    }
    if (m_isDramaPlaying) return queueBehindCurrent({fileName, isGrabUserEvent});
    if (isGuideDrama(fileName) && isForFallenHero(m_curGuideHelper)) return endStageScript();

    m_isEnableAI = false;
    m_isWaitUIShown = true;
    showWaitUI();
    prepareStage(fileName);
    m_isStopWhenEmpty = true;
    clear();
    m_isTwiceFile = false;
    initDramaData(fileName.c_str());
    m_isDramaPlaying = true;
    m_isGrabUserEvent = isGrabUserEvent;
    LogDebug("startPlayWorldDrama", "start play drama");
    logBehaviorOfDrama("start play drama:" + m_curDramaName);
}

void DramaManager::queueBehindCurrent(const StartParams& params) {
    if (!m_isGrabUserEvent) {
        const std::string text = "########DramaManager#########cur playing " + m_curDramaName +
                                 ",wait to play " + params.fileName + "#########";
        LogError("startPlayWorldDrama", text.c_str());
    }
    addLaterDrama(params);
}

void DramaManager::prepareStage(const std::string& fileName) {
    if (isGuideDrama(fileName)) {
        m_isPlayingGuideDrama = true;
        umengadapter::startLevel(fileName);
    }
    if (GameWorld* world = GameFrame::currentWorld()) {
        if (EntityObject* player = world->getPlayer(); player && !player->isVisible())
            player->setVisible(true);
        if (isGuideDrama(fileName)) prepareBattleForGuide(*world, fileName);
        if (OperateLayer* controls = GameFrame::currentControls()) controls->setIsNormalAttackKeyDown(false);
        world->standBySelfEnt();
        world->setTeamPlayerEntVisible(false);
    }
    VisualEffectManager::getInstance()->clearAllEffect();
}

void DramaManager::stopPlayWorldDrama() {
    releaseStage();
    if (isGuideDrama(m_curDramaName)) umengadapter::finishLevel(m_curDramaName);
    if (const auto callback = m_dramaEndCallback) callback();
    setIsCanSkip(false);
    m_isPlayingGuideDrama = false;
    clear();
    if (m_laterDramas.empty()) m_curGuideHelper = nullptr;
    m_isLockAllTouch = false;
    removeWaitUI();
    startPlayLaterDrama();
    if (GameFrame::s_pCurFrame) logBehaviorOfDrama("stop play drama:" + m_curDramaName);
}

void DramaManager::releaseStage() {
    const RefPtr<GameWorld> world = GameFrame::currentWorld();
    if (!world) return;
    world->resumeLogic();
    endStageScript();
    if (m_isMovieMainPlayerMode) world->cancelMovieMainPlayerMode();
    world->setTeamPlayerEntVisible(true);
}

// The stage's result comes when nothing is left to be shown before it.
void DramaManager::endStageScript() {
    if (m_laterDramas.empty() && GameFrame::s_pCurFrame) GameFrame::s_pCurFrame->doStageDoneScriptCallback();
}

void DramaManager::startPlayLaterDrama() {
    const std::vector<std::string> grabbed = std::exchange(m_grabbedUserEvents, {});
    if (m_laterDramas.empty()) return;
    _driveGrabDramaUserEvent(grabbed);
    // One that is not played must not leave the others waiting.
    while (!m_laterDramas.empty() && !m_isDramaPlaying) {
        const StartParams next = m_laterDramas.front();
        m_laterDramas.pop_front();
        startPlayWorldDrama(next.fileName, next.isGrabUserEvent);
    }
    if (!m_isDramaPlaying) endStageScript();
}

void DramaManager::_driveGrabDramaUserEvent(const std::vector<std::string>& events) {
    float delay = 0.3f;
    for (const std::string& event : events) {
        Node::scheduler().schedule([this, event](float) { onUserEvent(event); }, &m_grabbedUserEvents, 0, 0,
                                   delay, false,
                                   "_driveGrabDramaUserEvent" + std::to_string(m_replayedEventCount++));
        delay += 0.2f;
    }
}

void DramaManager::update(float dt) {
    // A drama that begins while the battle is built waits for it to show: no action runs before.
    const GameFrame* frame = GameFrame::s_pCurFrame;
    if (m_isPauseUpdate || !m_isDramaPlaying || (frame && !frame->hasEntered())) return;
    runCommands(dt);
    updateAutoPress(dt);
}

void DramaManager::runCommands(float dt) {
    while (const std::shared_ptr<DramaCommand> command = frontCommand()) {
        command->update(dt, m_isPass);
        if (command != frontCommand()) return;
        if (!m_isLockAllTouch && !m_pendingUserEvent.empty())
            command->onUserEvent(std::exchange(m_pendingUserEvent, {}));
        if (!command->isStop()) return;

        m_commands.pop_front();
        command->setStop();
        if (std::exchange(m_isStartUnlockAllTouch, false)) m_isLockAllTouch = false;
        ++m_curCommandIndex;
    }
    if (m_isStopWhenEmpty) stopPlayWorldDrama();
}

void DramaManager::updateAutoPress(float dt) {
    const bool isDriven = playsItself();
    if (!isDriven || !m_isAutoPressArmed || m_commands.empty()) return;
    if (m_commands.front()->getDramaData().waitFor != WAIT_INPUT) return;
    m_autoPressCountdown -= dt;
    if (m_autoPressCountdown >= 0) return;
    m_autoPressCountdown = kAutoPressSeconds;
    m_isAutoPressArmed = false;
    Node::scheduler().runOnMainThread([] { getGlobalDramaManager()->onUserPress(); });
}

void DramaManager::clear() {
    if (!m_commands.empty()) m_commands.front()->setStop();
    m_commands.clear();
    m_curCommandIndex = 0;
    m_isDramaPlaying = false;
    m_isGrabUserEvent = false;
    m_isStepLeftOut = false;
}

void DramaManager::resetLoginState() {
    m_dramaEndCallback = nullptr;
    m_laterDramas.clear();
    m_pendingUserEvent.clear();
    m_grabbedUserEvents.clear();
    Node::scheduler().unscheduleAll(&m_grabbedUserEvents);
    m_dramaEvents.clear();
    m_isInGuideUseItem = m_isIngoreWaitUISwallowed = m_isEnableAI = m_isMovieMainPlayerMode = false;
    m_isPauseUpdate = m_isPass = m_isStartUnlockAllTouch = false;
    m_waittingForPrefix = WaittingForPrefix::None;
}

void DramaManager::initDramaData(const char* fileName) {
    m_curDramaName = fileName;
    if (const std::string twice = _isFirstPassStageForDramaCheck() ? "" : findVariant(fileName, "_twice.txt");
        !twice.empty()) {
        m_curDramaName = twice;
        m_isTwiceFile = true;
    }
    std::ostringstream trace;
    orvantaDrama_parse(
        getFileData(m_curDramaName), [this](const DramaLogicData& data) { addDramaData(data); }, trace,
        std::cerr);
    log(trace.str());
}

void DramaManager::addDramaData(const DramaLogicData& data) {
    if (m_isTwiceFile) return;
    if (_isFirstPassStageForDramaCheck() || std::ranges::count(kKeptOnRepeatPass, data.behavior) > 0)
        m_commands.push_back(std::make_shared<WorldDramaCommand>(data));
}

bool DramaManager::_isFirstPassStageForDramaCheck() const {
    const StageGlobalInfoManager* session = findStageSession();
    if (!GameFrame::s_pCurFrame || !session || m_isPlayingGuideDrama) return true;
    const StageRecordInfo* record =
        StageRecordManager::getInstance()->getStageRecodeInfoByStageId(session->getStageName());
    return !record || record->passLevel < 1;
}

void DramaManager::skipCurDrama() {
    if (!m_isCanSkip || !GameFrame::s_pCurFrame || m_curDramaName.empty()) return;
    const auto skipped = std::exchange(m_commands, {});
    // No behavior could take an open question away.
    GameFrame::s_pCurFrame->removeChildByName(ChooseUI::kNodeName);
    if (const std::string skipFile = findVariant(m_curDramaName, "_skip.txt"); !skipFile.empty())
        initDramaData(skipFile.c_str());
    else
        fadeOver(skipped);
    trackingSkipStoryCount(m_curDramaName);
    setIsCanSkip(false);
}

// What the drama would still have changed in the battle happens in the dark.
void DramaManager::fadeOver(const std::deque<std::shared_ptr<DramaCommand>>& skipped) {
    const auto add = [this](const DramaLogicData& data) {
        m_commands.push_back(std::make_shared<WorldDramaCommand>(data));
    };
    add(darken(0, 0.8f, 0.1f));
    add(darken(1, 1.3f, 1.3f));
    // Who is still on the way jumps, too.
    if (const GameWorld* world = GameFrame::currentWorld())
        world->forEachEntity([&](const EntityObject& entity) {
            if (entity.motion().getWayLeft() != 0)
                add({.object = entity.getName(),
                     .behavior = "moveBy",
                     .params = {Param()},
                     .holdOnTime = 0,
                     .waitFor = WAIT_HOLD_ON,
                     .isSkipped = true});
        });
    for (const auto& command : skipped) {
        const DramaLogicData& statement = command->getDramaData();
        // Of what has begun only the camera may still be on its way.
        const bool isDone = command->hasStarted() && !findCameraTime(statement);
        if (isDone || !doesDramaStatementLast(statement)) continue;
        // While a zoom still runs, the next would be ignored.
        if (statement.behavior == "setCameraScale") add(inShort({"world", "resumeCameraScale", {Param()}}));
        add(inShort(statement));
    }
    add({"world", "delCover", {{Param::Float, "", 0.1f}}, 0.1f, WAIT_HOLD_ON});
    add(darken(0, 0.8f, 0.1f));
}

void DramaManager::setIsCanSkip(bool canSkip) {
    m_isCanSkip = canSkip;
    if (GameFrame* frame = GameFrame::s_pCurFrame)
        canSkip ? frame->addMovieSkipBtn() : frame->delMovieSkipBtn();
}

void DramaManager::setPass() {
    if (!m_isDramaPlaying) return;
    m_isPass = true;
    Node::scheduler().setTimeScale(10);
}

bool DramaManager::isFrontCommandSwallowedTouch() const {
    return !m_isStepLeftOut && (m_commands.empty() || m_commands.front()->isSwallowTouch());
}

void DramaManager::onUserPress() {
    m_isAutoPressArmed = true;
    m_autoPressCountdown = kAutoPressSeconds;
    if (const auto command = frontCommand(); command && m_isDramaPlaying) command->onUserPress();
}

void DramaManager::onUserEvent(const std::string& event) {
    if (!m_isDramaPlaying) return;
    if (m_isGrabUserEvent) m_grabbedUserEvents.push_back(event);
    if (m_isLockAllTouch) {
        if (m_pendingUserEvent.empty()) m_pendingUserEvent = event;
    } else if (const auto command = frontCommand()) {
        command->onUserEvent(event);
    }
}

void DramaManager::onChoose(int index) {
    if (const auto command = frontCommand()) command->onChoose(index);
}

bool DramaManager::getDramaEvent(const std::string& name) const {
    const auto found = m_dramaEvents.find(name);
    return found != m_dramaEvents.end() && found->second;
}

void DramaManager::showWaitUI() {
    m_startWaitLayer.show();
}

void DramaManager::removeWaitUI() {
    m_startWaitLayer.remove();
    m_isWaitUIShown = false;
}

std::shared_ptr<DramaCommand> DramaManager::frontCommand() const {
    return m_commands.empty() ? nullptr : m_commands.front();
}

}  // namespace Orvanta
