#include "battle/world/model/fight/SpawnPoints.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "engine/director/Director.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// To the right of the spawn point, to its left, on both sides in turn, or right on it.
int sideOf(int spawnDir, int number) {
    if (spawnDir == 0) return number % 2 ? 1 : -1;
    return std::abs(spawnDir) == 1 ? spawnDir : 0;
}

}  // namespace

void SpawnPoints::_checkSpawnGroup() {
    const float playerX = m_world.getPlayer()->getPositionX();
    const float step =
        playerX - m_world.nearestTo(playerX, std::exchange(m_playerX, playerX).value_or(playerX));
    for (auto group = m_groups.begin(); group != m_groups.end();) {
        const bool isDue = isReached(static_cast<float>(group->first), step);
        const SpawnGroupMapping* mapping = isDue ? findMapping(group->first) : nullptr;
        if (!mapping) {
            ++group;
            continue;
        }
        closeScreen(group->first);
        if (const auto& kinds = group->second; !kinds.empty())
            spawn(kinds[Random::between(0, static_cast<int>(kinds.size()) - 1)], *mapping);
        group = m_groups.erase(group);
    }
}

bool SpawnPoints::isReached(float spawnPoint, float step) const {
    const float x = m_world.nearestTo(spawnPoint, *m_playerX);
    return m_world.getIsRing() ? (x - step < spawnPoint) != (x < spawnPoint) : x >= spawnPoint;
}

const SpawnGroupMapping* SpawnPoints::findMapping(int spawnPoint) const {
    if (const StageInfo* stage = findStageInfo())
        for (const SpawnGroupMapping& mapping : stage->spawnGroupMapping)
            if (mapping.id == m_world.getMapId() && mapping.spawnPoint == spawnPoint) return &mapping;
    return nullptr;
}

void SpawnPoints::closeScreen(int spawnPoint) {
    const float width = Director::instance().getWinSize().width;
    const float left = m_world.getRender()->convertToNodeSpace({0, 0}).x;
    const float right = m_world.getRender()->convertToNodeSpace({width, 0}).x;
    if (m_world.getIsRing()) return m_world.enterMapLimitState(left, right, 0, 0);

    const auto end = static_cast<float>(m_world.getWorldMaxLogicPos());
    const auto point = static_cast<float>(spawnPoint);
    const float atStart = std::max(width / 2 - point, 0.0f), atEnd = std::min(end - width / 2 - point, 0.0f);
    m_world.enterMapLimitState(left, std::min(right, end) + atStart + atEnd, 0, 0);
}

void SpawnPoints::spawn(AddEntityParam param, const SpawnGroupMapping& mapping) {
    param.groupId = "spawn_" + std::to_string(mapping.spawnPoint);
    param.isLimitPos = true;
    param.isCanBeAttack = true;
    if (param.enterParam.appearType == kAppearPlain) param.enterParam.appearType = kAppearInCloud;
    param.level = mapping.spawnLev;
    const auto point = static_cast<float>(mapping.spawnPoint);
    const bool isAhead = point > m_world.nearestTo(point, *m_playerX);
    param.faceDir = static_cast<int>(isAhead ? LogicDir::Left : LogicDir::Right);
    for (int number = 1; number <= mapping.spawnNum; ++number) {
        const int x = mapping.spawnPoint + sideOf(mapping.spawnDir, number) * mapping.spawnDx * number;
        param.name = param.groupId + "_" + std::to_string(number);
        const bool isEndless = m_world.getIsRing();
        param.posX =
            static_cast<float>(isEndless ? x : std::max(0, std::min(x, m_world.getWorldMaxLogicPos())));
        m_world.addEntityByEntityParam(param);
    }
}

}  // namespace Orvanta
