/*
 * Follows a skill object to its effects, its child objects and the NPCs that it summons. Effects
 * are loaded at once through ArmatureCache, while armatures and pictures are only listed in the
 * sets of the caller. The skills of summoned NPCs aren't followed here: their ids go into
 * skillIds, for the caller to look up and walk in turn.
 */
#include "battle/actors/visuals/SkillFileWalk.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/FindRecord.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

void addIfPresent(std::set<std::string>& files, const std::string& file) {
    // Files that don't exist are left out here, so the caller's lists name only files that were
    // found.
    if (!file.empty() && FileUtils::instance().fileExists(file)) files.insert(file);
}

}  // namespace

void SkillFileWalk::parseArmaturePathBySkillObj(const SkillObjInfo& object) {
    for (const std::string* effect :
         {&object.flyEffect, &object.hitEntityEffect, &object.hitGroundEffect, &object.playEffect})
        ArmatureCache::getInstance()->parseArmaturePathByVisualEffect(*effect);
    // Only this type draws on skillLists; children are followed for every type.
    if (object.type == "randomInList")
        for (const std::string& name : object.skillLists) addSharedObject(name);
    for (const ChildObjDesc& child : object.children) addSharedObject(child.objName);

    for (const Respond& respond : object.responds) {
        // Only a respond of type "summon" leads to a group of entities; others, and unknown
        // groups, are passed over.
        const EntityParams* group =
            respond.type == "summon" ? findRecord(config().m_entityParamsMap, respond.summon) : nullptr;
        if (!group) continue;
        for (const AddEntityParam& member : group->entities) {
            const NPCEntInfo* npc = config().getNPCEntInfoById(member.id);
            if (!npc) return;
            addNpc(*npc);
        }
    }
}

void SkillFileWalk::addSharedObject(const std::string& name) {
    const SkillObjInfo* object = findRecord(SkillInfoReader::getInstance()->m_childSkillObjInfoMap, name);
    // The name is marked before its object is walked. If A names B and B names A, the second visit
    // to A stops here instead of going on forever.
    if (object && visitedObjects.insert(name).second) parseArmaturePathBySkillObj(*object);
}

void SkillFileWalk::addNpc(const NPCEntInfo& npc) {
    skillIds.insert(npc.SkillList.begin(), npc.SkillList.end());
    addIfPresent(armatureFiles, npc.ArmaturePath);
    addIfPresent(armatureFiles, npc.MountArmaturePath);
    // Noted even if the file wasn't found above. Of two NPCs with the same armature path, the
    // later one's SourceFile stays.
    if (!npc.ArmaturePath.empty()) armatureNames[npc.ArmaturePath] = npc.visual.SourceFile;
    for (const std::vector<std::string>* skins : {&npc.visual.SkinList, &npc.MountSkinList})
        for (const std::string& skin : *skins) addSkin(skin);
    // Equipment adds pictures through its skin; an unknown equipment id is skipped.
    for (const std::string& equipId : npc.visual.EquipList)
        if (const EquipBaseDataInfo* equip = config().getEquipDataInfoById(equipId)) addSkin(equip->SkinId);
}

void SkillFileWalk::addSkin(const std::string& name) {
    if (const SkinInfo* skin = findRecord(config().m_skinInfoMap, name))
        for (const std::string& picture : skin->Src) addIfPresent(pictureFiles, picture + ".png");
}

}  // namespace Orvanta
