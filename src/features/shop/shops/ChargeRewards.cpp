#include "features/shop/shops/ChargeRewards.h"

#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "player/items/RewardNoticeUI.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/transport/DeedQueue.h"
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

// The answer to a deed draws the window that has asked: none may take its place before.
void followInFront() {
    constexpr float kPause = 0.1f;
    if (DeedQueue::isBusy()) return callLater(kPause, followInFront);
    if (!ModuleUI::s_waitingStack.empty()) followRecord(*RefPtr(ModuleUI::s_waitingStack.back()));
}

}  // namespace

void showLateCharge() {
    showNotice(localized("id_payment_arrived"));
    followInFront();
}

void celebrateCharge() {
    GameRecord& record = *GameRecord::getInstance();
    if (!isOfflineVer())
        record.setTmpCacheStatisticsMap("statistics_chargeTimes", record.statistics_chargeTimes);
    NoticeManager::getInstance()->updateFirstCash();
    if (MainTownScene* town = MainTownScene::getSelf()) town->refreshSuperVipBtnShow();
    showLimitedGifts(record);
}

}  // namespace Orvanta
