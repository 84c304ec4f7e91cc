#pragma once

#include <map>
#include <string>

#include "config/records/EntityRecords.h"

class TiXmlElement;

namespace Orvanta {

// The characters, and all the rest that can enter a battle. The first record of an id stays.
class EntityTables {
public:
    void loadCharacterEntXML();
    void addCharacterEntInfo(const std::string& id, const CharacterEntInfo& info);
    CharacterEntInfo* getCharacterEntInfoById(const std::string& id);

    void loadNpcEntXML();
    void addNPCEntInfo(const std::string& id, const NPCEntInfo& info);
    NPCEntInfo* getNPCEntInfoById(const std::string& id);

    std::map<std::string, CharacterEntInfo> m_characterEntInfoMap;
    std::map<std::string, NPCEntInfo> m_npcEntInfoMap;
};

// Does nothing for a null element.
void loadTrapInfo(const TiXmlElement* element, TrapInfo* trap);

}  // namespace Orvanta
