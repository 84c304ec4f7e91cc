#pragma once

#include "modes/pve/ModeResultLayer.h"

namespace Orvanta {

// The end of a wanted mission: shows its reward, and at a tap reports it and leads back to the hub.
class WantedResultLayer : public ModeResultLayer {
public:
    static WantedResultLayer* create(bool isWin) { return createObject<WantedResultLayer>(isWin); }
    using ModuleUI::init;
    bool init(bool isWin);

private:
    void _showRewardInfo();
    void onAwaitedTap() override;
    void _uploadDataToServer(const std::function<void()>& done);

    std::string m_wantedId;
};

}  // namespace Orvanta
