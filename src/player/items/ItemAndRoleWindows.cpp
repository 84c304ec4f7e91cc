/*
 * Creates two kinds of window and hands each to showWindow, whose result goes back to the caller;
 * the recruit window also has its page reported to umengadapter beforehand.
 */
#include "player/items/ItemAndRoleWindows.h"

#include "app/platform/analytics/umengadapter.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/items/bag/SellItemUI.h"
#include "record/StringDefine.h"

namespace Orvanta {

CharRecruitInfoUI* showUnlockRoleUI(const std::string& characterId) {
    umengadapter::pushPage(StringDefine::COMMON_CHARRECRUIT_UI);
    return showWindow(CharRecruitInfoUI::create(characterId));
}

SellItemUI* showSellItemUI(const std::string& itemId) {
    return showWindow(SellItemUI::create(itemId));
}

}  // namespace Orvanta
