#pragma once

#include <string>
#include <vector>

#include "engine/base/RefMap.h"
#include "stages/session/DoorInfo.h"

namespace Orvanta {

class GameWorld;
class TopologyContent;
struct StageInfo;

// The rooms of the stage that is played: the worlds that the player has left, and the diagram of them all.
class StageRooms {
public:
    // A file of a map, and its place in the list that it was drawn from; -1 when there was no choice.
    struct File {
        std::string path;
        int drawn = -1;
    };

    StageRooms();
    ~StageRooms();

    static File chooseMapFile(const StageInfo& stage, const std::string& mapId);
    static File chooseLogicFile(const StageInfo& stage, const std::string& mapId);
    static std::vector<DoorInfo> findDoors(const StageInfo& stage, const std::string& mapId);

    void keep(GameWorld* world);
    GameWorld* find(const std::string& mapId) const;
    void drawDiagram(const StageInfo& stage);
    TopologyContent* getDiagram() const { return m_diagram.get(); }
    void clear();

private:
    RefMap<std::string, GameWorld> m_worlds;
    RefPtr<TopologyContent> m_diagram;
};

}  // namespace Orvanta
