#include "battle/actors/ai/ThiefAI.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/model/BaseWorld.h"
#include "config/StageInfoConfigManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"

namespace Orvanta {
namespace {

float currentWeakFactor() {
    const StageInfo* stage = StageInfoConfigManager::getInstance()->getStageInfoByStageName(
        StageRecordManager::getInstance()->getCurStageName());
    const CharacterData* character = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    return stage && character
               ? ThiefAI::weakFactorOf(character->getVisualBattlePoint(), stage->simpleInfo.suggestFightScore)
               : 0;
}

}  // namespace

float ThiefAI::weakFactorOf(int power, int suggestedPower) {
    if (power <= 0 || power >= suggestedPower) return 0;
    const float lack = static_cast<float>(power - suggestedPower) / static_cast<float>(power) * 100;
    return (71 * lack + 0.02f * lack * lack * lack - 0.5f * lack * lack) / 10000;
}

ThiefAI::ThiefAI(EntityObject* entity, const AIDataInfo& aiData)
    : ProfileAI(entity, "ThiefAI", aiData), m_weakFactor(currentWeakFactor()) {
    drawRespondTime();
}

void ThiefAI::drawRespondTime() {
    m_respondTime =
        drawBetween(m_aiData.thief.minRespondTime, m_aiData.thief.maxRespondTime) * (1 + m_weakFactor);
}

void ThiefAI::onExcute(float dt) {
    if (runSubAI(dt)) return;
    m_timer += dt;
    if (std::abs(getDisWithPlayer(getEntityObject())) < m_aiData.thief.posDx) {
        if (m_timer <= m_respondTime) return;
        runAway();
        drawRespondTime();
    } else if (m_timer > m_aiData.thief.maxWaitTime) {
        runAway();
    } else {
        m_timer += getLoopInterval();
        runLoopAction();
    }
}

void ThiefAI::runAway() {
    m_timer = 0;
    const float distance = m_aiData.thief.runDis * (1 - m_weakFactor);
    AIHelper::moveBy(this, distance, EntityMoveType::Run, chooseEscape(distance), Bumps::ignore);
}

LogicDir ThiefAI::chooseEscape(float distance) const {
    if (const auto dir = static_cast<LogicDir>(m_aiData.thief.runDir); dir != LogicDir::None) return dir;
    EntityObject* entity = getEntityObject();
    const bool isPlayerToTheRight = getDisWithPlayer(entity) <= 0;
    const BaseWorld* world = entity->getCurWorld();
    if (world && world->getIsRing()) return isPlayerToTheRight ? LogicDir::Left : LogicDir::Right;
    const float x = entity->getPositionX();
    const bool isCornered = world && x + distance > static_cast<float>(world->getWorldMaxLogicPos());
    return isCornered || (x - distance >= 0 && isPlayerToTheRight) ? LogicDir::Left : LogicDir::Right;
}

}  // namespace Orvanta
