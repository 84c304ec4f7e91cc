/*
 * Builds the hub from its layout, turns each button into a tab and fills the tab when it is
 * chosen. A tap passes the lock check, then switchTab fetches what the record lacks, and showTab
 * creates the window or shows the kept one. Tabs are known by their index in m_tabs, which only
 * init fills, so an index stays good while a fetch runs. When the record changes, followRecord
 * drops the hidden windows and renews the open one. m_empty stands in wherever a tab has no
 * window.
 */
#include "modes/pve/PveMainScene.h"

#include "app/start/ModeFlags.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/ui/sweep/TowerSweepModel.h"
#include "battle/ui/sweep/TowerSweepUI.h"
#include "battle/world/drama/DramaManager.h"
#include "config/FuncUIType.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/windows/CommonAlerts.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "modes/pve/ICloseEventSource.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/PubBossPreUIV3.h"
#include "modes/pve/duel/PveDuelMainSceneV3.h"
#include "modes/pve/story/RoleHistoryMainSceneV3.h"
#include "modes/pve/tower/TowerPreUIV3.h"
#include "modes/pve/wanted/WantedMainUIV3.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/WantedData.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersRaids.h"
#include "server/transport/ScreenWait.h"
#include "stages/modes/LilianUIV3.h"
#include "stages/session/OVTransitionFade.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

namespace {

const FollowsRecord<PveMainScene> kFollows(&PveMainScene::followRecord);

struct Mode {
    Node* (*createWindow)();
    FuncUIType function;
    // The level is only told; the function decides.
    const char* levelKey;
    // Handed to getWholeParam beside levelKey, as the level to tell when the parameter is not set.
    int defaultLevel;
};

// The windows' create functions return pointers to different classes, and such function types do
// not convert into each other. This wrapper gives them one signature that the table can hold.
template <auto create>
Node* asNode() {
    return create();
}

// The keys must equal the names of the layout's buttons. A button without an entry counts as
// locked outside debug mode, and createTab makes no window for it.
const std::map<std::string, Mode> kModes{
    {PVE_TOWER_TAG, {asNode<TowerPreUIV3::create>, FuncUIType::Tower, "unlock_tower_level", 35}},
    {PVE_LILIAN_TAG, {asNode<LilianUIV3::create>, FuncUIType::SpecialRaid, "unlock_lilian_level", 10}},
    {PVE_BOSS_TAB,
     {asNode<PubBossPreUIV3::createForWorldBoss>, FuncUIType::PubBoss, "unlock_boss_level", 30}},
    {PVE_XUANSHANG_TAG, {asNode<WantedMainUIV3::create>, FuncUIType::Wanted, "unlock_xuanshang_level", 31}},
    {PVE_LIEZHUAN_TAB,
     {asNode<RoleHistoryMainSceneV3::create>, FuncUIType::RoleHistory, "unlock_liezhuan_level", 15}},
    {PVE_LUNJIAN_TAB, {asNode<PveDuelMainSceneV3::create>, FuncUIType::PveDuel, "unlock_lunjian_level", 20}},
};

// Tab windows are added without an order of their own, so the layout with the tab buttons stays
// above them.
constexpr int kAboveTabs = 100;
constexpr float kSecondsPerTurn = 10;

}  // namespace

void PveMainScene::jumpToThisScene(const std::string& tabName) {
    if (Scene* scene = sceneOf(create(tabName))) fadeToScene(scene);
}

// True for an empty map, or when one mission's end has passed. An end of 0 or less never counts as
// passed: at time 1000, ends of 0 and 1500 need no refresh, but an end of 900 does.
bool PveMainScene::isNeedRefreshWantedMap() {
    const auto& missions = GameRecord::getInstance()->m_wantedDataMap;
    return missions.empty() || std::ranges::any_of(missions, [](const auto& entry) {
               return entry.second.endTime > 0 && entry.second.endTime < NetWorkTime::getTime();
           });
}

bool PveMainScene::init(const std::string& tabName) {
    Node* layout = layout_loader::load("UI/PveUI/PveFamilyLayer.csb");
    if (!layout || !StateEnableModuleUI::init()) return false;
    inheritGlobalZOrder(kWindowZOrder);
    addChild(layout, kAboveTabs);
    Node* buttons = nullptr;
    bindChildren(layout, {bind("tab-btns", buttons), bind("tab-btns/lightCircleSpr", m_light)});
    addEmptyTab(*layout);
    for (Node* child : buttons->getChildren()) {
        auto* button = dynamic_cast<Button*>(child);
        if (!button) continue;
        // The tab is pushed after this, so the size read here is the index it will get: the third
        // button found captures 2. Children that are not buttons take no index.
        button->addClickEventListener(
            [this, index = static_cast<int>(m_tabs.size())](Ref*) { onTabBtnClicked(index); });
        m_tabs.push_back({button});
    }
    markLocks();

    attachGuideLayer(this);
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = this;
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    // Must come after the tabs, the light and m_empty are set up, since choosing a tab writes to
    // all of them.
    switchTab(tabName);
    UIWorldScene::playHubMusic();
    return true;
}

