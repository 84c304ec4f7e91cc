#include "features/activities/signin/SignInTab.h"

#include "config/LocaleManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/layout/Places.h"
#include "core/lists/ListRows.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/ScrollView.h"
#include "record/GameRecord.h"
#include "record/types/ActivityInfo.h"
#include "server/functions/WebServersRewards.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr int kRowsOfCalendar = 6;

RewardChest::State stateOfChest(int index) {
    const int threshold = kSignInThresholds[index];
    const int days = SignInCalendar::countSignedDays();
    if (GameRecord::getInstance()->getIsWeekSignIn(threshold)) return RewardChest::State::open;
    return days >= threshold ? RewardChest::State::full : RewardChest::State::closed;
}

}  // namespace

bool SignInTab::init(const ActivityInfo* activity, Node* root) {
    if (!root && !initWithLayout(activity, "UI/ActivityUI/SignInTabNode.csb")) return false;
    if (!root) root = m_rootNode;
    m_root = root;
    const auto onSigned = [this, activityId = activity ? activity->basic.id : ""] {
        _refreshRewardNode(-1);
        if (!activityId.empty()) NoticeManager::getInstance()->updateActivity(activityId);
    };
    m_calendar.emplace(*this, *root, SignInCalendar::Rules{"UI/SignInUI/SingLight.ExportJson", 1, onSigned});
    snapToRows(*ChildBinder(root).g<ScrollView*>("nodes-scrollview"), kRowsOfCalendar);

    m_rewardInfo = ChildBinder(root).g<Node*>("RewardInfoNode");
    for (int index = 0; index < std::ssize(kSignInThresholds); ++index) {
        const std::string name = "b" + std::to_string(index + 1) + "-btn";
        m_chests.emplace_back(ChildBinder(m_rewardInfo).g<Node*>(name), index + 1)
            .setCaption(localized("day%d", kSignInThresholds[index]));
        bindChildren(m_rewardInfo, {onTap(name, [this, index] { onBagClicked(index); })});
    }
    _refreshRewardNode(-1);
    return true;
}

void SignInTab::_refreshRewardNode(int opened) {
    const int days = SignInCalendar::countSignedDays();
    bindChildren(m_rewardInfo, {showRichTextIn("labelTotal", SignInCalendar::describeTotal(),
                                               {.fontSize = 20, .color = {255, 255, 0}, .maxWidth = 400})});
    for (int index = 0; index < std::ssize(m_chests); ++index)
        m_chests[index].show(index == opened ? RewardChest::State::opening : stateOfChest(index));
    ChildBinder(m_rewardInfo)
        .g<LoadingBar*>("loadingBar")
        ->setPercent(100.f * static_cast<float>(days) / SignInCalendar::kDays);
}

void SignInTab::onBagClicked(int index) {
    audio_utils::playUISound("click");
    if (stateOfChest(index) != RewardChest::State::full)
        return SignInCalendar::previewRewards(kSignInThresholds[index]);
    WebServersRewards::getSignWeekRewards(index, [tab = RefPtr(this), index](bool isOk) {
        if (!isOk) return;
        audio_utils::playUISound(SoundID::SD_DM_CHEST);
        SignInCalendar::takeRewards(kSignInThresholds[index]);
        tab->_refreshRewardNode(index);
    });
}

}  // namespace Orvanta
