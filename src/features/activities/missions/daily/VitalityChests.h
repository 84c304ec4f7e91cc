#pragma once

#include <vector>

#include "core/widgets/RewardChest.h"

namespace engine {
class LoadingBar;
}

namespace Orvanta {

// The bar of the day's vitality with its four chests.
class VitalityChests {
public:
    // The window owns it, and is kept while a claim waits.
    VitalityChests(Node& window, Node& panel);
    VitalityChests(const VitalityChests&) = delete;

    void refreshBar();
    // The chest of this index plays its opening; -1 for none.
    void updateBagStatus(int opening);
    void relayoutBags();

private:
    void onClickBag(int index);
    void takeChest(int index);

    Node& m_window;
    Node& m_panel;
    LoadingBar* m_bar = nullptr;
    std::vector<RewardChest> m_chests;
};

}  // namespace Orvanta
