/*
 * Runs the page of guild tasks: three offers, and slots for those under way. GuildMgr holds the
 * tasks, and getTasks gives a view of them that stays empty until three are known, so the drawing
 * methods return early before that. refreshData draws offers and counts, while refreshTimeData
 * runs again each second to redraw the timers and slots. Taps are checked against the current
 * tasks before anything is asked, and the OBS_ methods redraw from the answers.
 */
#include "features/guild/tabs/GuildHangupTab.h"

#include <span>

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/tabs/GuildHangupChooseRoleUI.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/CoinShortage.h"
#include "player/time/secondsUntil.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr int kRewardBoxes = 3;
constexpr auto kGold = ButtonWithLabel::ColorType::gold;

GuildMgr& guild() {
    return *GuildMgr::getInstance();
}

// None until the server has named all three.
std::span<HangupTaskData> getTasks() {
    std::vector<HangupTaskData>& tasks = guild().m_hangupTasks;
    // Two tasks give an empty span and five give the first three. The span looks into GuildMgr's
    // vector, so it must not be kept once that vector changes.
    return {tasks.data(), tasks.size() < GuildHangupTab::kTasks ? 0 : std::size_t{GuildHangupTab::kTasks}};
}

bool isOffered(const HangupTaskData& task) {
    return task.status == 0;
}

int getSecondsLeft(const HangupTaskData& task) {
    // The cost is in minutes: a task taken at 1000 with a cost of 30 ends at 1000 + 1800 = 2800.
    // The result isn't held at 0, as refreshTimeData tells a finished task by a negative number.
    return secondsUntil(task.time + std::int64_t{60} * task.config.time_cost);
}

int getSecondsToFreeRefresh() {
    // Held at 0 once the time has passed, because callers compare with exactly 0 to see whether a
    // refresh is free.
    return std::max(
        0, secondsUntil(std::int64_t{guild().m_hangupRefreshTime} + GuildMgr::getHangupMaxRefreshTime()));
}

void showOffer(Node* offer, const HangupTaskData& task) {
    offer->setVisible(true);
    constexpr const char* kPeople[] = {"UI/GuildUI/Yiren.png", "UI/GuildUI/Erren.png",
                                       "UI/GuildUI/Sanren.png"};
    // The clamp keeps the index inside the table: a need of 2 picks entry 1, 0 picks the first and
    // 5 the last.
    bindChildren(offer, {showText("name-label", localized(task.config.title)),
                         showPicture("count-sprite", kPeople[std::clamp(task.config.need_count, 1, 3) - 1])});
    const ChildBinder children(offer);
    for (int place = 0; place < kRewardBoxes; ++place) {
        auto* box = children.g<ItemBoxWithText*>(std::to_string(place + 1) + "-ib");
        const std::string* reward = findRecordAt(task.config.rewards, place);
        // A task with fewer than three rewards gives null for the remaining places, and their
        // boxes are hidden. The pointer is tested before it is used.
        box->setVisible(reward && showRewardInBox(*box, *reward, 1));
        box->getNameLabel()->setVisible(false);
        box->m_longPressTime = 0;
    }
    children.g<Node*>("take-bwl")->setVisible(isOffered(task));
    children.g<Node*>("take-sprite")->setVisible(!isOffered(task));
}

}  // namespace

bool GuildHangupTab::init() {
    const bool isBuilt =
        initWithLayout("UI/GuildUI/GangHangNode.csb",
                       {
                           labelledButton("refresh-bwl", "Refresh", kGold, [this] { onRefreshBtnClicked(); }),
                           bind("refresh-bwl", m_refreshBtn),
                       });
    if (!isBuilt) return false;
    for (int index = 0; index < kTasks; ++index) {
        // The callback is given the slot's place, which isn't the task's index; onClaimBtnClicked
        // looks that up. Child numbers count from 1, callbacks from 0.
        m_slots[index].bindTo(m_layout, index + 1, [this, index] { onClaimBtnClicked(index); });
        m_offers[index] = ChildBinder(m_layout).g<Node*>(createStringFromFormat("task-%d-node", index + 1));
        bindChildren(m_offers[index],
                     {labelledButton("take-bwl", "Take", kGold, [this, index] { onTakeBtnClicked(index); })});
        // Until the server has named its task.
        m_offers[index]->setVisible(false);
    }
    return true;
}

void GuildHangupTab::onEnter() {
    ObservesGuild<GuildMainTabFrame>::onEnter();
    guild().getHangupTasks();
    // Starts a fresh second on each entry, so no part of one is left over from the last visit.
    m_second = LocalTriggerTimer(1);
    scheduleUpdate();
}

void GuildHangupTab::onExit() {
    unscheduleUpdate();
    ObservesGuild<GuildMainTabFrame>::onExit();
}

