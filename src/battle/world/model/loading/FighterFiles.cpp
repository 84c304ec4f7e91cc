#include "battle/world/model/loading/FighterFiles.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/model/loading/PreloadedFiles.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr int kAidSlots = 3;

ConfigDataManager& tables() {
    return *ConfigDataManager::getInstance();
}

GameRecord& record() {
    return *GameRecord::getInstance();
}

const CharacterEntInfo* infoOf(const CharacterData& character) {
    return tables().getCharacterEntInfoById(character.m_infoId);
}

const CharacterEntInfo* infoOfRole(int roleId) {
    const CharacterData* character = findRecord(record().m_characterDataMap, roleId);
    return character ? infoOf(*character) : nullptr;
}

const CharacterEntInfo* findPlayerInfo() {
    if (const std::optional substitute = getSubstituteRoleId()) return infoOfRole(*substitute);
    if (const CharacterEntInfo* preset = getStageSetPlayerInfo("")) return preset;
    return infoOfRole(record().getCurRoleId(findStageSession()->getStageType(), 0));
}

const AidEntInfo* findAidInfo(int slot) {
    const StageInfo* stage = findStageInfo();
    if (slot == 0 && stage && getStageSetPlayerInfo("") && !stage->simpleInfo.useNpcAidId.empty())
        return tables().getAidEntInfoById(stage->simpleInfo.useNpcAidId);
    const AidEntData* aid = findRecord(record().m_aidEntDataMap, record().getCurAidId(slot));
    return aid ? tables().getAidEntInfoById(aid->m_infoId) : nullptr;
}

void addSkills(const std::vector<std::string>& skillIds) {
    ArmatureCache::getInstance()->addSkillName(skillIds);
}

}  // namespace

void FighterFiles::addBattle(const WorldConfigInfo& info) {
    if (findStageSession()) {
        const CharacterEntInfo* player = findPlayerInfo();
        addCharacter(player);
        addTeam();
        addAids(player);
    }
    for (const AddEntityParam& entity : info.entity) addNpc(entity.id);
    for (const auto& [spawnPoint, group] : info.spawnGroup)
        for (const AddEntityParam& entity : group) addNpc(entity.id);
    for (const std::string& id : info.entities) addNpc(id);
    for (const std::string& file : info.configFiles) m_files.addArmature(file);

    ArmatureCache::getInstance()->parseArmaturePathBySkill(m_files.pictures, m_files.armatures,
                                                           m_files.armatureNameByFile);
    m_files.addArmature("UI/FightUI/Animation/Aid.csb");
    m_files.addArmature("UI/FightUI/Animation/Pills.csb");
}

void FighterFiles::addLook(const BaseEntityInfo& entity, const std::vector<std::string>& equipIds) {
    m_files.addArmature(entity.ArmaturePath, entity.visual.SourceFile);
    addSkins(entity.visual.SkinList);
    addEquipSkins(equipIds);
}

void FighterFiles::addCharacter(const CharacterEntInfo* character) {
    if (!character) return;
    addSkills(character->SkillList);
    addSkills({character->burst.SkillId});
    m_files.addArmature(character->ArmaturePath, character->visual.SourceFile);
}

void FighterFiles::addTeam() {
    if (const TowerParam* run = currentMode().hasFloors ? record().getCurTowerParam() : nullptr)
        for (const TowerRoleParam& role : run->rolePram) addCharacter(infoOfRole(role.roleIdx));
    if (currentMode().isLive)
        for (const Protocols::PlayerInfo& player : MultiPlayDelegate::getInstance()->getRoster().getPlayers())
            addCharacter(tables().getCharacterEntInfoById(player.characterId));
    if (!currentMode().isOnlyWatched) return;
    for (const auto& [place, character] : record().m_pvpCharMap) addCharacter(infoOf(character));
    for (const auto& [place, opponent] : findStageSession()->getPvpOppEntDataMap())
        addCharacter(infoOf(opponent.charData));
}

void FighterFiles::addAids(const CharacterEntInfo* player) {
    for (int slot = 0; slot < kAidSlots; ++slot)
        if (const AidEntInfo* aid = findAidInfo(slot)) addAid(*aid, player);
}

void FighterFiles::addAid(const AidEntInfo& aid, const CharacterEntInfo* player) {
    if (aid.RelateId.empty()) {
        const AidEntInfo* own = player ? tables().getAidEntInfoById(player->Id) : nullptr;
        if (!own) return;
        addSkills({own->SkillId});
        m_files.addArmature(own->ArmaturePath, own->visual.SourceFile);
        m_files.addArmature(own->MountArmaturePath, own->MountSourceFile);
        addSkins(own->visual.SkinList);
        addSkins(own->MountSkinList);
        addEquipSkins(own->visual.EquipList);
    } else if (tables().getNPCEntInfoById(aid.RelateId)) {
        addNpc(aid.RelateId);
    } else if (const CharacterEntInfo* character = tables().getCharacterEntInfoById(aid.RelateId)) {
        addCharacter(character);
        addLook(*character, character->visual.EquipList);
    }
}

void FighterFiles::addNpc(const std::string& npcId) {
    const NPCEntInfo* npc = tables().getNPCEntInfoById(npcId);
    if (!npc) return;
    addSkills(npc->SkillList);
    addLook(*npc, npc->visual.EquipList);
    m_files.addArmature(npc->MountArmaturePath, npc->MountSourceFile);
    addSkins(npc->MountSkinList);
}

void FighterFiles::addSkins(const std::vector<std::string>& skinIds) {
    for (const std::string& id : skinIds)
        if (const SkinInfo* skin = findRecord(tables().m_skinInfoMap, id))
            for (const std::string& picture : skin->Src)
                if (!picture.empty()) m_files.addPicture(picture + ".png");
}

void FighterFiles::addEquipSkins(const std::vector<std::string>& equipIds) {
    for (const std::string& id : equipIds)
        if (const EquipBaseDataInfo* equip = tables().getEquipDataInfoById(id)) addSkins({equip->SkinId});
}

}  // namespace Orvanta
