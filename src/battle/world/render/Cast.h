#pragma once

#include <string>

#include "battle/world/model/Camps.h"

namespace Orvanta {

class GameWorld;

// What dramas and the battle do to many of a world's entities at once: stop or hide them, or let a
// double stand in for the player.
class Cast {
public:
    explicit Cast(GameWorld& world) : m_world(world) {}

    // Who attacks goes on.
    void standBySelfEnt();
    // Who was hidden before, as one who waits for his entrance, is not shown with the others.
    void setAllLogicVisible(bool visible);
    void setTeamPlayerEntVisible(bool visible);
    void allEnemyHide(const std::string& exceptName, bool includeBoss);
    void setMovieMainPlayerMode(const std::string& infoId);
    void cancelMovieMainPlayerMode();

private:
    void removeDouble();

    GameWorld& m_world;
    EntitySet m_hiddenBefore;
};

}  // namespace Orvanta
