#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

class ButtonWithLabel;

// Takes a new name for the player: the first for nothing, later ones for gold.
class RenameLayer : public ModuleUI {
public:
    static RenameLayer* create() { return createObject<RenameLayer>(); }
    static RenameLayer* createByDrama() { return create(); }
    bool init() override;

    static bool isFreeChangeName();
    void showPrice();
    // A drama may be waiting for the window to go.
    void popWindowAndFireEvent();

    std::function<void()> m_onRenamed;

private:
    void rollName();
    // The key of what is wrong with it, or null.
    const char* findFault(const std::string& name);
    void confirm();
    void onAnswer(bool isOk, const std::string& name);

    TextField* m_field = nullptr;
    Node* m_closeBtn = nullptr;
    ButtonWithLabel* m_okBtn = nullptr;
};

}  // namespace Orvanta
