#pragma once

#include <vector>

#include "battle/world/model/GameWorld.h"
#include "record/types/OnlineFakePlayerInfo.h"

namespace Orvanta {

class UIWorldScene;

// The world of a hub: figures walk in it, and nobody fights.
class GameUIWorld : public GameWorld {
public:
    explicit GameUIWorld(std::vector<OnlineFakePlayerMiniInfo> fakePlayers)
        : m_fakePlayers(std::move(fakePlayers)) {}

    // Shows the world in the scene's world layer; null takes it out.
    void setUIScene(UIWorldScene* scene);
    void update(float dt) override;
    // The looks of the other players.
    void parseWorldExtend(PreloadedFiles& files) override;

private:
    std::vector<OnlineFakePlayerMiniInfo> m_fakePlayers;
};

}  // namespace Orvanta