// What stands there until a tab has its window: it says what failed, and leads out.
void PveMainScene::addEmptyTab(Node& layout) {
    m_empty = Node::create();
    // Order -1 puts it below the layout's other children, so its frame does not cover the tab
    // buttons.
    layout.addChild(m_empty, -1);
    if (Node* frame = layout_loader::load("UI/Common/FrameFull.csb")) m_empty->addChild(frame, 0, "frame");
    bindChildren(m_empty, {onTap("frame/closeBtn", [this] { onCloseBtnClicked(); })});
    m_failure = labelIn(*m_empty, {.position = {568, 284}});
    m_failure->setString(localized("err"));
    m_failure->setVisible(false);
}

void PveMainScene::switchTab(const std::string& tabName) {
    const auto tab =
        std::ranges::find_if(m_tabs, [&](const Tab& each) { return each.button->getName() == tabName; });
    // A name that fits no button opens nothing, and m_empty stays with its close button.
    if (tab == m_tabs.end()) return checkAntiAddiction();
    switchTab(static_cast<int>(tab - m_tabs.begin()));
}

void PveMainScene::switchTab(int index) {
    const Tab* tab = findRecordAt(m_tabs, index);
    // Callers may pass what findOpenTab returned, so -1 ends here without a change.
    if (!tab) return;
    // Marked before a fetch has answered, so that the tap shows at once. stayOnOpenTab moves the
    // mark back if the fetch fails.
    markChosen(*tab->button);
    const std::string& name = tab->button->getName();
    // Once the tab has been shown, m_isWantedSeen prevents further fetches, even if the map is
    // still empty or a mission has ended. followRecord clears it.
    if (name == PVE_XUANSHANG_TAG && !m_isWantedSeen && isNeedRefreshWantedMap())
        return showTabAfter(ServerSession::getWantedDataMap, index);
    if (name == PVE_LILIAN_TAG && GameRecord::getInstance()->m_raidStageNameMap.empty())
        return showTabAfter(WebServersRaids::getRaidStageNameMap, index);
    // The tab does not wait for this answer; it opens right away.
    if (name == PVE_BOSS_TAB) PubBossMgr::getInstance()->getStatus(kWorldBoss, nullptr);
    showTab(index);
}

void PveMainScene::onTabBtnClicked(int index) {
    int level = 0;
    if (_isFuncIsUnlock(m_tabs.at(index).button->getName(), level)) return switchTab(index);
    showNotice(localized("unlock at %d", level));
}

void PveMainScene::onCloseBtnClicked() {
    // A second tap during the fade would otherwise start another change of scene.
    if (Director::instance().isSceneChangePending()) return;
    audio_utils::playUISound(SoundID::SD_COMMON_CLOSE);
    UIWorldScene::enterUIWorldScene(false);
}

// showTab leaves at most one window visible, so the first visible one is the open tab.
int PveMainScene::findOpenTab() const {
    const auto open =
        std::ranges::find_if(m_tabs, [](const Tab& tab) { return tab.window && tab.window->isVisible(); });
    return open == m_tabs.end() ? -1 : static_cast<int>(open - m_tabs.begin());
}

// A window before its fight may stand above the open tab. The others are made again when they open.
void PveMainScene::followRecord() {
    // Read before any window is dropped: once the open tab's pointer is cleared below, findOpenTab
    // could no longer find it.
    const int index = findOpenTab();
    m_isWantedSeen = false;
    // The pointer is cleared together with the removal, because showTab takes a set pointer for a
    // living window and would not create a new one.
    for (Tab& tab : m_tabs)
        if (tab.window && !tab.window->isVisible()) std::exchange(tab.window, nullptr)->removeFromParent();
    Tab* open = findRecordAt(m_tabs, index);
    // A window that can follow the record itself stays. Otherwise it is removed, and switchTab
    // below fetches and builds it again.
    if (open && Orvanta::followRecord(*open->window)) return;
    if (open) std::exchange(open->window, nullptr)->removeFromParent();
    // Gives the player a frame and a way out while a fetch runs. If no tab was open, switchTab
    // does nothing and this stays.
    m_empty->setVisible(true);
    switchTab(index);
}

