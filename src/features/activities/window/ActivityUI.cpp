#include "features/activities/window/ActivityUI.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/ListPaging.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/ActivityTabs.h"
#include "features/activities/window/ActivityTrailerTab.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/LeftItemUI.h"
#include "features/activities/window/RightItemUI.h"
#include "features/characters/lists/ArrowListModel.h"
#include "player/notices/RecordViews.h"
#include "record/StringDefine.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<ActivityUI> kFollows(&ActivityUI::followRecord);

constexpr char kLayout[] = "UI/ActivityUI/activityLayer.csb";

// What can be claimed comes first.
std::vector<const ActivityInfo*> listActivities() {
    ActivityRecord& record = *ActivityRecord::getInstance();
    record.removeEndedActivities();
    std::vector<const ActivityInfo*> listed;
    for (const auto& [id, activity] : record.m_activityContainer) {
        NoticeManager::getInstance()->updateActivity(id);
        if (isListedInActivityWindow(activity)) listed.push_back(&activity);
    }
    std::ranges::sort(listed, {}, [](const ActivityInfo* activity) {
        return std::tie(activity->basic.type, activity->basic.id);
    });
    std::ranges::stable_partition(listed, &ActivityInfo::canClaim);
    return listed;
}

}  // namespace

ActivityUI* ActivityUI::createAsync(const std::function<void(ActivityUI*)>& ready, int type) {
    auto* window = createObject<ActivityUI>();
    window->m_requestedType = type;
    window->preLoadAsync([window, ready] {
        if (ready) ready(window);
    });
    return window;
}

void ActivityUI::preparePreload() {
    scanLayouts({kLayout, "UI/ActivityUI/SignInTabNode.csb", "UI/Common/ItemBox.csb"});
}

bool ActivityUI::initImp(int type) {
    Button* upArrow = nullptr;
    Button* downArrow = nullptr;
    Node* background = nullptr;
    const bool isBuilt = initWithLayout(kLayout, {
                                                     bind("leftList", m_leftList),
                                                     bind("left-arrow-btn", upArrow),
                                                     bind("right-arrow-btn", downArrow),
                                                     bind("activityBg_1", background),
                                                     bind("rightAllNode", m_paneArea),
                                                     bind("rightAllNode/rightList", m_rightList),
                                                     bind("right-attach-root-node", m_tabArea),
                                                     bind("right-attach-root-node/attach-node", m_attachNode),
                                                     onTap("closeBtn", [this] { close(); }),
                                                 });
    if (!isBuilt) return false;
    initPane();
    ArrowListModel().bind_relation(m_leftList, upArrow, downArrow, true);
    fillList([type](const ActivityInfo* activity) { return activity->basic.type == type; });
    m_contentRect = background->getBoundingBox();
    setIsCloseWithOutTouch(true);
    scheduleUpdate();
    return true;
}

void ActivityUI::initPane() {
    m_titleLabel = TTFLabelHelper::create("", 30, TextAlign::center, 0);
    m_titleLabel->setTextColor({255, 230, 0, 255});
    m_titleLabel->enableOutline({0, 0, 0, 255}, 3);
    ChildBinder(m_paneArea).g<Node*>("titleNode")->addChild(m_titleLabel);
    m_pane = RightItemUI::create();
    m_rightList->pushBackCustomItem(m_pane);
    m_paneArea->setVisible(false);
}

void ActivityUI::fillList(const std::function<bool(const ActivityInfo*)>& isWanted) {
    std::vector<const ActivityInfo*> listed = listActivities();
    // What was there before a new record stays in its place.
    std::ranges::stable_sort(listed, {}, [&rows = m_leftList->getItems()](const ActivityInfo* activity) {
        return std::ranges::find(
                   rows, activity->basic.id,
                   [](const auto& row) { return static_cast<LeftItemUI&>(*row).getActivity().id(); }) -
               rows.begin();
    });
    m_leftList->removeAllItems();
    for (const ActivityInfo* activity : listed) {
        LeftItemUI* row = LeftItemUI::create(activity);
        if (!row) continue;
        row->setCallback([this](const ActivityRef& tapped) { onActivityClick(tapped); });
        m_leftList->pushBackCustomItem(row);
    }
    if (listed.empty()) return;
    const auto wanted = std::ranges::find_if(listed, isWanted);
    onActivityClick(wanted == listed.end() ? listed.front() : *wanted);
    if (wanted != listed.end())
        m_leftList->jumpToPercentVertical(
            percentOfItem(*m_leftList, static_cast<int>(wanted - listed.begin())));
}

