#include "modes/pvp/MultiPlayWorld.h"

namespace Orvanta {

MultiPlayWorld* MultiPlayWorld::createByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                                  const LoadCallback& loadCallback, const std::string& mapId) {
    auto* world = autoreleased(new MultiPlayWorld);
    return world->initByFileAsync(mapFile, logicFile, loadCallback, mapId) ? world : nullptr;
}

void MultiPlayWorld::createNetworkPlayers(GameFrame*) {
    NOT_BUILT("MultiPlayWorld::createNetworkPlayers");
}

}  // namespace Orvanta
