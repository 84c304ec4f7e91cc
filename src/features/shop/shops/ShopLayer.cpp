/*
 * Runs the shop window for paid products, which switches between a product list and a VIP page.
 * The list is rebuilt from the products in StoreMgr when the store gives notice, after a purchase,
 * and when update finds that the double charge state has changed. A tap on a product goes to
 * _buyIOS, which checks it and starts the payment; success comes back through onBuySuccess. The
 * window observes the store only between onEnter and onExit. m_rows holds plain pointers to nodes
 * in the list view, so the two must be emptied and filled together.
 */
#include "features/shop/shops/ShopLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/YSDKInterface.h"
#include "app/platform/payment/StoreMgr.h"
#include "app/start/ModeFlags.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/CoinGetLabel.h"
#include "core/layout/Places.h"
#include "core/layout/loadWidget.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/shop/shops/ChargeRewards.h"
#include "features/shop/shops/ShopListItemNode.h"
#include "features/shop/shops/ShopVipHeader.h"
#include "features/shop/shops/ShopVipPage.h"
#include "features/shop/shops/isOwnedGrowthFund.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "record/types/ServerCardData.h"
#include "record/types/getFulikaStatus.h"
#include "server/functions/WebServersPayments.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<ShopLayer> kFollows(&ShopLayer::OBS_OnRefreshStore);

constexpr Size kProductSize{400, 130};

const PlayerScoped kForget(releaseKeptWindow<ShopLayer>);

bool isDoubleCharge() {
    return ActivityRecord::getInstance()->isDoubleChargeActived();
}

// A product is held when a welfare card with its item ID has a status other than 0. _initListView
// leaves such products out.
bool isHeldAsWelfareCard(const StoreProductData& product) {
    return std::ranges::any_of(GameRecord::getInstance()->m_fulikaDataMap, [&product](const auto& card) {
        return getFulikaStatus(card.second) != 0 && card.second.item_id == product.itemId;
    });
}

}  // namespace

ShopLayer::ShopLayer() {
    ShopLayer::init();
}

ShopLayer::~ShopLayer() = default;

bool ShopLayer::init() {
    // The constructor has already called init, so a later call finds the root node and must not
    // build the layout a second time.
    if (m_rootNode) return true;
    setName("ShopLayer");
    const auto close = [this] {
        // While another window is above, the tap does nothing, so the analytics page is popped
        // only when the shop really closes.
        if (!isOnTop()) return;
        umengadapter::popPage(StringDefine::COMMON_GOLDSHOP_UI);
        closeWindow();
    };
    const bool isBuilt =
        initWithLayout("UI/ShopUI/NewShopLayer.csb",
                       {
                           bind("conListViewNode", m_productPage),
                           bind("conListViewNode/contentListView", m_listView),
                           bind("vipDescNode", m_vipDescNode),
                           bind("vipNode/TequanBtn", m_pageBtn),
                           showTextIn("btnLabelNode", localized("Return"), {.fontSize = 40, .outline = 3}),
                           onTap("closeBtn", close),
                           onTap("vipNode/TequanBtn",
                                 [this] { m_vipDescNode->isVisible() ? showBuyInfo() : showVipInfo(); }),
                       });
    if (!isBuilt) return false;
    const ChildBinder children(m_rootNode);
    m_header = std::make_unique<ShopVipHeader>(*children.g<Node*>("vipNode"));
    m_header->_refreshVipInfoNode(false);
    m_vipPage = std::make_unique<ShopVipPage>(*this, *children.g<Node*>("vipDescNode/LeftNode"),
                                              ShopVipPage::Hooks{.beforeGoldAlert = [] { popWindow(); }});
    m_pageBtn->setBtnLabelString(localized("privilege"));
    showBuyInfo();

    return true;
}

void ShopLayer::showBuyInfo() {
    showPage(m_productPage);
}

// The VIP page is filled again at each showing, because the player's level may have risen since
// the last one.
void ShopLayer::showVipInfo() {
    showPage(m_vipDescNode);
    if (m_vipPage) m_vipPage->_refreshVipTequanNode(GameRecord::getInstance()->getVipLev());
}

bool ShopLayer::isIapGoods(const StoreProductData& product) {
    return product.ItemType == StoreProductData::kGrowthFund || product.ItemType == StoreProductData::kGold ||
           StoreMgr::isCardItem(product);
}

// An owned growth fund or disabled payment is refused without a notice. A forever card is refused,
// with a notice, only if the server has a record of it whose end_time is not positive; with no
// record the purchase may go on.
bool ShopLayer::checkCanBuy(const StoreProductData& product) {
    if (isOwnedGrowthFund(product) || isDisablePay) return false;
    const ServerCardData* card = GameRecord::getInstance()->getServerCardDataById(product.itemId);
    if (!card || card->end_time > 0 || product.ItemType != StoreProductData::kForeverCard) return true;
    showNotice(localized("id_had_buy_forever_card"));
    return false;
}

void ShopLayer::onBuySuccess(const std::string& productId) {
    const StoreProductData* product = StoreMgr::getInstance()->getProduct(productId);
    if (!product) return;
    if (!isOnTop()) showLateCharge();
    // This figure is only for the coin label: 300 gold shows as 600 during a double charge.
    const int gold = clampedProduct(product->Gold_Coin, isDoubleCharge() ? 2 : 1);
    audio_utils::playEquipCreateSuccessSound(80);
    m_header->_refreshVipInfoNode(true);
    // A card bought just now may be missing from the new list; the lookup below then finds no row
    // and the coin label is skipped.
    _initListView();
    // Only now: the coins would go with the old row.
    if (const ShopListItemNode* row = getShopListItemNodeByItemId(productId)) {
        const Size size = row->getBackground()->getContentSize();
        showCoinGetLabel(row->getBackground(), gold, static_cast<int>(size.width / 2),
                         static_cast<int>(size.height / 2), true);
    }
    celebrateCharge();
    GameRecord::getInstance()->save();
    // The callback is taken out before it runs, so it runs once, and one that it sets itself is
    // not wiped afterwards.
    if (const auto done = std::exchange(m_doneCallback, nullptr)) done();
}

