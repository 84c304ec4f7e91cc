#include "battle/world/render/Cast.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleParty.h"
#include "battle/world/scene/GameFrame.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/StringDefine.h"

namespace Orvanta {

void Cast::standBySelfEnt() {
    m_world.forEachSelfObj([](EntityObject& entity) {
        if (entity.isInAttackState()) return;
        entity.setCurOperKeyType(OperateKeyType::None);
        entity.tryStandByBehavior(EntityIdleType::Fight);
        entity.setPositionY(entity.getCurOnGroundHeight());
        entity.updateInAniArmaturePos(true);
    });
}

void Cast::setAllLogicVisible(bool visible) {
    const EntitySet stayHidden = std::exchange(m_hiddenBefore, {});
    m_world.forEachEntity([&](EntityObject& entity) {
        if (!visible && !entity.isVisible()) m_hiddenBefore.pushBack(&entity);
        entity.setVisible(visible && !stayHidden.contains(&entity));
    });
}

void Cast::setTeamPlayerEntVisible(bool visible) {
    for (const auto& entity : m_world.getSelfObjSet())
        if (entity->getIsTeamPlayer()) entity->setVisible(visible);
}

void Cast::allEnemyHide(const std::string& exceptName, bool includeBoss) {
    for (const auto& enemy : m_world.getEnemyObjSet()) {
        const bool isExcepted = !exceptName.empty() && enemy->getName() == exceptName;
        if (!isExcepted && (includeBoss || !enemy->getIsBoss())) enemy->setVisible(false);
    }
}

void Cast::setMovieMainPlayerMode(const std::string& infoId) {
    DramaManager::getGlobalDramaManager()->m_isMovieMainPlayerMode = true;
    const CharacterData* character = findOwnedCharacter(infoId);
    EntityObject* player = m_world.getPlayer();
    if (!character || !player || !m_world.getGameFrame()) return;
    removeDouble();

    AddEntityParam param;
    param.id = character->m_infoId;
    param.name = StringDefine::WORLD_FAKE_PLAYER_NAME;
    param.posX = player->getPositionX();
    param.scaleX = player->getScaleX();
    param.scaleY = player->getScaleY();
    EntityObject* stand = m_world.getGameFrame()->party().addPlayerByDataAndParam(character, param);
    if (!stand) return;
    m_world.addEntity(stand);
    player->setVisible(false);
}

void Cast::cancelMovieMainPlayerMode() {
    DramaManager::getGlobalDramaManager()->m_isMovieMainPlayerMode = false;
    removeDouble();
}

void Cast::removeDouble() {
    EntityObject* stand = m_world.getEntityByName(StringDefine::WORLD_FAKE_PLAYER_NAME);
    if (!stand) return;
    m_world.removeEntity(*stand);
    if (m_world.getPlayer()) m_world.getPlayer()->setVisible(true);
}

}  // namespace Orvanta
