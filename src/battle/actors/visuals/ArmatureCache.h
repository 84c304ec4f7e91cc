#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>
#include "battle/actors/visuals/LabelPool.h"
#include "core/base/Singleton.h"

namespace Orvanta {

struct NPCEntInfo;

// What battles use again and again: the labels of flying numbers, and the armature files that are loaded.
class ArmatureCache : public Singleton<ArmatureCache> {
public:
    Label* getDamageValue() { return m_damageValues.get(); }
    Label* getPlayerDamageValue() { return m_playerDamageValues.get(); }
    Label* getRecoverValue() { return m_recoverValues.get(); }
    void putBackDamageValue(Label* label) { m_damageValues.putBack(label); }
    void putBackPlayerDamageValue(Label* label) { m_playerDamageValues.putBack(label); }
    void putBackRecoverValue(Label* label) { m_recoverValues.putBack(label); }
    void createDamageValueCache() { m_damageValues.fill(); }
    void createMonsterDamageValueCache() { m_playerDamageValues.fill(); }
    void createRecoverValueCache() { m_recoverValues.fill(); }
    void resetDamageValueCache() { m_damageValues.reset(); }
    void resetMonsterDamageValueCache() { m_playerDamageValues.reset(); }
    void resetRecoverDamageValueCache() { m_recoverValues.reset(); }
    // Makes the damage figures ahead, behind the loading screen.
    void initHitEffectAndDamageValueCache();

    // Files that stay loaded while somebody counts on them.
    void addArmatureInfo(const std::string& path);
    // Loads in the background; `loaded` is called for a file that was new, and `target` is kept until then.
    void addArmatureInfoSync(const std::string& path, Ref* target, const std::function<void()>& loaded);
    void removeArmatureInfo(const std::string& path);
    bool hasCache(const std::string& path) const { return m_armatureInfoRefs.contains(path); }
    void clear(const std::string& path);
    void clearAll();

    // Files that stay loaded until the world ends.
    void addWorldCache(const std::string& armatureFile, const std::string& plistFile = {});
    void addNpcArmatureToWorldCache(const NPCEntInfo* npc);
    void clearWorldCache();

    void addSkillName(const std::vector<std::string>& skillIds);
    // Loads the effects of the skills added, and lists the files of all that they can summon.
    void parseArmaturePathBySkill(std::set<std::string>& pictureFiles, std::set<std::string>& armatureFiles,
                                  std::map<std::string, std::string>& armatureNames);
    void parseArmaturePathByVisualEffect(const std::string& effectId);

private:
    LabelPool m_damageValues{"UI/FightUI/npc.fnt"};
    LabelPool m_playerDamageValues{"UI/FightUI/hero.fnt"};
    LabelPool m_recoverValues{"UI/FightUI/recover.fnt"};

    std::map<std::string, int> m_armatureInfoRefs;
    std::set<std::string> m_worldArmatureFiles;
    std::set<std::string> m_worldPlistFiles;
    std::set<std::string> m_pendingSkillNames;
    std::set<std::string> m_parsedSkills;
};

}  // namespace Orvanta
