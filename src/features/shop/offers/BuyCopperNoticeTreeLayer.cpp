#include "features/shop/offers/BuyCopperNoticeTreeLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/ui/LoadingBar.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "features/shop/offers/CopperTreePopups.h"
#include "features/shop/offers/describeNextVipLimit.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "server/functions/WebServersShop.h"
#include "server/transport/AskedUnseen.h"

namespace Orvanta {

namespace {

const FollowsRecord<BuyCopperNoticeTreeLayer> kFollows;

constexpr int kChests = 4;

CopperTreeMgr& tree() {
    return *CopperTreeMgr::getInstance();
}

float getShareOfBar(int shakes) {
    return static_cast<float>(shakes) / std::max(tree().getMaxChestBuyTimes(), 1);
}

RewardChest::State getChestState(int index) {
    if (tree().canClaimChest(index)) return RewardChest::State::full;
    const bool isReached =
        GameRecord::getInstance()->getSC_CurCopperBuyTimes() >= tree().getChestBuyTimes(index);
    return isReached ? RewardChest::State::open : RewardChest::State::closed;
}

}  // namespace

bool BuyCopperNoticeTreeLayer::init() {
    setName("CopperPayTreeLayer");
    const bool isBuilt = initPurchase("UI/ShopUI/CopperPayTreeLayer.csb", &VipInfo::copperBuyNumber,
                                      {
                                          bind("oneBuyBtn", m_oneBtn),
                                          bind("tenBuyBtn", m_tenBtn),
                                          bind("tree-arm", m_tree),
                                          bind("hits-arm", m_hit),
                                          bind("chest-node/loadingBar", m_bar),
                                          onTap("closeBtn", [this] { close(); }),
                                          onTap("oneBuyBtn", [this] { onBuyOneClicked(); }),
                                          onTap("tenBuyBtn", [this] { onBuyTenClicked(); }),
                                      });
    if (!isBuilt) return false;
    for (ButtonWithLabel* button : {m_oneBtn, m_tenBtn})
        button->setColorType(ButtonWithLabel::ColorType::gold);
    prepareArmatures();
    placeChests();
    refreshAll();
    return true;
}

// The charge shop may have made a VIP.
void BuyCopperNoticeTreeLayer::onReShow() {
    ObservesOnStage::onReShow();
    showPurchases();
}

void BuyCopperNoticeTreeLayer::prepareArmatures() {
    m_hitRateLabel = Label::createWithBMFont("fonts/copper_hits.fnt", "0");
    m_hitRateLabel->setAnchorPoint({0, 0.5f});
    showOnBone(*m_hit, "Layer1", m_hitRateLabel);
}

void BuyCopperNoticeTreeLayer::placeChests() {
    const ChildBinder children(m_rootNode);
    for (int i = 0; i < kChests; ++i) {
        const std::string name = createStringFromFormat("chest-node/b%d-btn", i + 1);
        Node* button = children.g<Node*>(name);
        const int times = tree().getChestBuyTimes(i);
        button->setVisible(times != -1);
        button->setPositionX(m_bar->getPositionX() + m_bar->getContentSize().width * getShareOfBar(times));
        m_chests.emplace_back(button, i + 1).setCaption(localized("id_%dci", times));
        onTap(name, [this, i] { onBagClicked(i); })(children);
    }
}

void BuyCopperNoticeTreeLayer::onBagClicked(int index) {
    audio_utils::playUISound("click");
    if (!tree().canClaimChest(index)) return OverlapRewardsUI::showRewards(tree().getChestRewards(index));
    tree().requestClaimChest(index);
}

void BuyCopperNoticeTreeLayer::update(float dt) {
    if (!m_refreshTimer.update(dt)) return;
    const AskedAgain nobodyWaits(m_isFailureTold);
    tree().reqRefresh();
}

void BuyCopperNoticeTreeLayer::OBS_OnChestOpened(int index) {
    audio_utils::playUISound(SoundID::SD_DM_CHEST);
    refreshBagNode(index);
    showRewards(tree().getChestRewards(index));
    playThen(*m_tree, "Get", "Idle");
}

void BuyCopperNoticeTreeLayer::OBS_OnRefreshBuyCopperData(bool isOk) {
    m_isFailureTold = !isOk;
    if (isOk) refreshAll();
}

void BuyCopperNoticeTreeLayer::close() {
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::COMMON_COPPERSHOP_UI);
    closeWindow();
}

