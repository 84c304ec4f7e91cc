#pragma once

#include <map>
#include <string>

#include "config/records/SkillRecords.h"
#include "core/base/Singleton.h"

class TiXmlElement;

namespace Orvanta {

// The skills, and the objects that they share. The first record of a name stays.
class SkillInfoReader : public Singleton<SkillInfoReader> {
public:
    SkillInfoReader();
    ~SkillInfoReader() override;

    // Reads the game's skill file into empty tables.
    void parseSkillInfo();
    // Adds a file; false when it can't be read.
    bool parseSkillInfo(const std::string& path);
    // The element that holds the shared objects.
    void parseChildSkillObjLists(const TiXmlElement* element);
    // The first skill; all elements that follow it are skills too.
    void parseSkillInfoList(const TiXmlElement* element);
    static void parseSkillObjInfo(const TiXmlElement* element, SkillObjInfo& info);

    // The online configuration changes a copy and gives it back.
    std::map<std::string, SkillCompositeInfo> getSkillCompositeInfoMap() const {
        return m_skillCompositeInfoMap;
    }
    void setSkillCompositeInfoMap(std::map<std::string, SkillCompositeInfo> skills);

    std::map<std::string, SkillObjInfo> m_childSkillObjInfoMap;
    std::map<std::string, SkillCompositeInfo> m_skillCompositeInfoMap;
};

// Null for an unknown one.
const SkillCompositeInfo* findSkill(const std::string& name);

}  // namespace Orvanta
