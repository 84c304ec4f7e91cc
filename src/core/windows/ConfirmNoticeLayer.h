#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Button;
}

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// Asks the player to confirm something, or to close the window.
class ConfirmNoticeLayer : public ModuleUI {
public:
    // May have markup.
    static ConfirmNoticeLayer* create(const std::string& tip) {
        return createObject<ConfirmNoticeLayer>(tip);
    }
    using ModuleUI::init;
    bool init(const std::string& tip);

    // After the window has closed.
    std::function<void()> m_confirmCallback;
    std::function<void()> m_cancelCallback;
    bool m_closeWithoutAction = false;

    OrvantaRichLabel* m_tipLabel = nullptr;
    ButtonWithLabel* m_confirmBtn = nullptr;
    Button* m_closeBtn = nullptr;

private:
    void close(const std::function<void()>& callback);
};

}  // namespace Orvanta
