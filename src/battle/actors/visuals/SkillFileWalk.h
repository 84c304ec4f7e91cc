#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

namespace Orvanta {

struct NPCEntInfo;
struct SkillObjInfo;

// Goes through skill objects: loads their effects, and lists the files and skills of what they summon.
struct SkillFileWalk {
    void parseArmaturePathBySkillObj(const SkillObjInfo& object);

    std::set<std::string>& pictureFiles;
    std::set<std::string>& armatureFiles;
    std::map<std::string, std::string>& armatureNames;
    std::set<std::string>& skillIds;
    // Shared objects may name each other.
    std::set<std::string> visitedObjects = {};

private:
    void addSharedObject(const std::string& name);
    void addNpc(const NPCEntInfo& npc);
    void addSkin(const std::string& name);
};

}  // namespace Orvanta