// Null when the product isn't listed. The pointer holds only until the next _initListView.
ShopListItemNode* ShopLayer::getShopListItemNodeByItemId(const std::string& productId) const {
    ShopListItemNode* const* row = findRecord(m_rows, productId);
    return row ? *row : nullptr;
}

// True when the store now doubles a product whose row doesn't show it yet.
bool ShopLayer::checkNeedRefreshUI() const {
    return std::ranges::any_of(m_rows, [](const auto& row) {
        return !row.second->isShowDouble() && StoreMgr::getInstance()->isDoubleForBuy(row.first);
    });
}

// The products may have come, or failed to, while the shop was closed, and a card may have ended.
void ShopLayer::onEnter() {
    ModuleUI::onEnter();
    // Without a root node the layout wasn't built, and the members used below were never set.
    if (!m_rootNode) return;
    scheduleUpdate();
    StoreMgr& store = *StoreMgr::getInstance();
    // Observing starts before the request, so that the answer can't arrive unnoticed.
    store.AddObserver(this);
    if (!store.hasProducts()) {
        store.reqRefreshStore(nullptr);
        YSDKInterface::getInstance()->joinShopLayer();
    } else {
        // The products are already here, so the list is filled without waiting for a notice.
        OBS_OnRefreshStore();
    }
}

void ShopLayer::onExit() {
    StoreMgr::getInstance()->RemoveObserver(this);
    unscheduleUpdate();
    // A payment may still be under way. Its callbacks hold the shop and can run after this, so the
    // spinner is not left to them.
    m_paySpinner.showLoadingPayLoadingFlower(false);
    ModuleUI::onExit();
}

void ShopLayer::update(float dt) {
    m_paySpinner.update(dt);
    refreshCheckTimer(dt);
    // _initListView stores the new value, so each change leads to one rebuild and not one in every
    // frame.
    if (isDoubleCharge() != m_wasDoubleCharge) _initListView();
}

void ShopLayer::OBS_OnRefreshStore() {
    m_header->_refreshVipInfoNode(false);
    _initListView();
}

void ShopLayer::_initListView() {
    m_wasDoubleCharge = isDoubleCharge();
    // The pointers go together with their nodes; kept past removeAllItems, they could refer to
    // destroyed ones.
    m_rows.clear();
    m_listView->removeAllItems();
    Widget* row = nullptr;
    for (const StoreProductData& product : StoreMgr::getInstance()->getProducts()) {
        ShopListItemNode* node =
            isIapGoods(product) && !isHeldAsWelfareCard(product) ? createProductNode(product) : nullptr;
        // Skipped products are dropped before a row is made, so they leave neither a gap nor an
        // empty row.
        if (!node) continue;
        // Two products share a row: five of them make rows of 2, 2 and 1.
        if (!row || row->getChildrenCount() == 2) {
            row = Widget::create();
            row->setContentSize(kProductSize);
            m_listView->pushBackCustomItem(row);
        }
        // The count is read before the node is added, so it is 0 or 1 and x is 0 or 400.
        node->setPosition(kProductSize.width * row->getChildrenCount(), 0);
        row->addChild(node);
        m_rows[product.itemId] = node;
    }
}

ShopListItemNode* ShopLayer::createProductNode(const StoreProductData& product) {
    auto* node = loadWidget<ShopListItemNode>("UI/ShopUI/NewShopUINode.csb");
    if (!node) return nullptr;
    node->initByData(product);
    // An owned growth fund stays in the list but gets no tap action. The callback copies the
    // product, since the store's own list may be replaced while the row is shown.
    if (!isOwnedGrowthFund(product))
        node->m_tapCallback = [this, product](ShopListItemNode*) { _buyIOS(product); };
    return node;
}

void ShopLayer::_buyIOS(const StoreProductData& product) {
    if (!checkCanBuy(product)) return;
    m_paySpinner.showLoadingPayLoadingFlower(true);
    // The callbacks share this reference, which keeps the shop alive if it is closed before the
    // payment ends.
    const RefPtr<ShopLayer> shop(this);
    const auto onPaid = [shop, id = product.itemId](const std::string&, const PayParams&) {
        shop->m_paySpinner.showLoadingPayLoadingFlower(false);
        shop->onBuySuccess(id);
    };
    // A failed payment only hides the spinner; the list and m_doneCallback stay as they were, so
    // the player can try again.
    WebServersPayments::pay(StoreMgr::makePayParams(product), onPaid, [shop](const std::string&) {
        shop->m_paySpinner.showLoadingPayLoadingFlower(false);
    });
}

void ShopLayer::refreshCheckTimer(float dt) {
    // The rows are searched only when the timer fires, not in each frame.
    if (m_checkTimer.update(dt) && checkNeedRefreshUI()) _initListView();
}

void ShopLayer::showPage(Node* page) {
    // A null page is ignored; otherwise both pages would be hidden. Any other call shows one page
    // at most, and the button's colour follows it.
    if (!page) return;
    m_productPage->setVisible(page == m_productPage);
    m_vipDescNode->setVisible(page == m_vipDescNode);
    m_pageBtn->setColorType(page == m_productPage ? ButtonWithLabel::ColorType::teal
                                                  : ButtonWithLabel::ColorType::orange);
}

}  // namespace Orvanta
