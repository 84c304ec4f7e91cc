#pragma once

#include <string>
#include <vector>

class TiXmlElement;

namespace Orvanta {

struct AddEntityParam;
struct StageInfo;

// Reads the files that describe stages and their maps.
class WorldIO {
public:
    // Fills a fresh record from a stage file; the online configuration's stage of that name wins.
    static void loadStageInfo(const std::string& path, StageInfo& info);
    // Appends the entities that are children of the element.
    static void parseEntity(const TiXmlElement* element, std::vector<AddEntityParam>& entities);
};

}  // namespace Orvanta