void GuildHangupTab::update(float dt) {
    if (m_second.update(dt)) refreshTimeData();
}

void GuildHangupTab::refreshData() {
    if (getTasks().empty()) return;
    for (int index = 0; const HangupTaskData& task : getTasks()) showOffer(m_offers[index++], task);
    const int taken = guild().m_hangupTakeCount;
    const int most = GuildMgr::getHangupMaxTakeCount();
    refreshTimeData();
    // A refresh needs at least one task still on offer and a take count below the limit. At the
    // limit the button is off even with offers left.
    m_refreshBtn->setAvailable(std::ranges::any_of(getTasks(), isOffered) && taken < most);
    fill({showText("take-count-label", createStringFromFormat("%d/%d", taken, most))});
}

void GuildHangupTab::refreshTimeData() {
    if (getTasks().empty()) return;
    showRefreshTimer();
    // All slots are emptied first, then filled from the left. With tasks 0 and 2 under way, slot 0
    // shows task 0, slot 1 shows task 2 and slot 2 stays empty. There are as many slots as tasks,
    // so the iterator can't pass a usable place.
    for (HangupTaskSlot& slot : m_slots) slot.showEmpty();
    auto slot = m_slots.begin();
    for (int index = 0; index < kTasks; ++index) {
        const HangupTaskData& task = getTasks()[index];
        if (isOffered(task)) continue;
        HangupTaskSlot& place = *slot++;
        place.showTask(index);
        if (const int left = getSecondsLeft(task); left >= 0)
            place.showTimeLeft(left);
        else if (place.showFinished())
            NoticeManager::getInstance()->updateGuildNotice();
    }
}

void GuildHangupTab::showRefreshTimer() {
    const int left = getSecondsToFreeRefresh();
    if (left == 0)
        m_refreshBtn->setBtnLabelString(localized("Refresh"));
    else
        m_refreshBtn->setImageAndCast(localized("Refresh"), "UI/Common/UI_Money2.png",
                                      std::to_string(GuildMgr::getHangupRefreshCostGold()));
    // 125 seconds read as "02:05". Minutes aren't split into hours, so 3700 seconds read as
    // "61:40".
    fill({showText("refresh-time-label", createStringFromFormat("%02d:%02d", left / 60, left % 60))});
}

void GuildHangupTab::onRefreshBtnClicked() {
    if (getTasks().empty()) return;
    if (std::ranges::none_of(getTasks(), isOffered)) return showGuildNotice("id_havent_refreshable_task");
    // Worked out at the tap, as the free refresh may have come due since the button was drawn. The
    // same price is checked against the purse and sent with the request.
    const int price = getSecondsToFreeRefresh() == 0 ? 0 : GuildMgr::getHangupRefreshCostGold();
    if (checkCanPayCost(price, CoinType::Gold, false))
        guild().refreshHangupTask(price);
    else
        showNoCoinAlert(CoinType::Gold, "GuildUI");
}

void GuildHangupTab::onTakeBtnClicked(int taskIndex) {
    const std::span<HangupTaskData> tasks = getTasks();
    const HangupTaskData* task = findRecordAt(tasks, taskIndex);
    // The offer may have been taken since it was drawn, so its status is looked at again.
    if (task && isOffered(*task))
        ModuleUI::addModuleUI(GuildHangupChooseRoleUI::createWithTaskIndex(taskIndex));
}

void GuildHangupTab::onClaimBtnClicked(int slot) {
    const std::span<HangupTaskData> tasks = getTasks();
    // Turns the slot into the index of the task last shown there, which is what claimHangupTask
    // expects.
    const int index = m_slots.at(slot).getTaskIndex();
    const HangupTaskData* task = findRecordAt(tasks, index);
    if (task && !isOffered(*task) && getSecondsLeft(*task) < 1) guild().claimHangupTask(index);
}

void GuildHangupTab::OBS_OnGetHangupTasks(bool isOk, Text error) {
    isOk ? refreshData() : showGuildNotice(error);
}

void GuildHangupTab::OBS_OnTakeHangupTask(bool isOk, Text error) {
    if (!isOk) return showGuildNotice(error);
    audio_utils::playUISound("ach_reward");
    refreshData();
}

void GuildHangupTab::OBS_OnClaimHangupTask(bool isOk, const HangupTaskData& task, Text error) {
    if (!isOk) return showGuildNotice(error);
    // Rewards are read from the task handed in with the answer, not from GuildMgr's list.
    for (const std::string& reward : task.config.rewards) OverlapHint::showGetRewards("", reward, 1);
    refreshData();
    audio_utils::playUISound("jiangli");
}

}  // namespace Orvanta
