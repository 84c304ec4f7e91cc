#pragma once

#include "battle/ui/results/PatientExit.h"
#include "modes/pve/ModeResultLayer.h"

namespace Orvanta {

// The end of a wanted mission: reports it, shows its reward, and leads back to the hub at a tap.
class WantedResultLayer : public ModeResultLayer {
public:
    static WantedResultLayer* create(bool isWin) { return createObject<WantedResultLayer>(isWin); }
    using ModuleUI::init;
    bool init(bool isWin);

private:
    void _showRewardInfo();
    void onAwaitedTap() override;
    void _uploadDataToServer();

    std::string m_wantedId;
    PatientExit m_exit;
};

}  // namespace Orvanta
