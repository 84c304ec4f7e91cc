#include "features/shop/shops/ChargeRewards.h"

#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "player/items/RewardNoticeUI.h"
#include "record/GameRecord.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

void showLimitedGifts(GameRecord& record) {
    const std::string gifts = record.getLimitTimeChargeRewards();
    if (gifts.empty() || !record.getHaveLimitTimeCharge()) return;
    RewardNoticeUI* notice = RewardNoticeUI::create(localized("id_limit_charge_get"),
                                                    splitToStringVector(gifts, ","), nullptr, false);
    if (notice) notice->setUIType(RewardNoticeType::congratulation);
    showWindow(notice);
    record.setLimitTimeChargeRewards("");
}

}  // namespace

void celebrateCharge() {
    GameRecord& record = *GameRecord::getInstance();
    if (!isOfflineVer())
        record.setTmpCacheStatisticsMap("statistics_chargeTimes", record.statistics_chargeTimes);
    NoticeManager::getInstance()->updateFirstCash();
    if (MainTownScene* town = MainTownScene::getSelf()) town->refreshSuperVipBtnShow();
    showLimitedGifts(record);
}

}  // namespace Orvanta
