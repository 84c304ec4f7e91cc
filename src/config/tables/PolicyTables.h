#pragma once

#include <rapidjson/fwd.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "config/records/EntityRecords.h"
#include "config/records/ItemRecords.h"

namespace Orvanta {

// Someone called into a battle for a moment, to cast one skill.
struct AidEntInfo {
    std::string Id;
    int power = 0;
    // The character or NPC whose looks it takes.
    std::string RelateId;
    std::string appearSound;
    float appearSoundDelay = 0;
    EntityBaseVisualInfo visual;
    std::string ArmaturePath;
    std::string MountArmaturePath;
    std::vector<std::string> MountApartList;
    std::vector<std::string> MountSkinList;
    std::string MountSourceFile;
    std::string SkillId;
    std::string aidSingleDesc;
    bool isCanBeAttack = false;
    int Rarity = 0;
    // Attack, defence, hp, skill.
    std::vector<int> stats;
    int BaseStarLevel = 1;
    int cdTime = 0;
};

// Someone who sits in the formation and adds to its numbers.
struct PolicyEntInfo {
    std::string Id;
    // The character whose title, intro, icon and rarity it takes.
    std::string RelateId;
    std::string Title;
    std::string Intro;
    std::string Desc;
    std::string HeadIcon;
    int Rarity = 0;
    std::vector<int> colors;
    // Attack, defence, hp, skill.
    std::vector<int> stats;
    // The factors of the stats at star levels 1 to 5.
    float MMstart1 = 0;
    float MMstart2 = 0;
    float MMstart3 = 0;
    float MMstart4 = 0;
    float MMstart5 = 0;
    int BaseStarLevel = 1;
};

// The chart on which a formation is laid out.
struct PolicyDataInfo : ItemDataInfoBase {
    int visualBattlePoint = 0;
    std::string layoutFile;
    // The type of the mission that rewards this chart, or -1.
    int unlockMissionType = -1;
};

// Entities that add something once they are all together: in a formation, or as friends in the collection.
struct PolicySetInfo {
    static PolicySetInfo read(const rapidjson::Value& object);

    std::string Id;
    std::string Title;
    std::string Desc;
    std::string BuffDesc;
    std::string iconFile;
    std::vector<std::string> policyEntIds;
    std::set<std::string> policyEntIdSet;
    // In step, for attack, defence, hp and skill: the part of the property, and its value.
    std::vector<int> effectTypes;
    std::vector<float> effectParams;
    std::vector<int> specialIds;
    int power = 0;
};

// Aids, formation entities and their charts. The first record of an id stays.
class PolicyTables {
public:
    void loadAidEntXML();
    void addAidEntInfo(const std::string& id, const AidEntInfo& info);
    AidEntInfo* getAidEntInfoById(const std::string& id);

    void loadPolicyXML();
    void addPolicyInfo(const std::string& name, const PolicyDataInfo& info);
    PolicyDataInfo* getPolicyInfoByName(const std::string& name);
    std::map<std::string, PolicyDataInfo>& getPolicyInfoMap() { return m_policyInfoMap; }

    void loadPolicyEntXML();
    void addPolicyEntInfo(const std::string& id, const PolicyEntInfo& info);
    PolicyEntInfo* getPolicyEntInfoById(const std::string& id);

    std::map<std::string, AidEntInfo> m_aidEntInfoMap;
    std::map<std::string, PolicyEntInfo> m_policyEntInfoMap;
    std::map<std::string, PolicyDataInfo> m_policyInfoMap;
    std::map<std::string, PolicySetInfo> m_policySetInfoMap;
};

}  // namespace Orvanta
