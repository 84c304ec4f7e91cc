#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

class OrvantaRichLabel;

// Shouts a line to all players, for a speaker item.
class BroadcastMessageUI : public ModuleUI {
public:
    static BroadcastMessageUI* create() { return createObject<BroadcastMessageUI>(); }
    bool init() override;
    void update(float dt) override;

    void onSendBtnClicked();
    static void onAddSpeakerBtnClicked();

private:
    void showCount();

    TextField* m_inputField = nullptr;
    OrvantaRichLabel* m_countLabel = nullptr;
    int m_shownCount = 0;
};

}  // namespace Orvanta
