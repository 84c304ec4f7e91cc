#include "features/shop/shops/ShopListItemNode.h"

#include "app/platform/payment/StoreMgr.h"
#include "config/LocaleManager.h"
#include "core/base/SecondsOfDay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "engine/armature/Armature.h"
#include "engine/events/Touch.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/shop/shops/isOwnedGrowthFund.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/types/ServerCardData.h"

namespace Orvanta {

namespace {

constexpr float kLongestStepOfTap = 10;
constexpr Vec2 kMiddleLeft{0, 0.5f};
const LabelLook kName{.fontSize = 26, .color = {30, 255, 0}, .outline = 4, .anchor = kMiddleLeft};
const LabelLook kDescription{
    .fontSize = 22, .outline = 3, .anchor = kMiddleLeft, .maxWidth = 280, .align = TextAlign::start};
const LabelLook kPrice{.fontSize = 25, .color = {255, 255, 0}, .align = TextAlign::end};

}  // namespace

void ShopListItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("shopBg_1", m_background), bind("tipsNode", m_marks),
                        bindIn("descNode", m_descLabel, kDescription)});
    setContentSize(m_background->getBoundingBox().size);
    setTouchEnabled(true);
    // The list must hear the finger, too.
    setSwallowTouches(false);
}

void ShopListItemNode::initByData(const StoreProductData& product) {
    setName(product.itemId);
    bindChildren(
        this, {showTextIn("rewardNode", localized(product.ItemName), kName),
               showTextIn("priceNode", localized("id_shop_price%d", Value(product.price).asInt()), kPrice)});
    ChildBinder(this).g<Armature*>("armNode")->getAnimation()->play(product.SrcName);
    isCardItem(product) ? _refreshCardItemNodeInfo(product) : _refreshGoldItemNode(product);
}

bool ShopListItemNode::isCardItem(const StoreProductData& product) {
    return StoreMgr::isCardItem(product);
}

bool ShopListItemNode::isTouchIn(const Vec2& world) const {
    return m_background->getBoundingBox().containsPoint(convertToNodeSpace(world));
}

bool ShopListItemNode::isTouchIn(Touch* touch) const {
    return isTouchIn(touch->getLocation());
}

bool ShopListItemNode::onTouchBegan(Touch* touch, Event*) {
    if (!canReceiveTouchAt(touch->getLocation()) || !isTouchIn(touch)) return false;
    setScale(1.01f);
    return true;
}

void ShopListItemNode::onTouchMoved(Touch* touch, Event*) {
    if (touch->getDelta().length() <= kLongestStepOfTap && !touch->isScrolling()) return;
    m_isMoved = true;
    setScale(1);
}

void ShopListItemNode::onTouchEnded(Touch* touch, Event* event) {
    const RefPtr<Node> held(this);
    if (isTouchIn(touch) && !m_isMoved && !touch->isScrolling() && m_tapCallback) m_tapCallback(this);
    onTouchCancelled(touch, event);
}

void ShopListItemNode::onTouchCancelled(Touch*, Event*) {
    m_isMoved = false;
    setScale(1);
}

void ShopListItemNode::_refreshCardItemNodeInfo(const StoreProductData& product) {
    const ServerCardData* card = GameRecord::getInstance()->getServerCardDataById(product.itemId);
    if (card && product.ItemType == StoreProductData::kForeverCard)
        return showDescription(localized("id_forever_card_actived_desc"));
    const int secondsLeft = card ? secondsUntil(card->end_time) : 0;
    showDescription(secondsLeft > 0 ? localized("id_card_leftTime:%d", secondsLeft / kSecondsOfDay)
                                    : localized(product.desc));
}

void ShopListItemNode::_refreshGoldItemNode(const StoreProductData& product) {
    const bool isPromoted = !GameRecord::getInstance()->getShopPromotionIsDone(product.itemId);
    m_isShowDouble = StoreMgr::getInstance()->isDoubleForBuy(product.itemId);
    m_marks->removeAllChildren();
    if (isOwnedGrowthFund(product))
        showDescription(localized("id_forever_card_actived_desc"));
    else if (m_isShowDouble)
        showMark("UI/ShopUI/StoreX2.png", "id_shop_double_buy_desc");
    else if (product.ItemType == StoreProductData::kGold &&
             ActivityRecord::getInstance()->isDoubleChargeActived())
        showMark("UI/ShopUI/Biaoqian6.png", product.descSpec);
    else if (isPromoted && product.promotionType == 2)
        showMark("UI/ShopUI/Biaoqian1.png", product.descSpec);
    else if (isPromoted && product.promotionType == 1)
        showMark("UI/ShopUI/Biaoqian2.png", product.descSpec);
    else
        showDescription(formatChecked(localized(product.desc), {product.additional_Gold_Coin}));
}

void ShopListItemNode::showMark(const std::string& picture, const std::string& descriptionKey) {
    if (Sprite* mark = Sprite::create(picture)) m_marks->addChild(mark, 0, "mark");
    showDescription(localized(descriptionKey));
}

void ShopListItemNode::showDescription(const std::string& text) {
    TTFLabelHelper::setShrinkString(m_descLabel, text, 220);
}

}  // namespace Orvanta
