#pragma once

#include <memory>
#include <string>

#include "battle/actors/motion/XLimits.h"
#include "battle/world/model/loading/PreloadedFiles.h"
#include "engine/base/RefPtr.h"

namespace engine {
class RenderTexture;
}

namespace Orvanta {

class GameWorld;
class RingScroll;

// Puts another map's scenery around the entities of a running battle: a picture of the old one covers the
// rebuilding and then fades, while everyone keeps their place on the screen.
class SceneryChange {
public:
    SceneryChange(GameWorld& world, RingScroll& ring);
    ~SceneryChange();

    // Ignored during a change.
    void changeEnv(const std::string& mapFile);
    bool getIsChangingEnv() const { return m_step != Step::idle; }
    void _updateForChangeEnvInfo();
    PreloadedFiles& getFiles() { return m_files; }

private:
    enum class Step { idle, parsing, loading, snapshot, rebuild, fading };
    struct ParsedMap;

    void takeSnapshot();
    float toScreen(float x) const;
    float fromScreen(float x) const;
    void liftEntities();
    void rebuild();
    void putEntitiesBack();
    void finish();

    GameWorld& m_world;
    RingScroll& m_ring;
    Step m_step = Step::idle;
    // Shared with the worker's answer, which may come after the world has gone.
    std::shared_ptr<ParsedMap> m_map;
    PreloadedFiles m_files;
    RefPtr<RenderTexture> m_snapshot;
    XLimits m_limitOnScreen;
};

}  // namespace Orvanta
