#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

struct FulikaData;

// The welfare cards, which bring a reward every day.
class FulikaLayer : public ModuleUI {
public:
    static FulikaLayer* create() { return createObject<FulikaLayer>(); }
    bool init() override;

private:
    void _initInfo();
    // The three slots count from 1.
    void _refreshInfoNodeByData(int slot, const FulikaData& card);
    void showRewards(ListView& list, const std::string& rewards);
    void buyOrClaim(int slot, int type);
};

}  // namespace Orvanta
