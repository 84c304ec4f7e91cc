#include "battle/actors/EntityCreateHelper.h"

#include "battle/actors/creation/EntitySetup.h"
#include "battle/actors/creation/FakePlayers.h"
#include "battle/actors/entity/EntitySummons.h"
#include "battle/actors/field/TrapObject.h"
#include "battle/actors/hits/EntityHealth.h"
#include "battle/actors/looks/EntityLook.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "config/ConfigDataManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/FindRecord.h"
#include "engine/base/StepTimer.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "modes/pvp/live/PlayerInfo.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PveDuelCharData.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {
namespace {

using Names = std::vector<std::string>;

constexpr int kFlyHeightSpread = 100;
constexpr int kTestDriversHp = 10'000'000;

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

template <class Entity>
Entity* standing(Entity* entity) {
    entity->tryStandByBehavior(EntityIdleType::Fight);
    return entity;
}

void dress(EntityObject& entity, const Names& parts, const Names& skins, int armatureChoice) {
    for (std::size_t i = 0; i < std::min(parts.size(), skins.size()) && !parts[i].empty(); ++i)
        entity.look().changePartSkin(parts[i], skins[i], armatureChoice);
}

// Of an NPC or an aid.
void dressWithMount(EntityObject* entity, const auto* info) {
    if (!entity || !info) return;
    const bool rides = !info->MountSourceFile.empty();
    dress(*entity, info->visual.ApartList, info->visual.SkinList,
          rides ? EntityLook::kRiderRender : EntityLook::kMainRender);
    if (rides) dress(*entity, info->MountApartList, info->MountSkinList, EntityLook::kMainRender);
}

void setUpCharacter(EntityObject& entity, const CharacterEntInfo& info, const std::string& nodeName,
                    int level) {
    EntitySetup::applyRecord(entity, info, nodeName);
    entity.setJobType(info.CharacterType);
    entity.setCurLev(level);
    EntityCreateHelper::initPlayerSkinById(&entity, info.Id);
}

template <class Entity>
Entity* createFullFigure(const CharacterEntInfo& info) {
    ArmatureCache::getInstance()->addWorldCache(info.ArmaturePath);
    return Entity::create(info.visual.SourceFile, "");
}

void setBattleProperties(EntityObject& entity, const BattleProperties& properties) {
    const auto& [attack, defence, hp, skill] = properties;
    entity.setAttackProperty(attack);
    entity.setDefenceProperty(defence);
    entity.setHpProperty(hp);
    entity.setSkillProperty(skill);
    entity.setMaxHp(entity.health().getFullHp());
    entity.setCurHp(hp.getProperty());
}

void wearOwnEquipment(EntityObject& entity, const CharacterData& character) {
    const EntityBaseVisualInfo& visual = config().getCharacterEntInfoById(character.m_infoId)->visual;
    for (std::size_t piece = 0; piece < visual.EquipList.size(); ++piece)
        if (const int* worn = findRecord(character.m_saveEquipInstanceIdMap, visual.getEquipSlot(piece)))
            entity.changeEquip(*worn);
}

void applyTestDriver(EntityObject& entity, const FakeFighter& driver) {
    if (!driver.m_advancePower) {
        entity.setMaxHp(kTestDriversHp);
        return entity.setCurHp(kTestDriversHp);
    }
    const float third = std::trunc(static_cast<float>(driver.m_advancePowerValue) * 0.33333f);
    setBattleProperties(entity, {});
    EntitySetup::applyStats(entity, EntityProperty::Origin,
                            {0.07f * third, 0.28f * third, 0.6f * third, 0.2f * third});
}

EntityObject* equipOpponent(EntityObject* entity, const OfflineOppEntData& opponent) {
    if (!entity) return nullptr;
    entity->setOfflineEntData(&opponent);
    for (const auto& [id, equip] : opponent.equipMap) entity->look().changeEquipByInfoId(equip.m_infoId);
    setBattleProperties(*entity, opponent.calcOffEntDataBattleProperty());
    return standing(entity);
}

void setUpNpc(EntityObject& entity, const NPCEntInfo& info, const std::string& nodeName, int level) {
    EntitySetup::applyRecord(entity, info, nodeName);
    EntitySetup::applyNpcLevel(entity, info, level);
    entity.setIsCanBeTouch(info.isCanbeTouch);
    entity.setIsCanbeThrough(info.isCanbeThrough);
    entity.summons().setFromRecord(info);
    const float flyHeight = info.visual.flyHeight;
    if (flyHeight != 0)
        entity.setFlyHeight(flyHeight +
                            static_cast<float>(Random::between(-kFlyHeightSpread, kFlyHeightSpread)));
    entity.setCurArmtureDiffY(flyHeight);
}

}  // namespace

