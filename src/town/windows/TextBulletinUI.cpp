#include "town/windows/TextBulletinUI.h"

namespace Orvanta {

TextBulletinUI* TextBulletinUI::showBulletin(const std::string&) {
    return NOT_BUILT("TextBulletinUI::showBulletin");
}

}  // namespace Orvanta
