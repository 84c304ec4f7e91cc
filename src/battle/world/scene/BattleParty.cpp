#include "battle/world/scene/BattleParty.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/ai/AISleep.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "modes/pvp/live/MultiPlayWorld.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kStartX = 300;
constexpr float kTeammateDistance = 300;

GameRecord& record() {
    return *GameRecord::getInstance();
}

const CharacterData* findCharacter(int instanceId) {
    return findRecord(record().m_characterDataMap, instanceId);
}

AddEntityParam fighterParam(const CharacterData* character, const std::string& name, float x) {
    AddEntityParam param;
    param.id = character ? character->m_infoId : "";
    param.name = name;
    param.posX = x;
    param.zOrder = 10;
    return param;
}

int firstLivingTowerSlot() {
    const TowerParam* run = record().getCurTowerParam();
    for (int slot = 0; run && slot < std::ssize(run->rolePram); ++slot)
        if (run->rolePram[slot].roleIdx >= 0 && run->rolePram[slot].curHpPercent > 0) return slot;
    return 0;
}

int choosePlayerRoleId() {
    if (const std::optional substitute = getSubstituteRoleId()) return *substitute;
    return record().getCurRoleId(currentStageType(), currentMode().hasFloors ? firstLivingTowerSlot() : 0);
}

void putOnLand(EntityObject& entity, const GameWorld& world, float x) {
    entity.setCurOnGroundHeight(world.getLandHeight(x));
    entity.setPositionLowLevel(x, world.getLandHeight(x));
}

}  // namespace

float BattleParty::getPowerFixPercent(int power, int suggestedPower) {
    if (suggestedPower < 1) return 0;
    const float lead = power > 0 ? (static_cast<float>(power) - suggestedPower) / power * 100 : -100;
    const float gap = std::min(std::abs(lead), 50.0f);
    const double fix = 110 * gap + 0.04 * std::pow(double{gap}, 3) - 0.4 * std::pow(double{gap}, 2);
    return static_cast<float>((lead > 0 ? fix : -fix) / 10000);
}

void BattleParty::setPlayer() {
    const CharacterData* character = findCharacter(choosePlayerRoleId());
    const AddEntityParam param = fighterParam(character, StringDefine::WORLD_PLAYER_NAME, kStartX);
    const SimpleInfo& stage = currentStageInfo().simpleInfo;
    EntityObject* player = getStageSetPlayerInfo("") ? addPlayerBySetInfoIdAndParam(stage.useNpcCharId, param,
                                                                                    stage.useNpcCharLevel)
                                                     : addPlayerByDataAndParam(character, param);
    if (!player) return log("The battle has no character for the player");

    takeControlOf(*player);
    player->setHostName(record().getPlayerName());
    m_frame.getDamageTally().dealtByHostName.emplace(record().getPlayerName(), 0);
    fixPowerPercentVal();
}

void BattleParty::changePlayer(EntityObject* entity) {
    if (!entity) {
        const CharacterData* character = record().getCurRoleData(currentStageType(), 0);
        entity = addPlayerByDataAndParam(character,
                                         fighterParam(character, StringDefine::WORLD_PLAYER_NAME, kStartX));
    }
    if (!entity || !m_frame.m_player) return;
    entity->setName(m_frame.m_player->getName());
    entity->setHasHpStrip(false);
    entity->setAI(nullptr);
    entity->setIsPlayer(true);
    // Dramas hide the team's other characters.
    entity->setIsTeamPlayer(false);
    takeControlOf(*entity);
    if (GameWorld* world = m_frame.getWorld())
        world->forEachEntity([](EntityObject& other) { other.clearCollisionObjSet(); });
    if (m_frame.getOperateLayer()->getIsInAutoFight()) startAutoFight();
    fixPowerPercentVal();
}

void BattleParty::_createPvpPlayers() {
    MultiPlayWorld* world = m_frame.getWorld()->getMultiPlayWorld();
    world->createNetworkPlayers(&m_frame);
    if (!world->getPlayer()) return;
    takeControlOf(*world->getPlayer());
    m_frame.getOperateLayer()->setOtherSiderHeadIcon();
}

void BattleParty::takeControlOf(EntityObject& entity) {
    m_frame.m_player = &entity;
    if (GameWorld* world = m_frame.getWorld()) world->addPlayer(&entity);
    m_frame.ensureControls().initWithOperEnt(&entity);
    stageSession().m_playerJobType = static_cast<int>(entity.getJobType());
}

void BattleParty::_onTeamRaidStart() {
    if (!m_frame.getPlayer()) return;
    for (const auto& [name, teammate] : stageSession().getRaidTmDataMap()) {
        if (m_frame.getNPCByName(name)) return;
        if (teammate.isOut) continue;
        const int instanceId = teammate.charData.charData.m_saveInstanceId;
        instanceId < 0 ? addForeignTeammate(name, teammate) : addOwnTeammate(name, instanceId);
    }
}

