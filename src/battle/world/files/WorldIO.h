#pragma once

#include <list>
#include <string>
#include <unordered_map>
#include <vector>

class TiXmlElement;

namespace Orvanta {

struct AddEntityParam;
struct EnvParam;
struct StageInfo;
struct WorldConfigInfo;

// Reads the files that describe stages and their maps. A file that can't be read leaves the record as it is.
class WorldIO {
public:
    // Fills a fresh record from a stage file; the online configuration's stage of that name wins.
    static void loadStageInfo(const std::string& path, StageInfo& info);
    // The map file: scenery, layers, road, scales and weather. Any thread.
    static void parseWorldConfigInfoFromXMLFile(const std::string& path, WorldConfigInfo& info);
    // The logic file: entities, triggers and signs.
    static void parseWorldLogicInfoFromXMLFile(const std::string& path, WorldConfigInfo& info);
    // `groupFile` is a bare name. The first group of a spawn point stays.
    static void parseWorldSpawnGroupXMLFile(const std::string& groupFile, int index, WorldConfigInfo& info);

    // Without an element every field takes its default.
    static void parseBaseEnvObjInfo(const TiXmlElement* element, EnvParam& param);
    // Without an element nothing changes.
    static void loadEntityInfo(const TiXmlElement* element, AddEntityParam& param);
    // Appends the entities that are children of the element.
    static void parseEntity(const TiXmlElement* element, std::vector<AddEntityParam>& entities);
};

// A scenery object and, if it is a composite whose parts the table lacks, these parts.
void readEnvObjWithParts(const TiXmlElement* element, EnvParam& param,
                         std::unordered_map<std::string, std::list<EnvParam>>& customParts);
// Empty for an empty name.
std::string getTriggerCompletePath(const std::string& name);
std::string getMapCompletePath(const std::string& name);
std::string getSpawnGroupCompletePath(const std::string& name);

}  // namespace Orvanta
