/*
 * Puts an aid into the battle as a friend of the player and has it cast one skill. Both summon
 * methods look up the aid's table row, let bringIn create and place the entity, dress it, and end
 * in appearAndCast. They differ in where looks and skill come from: the player's saved record, or
 * the table row alone. The entity is dressed before the cast begins, and a null from bringIn ends
 * the summon before either step.
 */
#include "battle/world/scene/AssistSummoner.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/base/atMostOnce.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/base/StepTimer.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"

namespace Orvanta {

namespace {

constexpr float kDistance = 100;
constexpr float kAppearanceZ = 1502;

// Gives it the looks and stats of the character, or else the looks of the NPC of that id.
const CharacterEntInfo* dressAs(EntityObject& assist, const std::string& id) {
    // The character table is asked first. An id it does not know gets an NPC skin and a null
    // result, which tells the caller that there are no character stats or equipment slots to use.
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(id);
    if (!info) {
        EntityCreateHelper::initNpcSkinById(&assist, id);
        return nullptr;
    }
    EntityCreateHelper::initPlayerSkinById(&assist, id);
    assist.setHpPropertyByType(EntityProperty::Origin, info->Hp);
    assist.setAttackPropertyByType(EntityProperty::Origin, info->Attack);
    assist.setDefencePropertyByType(EntityProperty::Origin, info->Defence);
    assist.setSkillPropertyByType(EntityProperty::Origin, info->Skill);
    return info;
}

void dressAsOwnCharacter(EntityObject& assist, const std::string& id, int charInstanceId) {
    // The instance id picks the player's own saved character. Without such a record the assist
    // still appears, in the NPC skin of that id and with no stats or equipment set here.
    const CharacterData* character =
        findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
    if (!character) return EntityCreateHelper::initNpcSkinById(&assist, id);
    const CharacterEntInfo* info = dressAs(assist, id);
    if (!info) return;
    assist.setJobType(info->CharacterType);
    // The index in EquipList doubles as the CharacterEquipType key into the saved equipment, so
    // the order of that list must match the enum. A slot with nothing saved keeps what the skin
    // gave it.
    for (std::size_t slot = 0; slot < info->visual.EquipList.size(); ++slot)
        if (const int* worn =
                findRecord(character->m_saveEquipInstanceIdMap, static_cast<CharacterEquipType>(slot)))
            assist.changeEquip(*worn);
}

LogicDir sideOfMostEnemies(EntityObject& assist, LogicDir otherwise) {
    int left = 0, right = 0;
    getAroundTargetNum(&assist, left, right);
    // With 2 targets on the left and 5 on the right, dirOf receives 3. Equal counts, including
    // none on both sides, keep the direction passed in.
    return left == right ? otherwise : dirOf(right - left);
}

void cast(EntityObject& assist, const std::string& skillId) {
    assist.setVisible(true);
    const DramaManager* dramas = DramaManager::getGlobalDramaManager();
    // A drama other than a guide drama cancels the skill: the assist is marked as dead instead of
    // attacking in the middle of the scene. The check is made here, at the moment of casting,
    // because a drama may have begun during the appearance animation.
    if (dramas->isDramaPlaying() && !dramas->isPlayingGuideDrama()) return assist.setIsDie(true);
    assist.tryAttackBehavior(skillId, nullptr);
}

void appearAndCast(EntityObject& assist, const std::string& skillId) {
    const StepTimer timer("===summonAssistEnt2=====");
    Armature* light = createFightArmature("Aid");
    // Without the light animation or a parent to hold it, the assist casts right away, so a
    // missing effect does not cost the player the skill.
    if (!light || !assist.getParent()) return cast(assist, skillId);
    assist.setVisible(false);
    // The cast can be set off by the "Aid" frame event or by the end of the animation, and
    // atMostOnce lets the first of them win. The end serves as a fallback if the event does not
    // come. The RefPtr keeps the assist alive until the callbacks are released.
    const auto begin = atMostOnce([assist = RefPtr(&assist), skillId] { cast(*assist, skillId); });
    playOnceAndRemove(*light, "Aid", begin);
    addAt(*assist.getParent(), light, assist.getPosition(), kAppearanceZ);
    light->getAnimation()->setFrameHandler([begin](Armature*, const std::string& event) {
        if (event == "Aid") begin();
    });
}

// An aid that a drama has given was not loaded with the map.
void loadFigure(const AidEntInfo& aid) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    // The related character is preferred, then the NPC of the same id. If neither table knows it,
    // the armature path of the aid itself is loaded.
    const BaseEntityInfo* model = tables.getCharacterEntInfoById(aid.RelateId);
    if (!model) model = tables.getNPCEntInfoById(aid.RelateId);
    ArmatureCache::getInstance()->addWorldCache(model ? model->ArmaturePath : aid.ArmaturePath);
}

}  // namespace

