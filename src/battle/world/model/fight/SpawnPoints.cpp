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
    for (auto group = m_groups.begin();
         group != m_groups.end() && static_cast<float>(group->first) <= playerX;) {
        const SpawnGroupMapping* mapping = findMapping(group->first);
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

const SpawnGroupMapping* SpawnPoints::findMapping(int spawnPoint) const {
    if (const StageInfo* stage = findStageInfo())
        for (const SpawnGroupMapping& mapping : stage->spawnGroupMapping)
            if (mapping.id == m_world.getMapId() && mapping.spawnPoint == spawnPoint) return &mapping;
    return nullptr;
}

void SpawnPoints::closeScreen(int spawnPoint) {
    const float width = Director::instance().getWinSize().width;
    const auto end = static_cast<float>(m_world.getWorldMaxLogicPos());
    const auto point = static_cast<float>(spawnPoint);
    const float left = std::max(m_world.getRender()->convertToNodeSpace({0, 0}).x, 0.0f);
    float right = std::min(m_world.getRender()->convertToNodeSpace({width, 0}).x, end);
    right += std::max(width / 2 - point, 0.0f) + std::min(end - width / 2 - point, 0.0f);
    m_world.enterMapLimitState(left, right, 0, 0);
}

void SpawnPoints::spawn(AddEntityParam param, const SpawnGroupMapping& mapping) {
    param.groupId = "spawn_" + std::to_string(mapping.spawnPoint);
    param.isLimitPos = true;
    param.isCanBeAttack = true;
    if (param.enterParam.appearType == kAppearPlain) param.enterParam.appearType = kAppearInCloud;
    param.level = mapping.spawnLev;
    // The player has reached the point, so it never lies ahead.
    param.faceDir = static_cast<int>(LogicDir::Right);
    for (int number = 1; number <= mapping.spawnNum; ++number) {
        const int x = mapping.spawnPoint + sideOf(mapping.spawnDir, number) * mapping.spawnDx * number;
        param.name = param.groupId + "_" + std::to_string(number);
        param.posX = static_cast<float>(std::max(0, std::min(x, m_world.getWorldMaxLogicPos())));
        m_world.addEntityByEntityParam(param);
    }
}

}  // namespace Orvanta
