#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Names the gold that ends a study at once. The server takes it.
class QuickDoneConfirmLayer : public ModuleUI {
public:
    static QuickDoneConfirmLayer* create(int rarity, int starLevel, float effectK) {
        return createObject<QuickDoneConfirmLayer>(rarity, starLevel, effectK);
    }
    using ModuleUI::init;
    virtual bool init(int rarity, int starLevel, float effectK);

    // After the window has closed.
    std::function<void()> m_confirmCallback;

private:
    void confirm();
};

}  // namespace Orvanta
