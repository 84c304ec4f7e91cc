#pragma once

#include "battle/world/model/GameWorld.h"

namespace Orvanta {

// The world of a live match between two devices.
class MultiPlayWorld : public GameWorld {
public:
    static MultiPlayWorld* createByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                             const LoadCallback& loadCallback, const std::string& mapId);
    static MultiPlayWorld* createByFileAsyncEx(const std::string& mapFile, const std::string& logicFile,
                                               const LoadCallback& loadCallback, const std::string& mapId) {
        return createByFileAsync(mapFile, logicFile, loadCallback, mapId);
    }

    bool isMultiPlayWorld() const override { return true; }
    MultiPlayWorld* getMultiPlayWorld() override { return this; }
    // The fighters of both devices; this one's becomes the player.
    void createNetworkPlayers(GameFrame* frame);
};

}  // namespace Orvanta
