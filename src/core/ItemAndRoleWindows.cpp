/*
 * Makes the recruit and sell windows and returns what showWindow gives for them.
 */
#include "core/ItemAndRoleWindows.h"

#include "app/platform/umengadapter.h"
#include "features/bag/SellItemUI.h"
#include "features/characters/CharRecruitInfoUI.h"
#include "record/StringDefine.h"

namespace Orvanta {

CharRecruitInfoUI* showUnlockRoleUI(const std::string& characterId) {
    // Only the recruit window reports a page, before it is created.
    umengadapter::pushPage(StringDefine::COMMON_CHARRECRUIT_UI);
    return showWindow(CharRecruitInfoUI::create(characterId));
}

SellItemUI* showSellItemUI(const std::string& itemId) {
    return showWindow(SellItemUI::create(itemId));
}

}  // namespace Orvanta
