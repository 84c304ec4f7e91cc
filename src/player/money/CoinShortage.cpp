#include "player/money/CoinShortage.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/SelfPlay.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "core/windows/DarkMaskLayer.h"
#include "features/shop/offers/BuyCopperNoticeTreeLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

// What the analytics services call the windows that lead to a purchase.
using SourceLabels = std::map<std::string, const char*>;

const SourceLabels kGoldSources = {{"GatyaUI", "type3"},
                                   {"RebornUI", "type4"},
                                   {"UnlockRoleUI", "type5"},
                                   {"ItemShopUI", "type6"},
                                   {"BuyCopperUI", "type7"}};
const SourceLabels kCopperSources = {{"ForgeUI", "type2"},     {"SkillUpUI", "type3"},
                                     {"ItemShopUI", "type4"},  {"UnlockRoleUI", "type5"},
                                     {"ReinforceUI", "type6"}, {"GatyaUI", "type7"}};

void reportSource(const char* event, const SourceLabels& labels, const std::string& source) {
    const auto label = labels.find(source);
    if (label != labels.end()) umengadapter::logEvent(event, label->second);
}

void buyGold(const std::string& source) {
    changeToChargeShop(source);
    reportSource("EnterGoldPay", kGoldSources, source);
}

void buyCopper(const std::string& source, const std::function<void()>& done) {
    showBuyCopperAlert(source, false, done);
    reportSource("EnterCopperPay", kCopperSources, source);
}

std::string getTip(CoinType type) {
    switch (type) {
        case CoinType::Gold:
            return localized("Tips_buyGoldLabel");
        case CoinType::Pvp:
            return localized("id_pvpCoin_notEnough");
        case CoinType::Guild:
            return localized("id_guildCoin_notEnough");
        case CoinType::Duel:
            return localized("id_duelCoin_notEnough");
        default:
            return localized("Tips_buyCopperLabel");
    }
}

}  // namespace

ConfirmNoticeLayer* showNoCoinAlert(CoinType type, const std::string& source,
                                    const std::function<void()>& done) {
    if (playsWholeGame()) return nullptr;
    // The others are won, not sold.
    const bool isSold = type == CoinType::Gold || type == CoinType::Copper;
    if (isSold) AudioManager::getInstance()->playSoundEffectOnce("goldnotenough_fail", true);
    ConfirmNoticeLayer* window = ConfirmNoticeLayer::create(getTip(type));
    if (!window) return nullptr;
    if (isSold)
        window->m_confirmCallback = [type, source, done] {
            type == CoinType::Gold ? buyGold(source) : buyCopper(source, done);
        };
    return showWindow(window);
}

BuyCopperNoticeTreeLayer* showBuyCopperAlert(const std::string& source, bool replacesTop,
                                             const std::function<void()>& done) {
    // What lacked the copper may have lain above it.
    ModuleUI* top = ModuleUI::s_waitingStack.empty() ? nullptr : ModuleUI::s_waitingStack.back().get();
    if (auto* open = dynamic_cast<BuyCopperNoticeTreeLayer*>(top)) {
        if (done) open->m_boughtCallback = done;
        return open;
    }
    umengadapter::pushPage(StringDefine::COMMON_COPPERSHOP_UI);
    BuyCopperNoticeTreeLayer* window = BuyCopperNoticeTreeLayer::create();
    if (!window) return nullptr;
    window->m_boughtCallback = done;
    replacesTop ? ModuleUI::changeModuleUI(window) : ModuleUI::addModuleUI(window);
    ModuleUI::s_darkFrame->setAllGlobalZOrder(kWindowZOrder);
    logEnterBuyCopperPage(source);
    return window;
}

}  // namespace Orvanta
