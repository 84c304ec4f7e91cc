#include "features/activities/signin/SignInLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/Places.h"
#include "engine/actions/Actions.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "server/functions/WebServersRewards.h"
#include "town/notices/MainSceneNoticeManager.h"

namespace Orvanta {

bool SignInLayer::init() {
    if (!initWithLayout("UI/SignInUI/SignInLayer.csb",
                        {bind("RewardInfoNode", m_rewardInfo), onTap("btnClose", [this] { close(); })}))
        return false;
    m_calendar.emplace(*this, *m_rootNode,
                       SignInCalendar::Rules{"SingLight.ExportJson", 0, [this] { onSigned(); }});
    _refreshRewardNode();
    return true;
}

void SignInLayer::close() {
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::MAIN_SIGNIN_UI);
    closeWindow();
}

void SignInLayer::onSigned() {
    _refreshRewardNode();
    MainSceneNoticeManager::getInstance()->minusNotice(StringDefine::NOTICE_SIGNIN_UI);
}

void SignInLayer::_refreshRewardNode() {
    using namespace actions;
    const int days = SignInCalendar::countSignedDays();
    const ChildBinder children(m_rewardInfo);
    bindChildren(m_rewardInfo, {showRichTextIn("labelTotal", SignInCalendar::describeTotal(),
                                               {.fontSize = 20, .maxWidth = 400})});
    for (int count = 0; const int threshold : kSignInThresholds) {
        const std::string number = std::to_string(++count);
        const bool canClaim = days == threshold && !GameRecord::getInstance()->getIsWeekSignIn(threshold);
        const auto tapped = [this, canClaim, threshold] {
            canClaim ? onGetWeekRewardBtnClick() : SignInCalendar::previewRewards(threshold);
        };
        bindChildren(m_rewardInfo, {showTextIn("label" + number, localized("day%d", threshold),
                                               {.fontSize = 25, .color = {255, 255, 0}}),
                                    onTap("rwBtn" + number, tapped)});
        children.g<Node*>("light" + number)->setVisible(canClaim);
        Node* button = children.g<Node*>("rwBtn" + number);
        button->stopAllActions();
        button->setScale(1);
        if (canClaim) button->runAction(repeatForever(sequence({scaleTo(0.5f, 1.2f), scaleTo(0.5f, 1)})));
    }
}

void SignInLayer::onGetWeekRewardBtnClick() {
    audio_utils::playUISound("click");
    const int days = GameRecord::getInstance()->getSaveSignInDays();
    if (GameRecord::getInstance()->getIsWeekSignIn(days) ||
        !ConfigDataManager::getInstance()->getSignDaysRewardIdsByDayIndex(days))
        return;
    WebServersRewards::getSignWeekRewards(days / kSignInThresholds.front() - 1, [days](bool isOk) {
        if (isOk) SignInCalendar::takeRewards(days);
    });
}

}  // namespace Orvanta
