#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Asks for a confirmation that the player may turn off for later times. No window of the game asks so yet.
class NoNoticeAgainLayer : public ModuleUI {
public:
    static NoNoticeAgainLayer* create(const std::string& key) {
        return createObject<NoNoticeAgainLayer>(key);
    }
    using ModuleUI::init;
    bool init(const std::string& key);

    // After the window has closed.
    std::function<void()> m_confirmCallback;

private:
    void confirm();
};

}  // namespace Orvanta
