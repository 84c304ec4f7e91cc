#include "battle/world/model/fight/DoorPassage.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/InOutHintUI.h"
#include "battle/ui/hints/InOutTopHint.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/render/BattleNotices.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/StageOutcome.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "engine/actions/Actions.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kReach = 300;
constexpr float kAboveHead = 40;
constexpr float kFirstSteps = 50;
constexpr float kOpeningSeconds = 2;
constexpr Color3B kShut{50, 50, 50};
constexpr Color3B kOpen{255, 255, 255};

void tint(Node& node, const Color3B& color) {
    node.setCascadeColorEnabled(true);
    node.setColor(color);
}

}  // namespace

bool DoorPassage::mayLeave(const GameWorld& world) {
    const GameFrame* frame = world.getGameFrame();
    if (!frame || !world.getIsDoorLimitCleared() || frame->isInCriticalTimeArrival()) return false;
    // What is being shown would be left half done.
    if (!frame->outcome().isFightOn() || world.isInBurstMode() || world.getIsChangingEnv() ||
        DramaManager::getGlobalDramaManager()->isDramaPlaying())
        return false;
    const OperateLayer* controls = frame->getOperateLayer();
    return !controls || !controls->isAssistInField();
}

void DoorPassage::setHasKeepers(bool hasKeepers) {
    m_isDoorLimitActive = hasKeepers;
    m_isDoorLimitCleared = !hasKeepers;
}

void DoorPassage::unlockDoor(const std::string& doorName) {
    if (const auto* door = findRecord(m_world.getDoorHints(), doorName)) (*door)->reveal();
}

void DoorPassage::onArrival() {
    m_behind.clear();
    const EntityObject* player = m_world.getPlayer();
    const StageGlobalInfoManager* session = findStageSession();
    // Nobody has come into the first map by a door.
    if (!player || !session || session->m_mapChanges <= 1) return;
    for (const auto& [name, door] : m_world.getDoorHints()) {
        const float x = door->getPositionX(), end = static_cast<float>(m_world.getWorldMaxLogicPos());
        const bool roadGoesOn = m_world.getIsRing() || x + kReach < end;
        if (roadGoesOn && x <= player->getPositionX() + 1 && player->getPositionX() - x < kReach)
            m_behind[door] = false;
    }
}

// To go back through a door the player passes it from its left, or from the left end of the road.
void DoorPassage::updateDoorsBehind() {
    const float x = m_world.getPlayer()->getPositionX();
    for (auto door = m_behind.begin(); door != m_behind.end();) {
        auto& [hint, hasWalkedOn] = *door;
        const auto start = static_cast<float>(m_world.getWorldMinLogicPos());
        const float leftmost =
            m_world.getIsRing() ? hint->getPositionX() : std::max(hint->getPositionX(), start);
        hasWalkedOn = hasWalkedOn || x > leftmost + kFirstSteps;
        const bool isLeftOfIt = x < hint->getPositionX() || (hasWalkedOn && x <= leftmost);
        door = isLeftOfIt ? m_behind.erase(door) : std::next(door);
    }
}

bool DoorPassage::_updateTopHint(float dt) {
    InOutTopHint* hint = m_world.getTopHint();
    if (!hint || StageGlobalInfoManager::isTestForMap()) return false;
    const EntityObject& player = *m_world.getPlayer();
    hint->setPosition(player.getPosition() + Vec2(0, player.getHitBox().size.height + kAboveHead));

    updateDoorsBehind();
    InOutHintUI* door = findDoorInReach();
    if (!door) {
        hint->setVisible(false);
    } else if (!hint->isVisible() || hint->getHint() != door) {
        offer(*hint, *door);
    } else if (!isBehindPlayer(*door) && player.getPositionX() > door->getPositionX() && mayLeave(m_world)) {
        hint->setVisible(false);
        tint(*hint, kShut);
        findStageSession()->changeToWorld(door->getDoor().targetMapId, door->getDoor().targetPosX, nullptr,
                                          false);
        return true;
    }
    if (m_isDoorLimitActive) updateLimit(dt);
    return false;
}

InOutHintUI* DoorPassage::findDoorInReach() const {
    const EntityObject& player = *m_world.getPlayer();
    if (m_world.getIsMapLimitState() || !(player.isInStandByState() || player.isInMoveState()))
        return nullptr;
    InOutHintUI* behind = nullptr;
    for (const auto& [name, door] : m_world.getDoorHints()) {
        if (door->getDoor().isHide || std::fabs(player.getPositionX() - door->getPositionX()) >= kReach)
            continue;
        if (!isBehindPlayer(*door)) return door;
        behind = door;
    }
    return behind;
}

void DoorPassage::offer(InOutTopHint& hint, InOutHintUI& door) {
    hint.setVisible(true);
    hint.stopAllActions();
    hint.setScale(1);
    hint.setMapId(door.getDoor().targetMapId);
    hint.setHeroPosX(door.getDoor().targetPosX);
    hint.setHint(&door);
    // It has gone dark if the player has left by it before.
    if (!m_isDoorLimitActive) tint(hint, kOpen);
}

void DoorPassage::updateLimit(float dt) {
    tintDoors(kShut);
    if (std::ranges::any_of(m_world.getEnemyObjSet(), [](const auto& enemy) {
            return enemy->getIsLimitDoor() && !enemy->isOutOfFight() && !Opponents::isWonOver(*enemy);
        }))
        return;
    if (!std::exchange(m_isClearNotified, true))
        LuaScriptEngine::getInstance()->onDoorEnemyClear(m_world.getWorldTriggerFile());
    m_world.setDoorLimitDelayTime(m_world.getDoorLimitDelayTime() - dt);
    if (m_world.getDoorLimitDelayTime() <= 0) open();
}

void DoorPassage::open() {
    m_isDoorLimitActive = false;
    tintDoors(kOpen);
    InOutTopHint& hint = *m_world.getTopHint();
    hint.stopAllActions();
    hint.setScale(1);
    hint.runAction(actions::sequence({actions::scaleTo(0.25f, 1.25f), actions::scaleTo(0.25f, 1)}));
    if (m_world.getDoorHints().empty()) return;
    m_notices._showGoArmature();
    runAfter(*m_world.getRender(), kOpeningSeconds, [this] { m_isDoorLimitCleared = true; });
    AudioManager::getInstance()->playSoundEffectOnce("mapClear", false);
}

void DoorPassage::tintDoors(const Color3B& color) {
    for (const auto& [name, door] : m_world.getDoorHints()) tint(*door, color);
    tint(*m_world.getTopHint(), color);
}

}  // namespace Orvanta
