#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// Which guild holds each fort, and the rewards that wait for the player.
class FortHoldInfoLayer : public ModuleUI {
public:
    static FortHoldInfoLayer* create() { return createObject<FortHoldInfoLayer>(); }
    bool init() override;
    void refreshListView();

private:
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
