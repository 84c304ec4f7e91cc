#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct CarnivalFinalRewardData;

// What the carnival gives when all its tasks are done.
class CarnivalFinalRewardLayer : public ModuleUI {
public:
    static CarnivalFinalRewardLayer* create(const CarnivalFinalRewardData& data) {
        return createObject<CarnivalFinalRewardLayer>(data);
    }
    using ModuleUI::init;
    bool init(const CarnivalFinalRewardData& data);

private:
    void _refreshBtnWithData(const CarnivalFinalRewardData& data);
    void claim();
};

}  // namespace Orvanta
