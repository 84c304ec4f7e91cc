/*
 * Offers two ways to donate, by copper or by gold, and shows how many donations are left. Both
 * offers are rows of constants that showOffer turns into bindings, so they share one path: a tap
 * calls donate, which checks the count and the purse before asking GuildMgr. The answer comes to
 * OBS_OnDonate, which plays the chest's animation. The coins gained are kept in m_untoldCoins and
 * told when that animation ends.
 */
#include "features/guild/tabs/GuildDonateTab.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "features/guild/GuildDonation.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/tabs/GuildDonateLogUI.h"
#include "player/money/CoinShortage.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

// Ties a donation type and its coin to the layout's child names, the text keys and the id of the
// notice dot. A further offer would need a row here and a showOffer call in init.
struct Offer {
    int type;
    CoinType coin;
    const char* button;
    const char* buttonKey;
    const char* coinPicture;
    const char* description;
    const char* descriptionKey;
    const char* dot;
};

constexpr Offer kCopperOffer{
    GuildDonation::kCopper,    CoinType::Copper,       "copper-bwl",       "LC_DONATE1",
    "UI/Common/UI_Money1.png", "c-get-desc-richlabel", "id_donate_c_g_%d", "gd_dt_b1"};
constexpr Offer kGoldOffer{
    GuildDonation::kGold,      CoinType::Gold,         "gold-bwl",         "LC_DONATE2",
    "UI/Common/UI_Money2.png", "g-get-desc-richlabel", "id_donate_g_g_%d", "gd_dt_b2"};

int getDonationsLeft() {
    // One side is widened to 64 bits before the subtraction, so that it can't overflow. More
    // donations than the limit give a number below 0, which donate treats as none left.
    return clampToInt(std::int64_t{GuildDonation::getDailyLimit()} -
                      GuildMgr::getInstance()->getDonateCount());
}

void donate(const Offer& offer, int price) {
    // The count is checked before the purse, so a member with no donations left isn't sent to get
    // coins. A purse that holds exactly the price is enough.
    if (getDonationsLeft() <= 0) return showGuildNotice("max count");
    if (getOwnedCoins(offer.coin) < price)
        showNoCoinAlert(offer.coin, "GuildUI");
    else
        GuildMgr::getInstance()->donate(offer.type);
}

ChildBinding showOffer(const Offer& offer) {
    // The offer is copied into the closure, which runs later, while the layout is being bound. The
    // price on the button and the one checked at a tap come from the same donation value.
    return [offer](const ChildBinder& children) {
        const GuildDonation donation = GuildDonation::ofType(offer.type);
        showText(offer.description, localized(offer.descriptionKey, donation.coins))(children);
        auto* button = children.g<ButtonWithLabel*>(offer.button);
        button->setColorType(ButtonWithLabel::ColorType::gold);
        button->setImageAndCast(localized(offer.buttonKey), offer.coinPicture,
                                std::to_string(donation.price));
        onTap(offer.button, [=] { donate(offer, donation.price); })(children);
        NoticeManager::getInstance()->registerNode(offer.dot, button, {4, 2.25f});
    };
}

}  // namespace

bool GuildDonateTab::init() {
    const bool isBuilt =
        initWithLayout("UI/GuildUI/GangDonateNode.csb",
                       {
                           showOffer(kCopperOffer),
                           showOffer(kGoldOffer),
                           bind("arm-arm", m_chest),
                           onTap("log-btn", [] { ModuleUI::addModuleUI(GuildDonateLogUI::create()); }),
                       });
    if (!isBuilt) return false;
    m_chest->getAnimation()->play("Idel", -1, 1);
    return true;
}

void GuildDonateTab::refreshData() {
    fill({showNumber("count-label", getDonationsLeft())});
}

void GuildDonateTab::OBS_OnDonate(int result, Text error, int coins) {
    if (result == kDonateFailed) return showGuildNotice(error);
    audio_utils::playUISound("guild_donateSuccess");
    // Set before the animation starts, because onThanksEnded reads it at the end. The count of
    // donations left is redrawn at once, without waiting for the chest.
    m_untoldCoins = coins;
    playToEnd(*m_chest, "Strat", [this] { onThanksEnded(); });
    refreshData();
}

void GuildDonateTab::onThanksEnded() {
    // Returns the chest to the animation that init started, then tells the gain.
    m_chest->getAnimation()->play("Idel", -1, 1);
    audio_utils::playUISound("ach_reward");
    OverlapHint::showGetItem("", "guildCoin", m_untoldCoins);
}

}  // namespace Orvanta
