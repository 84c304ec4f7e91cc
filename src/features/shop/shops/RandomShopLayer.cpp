#include "features/shop/shops/RandomShopLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "features/shop/shops/BoughtGoods.h"
#include "features/shop/shops/CopperGoldBannerWrap.h"
#include "features/shop/shops/RandomShopGoods.h"
#include "features/shop/shops/ShopCard.h"
#include "features/shop/shops/ShopCurrency.h"
#include "player/items/ItemBoxWithText.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/money/askToPay.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "server/NetWorkTime.h"
#include "server/functions/WebServersShop.h"
#include "server/transport/ScreenWait.h"

namespace Orvanta {

namespace {

const FollowsRecord<RandomShopLayer> kFollows(&RandomShopLayer::getSoldItemDataVec);

struct ShopKind {
    // For the server.
    const char* id;
    const char* moneyNode;
    const char* titleNode;
    CoinType coin;
};

constexpr ShopKind kKinds[] = {
    {"0", "MoneyNode", "randomShopNode", CoinType::Gold},
    {"5", "guildMoneyNode", "guildShopNode", CoinType::Guild},
    {"4", "wuchangMoneyNode", "pvpShopNode", CoinType::Pvp},
    {"6", "duelMoneyNode", "duelShopNode", CoinType::Duel},
};
constexpr float kTextWidth = 260;

const ShopKind& kindOf(RandomShopType type) {
    return kKinds[static_cast<int>(type)];
}

// Never destroyed: windows must not outlive the engine at the exit.
auto& s_shops = *new std::map<RandomShopType, RefPtr<RandomShopLayer>>;
const PlayerScoped kForget([] { s_shops.clear(); });

int getRefreshPrice() {
    return getWholeParam("Refresh_basic", 1);
}

}  // namespace

RandomShopLayer* RandomShopLayer::getInstance(RandomShopType type) {
    RefPtr<RandomShopLayer>& shop = s_shops[type];
    if (!shop)
        shop = createObject<RandomShopLayer>(type);
    else if (shop->areGoodsOld())
        shop->getSoldItemDataVec();
    return shop;
}

RandomShopLayer::RandomShopLayer() = default;
RandomShopLayer::~RandomShopLayer() = default;

bool RandomShopLayer::init(RandomShopType type) {
    m_type = type;
    return CommonShopFrame::init();
}

bool RandomShopLayer::initFrame() {
    const bool isBuilt =
        initWithLayout("UI/ShopUI/RandomShopLayer.csb", {
                                                            bind("contentListView", m_content),
                                                            bind("MoneyNode", m_moneyNode),
                                                            bind("refreshBtn", m_refreshBtn),
                                                            bind("refreshNumText", m_refreshNumLabel),
                                                            bind("vipRefreshText", m_vipLabel),
                                                            bind("leftDiscountTimeLabel", m_discountLabel),
                                                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                                                            onTap("refreshBtn", [this] { refresh(); }),
                                                        });
    if (!isBuilt) return false;
    // Where it stands in the other one it moves with that.
    const bool isOfRoot = m_rootNode->getChildByName("noticeLabelNode");
    m_restockLabel = labelIn(m_rootNode, isOfRoot ? "noticeLabelNode" : "refresh-label-node/noticeLabelNode",
                             {.fontSize = 18, .color = {0, 255, 0}, .anchor = {0, 0.5f}});
    m_refreshBtn->initAfterCSBLoadedByFontSize(46.25f);
    m_refreshBtn->setColorType(ButtonWithLabel::ColorType::teal);
    showKind();
    return true;
}

void RandomShopLayer::showKind() {
    const ChildBinder children(m_rootNode);
    const ShopKind& own = kindOf(m_type);
    for (const ShopKind& kind : kKinds) {
        for (const char* name : {kind.moneyNode, kind.titleNode})
            children.g<Node*>(name)->setVisible(&kind == &own);
    }
    if (m_type == RandomShopType::Town) {
        m_banner = std::make_unique<CopperGoldBannerWrap>();
        return m_banner->Init(children.g<Node*>("MoneyNode/MoneyNode2"),
                              children.g<Node*>("MoneyNode/MoneyNode1"));
    }
    children(&m_balanceLabel, own.moneyNode + std::string("/MoneyNumberLabel"));
    if (m_type != RandomShopType::Guild) return;
    for (const char* name : {"vipRefreshText", "freeRefreshText", "refreshNumText", "refreshBtn"})
        children.g<Node*>(name)->setVisible(false);
    children.g<Node*>("refresh-label-node")
        ->setPosition(children.g<Node*>("refresh-center-node")->getPosition());
}

void RandomShopLayer::getSoldItemDataVec() {
    askForGoods([] {});
}

void RandomShopLayer::askForGoods(const std::function<void()>& then) {
    m_isAskingForGoods = m_lacksNewGoods = true;
    const auto take = [this, then, wait = ScreenWait(), held = RefPtr<Node>(this)](
                          bool, const auto& stock, const auto& offers, int leftTime, int, int leftRefreshes,
                          int maxRefreshes) {
        m_isAskingForGoods = false;
        showGoods({stock, offers});
        initInfoView(leftTime, leftRefreshes, maxRefreshes);
        then();
    };
    WebServersShop::getRandomSoldList(kindOf(m_type).id, take);
}

ShopCard* RandomShopLayer::initItemNode(const ShopSellData& goods) {
    ShopCard* card = ShopCard::create(goods.ItemId);
    card->getBuyButton()->addClickEventListener([this, id = goods.ItemId](Ref*) { askToBuy(id); });
    _refreshItemNode(card, goods);
    return card;
}

void RandomShopLayer::showGoods(const RandomShopGoods& goods) {
    m_lacksNewGoods = false;
    m_goods = std::make_unique<RandomShopGoods>(goods);
    initListView(goods.offers);
    m_shownCallback();
}

void RandomShopLayer::onEnter() {
    ObservesOnStage::onEnter();
    if (m_banner) m_banner->RefreshLabel();
    showBalance();
    _refreshItemsCoinColor();
    const auto restock = [this](int secondsLeft) {
        showRestock(secondsLeft);
        if (secondsLeft == 0 && m_goods && !m_isAskingForGoods) getSoldItemDataVec();
    };
    countDown(
        *this, [this] { return m_restockTime; }, restock, "restock");
    countDown(
        *this, [this] { return m_discountEndTime; }, [this](int seconds) { showDiscount(seconds); },
        "discount");
}

void RandomShopLayer::onPushBack() {
    m_coveredVipLevel = GameRecord::getInstance()->getVipLev();
}

// Most failures show an alert and tell nobody. The charge shop may have made a VIP. Goods that are old for
// another reason stay: behind the alert of a failure the next one would follow.
void RandomShopLayer::onReShow() {
    m_isAskingForGoods = false;
    if (m_goods && m_coveredVipLevel != GameRecord::getInstance()->getVipLev()) getSoldItemDataVec();
}

void RandomShopLayer::initInfoView(int restockSeconds, int leftRefreshTimes, int maxRefreshTimes) {
    m_restockTime = NetWorkTime::getTime() + restockSeconds;
    m_dayOfGoods = getNetworkTimeAtTotay(0, 0, 0);
    m_vipLevelOfGoods = GameRecord::getInstance()->getVipLev();
    m_vipLabel->setString("VIP" + std::to_string(m_vipLevelOfGoods));
    m_discountEndTime = std::max(GameRecord::getInstance()->getRDShopDiscountEndTime(), 0);
    m_leftRefreshTimes = leftRefreshTimes;
    m_maxRefreshTimes = maxRefreshTimes;
    _refreshLeftFreeTimesInfo();
    showRestock(restockSeconds);
    showDiscount(std::max(secondsUntil(m_discountEndTime), 0));
}

void RandomShopLayer::_refreshLeftFreeTimesInfo() {
    m_refreshNumLabel->setString(std::to_string(m_leftRefreshTimes) + "/" +
                                 std::to_string(m_maxRefreshTimes));
    if (m_leftRefreshTimes > 0) return m_refreshBtn->setBtnLabelString(localized("Refresh"));
    m_refreshBtn->setImageAndCast(localized("Refresh"), CoinType::Gold, std::to_string(getRefreshPrice()));
}

void RandomShopLayer::_refreshItemsCoinColor() {
    if (!m_goods) return;
    for (std::size_t i = 0; i < std::min(m_itemNodes.size(), m_goods->offers.size()); ++i)
        _refreshItemNode(m_itemNodes[i], m_goods->offers[i]);
}

void RandomShopLayer::_refreshItemNode(ShopCard* card, const ShopSellData& goods) {
    const RandomSoldData stock = m_goods->getStock(goods.ItemId);
    const bool isLocked = m_type == RandomShopType::Guild && stock.unlock_level > 0;
    const CoinType coin = ShopCurrency::of(goods.PriceType).coin;
    card->show({
        .priceType = goods.PriceType,
        .price = Value(goods.Price).asInt(),
        .offPrice = goods.offPrice,
        .discount = goods.discount,
        .vipLevel = goods.vipLv,
        .left = stock.leftNum,
        .limit = stock.LimitNum,
        .guildLevel = isLocked ? clampedSum(stock.unlock_level, 1) : 0,
        .isTooDear = coin != CoinType{} && !checkCanPayCost(RandomShopGoods::getPrice(goods), coin, false),
    });
}

void RandomShopLayer::showBalance() {
    if (m_balanceLabel) m_balanceLabel->setString(std::to_string(getOwnedCoins(kindOf(m_type).coin)));
}

bool RandomShopLayer::areGoodsOld() const {
    return !m_goods || secondsUntil(m_restockTime) <= 0 || m_dayOfGoods != getNetworkTimeAtTotay(0, 0, 0) ||
           m_vipLevelOfGoods != GameRecord::getInstance()->getVipLev();
}

void RandomShopLayer::showRestock(int secondsLeft) {
    TTFLabelHelper::setShrinkString(m_restockLabel,
                                    localized("Next refresh left time: %s", getCommonTimeStrHMS(secondsLeft)),
                                    kTextWidth);
}

void RandomShopLayer::showDiscount(int secondsLeft) {
    if (secondsLeft == 0 && std::exchange(m_discountEndTime, 0) > 0) _refreshItemDiscountInfo();
    const bool isRunning = m_discountEndTime > 0;
    m_discountLabel->setVisible(isRunning);
    m_moneyNode->setPosition(isRunning ? 495 : 334, 477);
    if (isRunning)
        TTFLabelHelper::setShrinkString(m_discountLabel,
                                        localized("id_left_discount_time", getCommonTimeStrHMS(secondsLeft)),
                                        kTextWidth);
}

void RandomShopLayer::_refreshItemDiscountInfo() {
    m_goods->endDiscounts(NetWorkTime::getTime());
    initListView(m_goods->offers);
}

void RandomShopLayer::askToBuy(const std::string& itemId) {
    const ShopSellData* offer = m_goods->findOffer(itemId);
    if (!offer || m_goods->getStock(itemId).leftNum == 0) return;
    if (!canPayOrTells(*offer)) return;
    const ShopCurrency& currency = ShopCurrency::of(offer->PriceType);
    if (RandomShopGoods::getPrice(*offer) <= currency.getConfirmLimit()) return buy(itemId);
    const std::string name = localized(ConfigDataManager::getInstance()->getItemDataByName(itemId)->ItemName);
    const RefPtr<RandomShopLayer> shop(this);
    askToPay({.getPrice = [shop, itemId] { return shop->m_goods->getPrice(itemId); },
              .getText = [key = currency.confirmKey, name](int price) { return localized(key, price, name); },
              .pay = [shop, itemId](int) { shop->buy(itemId); }});
}

bool RandomShopLayer::canPayOrTells(const ShopSellData& offer) {
    const ShopCurrency& currency = ShopCurrency::of(offer.PriceType);
    if (checkCanPayCost(RandomShopGoods::getPrice(offer), currency.coin, false)) return true;
    currency.tellShortage();
    return false;
}

void RandomShopLayer::buy(const std::string& itemId) {
    const ShopSellData* offer = m_goods->findOffer(itemId);
    if (!offer || !canPayOrTells(*offer)) return;
    if (m_lacksNewGoods)
        return askForGoods([this, seen = *offer] {
            if (m_goods->stillSells(seen)) buy(seen.ItemId);
        });
    WebServersShop::buyRandomItem(
        kindOf(m_type).id, itemId,
        [this, held = RefPtr<Node>(this), offer = *offer](bool isOk, int left, int limit) {
            if (!isOk) return audio_utils::playUISound("rdshop_buyFailed");
            if (left != -1) takePurchase(offer, left, limit);
        });
}

void RandomShopLayer::takePurchase(const ShopSellData& offer, int left, int limit) {
    audio_utils::playUISound("rdshop_buySuccess");
    const int price = RandomShopGoods::getPrice(offer);
    const ShopCurrency& currency = ShopCurrency::of(offer.PriceType);
    pay(price, currency.coin);
    currency.reportCost(offer.ItemId, price);
    showBalance();

    m_goods->setStock(offer.ItemId, left, limit);
    _refreshItemsCoinColor();
    addBoughtGoods(offer);
    OverlapHint::showGetItem("", offer.ItemId, offer.Num);
}

void RandomShopLayer::refresh() {
    const bool isFree = m_leftRefreshTimes > 0;
    const int cost = isFree ? 0 : getRefreshPrice();
    if (!isFree && !checkCanPayCost(cost, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "");
        return;
    }
    _doRefreshList(cost);
    logEventWithCommonParams("Page_randomshopRefresh", {{"isFree", isFree ? "yes" : "no"}});
}

void RandomShopLayer::_doRefreshList(int cost) {
    WebServersShop::refreshShopList(
        kindOf(m_type).id,
        [this, held = RefPtr<Node>(this), cost, price = DeedPrice(cost, CoinType::Gold)](
            bool isOk, const auto& stock, const auto& offers, int leftTime, int, int leftRefreshes,
            int maxRefreshes) {
            if (!isOk) return;
            price.take();
            audio_utils::playUISound("rdshop_refreshList");
            if (stock.empty()) return;
            showGoods({stock, offers});
            initInfoView(leftTime, leftRefreshes, maxRefreshes);
            if (cost > 0) umengadapter::buy("ResetRandomShop", 1, cost, "", "", "");
        },
        m_leftRefreshTimes);
}

}  // namespace Orvanta
