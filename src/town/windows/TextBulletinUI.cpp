#include "town/windows/TextBulletinUI.h"

namespace Orvanta {

bool TextBulletinUI::init() {
    swallowAllTouchEvent(nullptr);
    return initWithText("UI/BulletinUI/TextBulletinLayer.csb", "close-btn");
}

}  // namespace Orvanta
