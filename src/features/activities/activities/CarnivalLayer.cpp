/*
 * Shows the carnival's groups of tasks as tabs, with a list of the open tab's tasks and a bar for
 * the progress of all groups together. The data stays in GameRecord and the window keeps just the
 * current tab, so each refresh reads the record anew. A tap on a tab changes the marker and the
 * list. A successful claim refreshes the list, the bar and the tabs, since one task's status shows
 * in all of them.
 */
#include "features/activities/activities/CarnivalLayer.h"

#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/ListRows.h"
#include "core/text/CheckedFormat.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/HintMark.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "features/activities/activities/CarnivalFinalRewardLayer.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersOffers.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<CarnivalLayer> kFollows(&CarnivalLayer::getTab, &CarnivalLayer::switchTab);

// Tabs count from 1, and the number is used both in the button's name, as in "leftAllNode/btn1",
// and as the key of the group, as in "1".
constexpr int kTabs = 5;
constexpr int kClaimable = 1;

std::string nameOf(int tab) {
    return "leftAllNode/btn" + std::to_string(tab);
}

const CarnivalInfoData* findGroup(int tab) {
    return GameRecord::getInstance()->getCarnivalDataByType(std::to_string(tab));
}

void showDot(ButtonWithLabel& button, bool isShown) {
    // Placed from half the size, a little inside the corner: a button of 100 by 40 puts the dot at
    // (47, 15).
    const Size size = button.getButton()->getContentSize();
    showHintMark(button, "getNoticeArm", {size.width / 2 - 3, size.height / 2 - 5}, isShown);
}

}  // namespace

bool CarnivalLayer::init() {
    const bool isBuilt = initWithLayout("UI/ActivityUI2/CarnivalLayer.csb",
                                        {
                                            bind("contentListview", m_taskList),
                                            onTap("lastRewardBtn", [this] { showFinalReward(); }),
                                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                                        });
    if (!isBuilt) return false;
    for (int tab = 1; tab <= kTabs; ++tab)
        bindChildren(m_rootNode, {onTap(nameOf(tab), [this, tab] { switchTab(tab); })});
    _refreshSelArmPos();
    _refreshBtnShow();
    _refreshListView();
    _refreshFinalRewardData();
    const auto showTimeLeft = [this](int seconds) {
        // At zero the label isn't written again and keeps its last text.
        if (seconds > 0)
            bindChildren(m_rootNode,
                         {showText("timeLabel", getCommonTimeDescAsDMS(static_cast<float>(seconds)))});
    };
    countDown(
        *this, [] { return GameRecord::getInstance()->getCarnivalEndTime(); }, showTimeLeft);
    return true;
}

void CarnivalLayer::switchTab(int tab) {
    // exchange stores the new tab and returns the old one, so a tap on the open tab ends here and
    // its list isn't rebuilt.
    if (std::exchange(m_curTab, tab) == tab) return;
    _refreshSelArmPos();
    _refreshListView();
}

void CarnivalLayer::_refreshSelArmPos() {
    const ChildBinder children(m_rootNode);
    // The marker takes the place of the tab's button, 2 units lower, so it follows the layout if
    // the buttons are moved there.
    children.g<Node*>("leftAllNode/selArm")
        ->setPosition(children.g<Node*>(nameOf(m_curTab))->getPosition() - Vec2(0, 2));
}

void CarnivalLayer::_refreshBtnShow() {
    const auto groupCount = std::ssize(GameRecord::getInstance()->m_carnivalInfoDataMap);
    for (int tab = 1; tab <= kTabs; ++tab) {
        ButtonWithLabel& button = *ChildBinder(m_rootNode).g<ButtonWithLabel*>(nameOf(tab));
        // Groups are expected under consecutive keys from 1: with three of them, tabs 4 and 5 are
        // hidden without a lookup. A key that isn't found hides its tab too.
        const CarnivalInfoData* group = tab <= groupCount ? findGroup(tab) : nullptr;
        button.setVisible(group);
        if (!group) continue;
        button.setBtnLabelString(localized(group->title));
        button.setColorType(group->isOpen ? ButtonWithLabel::ColorType::blue
                                          : ButtonWithLabel::ColorType::gray);
        // A group that isn't open gets no dot, even if one of its tasks is claimable, because its
        // rows show no claim button either.
        showDot(button,
                group->isOpen && std::ranges::count(group->task, kClaimable, &CarnivalTaskData::status) > 0);
    }
}

void CarnivalLayer::_refreshListView() {
    m_taskList->removeAllItems();
    const CarnivalInfoData* group = findGroup(m_curTab);
    // Without a group the list just stays empty. The index is the task's place in its group and
    // goes to the server with a claim, so it counts on even when a row could not be built.
    for (int index = 0; group && index < std::ssize(group->task); ++index) {
        if (Widget* row = _genTaskItem(index, group->task[index], group->isOpen))
            m_taskList->pushBackCustomItem(row);
    }
}

Widget* CarnivalLayer::_genTaskItem(int index, const CarnivalTaskData& task, bool isOpen) {
    Node* item = layout_loader::load("UI/ActivityUI2/CarnivalInfoNode.csb");
    if (!item) return nullptr;
    Node* background = nullptr;
    ListView* rewards = nullptr;
    // The task's status sets up the button first, and showIf then ties its visibility to the group
    // being open.
    bindChildren(item, {
                           bind("bg", background),
                           bind("Listview", rewards),
                           showText("descLabel", localized(task.desc, task.num)),
                           showClaimStatus("getBtn", task.status),
                           showIf("getBtn", isOpen),
                           onTap("getBtn", [this, index] { claimTask(index); }),
                       });
    generateCommonRewardListView(rewards, task.rewards, 350, 0.6f, 16, true);
    item->setName("itemNode");
    // The row takes its size from the background, so that has to be bound before this point.
    return createListCell(item, background->getBoundingBox().size);
}

void CarnivalLayer::_refreshFinalRewardData() {
    int total = 0;
    int done = 0;
    for (const auto& [key, group] : GameRecord::getInstance()->m_carnivalInfoDataMap) {
        for (const CarnivalTaskData& task : group.task) {
            ++total;
            // Counts claimable tasks as well as those already claimed, since a status above 0
            // means done. Claiming therefore doesn't move the bar.
            done += task.status > 0;
        }
    }
    bindChildren(m_rootNode, {showText("processLabel", formatChecked("%d/%d", {done, total}))});
    ChildBinder(m_rootNode)
        .g<LoadingBar*>("processBar")
        ->setPercent(total > 0 ? 100.f * static_cast<float>(done) / static_cast<float>(total) : 0);
}

void CarnivalLayer::claimTask(int index) {
    // The tab is read at the moment of the tap. If the player switches tabs before the reply, the
    // list is rebuilt for the tab that is open by then. The RefPtr keeps the window alive that
    // long.
    WebServersOffers::getCarnivalReward(
        std::to_string(m_curTab), index,
        [window = RefPtr(this)](bool isOk, const std::vector<std::string>& rewards) {
            // On failure nothing is granted or redrawn, and the task stays as it was.
            if (!isOk) return;
            grantRewards(rewards);
            window->_refreshListView();
            window->_refreshFinalRewardData();
            window->_refreshBtnShow();
            NoticeManager::getInstance()->updateFirstCash();
        });
}

void CarnivalLayer::showFinalReward() {
    // Takes the data from the record at each tap, so the new window shows the latest state.
    showWindow(CarnivalFinalRewardLayer::create(GameRecord::getInstance()->m_carnivalFinalRewardData));
}

}  // namespace Orvanta
