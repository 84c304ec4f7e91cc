#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "engine/base/Value.h"
#include "server/transport/ScreenWait.h"

namespace Orvanta {

// The windows that sent the player out of the town; one opens again at each return, the newest first.
class MainTownSceneRestoreUIStack : public Singleton<MainTownSceneRestoreUIStack> {
public:
    // Ignored during the tutorial, for a name that is stored already, and beyond eight.
    void storeUI(const std::string& name, const ValueMap& values = {});
    bool _enableStore() const;
    // The town is entered, or its last window has closed.
    void mainTownReinit();
    // Also polls what pops up in a quiet town.
    void update(float dt);
    void _popAndShowTop();
    // The entry stays.
    void endRestore() { m_wait.reset(); }

private:
    struct Entry {
        std::string name;
        ValueMap values;
    };

    bool canRestore() const;
    void pollPopups(float dt);

    std::vector<Entry> m_entries;
    // While one is about to open.
    std::optional<ScreenWait> m_wait;
    float m_restoreSeconds = 0;
    // Once in a run, whoever plays.
    static inline float s_startCheckSeconds = 1.5f;
    // The login for which payments were asked after.
    static inline int s_checkedSession = -1;
};

}  // namespace Orvanta
