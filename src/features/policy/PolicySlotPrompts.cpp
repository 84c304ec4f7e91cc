/*
 * Builds the prompts for a closed slot from its rule: each puts the target number or stage into a
 * localized text and opens a window whose button leads to where the condition can be met.
 * Purchases go through askToPay instead, and the slot is bought after the balance check. The
 * callbacks run later, so they hold copies of what they need and no reference to the rule.
 */
#include "features/policy/PolicySlotPrompts.h"

#include "app/Navigation.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "core/windows/PopupZOrder.h"
#include "core/windows/showGotoHint.h"
#include "features/shop/offers/notices/NoExpSkipLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "modes/pve/PveMainScene.h"
#include "player/money/CoinShortage.h"
#include "player/money/askToPay.h"
#include "record/GameRecord.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/TownNavigators.h"
#include "town/navigation/goToTrials.h"

namespace Orvanta::slot_prompts {
namespace {

constexpr char kSource[] = "PolicyLayer";

// Takes two windows off the stack, the prompt and then the formation beneath it. It therefore has
// to run while the prompt is still on top.
void closePromptAndFormation() {
    ModuleUI::popWindowAtOnce();
    ModuleUI::popWindowAtOnce();
}

}  // namespace

void offerPurchase(const PolicySlotCfg& rule, CoinType coin, const std::function<void()>& buy) {
    const char* text = coin == CoinType::Gold ? "id_cost_gold_for_xp_%d" : "id_cost_copper_for_xp_%d";
    const auto dress = [coin](ConfirmNoticeLayer& question, int price) {
        question.m_confirmBtn->setImageAndCast(localized("Buy"), coin, std::to_string(price));
        question.m_confirmBtn->setColorType(ButtonWithLabel::ColorType::gold);
    };
    // Holds its own copy of buy, since the answer can come after offerPurchase has returned. Too
    // little money leads to the shortage alert and buy isn't called.
    const auto pay = [coin, buy](int price) {
        if (checkCanPayCost(price, coin, false)) return buy();
        showNoCoinAlert(coin, "PolicyLaer");
    };
    askToPay({.getPrice = [price = rule.targetNum] { return price; },
              .getText = [text](int price) { return localized(text, price); },
              .dress = dress,
              .pay = pay});
}

std::string describeStage(std::string stageId) {
    constexpr std::string_view kHard = "_Hard";
    const bool isHard = stageId.find(kHard) != std::string::npos;
    // The marker is five characters long and is cut from the end, so it has to be the last part of
    // the id. "A12_3_Hard" becomes "A12_3".
    if (isHard) stageId.resize(stageId.size() - kHard.size());
    const std::size_t digit = stageId.find_first_of("0123456789");
    // Splits from the first digit on and keeps the first part: "A12_3" gives "12_3" and then 12.
    // An id without digits gives 0.
    const int number = digit == std::string::npos ? 0 : splitToIntVector(stageId.substr(digit), "_").front();
    return localized(isHard ? "id_xp_got_hard_stage_%d" : "id_xp_got_stage_%d", number);
}

void tellStage(const PolicySlotCfg& rule) {
    showGotoHint("UI/TalentUI/GotoStageHintLayer.csb", describeStage(rule.targetStr), [] {
        closePromptAndFormation();
        navigationFromMainTo("normal_lvl", "navigation");
    });
}

void tellTeamLevel(const PolicySlotCfg& rule) {
    NoExpSkipLayer* notice = NoExpSkipLayer::create(false);
    if (!notice) return;
    notice->m_text->setString(localized("id_xp_team_level_%d", rule.targetNum));
    // One pop is enough here, as the notice has closed by itself before this runs; what goes is
    // the formation window.
    notice->onSkipBuy = [] {
        ModuleUI::popWindowAtOnce();
        TownNavigators::showDayMissionLayer(kSource);
    };
    notice->onSkipStage = [] { goToTrials(kSource); };
    showWindow(notice, kPopupZOrder);
}

void tellVipLevel(const PolicySlotCfg& rule) {
    showGotoHint("UI/ReverseLinkRes/GotoChargeLyaer.csb", localized("id_xp_for_vip_%d", rule.targetNum),
                 [] { openChargeShop(kSource); });
}

void tellRoleCount(const PolicySlotCfg& rule) {
    const bool countsPieces = rule.type == PolicySlotCriteriaType::PieceCount;
    const char* key = countsPieces ? "id_xp_for_all_role_count_%d" : "id_xp_for_role_count_%d";
    showGotoHint("UI/ReverseLinkRes/GotoEBLyaer.csb", localized(key, rule.targetNum), [] {
        // The handbook is stored for restoring before the windows close.
        MainTownSceneRestoreUIStack::getInstance()->storeUI("EntHandbookUI");
        closePromptAndFormation();
    });
}

}  // namespace Orvanta::slot_prompts
