/*
 * Stops or slows a world by passing pause, resume and time scales on to its entities, skills and
 * scenery. pauseGame and resumeGame join the logic and render halves under the world's pause flag;
 * the halves can also be called alone. Slow motion works differently: it changes the scheduler's
 * clock and zooms the camera. Its one saved value, m_normalTimeScale, both tells that a slow
 * motion is under way and holds the clock to go back to.
 */
#include "battle/world/render/WorldClock.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/CallLater.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

constexpr int kSlowMotionTag = 999997;

}  // namespace

// The flag makes a second call do nothing, so a player left running by the first isn't stopped by
// a later call with keepPlayerPaused set.
void WorldClock::pauseGame(bool keepPlayerPaused) {
    if (m_world.getIsPause()) return;
    m_world.setIsPause(true);
    pauseLogic(keepPlayerPaused, false, false);
    pauseRender();
    // pauseLogic has merely skipped the player, who may have been paused before this call.
    if (!keepPlayerPaused && m_world.getPlayer()) m_world.getPlayer()->resume();
    if (!m_world.isInBurstMode()) VisualEffectManager::getInstance()->pause();
}

void WorldClock::resumeGame() {
    if (!m_world.getIsPause()) return;
    m_world.setIsPause(false);
    resumeLogic();
    resumeRender();
    VisualEffectManager::getInstance()->resume();
}

void WorldClock::pauseLogic(bool pausePlayers, bool settle, bool keepAction) {
    if (OperateLayer* controls = GameFrame::currentControls()) {
        controls->setEnableAllBtnClick(false);
        controls->pauseCurOperate();
    }
    m_world.setIsPauseLogic(true);
    m_world.forEachSelfObj([&](EntityObject& entity) {
        if (pausePlayers || !entity.getIsPlayer()) entity.pause(settle, keepAction);
    });
    m_world.forEachEnemy([&](EntityObject& enemy) { enemy.pause(settle, keepAction); });
}

void WorldClock::resumeLogic() {
    if (OperateLayer* controls = GameFrame::currentControls()) controls->setEnableAllBtnClick(true);
    m_world.setIsPauseLogic(false);
    m_world.forEachEntity([](EntityObject& entity) { entity.resume(); });
}

void WorldClock::pauseRender() {
    m_world.forEachEnvObject([](EnvObject& object) { object.pause(); });
}

void WorldClock::resumeRender() {
    m_world.forEachEnvObject([](EnvObject& object) { object.resume(); });
}

void WorldClock::setLogicUpdateTimeScale(float scale) {
    m_world.forEachEntity([scale](EntityObject& entity) { entity.setUpdateTimeScale(scale); });
    for (const auto& skill : m_world.getSkillObjects()) skill->setUpdateTimeScale(scale);
}

void WorldClock::setLogicEntUpdateTimeScale(const std::string& name, float scale) {
    if (EntityObject* entity = m_world.getNPCByName(name)) entity->setUpdateTimeScale(scale);
}

void WorldClock::setRenderUpdateTimeScale(float scale) {
    m_world.forEachEnvObject([scale](EnvObject& object) { object.setUpdateTimeScale(scale); });
}

void WorldClock::setAllUpdateTimeScaleWithTime(float duration, float scale) {
    setLogicUpdateTimeScale(scale);
    setRenderUpdateTimeScale(scale);
    // The timer passes a duration of 0, which sets the scales back to 1 and starts no further
    // timer. A caller's duration of 0 or less therefore sets the scale without an end.
    if (duration > 0)
        runAfter(*m_world.getRender(), duration, [this] { setAllUpdateTimeScaleWithTime(0, 1); });
}

void WorldClock::enterSlowMotionState(float slowTime, float resumeTime, float scale, float timeScale, float x,
                                      float y) {
    // The delays below run on the slowed clock, and a clock that stands would never end them.
    if (timeScale <= 0) return;
    // Must come before the clock is read: otherwise the slowed clock of a slow motion under way
    // would be saved as the normal one.
    endSlowMotion();
    m_world.scaleCameraWithNoHeroMove(x, y, scale, slowTime * timeScale);
    m_normalTimeScale = Node::scheduler().getTimeScale();
    Node::scheduler().setTimeScale(timeScale);

    const float zoomOutTime = resumeTime * timeScale;
    // With a slowTime of 2 and a timeScale of 0.25 the delay is 0.5, which takes 2 real seconds at
    // quarter speed.
    Action* steps =
        actions::sequence({actions::delay(slowTime * timeScale),
                           actions::call([this, zoomOutTime] { m_world.scaleResume(zoomOutTime); }),
                           actions::delay(zoomOutTime), actions::call([this] { endSlowMotion(); })});
    m_world.getRender()->runAction(steps)->setTag(kSlowMotionTag);
}

void WorldClock::endSlowMotion() {
    if (!m_normalTimeScale) return;
    // Emptying the value while reading it makes further calls return above. The sequence's own
    // last step comes here too; on an early end, stopping by tag drops the steps that are left.
    Node::scheduler().setTimeScale(*std::exchange(m_normalTimeScale, std::nullopt));
    m_world.getRender()->stopActionByTag(kSlowMotionTag);
}

}  // namespace Orvanta