EntityObject* AssistSummoner::summonAssistEnt(int aidInstanceId) {
    const AidEntData* owned = findRecord(GameRecord::getInstance()->m_aidEntDataMap, aidInstanceId);
    const AidEntInfo* aid =
        owned ? ConfigDataManager::getInstance()->getAidEntInfoById(owned->m_infoId) : nullptr;
    EntityObject* assist = aid ? bringIn(*aid, 0) : nullptr;
    if (!assist) return nullptr;
    // An instance id of -1 means that no character is tied to this aid. It then wears its own aid
    // skin even if the table row names a related one.
    if (!aid->RelateId.empty() && owned->m_saveRelatedInstanceId != -1)
        dressAsOwnCharacter(*assist, aid->RelateId, owned->m_saveRelatedInstanceId);
    else
        EntityCreateHelper::initAidSkinById(assist, aid->Id);
    // The skill comes from the saved record here, whereas a summon by info id takes it from the
    // table row.
    appearAndCast(*assist, owned->m_saveSkillId);
    return assist;
}

EntityObject* AssistSummoner::summonAssistEntByInfoId(const std::string& aidInfoId) {
    const AidEntInfo* aid = ConfigDataManager::getInstance()->getAidEntInfoById(aidInfoId);
    EntityObject* assist = aid ? bringIn(*aid, kDistance) : nullptr;
    if (!assist) return nullptr;
    if (aid->RelateId.empty())
        EntityCreateHelper::initAidSkinById(assist, aid->Id);
    else
        dressAs(*assist, aid->RelateId);
    appearAndCast(*assist, aid->SkillId);
    return assist;
}

EntityObject* AssistSummoner::bringIn(const AidEntInfo& aid, float leftDistance) {
    const StepTimer timer("===summonAssistEnt0=====");
    const EntityObject* player = m_frame.getPlayer();
    GameWorld* world = m_frame.getWorld();
    loadFigure(aid);
    EntityObject* assist = player && world ? EntityObject::create(aid.visual.SourceFile, "") : nullptr;
    if (!assist) return nullptr;
    LogBehavior("summon AssistEnt:" + aid.Id + m_frame.getBehaviorLogCharInfoMsg());

    const LogicDir side = player->getCurFaceDir() == LogicDir::Left ? LogicDir::Left : LogicDir::Right;
    // For a player at x 500 who faces right, the assist stands at 600. Facing left it stands at
    // 400 with a leftDistance of 100, or at 500 with a leftDistance of 0.
    const float x = player->getPositionX() + (side == LogicDir::Left ? -leftDistance : kDistance);
    assist->setEntId(aid.Id);
    assist->setName("aid_" + aid.visual.Title);
    assist->getEnterWorldParam().appearType = kAppearInCloud;
    assist->tryStandByBehavior(EntityIdleType::Fight);
    assist->setIsAssistEnt(true);
    assist->setIsCanBeAttack(false);
    world->addFriend(assist);
    assist->setPositionHighLevel(x, player->getCurOnGroundHeight());
    // The targets are counted around the assist, so this comes after it has joined the world and
    // been given its position.
    const LogicDir facing = sideOfMostEnemies(*assist, side);
    assist->setScale(world->getRoleScale() * aid.visual.ScaleX, world->getRoleScale() * aid.visual.ScaleY);
    assist->setInitFaceDir(facing);
    // The lambda copies the sound name and x, so the delayed sound does not depend on the table
    // row or on where the assist has gone since.
    runAfter(m_frame, aid.appearSoundDelay, [sound = aid.appearSound, x] {
        if (!sound.empty()) AudioManager::getInstance()->playInGameSoundEffectOnce(sound, x);
    });
    return assist;
}

}  // namespace Orvanta
