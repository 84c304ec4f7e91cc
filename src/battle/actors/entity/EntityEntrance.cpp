#include "battle/actors/entity/EntityEntrance.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/hits/EntityHpStrips.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/Logging.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/actions/Actions.h"

namespace Orvanta {
namespace {

constexpr char kCardTimer[] = "entranceCard";

const char* defaultSoundOf(int kind) {
    if (kind == kAppearInCloud) return "baoza";
    if (kind == kAppearPopUp || kind == kAppearFromBelow) return "caotiao";
    return kind == kAppearFromSky ? "xiatiao" : "";
}

const EntityObject* playerBeside(const EntityObject& entity) {
    const BaseWorld* world = worldOf(entity);
    return world ? world->getPlayer() : nullptr;
}

}  // namespace

const EntityEnterWorldParam& EntityEntrance::param() const {
    return m_entity.getEnterWorldParam();
}

void EntityEntrance::wait(float dt) {
    m_isWaitingActivate = true;
    m_inactiveTime += dt;
    if (!mayBegin() || !isDue() || !takeLock()) return;
    m_entity.setIsFirstActivate(true);
    GameWorld* world = gameWorldOf(m_entity);
    // The town is a world, too, but no battle.
    const bool isInBattle = world && world == GameFrame::currentWorld();
    if (isInBattle && (m_entity.getIsPlayer() || m_entity.getIsTeamPlayer())) {
        // Until now he took none.
        world->getTeamEffects().attachWorldEffects(m_entity);
        m_entity.checkBuffOnEnter();
    }
    if (!m_entity.getIsBoss()) return _appearAtFirstActivate();

    if (!world || !param().isShowNotice) return enterAsBoss();
    world->showBossNotice([entity = RefPtr(&m_entity)] {
        if (entity->getCurState()) entity->entrance().enterAfterNotice();
    });
}

bool EntityEntrance::mayBegin() const {
    const GameFrame* frame = GameFrame::s_pCurFrame;
    return !frame || frame->outcome().mayBegin();
}

void EntityEntrance::callIn() {
    m_isCalledIn = param().activateType != kActivateAfterTime || param().activateTime <= 0;
}

bool EntityEntrance::isDue() {
    if (m_isCalledIn) return true;
    switch (param().activateType) {
        case kActivateAtOnce:
            return true;
        case kActivateOnScreen:
            return m_entity.checkIsInScreen();
        case kActivateNearPlayer: {
            const EntityObject* player = playerBeside(m_entity);
            return player &&
                   std::fabs(player->getPositionX() - m_entity.getPositionX()) < param().activatePos;
        }
        case kActivateAfterTime:
            if (param().activateTime <= 0 || m_inactiveTime <= param().activateTime) return false;
            m_inactiveTime = 0;
            return true;
        case kActivateByEvent:
            return m_entity.getIsActivateEvent();
    }
    return false;
}

bool EntityEntrance::takeLock() {
    if (!param().independentShow || param().appearType != kAppearPerforming) return true;
    GameWorld* world = gameWorldOf(m_entity);
    if (!world) return true;
    if (world->getEntShowActLocked()) return false;
    world->setEntShowActLocked(true);
    m_holdsLock = true;
    return true;
}

void EntityEntrance::giveLockBack() {
    if (!std::exchange(m_holdsLock, false)) return;
    if (auto* world = dynamic_cast<GameWorld*>(m_entity.getCurWorld())) world->setEntShowActLocked(false);
}

bool EntityEntrance::admitBlow() {
    if (param().canBeBreak) m_entity.setIsFirstActivate(true);
    if (!m_isWaitingActivate) return true;
    if (param().canBeBreak) finish();
    return param().canBeBreak;
}

void EntityEntrance::finish() {
    m_isActivatePreparing = m_isAppearing = m_isWaitingActivate = false;
    m_entity.setIsAISleep(false);
    if (std::exchange(m_isPerforming, false)) m_entity.getMainRender()->setIsCanPlayAct(true);
    if (!m_isCardDue) giveLockBack();
}

void EntityEntrance::abandon() {
    m_entity.unschedule(kCardTimer);
    giveLockBack();
}

void EntityEntrance::enterAfterNotice() {
    if (mayBegin()) return enterAsBoss();
    // Its turn comes again if the fight goes on.
    m_entity.setIsFirstActivate(false);
    giveLockBack();
}

void EntityEntrance::enterAsBoss() {
    m_entity.hpStrips().showBossStrip();
    _appearAtFirstActivate();
    if (const GameFrame* frame = GameFrame::s_pCurFrame)
        LogBehavior("boss activate:" + m_entity.getEntId() + frame->getBehaviorLogCharInfoMsg());
}

void EntityEntrance::_appearAtFirstActivate() {
    playSounds();
    switch (param().appearType) {
        case kAppearInCloud:
            return appearInCloud();
        case kAppearPopUp:
            return popUp();
        case kAppearFromBelow:
            return riseFromBelow();
        case kAppearFadeIn:
            return fadeIn();
        case kAppearFromSky:
            return fallFromSky();
        case kAppearFromAfar:
            return comeFromAfar();
        case kAppearHeld:
            return stayHeld();
        case kAppearPerforming:
            return perform();
        default:
            return finish();
    }
}

void EntityEntrance::playSounds() {
    const std::string& own = param().playSound;
    playSoundAt(m_entity, own.empty() ? defaultSoundOf(param().appearType) : own);
    if (!param().themeSound.empty()) AudioManager::getInstance()->playBossThemeMusic(param().themeSound);
}

void EntityEntrance::hold() {
    m_isActivatePreparing = true;
    m_entity.setIsAISleep(true);
    m_entity.setVisible(true);
}

void EntityEntrance::facePlayer() {
    const EntityObject* player = playerBeside(m_entity);
    if (!player || m_entity.getIsPlayer()) return;
    m_entity.setFaceDir(m_entity.getPositionX() < player->getPositionX() ? LogicDir::Right : LogicDir::Left);
}

float EntityEntrance::getEndX() const {
    const BaseWorld* world = worldOf(m_entity);
    return world ? world->nearestTo(m_entity.getPositionX(), param().endPosX) : param().endPosX;
}

void EntityEntrance::jumpIn(float height) {
    facePlayer();
    m_entity.tryJumpBehavior(height, [this] { finish(); });
    if (!m_entity.isInStandByState()) return;
    // It can't jump, and would wait for its landing for ever.
    finish();
    m_entity.motion().followLand();
}

void EntityEntrance::walkIn(float seconds) {
    m_entity.runMoveAction(EntityMoveType::Run);
    const auto arrive = [this] {
        finish();
        if (m_entity.isInStandByState()) m_entity.tryStandByBehavior(EntityIdleType::Fight);
    };
    m_entity.runAction(actions::sequence(
        {actions::moveTo(seconds, {getEndX(), m_entity.getCurOnGroundHeight()}), actions::call(arrive)}));
}

void EntityEntrance::appearInCloud() {
    if (!m_entity.getIsAssistEnt()) m_entity.setVisible(true);
    showFlash(m_entity, "Airmass", "Airmass", 350);
    finish();
}

void EntityEntrance::popUp() {
    hold();
    m_entity.setPositionY(m_entity.motion().getLastSetY());
    jumpIn(m_entity.getJumpHeight());
    const Vec2 scale(m_entity.getScaleX(), m_entity.getScaleY());
    m_entity.setScale(scale.x * 0.1f, scale.y * 0.1f);
    m_entity.runAction(actions::scaleTo(0.3f, scale.x, scale.y));
}

void EntityEntrance::riseFromBelow() {
    hold();
    m_entity.move({getEndX() - m_entity.getPositionX(), 0}, 0.5f);
    m_entity.setCurOnGroundHeight(-m_entity.getCollisionHeight() / 2);
    m_entity.setPositionY(m_entity.getCurOnGroundHeight());
    jumpIn(m_entity.getCollisionHeight() + 2 * m_entity.getJumpHeight());
}

void EntityEntrance::fadeIn() {
    constexpr float kFadeSeconds = 0.3f;
    hold();
    m_entity.setPositionY(m_entity.motion().getLastSetY());
    m_entity.getMainRender()->setOpacity(0);
    m_entity.getMainRender()->runAction(actions::fadeIn(kFadeSeconds));
    runAfter(m_entity, kFadeSeconds, [this] { walkIn(1); });
}

void EntityEntrance::fallFromSky() {
    hold();
    m_entity.setPositionY(screenSize().height);
    m_entity.holdingAir();
    m_entity.motion().setFallStart(param().fallDownVelocityY, param().fallDownGravityRate);
    m_entity.tryFallDownBehavior(0, [this] { finish(); });
    // After the state's own movement, which would replace it.
    if (!param().fallDownIngActName.empty()) m_entity.getMainRender()->playAct(param().fallDownIngActName);
}

void EntityEntrance::comeFromAfar() {
    hold();
    if (param().prepareActName.empty()) return walkIn(1);
    m_isAppearing = true;
    m_entity.getMainRender()->playThen(param().prepareActName, [this] {
        const float seconds = param().prepareActTime;
        m_entity.runAction(actions::scaleTo(seconds, param().endScaleX * signOf(m_entity.getCurFaceDir()),
                                            param().endScaleY));
        walkIn(seconds);
    });
}

void EntityEntrance::stayHeld() {
    finish();
    m_isActivatePreparing = true;
    m_entity.setVisible(true);
    m_entity.runIdleAction(EntityIdleType::Normal, true);
}

void EntityEntrance::perform() {
    m_entity.setVisible(true);
    m_entity.setIsAISleep(true);
    EntArmature& render = *m_entity.getMainRender();
    if (!render.hasAct(param().showActName)) return finish();

    m_isAppearing = m_isPerforming = true;
    GameWorld* world = gameWorldOf(m_entity);
    if (world && param().shakeTime != 0) world->shakeScreen(param().shakeTime, 10, 10, param().shakeSpeed);
    render.playAct(param().showActName);
    render.setMovementEventCallFunc([this](Armature*, MovementEventType, const std::string&) {
        if (!m_isPerforming) return;
        finish();
        if (m_entity.isInStandByState()) m_entity.runIdleAction(EntityIdleType::Fight, false);
    });
    render.setIsCanPlayAct(false);

    m_isCardDue = world && param().isShowDingge;
    if (m_isCardDue) m_entity.scheduleOnce([this](float) { showCard(); }, param().showDinggeTime, kCardTimer);
}

void EntityEntrance::showCard() {
    if (!GameFrame::s_pCurFrame) return;
    GameFrame::s_pCurFrame->outcome().begin([entity = RefPtr(&m_entity)] {
        if (entity->getCurState()) entity->entrance().presentCard();
    });
}

void EntityEntrance::presentCard() {
    m_isCardDue = m_holdsLock = false;
    GameWorld* world = gameWorldOf(m_entity);
    if (!world) return;
    const auto startDrama = [drama = param().showDoneMovieFile] {
        if (!drama.empty()) DramaManager::getGlobalDramaManager()->startPlayWorldDrama(drama, false);
    };
    world->showDinggeNotice(startDrama, localized(m_entity.getTitle()), param().dinggeSound);
}

}  // namespace Orvanta
