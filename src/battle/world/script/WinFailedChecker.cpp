#include "battle/world/script/WinFailedChecker.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/StageOutcome.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

bool standsInArea(const EntityObject* entity, const GameFrame& frame, const WinFailedParam& area) {
    if (!entity || frame.getCurMapId() != area.mapId) return false;
    const Vec2 position = entity->getPosition();
    return area.rect.containsPoint(
        {frame.getWorld()->nearestTo(area.rect.getMidX(), position.x), position.y});
}

// Nobody can kill him any more.
bool isWonOver(const EntityObject* enemy) {
    return enemy && Opponents::isWonOver(*enemy);
}

class PlayerDiedChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        if (frame.getPlayer() && frame.getPlayer()->getIsDie()) frame.outcome().onPlayerDie();
    }
};

class PlayerPosChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        if (!standsInArea(frame.getPlayer(), frame, m_param)) return;
        if (frame.getPlayer()->isInAir()) return frame.setIsWinOnStandBy(true);
        frame.outcome().onPlayerArrivedPos();
    }
};

class NPCDiedChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        EntityObject* npc = frame.getNPCByName(m_param.npcName);
        const bool hasFallen = frame.outcome().takeDeath(m_param.npcName);
        const bool isOutOfReach = getWinOrFailed() == WinOrFailed::Win && isWonOver(npc);
        if (isOutOfReach || (npc ? npc->isDeadOrDying() : hasFallen))
            frame.outcome().onNpcDie(npc, getWinOrFailed());
    }
};

class NPCPosChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        if (standsInArea(frame.getNPCByName(m_param.npcName), frame, m_param))
            frame.outcome().onNpcArrivedPos(getWinOrFailed());
    }
};

class KillEnemyChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        const auto isOutOfReach = [this](const EntityObject* enemy) {
            return enemy->getEntId() == m_param.npcTypeId && !enemy->isDeadOrDying() && isWonOver(enemy);
        };
        const auto wonOver =
            frame.getWorld() ? std::ranges::count_if(frame.getWorld()->getEnemyObjSet(), isOutOfReach) : 0;
        if (stageSession().getKillEnemyTypeIdCount(m_param.npcTypeId) + wonOver >= m_param.count)
            frame.outcome().onKillEnoughEnemy();
    }
};

class TimerChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        if (m_limitTime > stageSession().getStageUseTime()) return;
        if (currentMode().isLive && !MultiPlayDelegate::getInstance()->mayEndTime()) return;
        frame.outcome().onTimerArrived(getWinOrFailed());
    }
    void resetCondition() override { m_limitTime = stageSession().getStageUseTime() + m_param.resetTime; }

private:
    float m_limitTime = m_param.time;
};

// All of a list of names are killed.
class KillGroupEnemyChecker : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        std::erase_if(m_living, [&frame](const std::string& name) {
            return stageSession().getKillEnemyNameCount(name) > 0 || isWonOver(frame.getNPCByName(name));
        });
        if (m_living.empty()) frame.outcome().onKillGroupDone();
    }

private:
    std::vector<std::string> m_living = splitToStringVector(m_param.npcName, ",");
};

// All of a group of the present map have fallen.
class KillAllSpawnGroup : public WinFailedChecker {
public:
    using WinFailedChecker::WinFailedChecker;

    void checkCondition(GameFrame& frame) override {
        const GameWorld* world = frame.getWorld();
        const auto* members = world ? findRecord(world->getEnemyEntGroupMap(), m_param.npcName) : nullptr;
        const auto isBeaten = [world](const std::string& name) {
            const EntityObject* member = world->getNPCByName(name);
            return !member || member->isDeadOrDying() || isWonOver(member);
        };
        if (members && std::ranges::all_of(*members, isBeaten) &&
            !world->opponents().areOfGroupAwaited(m_param.npcName))
            frame.outcome().onKillGroupDone();
    }
};

}  // namespace

WinFailedChecker* WinFailedChecker::create(const WinFailedParam& param) {
    switch (param.type) {
        case PlayerDied:
            return autoreleased(new PlayerDiedChecker(param));
        case PlayerPos:
            return autoreleased(new PlayerPosChecker(param));
        case NPCDied:
            return autoreleased(new NPCDiedChecker(param));
        case NPCPos:
            return autoreleased(new NPCPosChecker(param));
        case KillEnemy:
            return autoreleased(new KillEnemyChecker(param));
        case Timer:
            return autoreleased(new TimerChecker(param));
        case KillGroupEnemy:
            return autoreleased(new KillGroupEnemyChecker(param));
        case KillSpawnGroup:
            return autoreleased(new KillAllSpawnGroup(param));
        default:
            return nullptr;
    }
}

}  // namespace Orvanta