// Writes the level only for a tab in kModes and outside debug mode; otherwise the caller's value
// stays.
bool PveMainScene::_isFuncIsUnlock(const std::string& tabName, int& level) {
    if (isDebugMode) return true;
    const Mode* mode = findRecord(kModes, tabName);
    if (!mode) return false;
    level = getWholeParam(mode->levelKey, mode->defaultLevel);
    return GameRecord::getInstance()->getFuncIsUnlock(mode->function);
}

// Also runs when the LilianUIV3 window reports a refresh, so a mark must be able to disappear
// again. That is why visibility is set for both cases, and the text only for locked tabs.
void PveMainScene::markLocks() {
    for (const Tab& tab : m_tabs) {
        Node* mark = nullptr;
        OrvantaRichLabel* text = nullptr;
        bindChildren(tab.button, {bind("lockedNode_0", mark), bind("lockedNode_0/Text_1", text)});
        int level = 0;
        mark->setVisible(!_isFuncIsUnlock(tab.button->getName(), level));
        if (!mark->isVisible()) continue;
        text->setDefaultFontColor({255, 0, 0});
        text->setString(localized("unlock at %d", level), true);
    }
}

void PveMainScene::markChosen(Node& button) {
    const auto* label = button.getChild<Label>("label");
    bindChildren(m_empty, {showTextIn("frame/title", label ? label->getString() : "")});
    _showBtnSelLight(button);
}

void PveMainScene::_showBtnSelLight(const Node& button) {
    m_light->setVisible(true);
    m_light->setPosition(button.getPosition());
    // Without this, each choice would add one more endless turn to the light: after two choices it
    // would spin at 72 degrees a second instead of 36.
    m_light->stopAllActions();
    m_light->runAction(actions::repeatForever(actions::rotateBy(kSecondsPerTurn, 360)));
}

void PveMainScene::showTabAfter(void (*fetch)(const std::function<void(bool)>&), int index) {
    m_failure->setVisible(false);
    // The callback owns the wait and a reference to the hub, so both last until the callback is
    // destroyed, and the hub is still there when the answer comes.
    fetch([wait = ScreenWait(), hub = RefPtr(this), index](bool isOk) {
        isOk ? hub->showTab(index) : hub->stayOnOpenTab();
    });
}

// The failure text is a child of m_empty, so it is seen only while no tab is open. With a tab
// open, just the mark returns to that tab's button.
void PveMainScene::stayOnOpenTab() {
    if (const Tab* open = findRecordAt(m_tabs, findOpenTab())) markChosen(*open->button);
    m_failure->setVisible(true);
}

void PveMainScene::showTab(int index) {
    Tab& tab = m_tabs[index];
    markChosen(*tab.button);
    // Set here and not in switchTab, so that a failed fetch leaves it false and the next choice
    // asks again.
    if (tab.button->getName() == PVE_XUANSHANG_TAG) m_isWantedSeen = true;
    if (!tab.window) {
        tab.window = createTab(tab.button->getName());
        if (tab.window) addChild(tab.window);
    }
    // If the window could not be created, this hides all the others, and m_empty takes their
    // place.
    for (const Tab& each : m_tabs)
        if (each.window) each.window->setVisible(&each == &tab);
    // m_empty belongs to the layout, which lies above the tab windows, so it would cover a window
    // if it stayed visible.
    m_empty->setVisible(!tab.window);
    // A hub that opens on the tower shows the tower itself. After a nap the sweep's window is still open.
    if (tab.button->getName() == PVE_TOWER_TAG && isRunning() && ModuleUI::s_waitingStack.empty() &&
        TowerSweepModel::getInstance()->hasSweep())
        showWindow(TowerSweepUI::create());
}

Node* PveMainScene::createTab(const std::string& tabName) {
    const Mode* mode = findRecord(kModes, tabName);
    Node* window = mode ? mode->createWindow() : nullptr;
    // A tab's window fills the hub, so its close button leaves the whole scene. Both casts give
    // null for a window that was not created, so null passes through.
    if (auto* source = dynamic_cast<ICloseEventSource*>(window))
        source->closeListener = [this](ICloseEventSource*) { onCloseBtnClicked(); };
    if (auto* trials = dynamic_cast<LilianUIV3*>(window)) trials->m_refreshListener = [this] { markLocks(); };
    return window;
}

}  // namespace Orvanta
