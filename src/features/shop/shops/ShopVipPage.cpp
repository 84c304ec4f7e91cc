#include "features/shop/shops/ShopVipPage.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/PriceTag.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/DrawNode.h"
#include "engine/text/Label.h"
#include "features/shop/shops/ShopVipHeader.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersShop.h"

namespace Orvanta {

namespace {

constexpr int kLowestLevel = 1;
constexpr int kHighestLevel = 15;
constexpr int kRewardBoxes = 4;

// A level without a row has no rewards and costs nothing.
VipInfo getVip(int level) {
    const VipInfo* vip = findRecord(ConfigDataManager::getInstance()->m_vipInfoMap, level);
    return vip ? *vip : VipInfo();
}

int getExpUpTo(int level) {
    int sum = 0;
    for (int step = kLowestLevel; step <= level; ++step)
        sum += std::max(ConfigDataManager::getInstance()->getVipGrowExpByLevel(step), 0);
    return sum;
}

OrvantaRichLabel* addPrice(Node& place, const std::string& text, float y) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, 18, 500);
    label->setPosition(0, y);
    place.addChild(label);
    return label;
}

}  // namespace

ShopVipPage::ShopVipPage(Node& window, Node& page, Hooks hooks)
    : m_window(window), m_page(page), m_hooks(std::move(hooks)), m_children(&page) {
    bindChildren(&page, {
                            bind("FlingquNode", m_claimBtn),
                            bind("costInfoNode", m_prices),
                            onTap("FlingquNode", [this] { claim(); }),
                            onTap("leftArrowBtn", [this] { _refreshVipTequanNode(m_level - 1); }),
                            onTap("rightArrowBtn", [this] { _refreshVipTequanNode(m_level + 1); }),
                        });
    m_levelLabel = ShopVipHeader::addLevelLabel(*m_children.g<Node*>("vipNode/levLabelNode"));
}

void ShopVipPage::_refreshVipTequanNode(int level) {
    m_level = std::clamp(level, kLowestLevel, kHighestLevel);
    const VipInfo vip = getVip(m_level);
    m_levelLabel->setString(std::to_string(m_level));
    m_children.g<Label*>("MoneyNumberText")->setString(std::to_string(getExpUpTo(m_level)));
    showRewards(vip);
    showPrivileges();
    showClaimButton(vip);
    showArrow("leftArrowBtn", "dragArm1", m_level > kLowestLevel);
    showArrow("rightArrowBtn", "dragArm", m_level < kHighestLevel);
}

void ShopVipPage::showRewards(const VipInfo& vip) {
    const std::vector<std::string> rewards = splitToStringVector(vip.rewardId, ",");
    for (int i = 0; i < kRewardBoxes; ++i) {
        ItemBoxWithText& box = *m_children.g<ItemBoxWithText*>("vipRewardNode" + std::to_string(i + 1));
        const std::string* reward = findRecordAt(rewards, i);
        box.setVisible(reward && showAnyRewardInBox(box, *reward));
    }
}

void ShopVipPage::showPrivileges() {
    std::string lines;
    for (const std::string& key :
         splitToStringVector(getStringParam("vipTequanDesc_" + std::to_string(m_level)), ","))
        lines += (lines.empty() ? "" : "\n") + localized(key);
    m_children.g<OrvantaRichLabel*>("vipRewardLabel")->setString(lines);
}

void ShopVipPage::showClaimButton(const VipInfo& vip) {
    const GameRecord& record = *GameRecord::getInstance();
    const bool isClaimed = record.getIsGetVipTequan(m_level);
    const bool isOffered = !isClaimed && record.getVipLev() >= m_level;
    const bool leadsToSignIn = !isClaimed && !isOffered && m_hooks.goToSignIn;
    using Color = ButtonWithLabel::ColorType;
    m_claimBtn->setPosition(880, m_hooks.goToSignIn && !isOffered ? -250 : -230);
    m_claimBtn->setVisible(isClaimed || isOffered || leadsToSignIn);
    m_claimBtn->setTouchEnabled(isOffered || leadsToSignIn);
    m_claimBtn->setBtnLabelString(localized(isClaimed   ? "getAlready"
                                            : isOffered ? "GetReward"
                                                        : "gotoSignIn"));
    m_claimBtn->setColorType(isClaimed ? Color::gray : isOffered ? Color::red : Color::gold);
    m_prices->removeAllChildren();
    if (isOffered) showPrices(vip);
}

void ShopVipPage::showPrices(const VipInfo& vip) {
    const OrvantaRichLabel* usual =
        addPrice(*m_prices, localized("id_vipGetOri_%d", vip.vipShowMoneyNum), 15);
    const Rect place = usual->getBoundingBox();
    DrawNode* strike = createStrike(place.size.width);
    strike->setPosition(place.getMinX(), place.getMidY());
    m_prices->addChild(strike);
    addPrice(*m_prices, localized("id_vipGetNow_%d", vip.vipBuyMoneyNum), -15)->setName("newCastLabel");
}

void ShopVipPage::showArrow(const char* button, const char* picture, bool isShown) {
    m_children.g<Widget*>(button)->setEnabled(isShown);
    m_children.g<Node*>(picture)->setVisible(isShown);
}

void ShopVipPage::claim() {
    if (GameRecord::getInstance()->getIsGetVipTequan(m_level)) return;
    if (m_hooks.goToSignIn && GameRecord::getInstance()->getVipLev() < m_level) return m_hooks.goToSignIn();
    if (!checkCanPayCost(getVip(m_level).vipBuyMoneyNum, CoinType::Gold, false)) {
        if (m_hooks.beforeGoldAlert) m_hooks.beforeGoldAlert();
        showNoCoinAlert(CoinType::Gold, "");
        return;
    }
    const auto take = [this, held = RefPtr<Node>(&m_window), level = m_level](bool isOk,
                                                                              const std::string& rewards) {
        if (isOk) GameRecord::getInstance()->setVipTequanStatus(level, true);
        _refreshVipTequanNode(m_level);
        if (!isOk) return showNotice(localized("id_buy_failed"));
        audio_utils::playUISound("get_vip_tequan");
        grantRewards(splitToStringVector(rewards, ","));
        if (m_hooks.bought) m_hooks.bought();
    };
    const int price = getVip(m_level).vipBuyMoneyNum;
    WebServersShop::getVipTequanReward(m_level, afterPaying(price, CoinType::Gold, take));
}

}  // namespace Orvanta
