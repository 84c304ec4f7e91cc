#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Widget;
}

namespace Orvanta {

struct GoldGetWayData;

// The ways to get gold.
class GoldGetWayUI : public ModuleUI {
public:
    static GoldGetWayUI* create() { return createObject<GoldGetWayUI>(); }
    bool init() override;

private:
    Widget* createRow(const GoldGetWayData& way);
    void go(int navId);
};

}  // namespace Orvanta
