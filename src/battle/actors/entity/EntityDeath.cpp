#include "battle/actors/entity/EntityDeath.h"

#include "battle/actors/drops/EntityLoot.h"
#include "battle/actors/entity/EntityMind.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/EntityShadow.h"
#include "battle/actors/entity/EntitySummons.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/hits/EntityHpStrips.h"
#include "battle/actors/states/DeadState.h"
#include "battle/world/model/BaseWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/StageOutcome.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/Logging.h"
#include "core/files/ResourceFiles.h"
#include "engine/actions/Actions.h"
#include "features/activities/missions/MissionManager.h"
#include "player/rules/DemoStage.h"
#include "player/rules/FightRules.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// One of the player's totals, with the first of its three achievements.
struct Statistic {
    int GameRecord::*total;
    const char* key;
    int achievement;
};

constexpr Statistic kKills{&GameRecord::statistics_killEnemyNum, "statistics_killEnemyNum", 4500};
constexpr Statistic kDeaths{&GameRecord::statistics_deadTimes, "statistics_deadTimes", 3500};
constexpr Statistic kRevivals{&GameRecord::statistics_rebornTimes, "statistics_rebornTimes", 3400};

void raise(const Statistic& statistic) {
    GameRecord& record = *GameRecord::getInstance();
    int& total = record.*statistic.total;
    total = clampedSum(total, 1);
    if (!isOfflineVer()) record.setTmpCacheStatisticsMap(statistic.key, total);
    MissionManager::getInstance()->finishAchievementRow(statistic.achievement, total);
}

void playVoice(const EntityObject& player, std::string BaseEntityInfo::*sound) {
    const CharacterEntInfo* character = getStageSetPlayerInfo("");
    if (!character) character = ConfigDataManager::getInstance()->getCharacterEntInfoById(player.getEntId());
    if (character) playSoundAt(player, character->*sound);
}

// Also while he is charmed.
bool isOpponentOfPlayer(const EntityObject& entity) {
    const EntityObject* player = GameFrame::currentPlayer();
    const BaseWorld* world = worldOf(entity);
    return player && (getRalationTypeByCampType(entity.getCurCampType(), player->getCurCampType()) !=
                          CampRelation::Same ||
                      (world && std::ranges::count(world->getEnemyObjSet(), &entity) > 0));
}

}  // namespace

void EntityDeath::die() {
    if (m_entity.isDeadOrDying() || !m_entity.getCurState()) return;
    const bool isLying = m_entity.getIsLayOnGround();
    // Before the script and the ends of its effects, which may ask for its death or for a stand-by.
    m_entity.setIsDying(true);
    count();
    m_entity.mind().noteDeath();
    m_entity.clearAllBuffAndDebuff(true);
    if (m_entity.getIsPlayer()) playVoice(m_entity, &BaseEntityInfo::dieSound);

    auto* dead = createState<DeadState>(m_entity);
    dead->setIsLayOnGround(isLying);
    m_entity.changeNewState(dead);
}

void EntityDeath::count() {
    if (GameFrame::s_pCurFrame) GameFrame::s_pCurFrame->outcome().noteDeath(m_entity.getName());
    if (isOpponentOfPlayer(m_entity)) {
        StageGlobalInfoManager* session = findStageSession();
        if (session && !m_entity.getIsPlayer()) {
            session->addKillEnemyTypeCount(m_entity.getEntId(), 1);
            session->addKillEnemyNameCount(m_entity.getName(), 1);
        }
        raise(kKills);
    }
    if (m_entity.getIsPlayer() && !isOpponentOfPlayer(m_entity)) return raise(kDeaths);
    if (const GameFrame* frame = GameFrame::s_pCurFrame; frame && m_entity.getIsBoss())
        LogBehavior("boss dead:" + m_entity.getEntId() + frame->getBehaviorLogCharInfoMsg());
}

void EntityDeath::playDieAct(const Callback& onDone) {
    if (m_isDieActPlayed) return;
    if (!m_entity.getIsPlayer() && !m_entity.getIsBoss())
        AudioManager::getInstance()->playSoundEffectOnce("bingdie", false);
    m_isDieActPlayed = true;
    m_entity.breakCurSkillObj(true);
    m_entity.setCurOperKeyType(OperateKeyType::None);

    EntArmature& render = *m_entity.getMainRender();
    render.setIsCanPlayAct(true);
    render.playThen(m_entity.getActionInfo().death, [this, &render, onDone] {
        render.setIsCanPlayAct(true);
        m_isDieActPlayed = false;
        if (onDone) onDone();
    });
    if (m_isDieActPlayed) render.setIsCanPlayAct(false);
}

