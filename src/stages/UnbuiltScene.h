#pragma once

#include "core/windows/StateEnableModuleUI.h"

namespace engine {
class Scene;
}

namespace Orvanta {

// Stands where a scene isn't built yet: it shows the scene's name and has loaded at once.
class UnbuiltScene : public StateEnableModuleUI {
public:
    static Scene* createScene(const std::string& name);
    using Layer::init;
    bool init(const std::string& name);

    void onEnter() override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}
};

}  // namespace Orvanta
