#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// Seven gifts, one a day. The server decides which one a claim takes.
class SevenDaySignLayer : public ModuleUI {
public:
    static SevenDaySignLayer* create() { return createObject<SevenDaySignLayer>(); }
    bool init() override;

private:
    void _refreshDayNode(int day, bool isJustClaimed);
    void countToNextGift();
    void showTimeLeft(int seconds);
    void claim();
    void onClaimed(int day);

    Node* m_days = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    ButtonWithLabel* m_getBtn = nullptr;
};

}  // namespace Orvanta