void EntityDeath::dropAndDisappear() {
    m_entity.dropItems(true, [this] { disappear(EntityDisappearType::Configured, 1); });
}

void EntityDeath::dropItems(bool isDeath, const Callback& onDone) {
    if (isDeath) {
        m_isDisappeared = true;
        m_entity.loot().dropOnDeath();
    } else {
        m_entity.loot().dropInTurn();
    }
    if (onDone) onDone();
}

void EntityDeath::disappear(EntityDisappearType type, float time) {
    if (m_entity.getIsPlayer() || m_isFading) return;
    m_entity.getMainRender()->setIsCanPlayAct(false);
    m_isDisappeared = true;
    m_entity.setIsDying(false);
    m_entity.setIsDie(true);

    if (const NPCEntInfo* npc = ConfigDataManager::getInstance()->getNPCEntInfoById(m_entity.getEntId())) {
        const EntityActionInfo& acts = npc->visual.actions;
        fade(type == EntityDisappearType::Configured ? EntityDisappearType{acts.disappearType} : type,
             time <= 1 ? time : acts.dieDisappearTime);
    } else {
        fade(EntityDisappearType::Fade, std::min(time, 1.0f));
    }
    m_entity.clearVisualEffectOnBody();
    m_entity.summons().releaseChildren();
}

bool EntityDeath::isOver() const {
    return m_entity.getIsDie() && (m_isDisappearDone || !m_isFading);
}

void EntityDeath::fade(EntityDisappearType type, float seconds) {
    if (type == EntityDisappearType::DeathEffect) {
        showDeathEffect(seconds);
    } else if (type == EntityDisappearType::Fade) {
        m_entity.setCascadeOpacityEnabled(true);
        m_entity.runAction(actions::fadeOut(seconds));
    } else {
        return;
    }
    m_isFading = true;
    m_entity.shadow().fadeOut(seconds);
    m_entity.hpStrips().fadeOut(seconds);
    // No action, which whoever stops the fighter's actions would end, too.
    m_entity.scheduleOnce([this](float) { m_isDisappearDone = true; }, seconds, "disappear");
}

void EntityDeath::showDeathEffect(float seconds) {
    EntArmature& render = *m_entity.getMainRender();
    if (Node* effect = showFlash(m_entity, "eff_diren_death", "death", 350)) {
        effect->setScale(render.getBoundingBox().size.width / effect->getBoundingBox().size.width);
        effect->setPosition(render.getMainBonePosition().x, m_entity.getFlyHeight());
    }
    render.runAction(actions::fadeOut(seconds));
}

void EntityDeath::reborn(const Callback& onDone) {
    if (m_entity.getIsPlayer()) {
        raise(kRevivals);
        playSoundAt(m_entity, "failed_reborn");
    }
    const bool wasDead = m_entity.getIsDie();
    m_entity.setIsDie(false);
    m_entity.setIsDying(false);
    m_entity.setIsCanBeAttack(false);
    m_entity.setIsAISleep(true);
    if (GameFrame* frame = GameFrame::s_pCurFrame) frame->outcome().reopen();
    AudioManager::getInstance()->resumeAllEffect();
    m_entity.setCurHp(m_entity.getHpProperty().getProperty());
    if (m_entity.getIsPlayer()) playVoice(m_entity, &BaseEntityInfo::rebornSound);

    m_isDieActPlayed = false;
    m_entity.getMainRender()->setIsCanPlayAct(true);
    if (!wasDead) {
        m_entity.tryStandByBehavior(EntityIdleType::Fight);
        return completeRevival(onDone);
    }
    m_entity.getMainRender()->playAct("Fuhuo", 0, 0);
    const auto rise = [this, onDone](float) {
        m_entity.attackOnDie(m_entity.getActionInfo().rebornCastSkillId);
        completeRevival(onDone);
    };
    m_entity.scheduleOnce(rise, m_entity.getActionInfo().rebornCastSkillTime, "reborn");
}

void EntityDeath::completeRevival(const Callback& onDone) {
    m_entity.setIsCanBeAttack(true);
    m_entity.setIsAISleep(false);
    if (onDone) onDone();
    if (StageGlobalInfoManager* session = findStageSession()) {
        ++session->m_revivals;
        session->addRebornCount();
    }
}

}  // namespace Orvanta
