/*
 * Fills the labels that windows selling for gold have in common: price, gain, today's count and
 * the next VIP limit. initPurchase() must succeed before the other two methods are called, because
 * it binds those labels and stores the VIP column.
 */
#include "features/shop/offers/DailyPurchaseWindow.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "features/shop/offers/describeNextVipLimit.h"
#include "record/GameRecord.h"

namespace Orvanta {

void DailyPurchaseWindow::refreshBuyTimesInfo(int count, int limit) {
    m_countLabel->setString(localized("today already buy %d/%d times", count, limit));
    m_nextVipLabel->setString(describeNextVipLimit(m_limitColumn));
}

bool DailyPurchaseWindow::initPurchase(const std::string& layout, int VipInfo::*limit,
                                       std::vector<ChildBinding> children) {
    m_limitColumn = limit;
    // Added to the caller's own bindings, so one layout load resolves both.
    children.insert(children.end(), {
                                        bind("descAllNode/goldLabel", m_goldLabel),
                                        bind("descAllNode/copperLabel", m_gainLabel),
                                        bind("descAllNode/vipInfoRichLabel", m_countLabel),
                                        bind("descAllNode/vipUpLabel", m_nextVipLabel),
                                    });
    if (!initWithLayout(layout, children)) return false;
    // Starts the update() calls only once the layout is there, so a derived update() finds its
    // controls bound.
    scheduleUpdate();
    return true;
}

void DailyPurchaseWindow::showOffer(int gold, int gain) {
    m_goldLabel->setString(std::to_string(gold));
    m_gainLabel->setString(std::to_string(gain));
}

}  // namespace Orvanta
