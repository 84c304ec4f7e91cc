#include "player/money/EnergyShortage.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/PopupZOrder.h"
#include "engine/ui/ListView.h"
#include "features/shop/offers/BuyEnergyNoticeLayer.h"
#include "player/money/CoinShortage.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersShop.h"

namespace Orvanta {
namespace {

void showNoEnergyTimes(int fontSize) {
    showWindow(AlertViewUI::create({.text = localized("Tips_noEnergyTimes"), .fontSize = fontSize}),
               kPopupZOrder);
}

void buyOnline(const EnergyChargeInfo& offer) {
    const BuyEnergyNoticeLayer::Purchase purchase(offer.vitalityPay, offer.vitalityQuantity);
    WebServersShop::buyEnergy([purchase](bool isOk, int, int secondsToNext, int, int, int) {
        if (isOk) BuyEnergyNoticeLayer::takeEnergy(purchase, secondsToNext);
    });
}

// The server takes the gold itself.
void buyEnergy(const EnergyChargeInfo& offer) {
    const bool isOffline = isOfflineVer();
    if (!checkCanPayCost(offer.vitalityPay, CoinType::Gold, isOffline)) {
        showNoCoinAlert(CoinType::Gold, "");
    } else if (isOffline) {
        GameRecord::getInstance()->addEnergy(offer.vitalityQuantity);
        GameRecord::getInstance()->save();
    } else {
        buyOnline(offer);
    }
}

Widget* createCountLine(int bought, int allowed) {
    Widget* line = Widget::create();
    line->setContentSize({380, 40});
    OrvantaRichLabel* label =
        TTFLabelHelper::createRichLabel(localized("(Today buy:%d/%d)", bought, allowed), 20, 380);
    label->setPosition(200, 10);
    line->addChild(label);
    return line;
}

void offerEnergy(int bought, int allowed) {
    if (bought >= allowed) return showNoEnergyTimes(30);
    const EnergyChargeInfo* offer = ConfigDataManager::getInstance()->getEnergyChargeInfoByTimes(bought);
    if (!offer) return;
    AlertViewUI* alert = AlertViewUI::create(
        {.text = localized("cost %d to buy %d?", offer->vitalityPay, offer->vitalityQuantity),
         .fontSize = 25,
         .hasCancel = true,
         .hasClose = true});
    if (!alert) return;
    alert->getListView()->pushBackCustomItem(createCountLine(bought, allowed));
    alert->onOk([offer = *offer] { buyEnergy(offer); });
    showWindow(alert);
}

}  // namespace

void showBuyEnergyAlert() {
    const GameRecord& record = *GameRecord::getInstance();
    if (record.getSC_CurEnergyBuyTimes() < record.getSC_MaxEnergyBuyTimes())
        showWindow(BuyEnergyNoticeLayer::create());
    else
        showNoEnergyTimes(26);
}

void showBuyEnergyAlert_old() {
    WebServersShop::getCurEnergyBuyTimes(
        [](const std::string&, int bought, int allowed) { offerEnergy(bought, allowed); });
}

}  // namespace Orvanta
