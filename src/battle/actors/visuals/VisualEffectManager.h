#pragma once

#include <string>
#include <vector>
#include "battle/actors/visuals/VisualEffect.h"
#include "core/base/Singleton.h"
#include "engine/base/RefPtr.h"

namespace Orvanta {

// Keeps live visual effects, each under the object that it belongs to. The singleton is the battle's.
class VisualEffectManager : public Singleton<VisualEffectManager> {
public:
    // One more for the whole process, which no battle pauses or clears.
    static VisualEffectManager* getGlobalManager();
    ~VisualEffectManager() override;

    void addEffectToParent(VisualEffect* effect, const Ref* parent);
    void update(float dt);
    void pause();
    void resume();

    void clearAllEffect();
    // Both hide at once; the next update frees. The second is for who ends one effect of several.
    void clearEffectByParent(const Ref* parent);
    void clearEffectByIDAndParent(const std::string& id, const Ref* parent);

    std::size_t getEffectCount() const { return m_effects.size(); }

private:
    struct Entry {
        RefPtr<VisualEffect> effect;
        const Ref* parent;
    };

    std::vector<Entry> m_effects;
    bool m_isPaused = false;
};

}  // namespace Orvanta
