#pragma once

#include <string>

#include "config/StageType.h"

namespace engine {
class Scene;
}

namespace Orvanta {

class StageGlobalInfoManager;

// One way into a battle: its members say how it differs from the others.
class BattleEntry {
public:
    // When the stage's conditions to win and to lose are set up.
    enum class Checkers { none, beforeMap, afterMap };

    // Sets the session up, and builds the battle's scene. Null for a stage without a file.
    Scene* prepare(StageGlobalInfoManager& session) const;
    // The same, and shows the scene.
    void start(StageGlobalInfoManager& session) const;

    std::string stageName;
    StageType type = StageType::Normal;
    // Of the main story: it has a record, a difficulty, and the armatures of the stage before it.
    bool isStory = false;
    bool restartsPages = true;
    bool hasRoomMap = false;
    // Empty: the one that the stage's file names.
    std::string mapId = {};
    bool tellsStory = false;
    bool keepsMusic = false;
    Checkers checkers = Checkers::afterMap;
    // For the analytics services; empty: the stage's name.
    std::string levelName = {};

private:
    bool describeStage(StageGlobalInfoManager& session) const;
    void loadFirstMap(StageGlobalInfoManager& session) const;
};

}  // namespace Orvanta
