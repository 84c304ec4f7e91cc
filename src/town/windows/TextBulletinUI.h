#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The window with the news of the game.
class TextBulletinUI : public ModuleUI {
public:
    static TextBulletinUI* showBulletin(const std::string& text);
};

}  // namespace Orvanta
