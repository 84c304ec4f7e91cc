#include "features/shop/offers/welfare/OnlineRewardUI.h"

#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRewards.h"

namespace Orvanta {

namespace {

const FollowsRecord<OnlineRewardUI> kFollows;

}  // namespace

bool OnlineRewardUI::init() {
    const bool isBuilt = initWithLayout("UI/ActivityUI/OnlineRewardLayer.csb",
                                        {
                                            bind("timeLabel", m_timeLabel),
                                            bind("listview", m_list),
                                            bind("getBtn", m_getBtn),
                                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                                            onTap("getBtn", [this] { claim(); }),
                                        });
    if (!isBuilt) return false;
    m_list->setSwallowTouches(false);
    m_getBtn->setBtnLabelString(localized("get"));
    showNextReward();
    return true;
}

void OnlineRewardUI::showNextReward() {
    _refreshRewardList();
    countDown(
        *this, [] { return GameRecord::getInstance()->getOnlineRewardEndTime(); },
        [this](int seconds) { showTimeLeft(seconds); });
}

void OnlineRewardUI::_refreshRewardList() {
    fillRewardList(*m_list, splitToStringVector(GameRecord::getInstance()->getOnlineRewardIds(), ","),
                   {.maxWidth = 280, .boxScale = 0.7f, .cellScale = 0.8f, .gap = 16, .hasTooltips = false});
    m_list->setPosition(560 - m_list->getContentSize().width / 2, 290);
}

void OnlineRewardUI::showTimeLeft(int seconds) {
    const bool isReady = seconds == 0;
    m_getBtn->setTouchEnabled(isReady);
    m_getBtn->setColorType(isReady ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
    m_timeLabel->setString(isReady ? "" : getCommonTimeStrMS(seconds));
}

void OnlineRewardUI::claim() {
    WebServersRewards::getOnlineReward(
        [this, held = RefPtr<Node>(this)](bool isOk, const std::string& rewards) {
            if (!isOk) return;
            grantRewards(splitToStringVector(rewards, ","));
            GameRecord::getInstance()->getOnlineRewardEndTime() < 0 ? closeIfOnTop() : showNextReward();
        });
}

}  // namespace Orvanta