EntityMapAIParam EntityCreateHelper::playerSuperArmor() {
    EntityMapAIParam rule;
    rule.haveBati = getWholeParam("playerBatiConfig_haveBati", 0) != 0;
    rule.BatiDuration = getFormulaParam("playerBatiConfig_batiDuration", 0);
    rule.BatiPerBeHitTimes = getWholeParam("playerBatiConfig_batiPerBeHitTimes", 0);
    rule.BatiPerHp = getFormulaParam("playerBatiConfig_batiPerHp", 0);
    return rule;
}

EntityObject* EntityCreateHelper::createPlayerById(const std::string& characterId,
                                                   const std::string& nodeName, bool isSmall, int level) {
    const CharacterEntInfo* info = config().getCharacterEntInfoById(characterId);
    if (!info) return nullptr;
    const bool isFull = !isSmall || info->isNpcControl;
    EntityObject* entity = isFull ? createFullFigure<EntityObject>(*info)
                                  : EntityObject::create("Small_" + info->visual.SourceFile, "");
    if (!entity) return nullptr;
    if (isFull) entity->changeShadowToHalo(true);
    setUpCharacter(*entity, *info, nodeName, level);
    entity->setMapAiParam(playerSuperArmor());
    return entity;
}

EntityObject* EntityCreateHelper::createPlayerByRoleData(const CharacterData* character,
                                                         const std::string& nodeName, bool isSmall) {
    const int level = GameRecord::getUserLevel();
    EntityObject* entity =
        character ? createPlayerById(character->m_infoId, nodeName, isSmall, level) : nullptr;
    if (!entity) return nullptr;
    entity->setCharInstanceId(character->m_saveInstanceId);
    wearOwnEquipment(*entity, *character);
    setBattleProperties(*entity, character->calcBasicBattleProperty(level));

    const PveDuelCharData* duelist =
        findRecord(GameRecord::getInstance()->m_pveDuelCharDataMap, character->m_saveInstanceId);
    if (currentMode().keepsWounds && duelist && duelist->leftHp > 0)
        entity->setCurHp(static_cast<float>(duelist->leftHp));
    if (const FakeFighter& driver = *FakeFighter::getInstance(); driver.m_faking)
        applyTestDriver(*entity, driver);
    return standing(entity);
}

EntityObject* EntityCreateHelper::createPlayerByTmpIdx(int index, const std::string& nodeName) {
    return createPlayerByRoleData(findRecord(RecordHelper::getInstance()->m_tmpCharacterEntMap, index),
                                  nodeName, false);
}

EntityObject* EntityCreateHelper::createSetInfoIdPlayer(const std::string& characterId,
                                                        const std::string& nodeName, int level) {
    EntityObject* entity = createPlayerById(characterId, nodeName, false, level);
    if (!entity) return nullptr;
    const CharacterEntInfo& info = *config().getCharacterEntInfoById(characterId);
    EntitySetup::applyStats(*entity, EntityProperty::Origin, EntitySetup::statsOf(info, level));
    for (const std::string& equipId : info.visual.EquipList) {
        const EquipBaseDataInfo* equip = config().getEquipDataInfoById(equipId);
        if (!equip) continue;
        entity->look().changeEquipByInfoId(equipId);
        EntitySetup::applyStats(*entity, EntityProperty::Add,
                                EntityGrowth::statsOf(equip->Atk, equip->Def, equip->Hp, equip->Skill));
    }
    return standing(entity);
}

