#pragma once

#include <string>
#include <vector>

#include "record/types/GoldMineRecords.h"
#include "testing/server/ServerCall.h"

namespace Orvanta {

// One player's gold mines on the game server, for the time of one call. They are the record's "ore".
class ServerMines {
public:
    // The townsfolk's are finished anew each day; the stronger of them keep a guard.
    ServerMines(ServerCall& call, const std::string& account);

    static int getVariable(const std::string& id, int fallback);
    // None when the mine has no such level.
    static Value findRow(int mineId, int level);

    Value& operator[](const std::string& key) { return m_state[key]; }
    // Refuses for a mine that is unknown or locked.
    Value& mine(int mineId);
    Value getRow(int mineId) { return findRow(mineId, mine(mineId)["level"].asInt()); }
    bool isIdle(int mineId) { return mine(mineId)["end_time"].asInt() < 1; }
    bool isFinished(int mineId);
    // Refuses unless it is idle.
    void startWork(int mineId, double addition);
    void makeIdle(int mineId);

    // The instance ids of the defenders whom the player has.
    std::vector<std::string> listGuards();
    void addLogLine(GoldMineLogData::Event event, ValueMap line);
    std::string getOwnerName() { return m_player["recordName"].asString(); }

    // As "oreInfo" tells them to the owner, and to others.
    Value describe();
    Value describeForOthers();

private:
    void finishTownsperson();

    Value& m_player;
    Value& m_state;
};

}  // namespace Orvanta
