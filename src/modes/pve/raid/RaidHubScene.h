#pragma once

#include <functional>
#include <optional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

// Base of the two hubs of the raids: a world with gates that open at team levels, the top bar and the way
// home.
class RaidHubScene : public UIWorldScene, public GuideHelper {
public:
    bool init() override;
    void onEnter() override;

protected:
    struct Gate {
        // Its objects in the map are NAMEBtn and NAMETitle.
        std::string name;
        // Without one it stays locked.
        std::optional<int> level;
        float lockScale = 1;
        std::function<void()> enter;
        std::function<void()> refuse;
    };

    // Answers its touch area; null when the map lacks it.
    Node* addGate(const Gate& gate);
    void takeOverGuide();
};

}  // namespace Orvanta
