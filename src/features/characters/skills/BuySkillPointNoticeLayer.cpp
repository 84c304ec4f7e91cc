/*
 * Offers a refill of skill points for gold. showOffer writes how many points are missing and how
 * many purchases are left; buy checks the purchases, then the gold, and then asks the server. A
 * good reply closes the window and calls m_boughtCallback, while a failed one leaves it open.
 */
#include "features/characters/skills/BuySkillPointNoticeLayer.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersSkills.h"

namespace Orvanta {
namespace {

// Priced by the number of the coming purchase: after two purchases it reads skillBuyCost3, with
// maxSkillBuyCost as the fallback and 5 behind that.
int nextPrice() {
    const int purchase = clampedSum(GameRecord::getInstance()->getSC_CurSkillPointBuyTimes(), 1);
    const int highest = getWholeParam("maxSkillBuyCost", 5);
    return getWholeParam("skillBuyCost" + std::to_string(purchase), highest);
}

int purchasesLeft() {
    const GameRecord& record = *GameRecord::getInstance();
    // Held at 0 when more was bought than the limit allows (limit 3, bought 4), so that the test
    // for 0 in buy still catches it.
    return std::max(
        clampedDifference(record.getSC_MaxSkillPointBuyTimes(), record.getSC_CurSkillPointBuyTimes()), 0);
}

}  // namespace

bool BuySkillPointNoticeLayer::init() {
    ButtonWithLabel* button = nullptr;
    if (!initWithLayout("UI/SkillUI/BuySkillPointNoticeLayer.csb",
                        {bind("buyBtn", button), onTap("buyBtn", [this] { buy(); }),
                         onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    showOffer();
    button->setColorType(ButtonWithLabel::ColorType::gold);
    button->setImageAndCast(localized("Buy"), "UI/Common/UI_Money2.png", std::to_string(nextPrice()));
    return true;
}

void BuySkillPointNoticeLayer::showOffer() {
    const GameRecord& record = *GameRecord::getInstance();
    const int missing = clampedDifference(record.getSC_MaxSkillPoint(), record.getSC_CurSkillPoint());
    bindChildren(m_rootNode, {showText("titleLabel", localized("id_buySkillNotice_%d", missing)),
                              showText("descLabel", localized("id_leftBuyTimes_%d", purchasesLeft()))});
}

void BuySkillPointNoticeLayer::buy() {
    if (!isOnTop()) return;
    if (purchasesLeft() == 0) {
        showNotice(localized("id_buy_skillTimes_over"));
    } else if (!checkCanPayCost(nextPrice(), CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "");
    } else {
        // The RefPtr keeps the popup alive until the server replies, even if it was closed
        // meanwhile.
        const auto finish = [popup = RefPtr(this)](bool isOk) {
            if (!isOk) return;
            popup->closeWindow();
            if (popup->m_boughtCallback) popup->m_boughtCallback();
        };
        WebServersSkills::buySkillPoint(afterPaying(nextPrice(), CoinType::Gold, finish));
    }
}

}  // namespace Orvanta
