#include "battle/world/files/WorldIO.h"

namespace Orvanta {

void WorldIO::loadStageInfo(const std::string&, StageInfo&) {
    NOT_BUILT("WorldIO::loadStageInfo");
}

void WorldIO::parseEntity(const TiXmlElement*, std::vector<AddEntityParam>&) {
    NOT_BUILT("WorldIO::parseEntity");
}

}  // namespace Orvanta
