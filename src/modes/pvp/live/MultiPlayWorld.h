#pragma once

#include "battle/world/model/GameWorld.h"
#include "modes/pvp/live/MultiPlayObject.h"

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
    ~MultiPlayWorld() override;

    bool isMultiPlayWorld() const override { return true; }
    MultiPlayWorld* getMultiPlayWorld() override { return this; }

    // The fighters of both devices, or none; this one's becomes the player.
    void createNetworkPlayers(GameFrame* frame);

private:
    // The session points to them for as long as this world lives.
    std::vector<RefPtr<MultiPlayObject>> m_fighters;
};

}  // namespace Orvanta
