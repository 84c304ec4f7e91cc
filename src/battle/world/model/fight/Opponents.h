#pragma once

#include <string>

namespace Orvanta {

class EnemyGroups;
class EntityObject;
class GameWorld;

// Whether the player has somebody left to beat. The end of a floor, of a duel and of the fights in the arena
// and against a shared boss depends on it.
class Opponents {
public:
    Opponents(GameWorld& world, const EnemyGroups& groups) : m_world(world), m_groups(groups) {}

    // Charmed, and nothing ends it: neither side fights on.
    static bool isWonOver(const EntityObject& enemy);

    // Somebody whom the player can beat is on the field. Who falls counts until his body is gone, since his
    // death may bring others.
    bool areHere() const;
    // Or about to come.
    bool areLeft() const { return areHere() || areAwaited(); }
    // The same, but the falling don't count.
    bool areStanding() const;
    bool areBeaten() const { return m_wereMet && !areLeft(); }
    // The map has brought traps alone, or nothing.
    bool haveStayedAway() const;
    bool wereMet() const { return m_wereMet; }
    void setMet(bool wereMet);

    // More of this group are about to come.
    bool areOfGroupAwaited(const std::string& groupId) const;

    // By a door: the road ends there, too.
    void onPlayerLeft() { m_wasAtTheEnd = true; }
    // In each frame of a fight that they decide.
    void update(float dt);

private:
    bool areAwaited() const;
    bool isPlayerAtTheEnd() const;
    void wakeAim(float dt);
    void wakeSleepers();

    GameWorld& m_world;
    const EnemyGroups& m_groups;
    bool m_wereMet = false;
    bool m_wasAtTheEnd = false;
    // Since somebody could be struck.
    float m_quietSeconds = 0;
    // Of the automatic fight's strokes since one has hit somebody.
    float m_vainSeconds = 0;
};

}  // namespace Orvanta