void ActivityUI::onActivityClick(const ActivityRef& activity) {
    if (isLocked()) return;
    audio_utils::playUISound("click");
    m_titleLabel->setString(localized(activity->basic.title));
    selectActivity(activity);
    for (const auto& item : m_leftList->getItems()) {
        auto& row = static_cast<LeftItemUI&>(*item);
        row.showSelect(row.getActivity().id() == activity.id());
    }
    m_rightList->refreshView();
}

void ActivityUI::selectActivity(const ActivityRef& activity) {
    logEnterActivityTabPage(activity->getType());
    m_curActivity = activity;
    m_curTab = getTab(activity);
    m_paneArea->setVisible(!m_curTab);
    m_tabArea->setVisible(m_curTab);
    if (!m_curTab) return m_pane->setActivity(activity);
    const bool showsInfo = !hidesAttachInfo(*activity) && m_curTab->isShowAttachInfo();
    for (const auto& child : m_tabArea->getChildren()) child->setVisible(showsInfo);
    m_attachNode->setVisible(true);
    for (const auto& [id, tab] : m_tabs) tab->setVisible(tab == m_curTab);
    m_curTab->switchTo();
    refreshExtTime(activity);
}

ActivityTab* ActivityUI::getTab(const ActivityRef& activity) {
    if (ActivityTab** kept = findRecord(m_tabs, activity.id())) {
        if (!(*kept)->isTrailer() || (*kept)->isInTrailer()) return *kept;
        (*kept)->removeFromParent();
        m_tabs.erase(activity.id());
    }
    if (!activity.find() || !hasActivityTab(*activity)) return nullptr;
    const bool isAnnounced = activity->isInTrailer();
    if (isAnnounced) NoticeManager::getInstance()->hadShowActivityTrailer(activity.id());
    ActivityTab* tab = isAnnounced ? ActivityTrailerTab::create(&*activity) : createActivityTab(*activity);
    if (!tab) return nullptr;
    tab->setOwner(this);
    m_attachNode->addChild(tab);
    return m_tabs[activity.id()] = tab;
}

void ActivityUI::refreshExtTime(const ActivityRef& activity) {
    bindChildren(m_tabArea, {showText("activity-time-label", getActivityPeriodDesc(&*activity)),
                             showText("activity-desc-richlabel", localized(activity->basic.desc))});
}

bool ActivityUI::isLocked() const {
    return m_curTab && m_curTab->lockUI();
}

void ActivityUI::close() {
    if (isLocked() || !isOnTop()) return;
    umengadapter::popPage(StringDefine::MAIN_ACTIVITY_UI);
    closeWindow();
}

void ActivityUI::onEnter() {
    ObservesOnStage::onEnter();
    ActivityRecord::getInstance()->finishActivity(ActivityType::Meal, "", 0);
}

// The charge shop may have stood above it.
void ActivityUI::onReShow() {
    if (m_curTab) m_curTab->refresh();
}

void ActivityUI::followRecord() {
    m_isOld = isLocked();
    if (m_isOld) return;
    m_curTab = nullptr;
    std::erase_if(m_tabs, [](const auto& entry) {
        const bool isOld = entry.second->showsRecord();
        if (isOld) entry.second->removeFromParent();
        return isOld;
    });
    const float place = m_leftList->getPercentVertical();
    fillList([id = m_curActivity.id()](const ActivityInfo* activity) { return activity->basic.id == id; });
    m_leftList->jumpToPercentVertical(place);
}

void ActivityUI::update(float) {
    if (m_isOld) followRecord();
    setIsCloseWithOutTouch(!isLocked());
    if (m_curTab && m_curTab->isTrailer() && !m_curTab->isInTrailer()) selectActivity(m_curActivity);
}

void ActivityUI::OBS_OnClaimActivity(const std::string& id, int step, bool isOk, const std::string& text) {
    if (isOk) audio_utils::playUISound("ach_reward");
    if (ActivityTab** tab = findRecord(m_tabs, id)) return (*tab)->onClaimed(step, isOk, text);
    if (!isOk) showRefusal(text);
}

}  // namespace Orvanta
