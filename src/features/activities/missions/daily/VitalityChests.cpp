#include "features/activities/missions/daily/VitalityChests.h"

#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/daily/DayMissionList.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "player/items/RewardNotices.h"
#include "server/functions/WebServersActivities.h"

namespace Orvanta {
namespace {

constexpr int kChests = 4;

DayMissionManager& day() {
    return *DayMissionManager::getInstance();
}

std::string nameOf(const char* part, int index) {
    return part + std::to_string(index + 1);
}

RewardChest::State stateOf(int index) {
    if (day().hasGetChest(index)) return RewardChest::State::open;
    return day().m_vitality >= day().getChestActive(index) ? RewardChest::State::full
                                                           : RewardChest::State::closed;
}

float shareOfBar(int vitality) {
    return static_cast<float>(vitality) / static_cast<float>(day().getMaxChestActive());
}

}  // namespace

VitalityChests::VitalityChests(Node& window, Node& panel) : m_window(window), m_panel(panel) {
    const ChildBinder children(&panel);
    children(&m_bar, "loadingBar");
    for (int index = 0; index < kChests; ++index) {
        const std::string button = nameOf("rwBtn", index);
        m_chests.emplace_back(children.g<Node*>(button), index + 1,
                              children.g<Node*>(nameOf("boxArm", index)));
        bindChildren(&panel, {onTap(button, [this, index] { onClickBag(index); })});
    }
    relayoutBags();
    refreshBar();
    updateBagStatus(-1);
}

void VitalityChests::refreshBar() {
    const std::string text =
        "[]" + localized("Current Vitality:") + "[fontColor=0#225#0]" + std::to_string(day().m_vitality);
    richLabelIn(&m_panel, "currentVitality", {.fontSize = 22, .outline = 3, .anchor = {0, 0.5f}})
        ->setString(text);
    m_bar->setPercent(100 * shareOfBar(day().m_vitality));
}

void VitalityChests::updateBagStatus(int opening) {
    constexpr float kSecondsOfOpening = 0.5f;
    for (int index = 0; index < kChests; ++index)
        m_chests[index].show(index == opening ? RewardChest::State::opening : stateOf(index));
    if (opening >= 0)
        callLater(kSecondsOfOpening, [rewards = day().getChestRewards(opening)] { showRewards(rewards); });
}

void VitalityChests::relayoutBags() {
    const Rect bar = m_bar->getBoundingBox();
    // A short list of chests grows here, and may raise the bar's end.
    day().getChestInfo(kChests - 1);
    for (int index = 0; index < kChests; ++index) {
        const int needed = day().getChestActive(index);
        const float x = std::trunc(bar.origin.x) + std::trunc(bar.size.width) * shareOfBar(needed);
        for (const char* part : {"rwVitality", "rwBtn", "boxArm"})
            ChildBinder(&m_panel).g<Node*>(nameOf(part, index))->setPositionX(x);
        richLabelIn(&m_panel, nameOf("rwVitality", index), {.fontSize = 18, .outline = 3})
            ->setString("[fontColor=30#225#0]" + std::to_string(needed) + "[]" + localized("Vitality"));
    }
}

void VitalityChests::onClickBag(int index) {
    if (stateOf(index) != RewardChest::State::full)
        return OverlapRewardsUI::showRewards(day().getChestRewards(index));
    if (isOfflineVer()) {
        grantRewards(day().getChestRewards(index));
        takeChest(index);
        return updateBagStatus(-1);
    }
    WebServersActivities::getDayMissionChest(index, [this, held = RefPtr(&m_window), index](bool isOk) {
        if (!isOk) return showNotice(localized("err"));
        takeChest(index);
        updateBagStatus(index);
    });
}

void VitalityChests::takeChest(int index) {
    reportDayMissionRewards(day().getChestRewards(index));
    day().setHasGetChest(index);
}

}  // namespace Orvanta
