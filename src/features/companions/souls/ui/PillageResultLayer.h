#pragma once

#include <map>
#include <string>

#include "modes/pve/ModeResultLayer.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// Base of the windows that show what a won fight for a soul or a mine has brought. A tap leads back there.
class PillageResultLayer : public ModeResultLayer {
protected:
    // Counts by item.
    using Loot = std::map<std::string, int>;

    // Money among the loot is reported to the analytics under this event.
    bool initPillage(const std::string& file, const Loot& loot, const char* coinEvent);

private:
    void _showRewardInfo(const Loot& loot, const char* coinEvent);
    void revealRewards();
    void onAwaitedTap() override;

    ListView* m_rewards = nullptr;
    Node* m_caption = nullptr;
    Armature* m_title = nullptr;
};

}  // namespace Orvanta
