/*
 * Keeps armature files loaded under two separate schemes. The first counts users for each path and
 * removes the file with its last user; the second notes files for the current world and drops them
 * together in clearWorldCache(). Skills feed the second: addSkillName() queues ids, and
 * parseArmaturePathBySkill() works the queue off, loading effects through
 * parseArmaturePathByVisualEffect() and listing the other files for its caller.
 */
#include "battle/actors/visuals/ArmatureCache.h"

#include "battle/actors/visuals/SkillFileWalk.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/FindRecord.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"

namespace Orvanta {
namespace {

ArmatureDataManager& armatures() {
    return ArmatureDataManager::instance();
}

}  // namespace

void ArmatureCache::initHitEffectAndDamageValueCache() {
    resetDamageValueCache();
    createDamageValueCache();
}

void ArmatureCache::addArmatureInfo(const std::string& path) {
    // Only the first user loads the file: after two calls, the first removeArmatureInfo() leaves
    // it loaded and the second removes it.
    if (!path.empty() && ++m_armatureInfoRefs[path] == 1) armatures().addFile(path);
}

void ArmatureCache::addArmatureInfoSync(const std::string& path, Ref* target,
                                        const std::function<void()>& loaded) {
    // The path is counted before its file has arrived, so a second request in the meantime starts
    // no second load, and its callback isn't called.
    if (path.empty() || ++m_armatureInfoRefs[path] > 1) return;
    armatures().addFilesAsync(
        {path},
        [loaded](int, int) {
            if (loaded) loaded();
        },
        target);
}

void ArmatureCache::removeArmatureInfo(const std::string& path) {
    if (int* users = findRecord(m_armatureInfoRefs, path); users && --*users == 0) clear(path);
}

// Removes the file however many users are left; a path that isn't counted is ignored.
void ArmatureCache::clear(const std::string& path) {
    if (m_armatureInfoRefs.erase(path)) armatures().removeFile(path);
}

void ArmatureCache::clearAll() {
    for (const auto& [path, users] : std::exchange(m_armatureInfoRefs, {})) armatures().removeFile(path);
}

void ArmatureCache::addWorldCache(const std::string& armatureFile, const std::string& plistFile) {
    const bool isLoaded = !armatureFile.empty() && armatures().isLoaded(armatureFile);
    const GameWorld* world = GameFrame::currentWorld();
    // What the world has preloaded isn't noted here, so clearWorldCache() doesn't take it away.
    // The plist is skipped along with it.
    if (isLoaded && world && world->checkFileIsInPreLoadArmChche(armatureFile)) return;
    // A file noted earlier is added again if it has been unloaded in the meantime.
    if (!armatureFile.empty() && (m_worldArmatureFiles.insert(armatureFile).second || !isLoaded))
        armatures().addFile(armatureFile);
    if (!plistFile.empty() && m_worldPlistFiles.insert(plistFile).second)
        SpriteFrameCache::instance().addSheet(plistFile);
}

void ArmatureCache::addNpcArmatureToWorldCache(const NPCEntInfo* npc) {
    if (!npc) return;
    addWorldCache(npc->ArmaturePath);
    if (!npc->MountSourceFile.empty()) addWorldCache(npc->MountArmaturePath);
}

void ArmatureCache::clearWorldCache() {
    for (const std::string& file : std::exchange(m_worldArmatureFiles, {})) armatures().removeFile(file);
    for (const std::string& file : std::exchange(m_worldPlistFiles, {}))
        SpriteFrameCache::instance().removeSheet(file);
    m_pendingSkillNames.clear();
    m_parsedSkills.clear();
    // Comes last, since textures can only fall out of use once the armatures and sheets that show
    // them are gone.
    TextureCache::instance().removeUnused();
}

void ArmatureCache::addSkillName(const std::vector<std::string>& skillIds) {
    m_pendingSkillNames.insert(skillIds.begin(), skillIds.end());
}

void ArmatureCache::parseArmaturePathBySkill(std::set<std::string>& pictureFiles,
                                             std::set<std::string>& armatureFiles,
                                             std::map<std::string, std::string>& armatureNames) {
    // The walk writes the skills of summoned NPCs into the very set that the loop empties, so the
    // loop goes on until no new ones turn up.
    SkillFileWalk walk{pictureFiles, armatureFiles, armatureNames, m_pendingSkillNames};
    while (!m_pendingSkillNames.empty()) {
        const std::string id = m_pendingSkillNames.extract(m_pendingSkillNames.begin()).value();
        const SkillCompositeInfo* skill = findSkill(id);
        // Ends circles: if a skill summons an NPC that has the same skill, the id is queued again
        // but skipped here. An unknown id isn't marked, so it is looked up afresh when added
        // later.
        if (!skill || !m_parsedSkills.insert(id).second) continue;
        for (const SkillObjInfo& object : skill->skillObjs) walk.parseArmaturePathBySkillObj(object);
    }
}

void ArmatureCache::parseArmaturePathByVisualEffect(const std::string& effectId) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    // An effect id leads to its placement, and the placement's SrcID to the source. If either is
    // unknown, or the source is no armature, nothing is loaded.
    const VisualEffectPosDesc* place = findRecord(config.m_visualEffectPosDescMap, effectId);
    const VisualEffectSrcDesc* source =
        place ? findRecord(config.m_visualEffectSrcDescMap, place->SrcID) : nullptr;
    if (source && source->type == "armature") addWorldCache(source->armaturePath, source->plistPath);
}

}  // namespace Orvanta
