#pragma once

#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"
#include "features/guild/goldmine/ObservesGoldMine.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

// What has happened at the player's mines and on the player's raids.
class GoldMineLogLayer : public ObservesGoldMine<ModuleUI> {
public:
    static GoldMineLogLayer* create() { return createObject<GoldMineLogLayer>(); }

    bool init() override;
    void onEnter() override;
    void refreshUI(const std::vector<GoldMineLogData>& lines);
    static Widget* createItem(int index, const GoldMineLogData& line);
    static std::string createDesc(const GoldMineLogData& line);

    void OBS_OnGoldMineLogChanged(bool isOk) override;

private:
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
