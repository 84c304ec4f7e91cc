/*
 * Names the layout and the close button for the shared long-text window.
 */
#include "town/windows/TextBulletinUI.h"

namespace Orvanta {

bool TextBulletinUI::init() {
    return initWithText("UI/BulletinUI/TextBulletinLayer.csb", "close-btn");
}

}  // namespace Orvanta
