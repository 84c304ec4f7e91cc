#include "battle/world/render/BurstMode.h"

#include "battle/actors/ai/AISleep.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/ScreenEffects.h"
#include "battle/world/scene/BattleDarkness.h"
#include "battle/world/scene/GameFrame.h"
#include "config/records/EntityRecords.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/scene/ColorLayer.h"
#include "player/rules/FightRules.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kBackgroundZOrder = 580;
constexpr float kFighterZOrder = 600;
constexpr float kCasterZOrder = 610;
constexpr float kCutInZOrder = 620;

void showButtons(const GameFrame* frame, bool isShown) {
    if (OperateLayer* controls = frame ? frame->getOperateLayer() : nullptr)
        controls->setButtonsVisible(isShown);
}

}  // namespace

BurstMode::BurstMode(GameWorld& world) : m_world(world) {}

BurstMode::~BurstMode() {
    removeBackground();
}

void BurstMode::enterBurstMode(const BurstSkillInfo& info, EntityObject* caster) {
    m_mode = static_cast<BurstSkillMode>(info.burstSkillMode);
    m_targetEffectId = info.chooseTargetVisualEffId;
    if (!m_world.getGameFrame() || (m_flow && m_flow->getParent())) return;

    AudioManager::getInstance()->playFightCommonSound(info.soundFileName, caster->getPositionX());
    holdWorld(*caster);
    liftFighters(*caster);
    showButtons(m_world.getGameFrame(), false);
    caster->playAnimation(info.prepareActName, false);

    Node& clock = *m_world.getRender();
    const RefPtr<EntityObject> held(caster);
    runAfter(clock, info.pauseTime, [this, held, skillId = info.SkillId] { cast(*held, skillId); });
    runAfter(clock, info.cameraInDelayTime, [this, held, scale = info.scale, time = info.enterScaleTime] {
        m_world.scaleCameraWithNoHeroMove(held->getPositionX(), held->getPositionY(), scale, time);
    });
    runAfter(clock, info.bgShowDelayTime, [this, held, time = info.bgExistTime] { showCutIn(*held, time); });
    runAfter(clock, info.bgShowDelayTime + info.bgExistTime,
             [this, held, time = info.exitScaleTime] { end(*held, time); });
}

void BurstMode::holdWorld(EntityObject& caster) {
    m_world.pauseLogic(false, false, true);
    m_world.setIsPauseExceptTime(true);
    addAISleepReason(caster);
    caster.setIsCanBeAttack(false);
    caster.setIsBurstCaster(true);
}

void BurstMode::liftFighters(EntityObject& caster) {
    m_world.forEachEnemy([&](EntityObject& enemy) {
        const bool isHostile = getRalationTypeByCampType(enemy.getCurCampType(), caster.getCurCampType()) ==
                               CampRelation::Hostile;
        if (isHostile && !enemy.getIsTrap() && enemy.getIsCanBeAttack())
            enemy.setAllGlobalZOrder(kFighterZOrder);
    });
    m_world.forEachSelfObj([](EntityObject& entity) {
        if (entity.getIsCanBeAttack()) entity.setAllGlobalZOrder(kFighterZOrder);
    });
    caster.setAllGlobalZOrder(kCasterZOrder);
}

void BurstMode::cast(EntityObject& caster, const std::string& skillId) {
    m_isSkillCast = m_mode != BurstSkillMode::None;
    caster.tryAttackBehavior(skillId, nullptr);
    if (m_mode == BurstSkillMode::ChooseTargets)
        m_world.forEachEnemy([](EntityObject& enemy) { enemy.setIsCanBeTouch(false); });
}

void BurstMode::showCutIn(const EntityObject& caster, float flowTime) {
    if (!m_world.getGameFrame()) return;
    removeBackground();
    m_black = ColorLayer::create(Color4B(0, 0, 0), phoneSize);
    m_black->setGlobalZOrder(kBackgroundZOrder);
    m_world.getGameFrame()->addChild(m_black);
    AudioManager::getInstance()->playFightCommonSound("ult_ready", caster.getPositionX());

    Armature* cutIn = createBattleArmature("UI/FightUI/Animation/Angerair.csb", "Angerair");
    if (!cutIn) return;
    cutIn->setPosition(caster.getPositionX(), caster.getPositionY() + caster.getHitBox().size.height / 2);
    cutIn->setScale(2);
    cutIn->setAllGlobalZOrder(kCutInZOrder);
    m_world.getRender()->addToLayer(kRoadLayer, cutIn);
    playOnceAndRemove(*cutIn, "Animation1", [this, flowTime] { showFlow(flowTime); });
}

void BurstMode::showFlow(float seconds) {
    // A short burst is over before its cut-in.
    if (!m_black || !m_world.getGameFrame()) return;
    removeBackground();
    m_flow = showAtScreenCenter(*m_world.getGameFrame(), "UI/FightUI/Animation/lightflow.csb", "lightflow",
                                kBackgroundZOrder);
    if (m_flow) removeAfter(*m_flow, seconds);
}

void BurstMode::removeBackground() {
    for (RefPtr<Node>* slot : {&m_black, &m_flow})
        if (const RefPtr<Node> node = std::exchange(*slot, nullptr)) node->removeFromParent();
}

void BurstMode::end(EntityObject& caster, float exitScaleTime) {
    m_world.forEachEntity([](EntityObject& entity) { entity.setAllGlobalZOrder(0); });
    if (const GameFrame* frame = m_world.getGameFrame()) frame->darkness().placeFighters();
    removeBackground();
    m_isFinished = true;
    m_world.setIsPauseExceptTime(false);
    m_world.scaleResume(exitScaleTime);
    if (!currentMode().isOnlyWatched) showButtons(m_world.getGameFrame(), true);

    dropAISleepReason(caster);
    caster.setIsCanBeAttack(true);
    caster.setIsBurstCaster(false);
}

void BurstMode::_updateBurstMode() {
    if (m_isFinished) {
        if (m_mode == BurstSkillMode::ChooseTargets) _clearTmpBurstTargetSet();
        m_mode = BurstSkillMode::None;
        m_world.resumeLogic();
        m_isSkillCast = m_isFinished = false;
    }
    if (m_mode != BurstSkillMode::ChooseTargets || m_isSkillCast) return;
    m_world.forEachEnemy([this](EntityObject& enemy) {
        enemy.setIsCanBeTouch(true);
        enemy.setTouchCallback([this, &enemy] { markTarget(enemy); });
    });
}

void BurstMode::markTarget(EntityObject& enemy) {
    if (m_mode != BurstSkillMode::ChooseTargets || m_targets.contains(&enemy)) return;
    m_targets.pushBack(&enemy);
    enemy.createVisualEffectById(m_targetEffectId, nullptr, true, nullptr, "");
}

void BurstMode::_clearTmpBurstTargetSet() {
    m_targets.clear();
    m_world.forEachEnemy([](EntityObject& enemy) {
        if (!enemy.getIsDying() || !enemy.getIsDie()) enemy.clearVisualEffectOnBody();
    });
}

}  // namespace Orvanta