EntityObject* EntityCreateHelper::createNpcById(const std::string& npcId, const std::string& nodeName,
                                                int level, bool isPubBoss) {
    const NPCEntInfo* info = config().getNPCEntInfoById(npcId);
    if (!info) return nullptr;
    StepTimer timer("createnpcbyid");
    timer.start("create ar");
    ArmatureCache::getInstance()->addNpcArmatureToWorldCache(info);
    TrapObject* trap =
        info->hasTrap ? TrapObject::create(info->visual.SourceFile, info->MountSourceFile) : nullptr;
    EntityObject* entity =
        info->hasTrap ? trap : EntityObject::create(info->visual.SourceFile, info->MountSourceFile);
    timer.stop();
    if (!entity) return nullptr;

    setUpNpc(*entity, *info, nodeName, level);
    if (trap)
        trap->setTrapInfo(info->trap);
    else if (isPubBoss && currentMode().hasSharedBoss)
        PubBossMgr::getInstance()->applyBossAttr(findStageSession()->getCurPubBossType(), entity, info);
    standing(entity)->setBoneGlobalZOrder();
    timer.start("initskin");
    initNpcSkinById(entity, npcId);
    timer.stop();
    return entity;
}

EntityObject* EntityCreateHelper::createArenaEntity(const OfflineOppEntData* opponent) {
    const CharacterEntInfo* info =
        opponent ? config().getCharacterEntInfoById(opponent->charData.m_infoId) : nullptr;
    EntityObject* entity = info ? createFullFigure<EntityObject>(*info) : nullptr;
    if (!entity) return nullptr;
    setUpCharacter(*entity, *info, "ArenaPvpPlayer", opponent->charData.m_saveLevel);
    return equipOpponent(entity, *opponent);
}

EntityObject* EntityCreateHelper::createOfflineOppEntity(const OfflineOppEntData* opponent) {
    if (!opponent) return nullptr;
    const CharacterData& character = opponent->charData;
    return equipOpponent(createPlayerById(character.m_infoId, "oppPlayer", false, character.m_saveLevel),
                         *opponent);
}

MultiPlayObject* EntityCreateHelper::createNetworkPlayerById(const std::string& characterId,
                                                             const std::string& nodeName, int level) {
    const CharacterEntInfo* info = config().getCharacterEntInfoById(characterId);
    MultiPlayObject* entity = info ? createFullFigure<MultiPlayObject>(*info) : nullptr;
    if (!entity) return nullptr;
    entity->changeShadowToHalo(true);
    setUpCharacter(*entity, *info, nodeName, level);
    EntitySetup::applyStats(*entity, EntityProperty::Origin, EntitySetup::statsOf(*info, level));
    return entity;
}

MultiPlayObject* EntityCreateHelper::createPlayerByNetworkInfo(const Protocols::PlayerInfo* info,
                                                               const std::string& nodeName) {
    MultiPlayObject* entity =
        info ? createNetworkPlayerById(info->characterId, nodeName, info->level) : nullptr;
    if (!entity) return nullptr;
    EntityGrowth::Stats sum;
    for (const Protocols::EquipInfo& equip : info->equips) {
        entity->changeEquipByInfoId(equip.equipId);
        sum += EntityGrowth::statsOf(equip.atk, equip.def, equip.hp, equip.skill);
    }
    EntityGrowth::refreshEquipBaseData(*entity, sum);
    // That only notes where it comes from.
    EntitySetup::applyStats(*entity, EntityProperty::Add, sum);
    return standing(entity);
}

EntityObject* EntityCreateHelper::createOfflineOutFightPlayer(const OnlineFakePlayerMiniInfo& info) {
    EntityObject* entity = createPlayerById(info.charId, info.name, false, info.level);
    if (!entity) return nullptr;
    for (const std::string& equipId : info.equips) entity->look().changeEquipByInfoId(equipId);
    return standing(entity);
}

EntityObject* EntityCreateHelper::createOfflineOutFightPlayer(UIWorldSceneType scene) {
    return createOfflineOutFightPlayer(drawFakePlayer(scene));
}

OnlineFakePlayerMiniInfo EntityCreateHelper::genOfflineOutFightPlayerData(UIWorldSceneType scene) {
    return drawFakePlayer(scene);
}

void EntityCreateHelper::initPlayerSkinById(EntityObject* entity, const std::string& characterId) {
    if (const CharacterEntInfo* info = config().getCharacterEntInfoById(characterId); entity && info)
        dress(*entity, info->visual.ApartList, info->visual.SkinList, EntityLook::kMainRender);
}

void EntityCreateHelper::initNpcSkinById(EntityObject* entity, const std::string& npcId) {
    dressWithMount(entity, config().getNPCEntInfoById(npcId));
}

void EntityCreateHelper::initAidSkinById(EntityObject* entity, const std::string& aidId) {
    const StepTimer timer("===initAidSkinById=====");
    dressWithMount(entity, config().getAidEntInfoById(aidId));
}

}  // namespace Orvanta
