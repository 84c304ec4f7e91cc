#include "battle/world/model/fight/MapLimit.h"

#include "app/platform/analytics/StageTracking.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/render/BattleNotices.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/text/TextHelpers.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kExitDelay = 1;

}  // namespace

void MapLimit::enterMapLimitState(float minPos, float maxPos, float enterDelay, float noticeTime) {
    const auto close = [=, this] {
        expectEnemies();
        m_world.setIsMapLimitState(true);
        m_world.setLimitSpan(minPos, maxPos);
        m_world.setLimitEnterDealy(enterDelay);
        // The script's next enemies come a little after it hears that the limit is clear.
        m_world.setLimitExitDelay(std::max(m_world.getLimitExitDelay(), kExitDelay));
        if (findStageSession()) trackingStartBlock(getBlockName());
    };
    showBlockNotice(close, noticeTime);
}

void MapLimit::exitMapLimitState() {
    m_isClearNotified = true;
    m_world.setIsMapLimitState(false);
    if (findStageSession()) trackingFinishBlock(getBlockName());
}

void MapLimit::showBlockNotice(const std::function<void()>& done, float noticeTime) {
    AudioManager::getInstance()->playSoundEffectOnce("boss", false);
    if (EntityObject* player = m_world.getPlayer()) {
        player->updateInAniArmaturePos(true);
        if (noticeTime != 0) player->tryStandByBehavior(EntityIdleType::Fight);
        if (!player->isVisible()) player->setIsCanBeAttack(true);
        player->setVisible(true);
    }
    if (noticeTime != 0) m_world.pauseGame(false);
    runAfter(*m_world.getRender(), noticeTime, [this, done] {
        m_world.resumeGame();
        if (done) done();
    });
}

void MapLimit::_updateMapLimit(float dt) {
    if (!m_world.getIsMapLimitState()) return;
    m_world.setLimitEnterDealy(m_world.getLimitEnterDealy() - dt);
    if (m_world.getLimitEnterDealy() > 0) return;

    EntityObject& player = *m_world.getPlayer();
    const bool isFightingAlone = player.getAI() && !player.getIsAISleep();
    if (!findNearestEnemy() && isFightingAlone && player.isInMoveState())
        player.tryStandByBehavior(EntityIdleType::Fight);
    if (m_inLimitEntMinDis != kNoEnemy) return;

    if (player.getAI()) player.setIsAISleep(false);
    if (!std::exchange(m_isClearNotified, true))
        LuaScriptEngine::getInstance()->onLimitEnemyClear(m_world.getWorldTriggerFile());
    if (m_world.getIsMapLimitState()) countDownToExit(dt);
}

bool MapLimit::findNearestEnemy() {
    bool isAnyAlive = false;
    m_inLimitEntMinDis = kNoEnemy;
    for (const auto& enemy : m_world.getEnemyObjSet()) {
        if (!enemy->getIsLimitPos() || enemy->isDeadOrDying() || Opponents::isWonOver(*enemy)) continue;
        isAnyAlive = true;
        const float x = m_world.nearestTo(m_world.getMiddleOfLimit(), enemy->getPositionX());
        if (x < m_world.getMinLimitPosa() || x > m_world.getMaxLimitPosa()) continue;
        const float distance = x - m_world.getPlayer()->getPositionX();
        if (std::fabs(distance) < std::fabs(m_inLimitEntMinDis)) m_inLimitEntMinDis = distance;
    }
    return isAnyAlive;
}

void MapLimit::countDownToExit(float dt) {
    // One long frame mustn't open the limit before the script's next enemies are there.
    constexpr float kLongestStep = 0.5f;
    const float left = m_world.getLimitExitDelay();
    m_world.setLimitExitDelay(left - (left > kLongestStep ? std::min(dt, kLongestStep) : dt));
    if (m_world.getLimitExitDelay() > 0) return;

    exitMapLimitState();
    m_notices._showGoArmature();
}

std::string MapLimit::getBlockName() const {
    return createStringFromFormat("%s_%dx%d", findStageSession()->getStageName().c_str(),
                                  static_cast<int>(m_world.placeOf(m_world.getMinLimitPosa())),
                                  static_cast<int>(m_world.placeOf(m_world.getMaxLimitPosa())));
}

}  // namespace Orvanta
