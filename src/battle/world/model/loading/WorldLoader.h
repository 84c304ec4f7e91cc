/*
 * Holds the state of a world load that is spread over frames: the step it has reached, the config
 * and files it works from, the index of the next entity and the time spent filling the bar. The
 * step also serves as the busy flag, since the loader counts as loading in each step but idle.
 */
#pragma once

#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/loading/PreloadedFiles.h"

namespace Orvanta {

class DoorPassage;
class SpawnPoints;
class WorldSkills;

// Builds a world from its files, a little in each frame, and tells how far it has come.
class WorldLoader {
public:
    WorldLoader(GameWorld& world, DoorPassage& doors, SpawnPoints& spawnPoints, WorldSkills& skills)
        : m_world(world), m_doors(doors), m_spawnPoints(spawnPoints), m_skills(skills) {}

    void loadAtOnce(const std::string& mapFile, const std::string& logicFile);
    void startMap(const std::string& mapFile, const std::string& logicFile, GameWorld::LoadCallback callback);
    // In the scenery that stands.
    void startLogic(const std::string& logicFile, GameWorld::LoadCallback callback);
    void _updateAsync(float dt);

    // Still true in the finish step; only a return to idle ends the load for callers.
    bool getIsLoading() const { return m_step != Step::idle; }
    // Hands out the loader's own store, not a copy, so what a caller changes here the loader sees
    // too.
    PreloadedFiles& getFiles() { return m_files; }

private:
    enum class Step { idle, files, missingFrames, build, entities, fillBar, finish };

    void loadSrcAsync(GameWorld::LoadCallback callback);
    void waitForFiles();
    void waitForMissingFrames();
    void build();
    void keepRulesOfMap();
    void createNextEntity();
    void fillBar(float dt);
    void finish();
    void report(float progress);

    // Borrowed by reference, as are the next three, so all four must outlive the loader.
    GameWorld& m_world;
    DoorPassage& m_doors;
    SpawnPoints& m_spawnPoints;
    WorldSkills& m_skills;
    WorldConfigInfo m_worldConfig;
    PreloadedFiles m_files;
    GameWorld::LoadCallback m_loadCallback;
    Step m_step = Step::idle;
    bool m_isLogicOnlyReload = false;
    std::size_t m_nextEntityIndex = 0;
    float m_loadBarFillTime = 0;
};

}  // namespace Orvanta
