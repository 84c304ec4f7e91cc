#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Label;
class ListView;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;

// Gifts for staying in the game.
class OnlineRewardUI : public ModuleUI {
public:
    static OnlineRewardUI* create() { return createObject<OnlineRewardUI>(); }
    bool init() override;

private:
    void showNextReward();
    void _refreshRewardList();
    void showTimeLeft(int seconds);
    void claim();

    Label* m_timeLabel = nullptr;
    ListView* m_list = nullptr;
    ButtonWithLabel* m_getBtn = nullptr;
};

}  // namespace Orvanta
