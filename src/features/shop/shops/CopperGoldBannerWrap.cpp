#include "features/shop/shops/CopperGoldBannerWrap.h"

#include "app/platform/analytics/umengadapter.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ChildBinder.h"
#include "core/text/NumberTexts.h"
#include "engine/text/Label.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/money/CoinShortage.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr char kSource[] = "RandomShopLayer";

}  // namespace

CopperGoldBannerWrap::CopperGoldBannerWrap() {
    GlobalObservableCenter::getInstance()->AddObserver(this);
}

CopperGoldBannerWrap::~CopperGoldBannerWrap() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
}

void CopperGoldBannerWrap::Init(Node* gold, Node* copper) {
    if (gold)
        bindChildren(gold,
                     {bind("MoneyNumberText", m_goldLabel), onTap("MoneyButton", [this] { buyGold(); })});
    if (copper)
        bindChildren(copper,
                     {bind("MoneyNumberText", m_copperLabel), onTap("MoneyButton", [this] { buyCopper(); })});
    RefreshLabel();
}

void CopperGoldBannerWrap::RefreshLabel() {
    const GameRecord& record = *GameRecord::getInstance();
    if (m_goldLabel) m_goldLabel->setString(createCoinString(record.m_saveGold));
    if (m_copperLabel) m_copperLabel->setString(createCoinString(record.m_saveCopper));
}

void CopperGoldBannerWrap::buyGold() {
    openChargeShopFromPurse(kSource);
}

void CopperGoldBannerWrap::buyCopper() {
    if (!m_copperLock.Lock(800)) return;
    audio_utils::playUISound("copper_open");
    showBuyCopperAlert(kSource, false, nullptr);
    umengadapter::logEvent("EnterCopperPay", "type1");
}

}  // namespace Orvanta
