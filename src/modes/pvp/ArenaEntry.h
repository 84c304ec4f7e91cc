#pragma once

#include <map>
#include <string>

namespace Orvanta {

struct OfflineOppEntData;

// The way into a fight against another player's team, for the arena, the gold mine and the pillage of souls.

// The team for such fights becomes the main team as it is now.
void resyncPvpCharMap();
// Somebody in that team is the player's. Ask before the server is asked for a fight.
bool canEnterArena();
// The lowest position leads. Nothing happens when nobody can.
void enterArenaFight(const std::string& oppRecordId, const std::string& oppName,
                     const std::map<int, OfflineOppEntData>& oppTeam);

}  // namespace Orvanta