void BuyCopperNoticeTreeLayer::buy(int times) {
    const GameRecord& record = *GameRecord::getInstance();
    const int left = clampedDifference(record.getSC_MaxCopperBuyTimes(), record.getSC_CurCopperBuyTimes());
    // The reply raises the count, and with it the price.
    const int price = (times == 1 ? tree().getOneTrans() : tree().getTenTrans()).gold;
    if (left <= 0) {
        if (!isOnTop()) return;
        findNextVip() ? showUpVipLevel() : showNotice(localized("not enough buy copper times!"));
    } else if (left < times) {
        showNotice(localized("id_dh_csbz"));
    } else if (!checkCanPayCost(price, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "BuyCopperUI");
    } else {
        const DeedPrice gold(price, CoinType::Gold), copper(0, CoinType::Copper);
        WebServersShop::buyCopper(
            times, [=, this, held = RefPtr<Node>(this)](bool isOk, int, int, int count, int limit) {
                if (!isOk && times > 1) showNoCoinAlert(CoinType::Gold, "");
                if (!isOk && times == 1) showNotice(localized("id_buy_failed"));
                if (!isOk) return;
                copper.take(-tree().getLastBuyCopper());
                gold.take();
                refreshBuyTimesInfo(count, limit);
                takePurchase(times, price);
            });
    }
}

void BuyCopperNoticeTreeLayer::takePurchase(int times, int price) {
    audio_utils::playUISound(times == 1 ? "gold_pay2" : SoundID::SD_COMMON_COIN_TEN);
    OverlapHint::showGetItem("", "Copper_Coin", tree().getLastBuyCopper());
    if (isRunning()) checkAndShowHits();
    refreshBagNode(-1);
    playThen(*m_tree, "Get", "Idle");

    GameRecord::getInstance()->save();
    umengadapter::buy("BuyCoin", times, price, "", "", "");
    bonusCopper("Get_BuyCoin", tree().getLastBuyCopper());
    logEventWithCommonParams(times == 1 ? "Page_copperPay_one" : "Page_copperPay_ten", {});
    if (m_boughtCallback) m_boughtCallback();
}

void BuyCopperNoticeTreeLayer::checkAndShowHits() {
    const std::vector<MoneyHitsData>& hits = tree().getLastHits();
    if (hits.size() > 1) return showMoneyHits(hits);
    if (hits.empty() || hits.front().rate < 2) return;
    m_hitRateLabel->setString(std::to_string(hits.front().rate));
    m_hit->setOpacity(255);
    m_hit->setVisible(true);
    playToEnd(*m_hit, 0, [hit = m_hit] { hit->setVisible(false); });
}

void BuyCopperNoticeTreeLayer::refreshAll() {
    showPurchases();
    refreshBagNode(-1);
}

void BuyCopperNoticeTreeLayer::showPurchases() {
    const GameRecord& record = *GameRecord::getInstance();
    refreshBuyTimesInfo(record.getSC_CurCopperBuyTimes(), record.getSC_MaxCopperBuyTimes());
}

void BuyCopperNoticeTreeLayer::refreshCopperLabel() {
    const TreeTransCfg next = tree().getOneTrans();
    showOffer(next.gold, next.copper);
}

void BuyCopperNoticeTreeLayer::refreshBtns() {
    m_oneBtn->setImageAndCast(localized("id_buyCopper_buyOnce"), CoinType::Gold,
                              std::to_string(tree().getOneTrans().gold));
    m_tenBtn->setImageAndCast(localized("id_buyCopper_buyTen"), CoinType::Gold,
                              std::to_string(tree().getTenTrans().gold));
}

void BuyCopperNoticeTreeLayer::refreshBagNode(int openedIndex) {
    for (int i = 0; i < kChests && tree().getChestBuyTimes(i) != -1; ++i)
        m_chests[i].show(i == openedIndex ? RewardChest::State::opening : getChestState(i));
    m_bar->setPercent(100 * getShareOfBar(GameRecord::getInstance()->getSC_CurCopperBuyTimes()));
    refreshBtns();
    refreshCopperLabel();
}

}  // namespace Orvanta
