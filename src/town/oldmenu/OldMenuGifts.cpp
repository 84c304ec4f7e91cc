#include "town/oldmenu/OldMenuGifts.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/ChildBinder.h"
#include "features/items/GiftUI.h"
#include "features/shop/shops/ShopLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/items/RewardNoticeUI.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

// The first gift is used by any charge.
constexpr bool GameRecord::*kUsedFlags[] = {nullptr, &GameRecord::m_IsGetGift2, &GameRecord::m_IsGetGift3,
                                            &GameRecord::m_IsGetGift4};

std::string getGiftId(int index) {
    return "gift" + std::to_string(index + 1);
}

bool isUsed(int index) {
    const GameRecord& record = *GameRecord::getInstance();
    return index == 0 ? record.statistics_chargeTimes > 0 : record.*kUsedFlags[index];
}

}  // namespace

OldMenuGifts::OldMenuGifts(Node& layoutRoot, ButtonRig& buttons)
    : m_row(ChildBinder(&layoutRoot).g<Node*>("giftAll")) {
    m_row->setVisible(false);
    for (int index = 0; index < static_cast<int>(m_entries.size()); ++index) {
        const std::string number = std::to_string(index);
        m_entries[index] = ChildBinder(m_row).g<Node*>("gift" + number);
        m_places[index] = m_entries[index]->getPosition();
        buttons.wire({{.path = "giftAll/gift" + number + "/giftBtn_" + number,
                       .action = [this, index] { offer(index); },
                       .lockMilliseconds = 0,
                       .clicks = true}});
    }
    for (int index = 0; index < static_cast<int>(m_entries.size()); ++index)
        if (isUsed(index)) remove(index);
}

void OldMenuGifts::offer(int index) {
    GiftUI* window = showWindow(GiftUI::create(getGiftId(index)));
    if (!window) return;
    window->m_doneCallback = [this, index] {
        ModuleUI::popWindow();
        index == 0 ? openShop() : celebrate(index);
    };
}

void OldMenuGifts::openShop() {
    umengadapter::logEvent("EnterGoldPay", "type2");
    // The shop outlives the menu.
    openChargeShop()->m_doneCallback = [this, row = m_row] {
        if (row->isRunning()) remove(0);
    };
}

void OldMenuGifts::celebrate(int index) {
    GameRecord& record = *GameRecord::getInstance();
    record.statistics_chargeTimes = clampedSum(record.statistics_chargeTimes, 1);
    if (!isOfflineVer())
        record.setTmpCacheStatisticsMap("statistics_chargeTimes", record.statistics_chargeTimes);
    const auto celebrateFirstCharge = [this] {
        showChargeRewardNotice(
            localized("FirstCharge Gift"), getGiftId(0), [this] { remove(0); }, true);
    };
    const auto taken = [this, index, celebrateFirstCharge] {
        GameRecord::getInstance()->*kUsedFlags[index] = true;
        remove(index);
        if (GameRecord::getInstance()->statistics_chargeTimes == 1)
            runAfter(*m_row, 0.05f, celebrateFirstCharge);
    };
    showChargeRewardNotice(localized("Charge Gift"), getGiftId(index), taken, true);
}

void OldMenuGifts::remove(int index) {
    m_entries[index]->setVisible(false);
    std::size_t place = 0;
    for (Node* entry : m_entries)
        if (entry->isVisible()) entry->setPosition(m_places[place++]);
}

}  // namespace Orvanta