void BattleParty::addForeignTeammate(const std::string& name, const RaidTeammateData& teammate) {
    GameWorld& world = *m_frame.getWorld();
    EntityObject* entity = world.createTeammateEntity(&teammate.charData);
    if (!entity) return;
    entity->setName(name);
    entity->setHostName(teammate.name);
    m_frame.getDamageTally().dealtByHostName.emplace(teammate.name, 0);
    entity->setIsTeamPlayer(true);
    putOnLand(*entity, world, m_frame.getPlayer()->getPositionX() + kTeammateDistance);
    world.addNpc(entity, 0);
}

void BattleParty::addOwnTeammate(const std::string& name, int charInstanceId) {
    const CharacterData* character = findCharacter(charInstanceId);
    AddEntityParam param =
        fighterParam(character, name, m_frame.getPlayer()->getPositionX() + kTeammateDistance);
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(param.id);
    param.AIDataId = info && !info->aiDataId.empty() ? info->aiDataId : "RaidTeamerAI";
    if (EntityObject* entity = addTmPlayerByDataAndParam(character, param))
        m_frame.getWorld()->addNpc(entity, 0);
}

bool BattleParty::_checkOperateObjChange() {
    for (auto& [name, teammate] : stageSession().getRaidTmDataMap()) {
        if (teammate.isOut) continue;
        if (currentMode().isLive) {
            if (OperateLayer* controls = m_frame.getOperateLayer()) controls->updateArenaPvpInfo();
            teammate.isOut = true;
            return true;
        }
        // One that has stayed behind in another map can't help here.
        EntityObject* entity = m_frame.getNPCByName(name);
        if (!entity || !entity->getIsTeamPlayer()) continue;
        teammate.isOut = true;
        if (entity->getCurHp() <= 0) continue;
        substitute(*entity);
        return true;
    }
    return false;
}

void BattleParty::substitute(EntityObject& teammate) {
    // It would walk on to where its AI had sent it.
    holdStill(teammate);
    changePlayer(&teammate);
    m_frame.getWorld()->setCameraToEntByName(teammate.getName());
    playOnceAt(*teammate.getHeadTopNode(), createFightArmature("Substitution"), 0, {}, kBoardZ);
    playOnceAt(*teammate.getFootNode(), createFightArmature("Substitution"), 1, {}, kBoardZ);
}

void BattleParty::startAutoFight() {
    EntityObject& player = *m_frame.getPlayer();
    player.getAI() ? dropAISleepReason(player) : player.excuteNpcAI("AutoFightAI");
}

void BattleParty::fixPowerPercentVal() {
    const int power = record().getVisualBattlePoint(true);
    if (currentMode().isOnlyWatched) return;
    const float percent = getPowerFixPercent(power, currentStageInfo().simpleInfo.suggestFightScore);
    const EntityObject& player = *m_frame.getPlayer();
    for (const EntityProperty* property : {&player.getAttackProperty(), &player.getDefenceProperty(),
                                           &player.getHpProperty(), &player.getSkillProperty()})
        property->addPowerFixPercentValue(percent);
}

EntityObject* BattleParty::addPlayerByDataAndParam(const CharacterData* character,
                                                   const AddEntityParam& param) {
    return character
               ? asPlayer(EntityCreateHelper::createPlayerByRoleData(character, param.name, false), param)
               : nullptr;
}

EntityObject* BattleParty::addPlayerBySetInfoIdAndParam(const std::string& charId,
                                                        const AddEntityParam& param, int level) {
    return asPlayer(EntityCreateHelper::createSetInfoIdPlayer(charId, param.name, level), param);
}

EntityObject* BattleParty::addTmPlayerByDataAndParam(const CharacterData* character,
                                                     const AddEntityParam& param) {
    EntityObject* entity =
        character ? EntityCreateHelper::createPlayerByRoleData(character, param.name, false) : nullptr;
    if (!entity) return nullptr;
    prepare(*entity, param);
    entity->setIsTeamPlayer(true);
    entity->setHasHpStrip(true);
    if (!param.AIDataId.empty()) entity->excuteNpcAI(param.AIDataId);
    return entity;
}

MultiPlayObject* BattleParty::_createNetworkPlayer(const Protocols::PlayerInfo* info,
                                                   const AddEntityParam& param) {
    MultiPlayObject* entity = EntityCreateHelper::createPlayerByNetworkInfo(info, param.name);
    asPlayer(entity, param);
    return entity;
}

EntityObject* BattleParty::asPlayer(EntityObject* entity, const AddEntityParam& param) {
    if (!entity) return nullptr;
    prepare(*entity, param);
    entity->setIsPlayer(true);
    return entity;
}

void BattleParty::prepare(EntityObject& entity, const AddEntityParam& param) {
    entity.setPositionLowLevel(param.posX, param.posY);
    entity.setLocalZOrder(param.zOrder);
    entity.setCurFrame(&m_frame);
    entity.setIsCanBeAttack(param.isCanBeAttack);
    entity.setIsCanBeTouch(param.isCanBeTouch);
    entity.setCurCampType(CampType::Player);
    if (const GameWorld* world = m_frame.getWorld()) {
        putOnLand(entity, *world, param.posX);
        entity.setScale(world->getRoleScale() * entity.getScaleX(),
                        world->getRoleScale() * entity.getScaleY());
    }
    entity.setInitFaceDir(static_cast<LogicDir>(param.faceDir));
}

}  // namespace Orvanta
