#include "battle/actors/entity/EntityBody.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "engine/armature/Skin.h"

namespace Orvanta {
namespace {

constexpr float kTintSeconds = 0.3f;
constexpr char kFightIdle[] = "FightIdle";
constexpr char kPrepareFight[] = "PrepareFight";

}  // namespace

bool EntityBody::_isEnableFightIdle() const {
    const EntArmature& render = *m_entity.getMainRender();
    return !m_entity.getIsBgNpc() && render.hasAct(kFightIdle) && render.hasAct(kPrepareFight);
}

void EntityBody::playUnlessOn(const std::string& name) {
    EntArmature& render = *m_entity.getMainRender();
    // A frozen body has stopped in its movement.
    if (!render.isOnAct(name) || !render.getAnimation()->isPlaying()) render.playAct(name);
}

void EntityBody::playIdle(EntityIdleType type) {
    EntArmature& render = *m_entity.getMainRender();
    if (!m_entity.getIdleAct().empty()) return render.playAct(m_entity.getIdleAct());

    const std::string& idle = m_entity.getActionInfo().idle;
    const bool isInBattle = GameFrame::currentWorld() && !GameFrame::s_pCurFrame->getIsEnd();
    if (!isInBattle || !_isEnableFightIdle()) return playUnlessOn(idle);

    if (type == EntityIdleType::Fight)
        render.isOnAct(idle) ? playStartThenLoop(kPrepareFight, kFightIdle) : playUnlessOn(kFightIdle);
    else
        render.isOnAct(kFightIdle) ? playStartThenLoop("ExitFightIdle", idle) : playUnlessOn(idle);
}

void EntityBody::playMove(EntityMoveType type) {
    EntArmature& render = *m_entity.getMainRender();
    const EntityActionInfo& acts = m_entity.getActionInfo();
    const float speed = m_entity.getCurMoveVelocity().x;
    const float usual = m_entity.getSpeedProperty().getOriginValue();
    const float pace = speed == 0 || usual == 0 ? 1 : std::fabs(speed / usual);
    if (type != EntityMoveType::Run)
        render.playActWithSpeed(acts.walk, -1, 1, pace);
    else if (!render.isOnAct(acts.run) || !render.getAnimation()->isPlaying())
        render.playActWithSpeed(acts.run, -1, 1, pace);
}

void EntityBody::playStartThenLoop(const std::string& start, const std::string& loop) {
    EntArmature* render = m_entity.getMainRender();
    render->playThen(start, [render, loop] { render->playAct(loop, 0, 1); });
}

void EntityBody::face(LogicDir dir) {
    m_entity.setScaleX(std::fabs(m_entity.getScaleX()) * signOf(dir));
    m_entity.setCurFaceDir(dir);
    _setNotChangeDirBone();
}

void EntityBody::_setNotChangeDirBone() {
    for (const auto& bone : m_entity.getMainRender()->getBones()) {
        if (bone->getName().find("NotChangeDir") == std::string::npos) continue;
        auto* skin = dynamic_cast<Skin*>(bone->getDisplay(0));
        if (!skin) continue;
        BoneData data = skin->getSkinData();
        data.scaleX = std::fabs(data.scaleX) * signOf(m_entity.getCurFaceDir());
        data.scaleY = 1;
        skin->setSkinData(data);
    }
}

void EntityBody::startMoveSound() {
    if (m_entity.getIsPlayer() && m_moveSoundId == -1)
        m_moveSoundId = AudioManager::getInstance()->playSoundEffectOnceLoop("move", false);
}

void EntityBody::stopMoveSound() {
    if (m_moveSoundId != -1) AudioManager::getInstance()->stopSoundByID(std::exchange(m_moveSoundId, -1));
}

void EntityBody::tint(const Color3B& color) {
    EntArmature& render = *m_entity.getMainRender();
    if (render.getColor() != Color3B()) return;
    render.setColor(color);
    m_isBeHitColorOn = true;
}

void EntityBody::update(float dt) {
    if (m_isBeHitColorOn) _updateBeHitColor(dt);
    const EntArmature& render = *m_entity.getMainRender();
    if (render.getMainBone())
        m_entity.setCurArmtureDiffY(render.getMainBonePosition().y - render.getMainBoneDiffY() +
                                    m_entity.getFlyHeight());
}

void EntityBody::_updateBeHitColor(float dt) {
    m_beHitColorTime += dt;
    if (m_beHitColorTime <= kTintSeconds) return;
    m_entity.getMainRender()->setColor(Color3B());
    m_isBeHitColorOn = false;
    m_beHitColorTime = 0;
}

}  // namespace Orvanta
