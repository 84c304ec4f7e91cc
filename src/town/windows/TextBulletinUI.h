#pragma once

#include "town/windows/LongTextWindow.h"

namespace Orvanta {

// The news of the game.
class TextBulletinUI : public LongTextWindow {
public:
    static TextBulletinUI* showBulletin(const std::string& text) { return show<TextBulletinUI>(text); }
    static TextBulletinUI* create() { return createObject<TextBulletinUI>(); }
    bool init() override;
};

}  // namespace Orvanta
