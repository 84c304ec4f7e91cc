/*
 * Runs the window of the souls: builds the head list, switches between the tabs, and passes the
 * current soul, frame updates and manager notices on to the current tab's controller. The window
 * keeps the chosen tab and soul, and the controllers read the soul from it. Controllers are made
 * when their tab is first opened and kept from then on. Requests sent by the tabs are answered
 * through the OBS methods, which refresh the window only after a success.
 */
#include "features/companions/souls/ui/SoulMainUI.h"

#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/companions/souls/ui/SoulDecomposeTabController.h"
#include "features/companions/souls/ui/SoulHeadTabBtn.h"
#include "features/companions/souls/ui/SoulRobTabController.h"
#include "features/companions/souls/ui/SoulSoulTabController.h"
#include "features/companions/souls/ui/SoulSummonTabController.h"
#include "modes/pvp/ArenaEntry.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<SoulMainUI> kFollows(&SoulMainUI::onReShow);

}  // namespace

bool SoulMainUI::init() {
    if (!createBasicUI()) return false;
    return true;
}

void SoulMainUI::onEnter() {
    ModuleUI::onEnter();
    // The window observes the manager only between onEnter and onExit, so the manager holds no
    // pointer to it once it has left the scene.
    SoulMgr::getInstance()->AddObserver(this);
    resyncPvpCharMap();
    scheduleUpdate();
}

void SoulMainUI::onExit() {
    unscheduleUpdate();
    SoulMgr::getInstance()->RemoveObserver(this);
    ModuleUI::onExit();
}

void SoulMainUI::update(float dt) {
    getCurTabController()->update(dt);
}

void SoulMainUI::navPillageTab(int soulId) {
    // The tab is switched first so that the pillage controller, and not the one shown before,
    // receives onChangeSoul.
    switchTo(Tab::pillage);
    changeSoul(soulId);
}

void SoulMainUI::switchTo(Tab tab) {
    // Set first, because getCurTabController finds the controller by it.
    m_tab = tab;
    const int index = static_cast<int>(tab);
    for (Node* content : m_contents) content->setVisible(content == m_contents[index]);
    std::unique_ptr<SoulTabController>& controller = m_controllers[index];
    // A new controller must bind its nodes in onStartup before onChangeSoul and refreshUI use
    // them. A tab opened earlier gets just refreshUI here, so that method has to read the current
    // soul anew and not count on onChangeSoul, which changeSoul sends to the current tab alone.
    if (!controller) {
        controller = createController(tab);
        controller->onStartup();
        controller->onChangeSoul();
    }
    controller->refreshUI();
    m_headGroup->setVisible(controller->needHeadList());
    m_iconGroup->setVisible(controller->needMainIcon());
    m_helpBtn->setVisible(controller->needHelpDetail());
    setTabBtnChecked(index);
}

void SoulMainUI::changeSoul(int soulId) {
    m_soulId = soulId;
    getCurTabController()->onChangeSoul();
    refreshUI();
}

void SoulMainUI::refreshUI() {
    // The check is needed at start, when createBasicUI calls this before switchTo has made the
    // first controller.
    if (SoulTabController* controller = getCurTabController()) controller->refreshUI();
    refreshHeadTabSelectShow();
    m_picture->setPicture(SoulMgr::getInstance()->getSoulCfg(m_soulId).ui);
}

void SoulMainUI::playLevelupEffect() {
    m_levelUpEffect->getAnimation()->play("petlvup");
    showVisibleBattlePointChangeEffect(true);
}

void SoulMainUI::OBS_OnSoulEquipChanged(int, bool isOk) {
    // The soul id in the notice is not used; the tab shows whichever soul is current.
    refreshTab(isOk);
    if (isOk) showVisibleBattlePointChangeEffect(true);
}

void SoulMainUI::OBS_OnSoulLightChanged(bool isOk) {
    if (isOk) getCurTabController()->onLightChanged();
}

bool SoulMainUI::createBasicUI() {
    // whatbtn is listed twice: one entry keeps the node so that switchTo can hide it, the other
    // handles its tap.
    if (!initWithLayout("UI/Soul/SoulMainLayer.csb", {
                                                         bind("iconTotalNode", m_iconGroup),
                                                         bind("iconTotalNode/icon", m_picture),
                                                         bind("iconTotalNode/level-up-arm", m_levelUpEffect),
                                                         bind("headTotalNode", m_headGroup),
                                                         bind("headTotalNode/listview", m_headList),
                                                         bind("whatbtn", m_helpBtn),
                                                         onTap("whatbtn", [this] { onHelpDetailClicked(); }),
                                                         onTap("closeBtn", [this] { onCloseBtnClicked(); }),
                                                     }))
        return false;
    const ChildBinder children(m_rootNode);
    for (int index = 0; index < kTabCount; ++index) {
        // The layout numbers its children from 1, so Tab::soul with index 0 has content and button
        // named 1, and Tab::pillage has 4.
        const std::string name = std::to_string(index + 1);
        children(&m_contents[index], "left-node/tabs-node/" + name);
        m_tabButtons.add(children.g<CheckBox*>("left-node/head-btns-node/" + name),
                         [this, index] { switchTo(static_cast<Tab>(index)); });
    }
    createSoulHeadList();
    const auto& souls = SoulMgr::getInstance()->getCfgs();
    // The soul must be chosen before refreshUI and switchTo, which both read it.
    if (!souls.empty()) m_soulId = souls.begin()->first;
    // No controller exists yet, so this fills in the selection and the picture; switchTo then
    // builds and fills the first tab.
    refreshUI();
    switchTo(Tab::soul);
    return true;
}

void SoulMainUI::createSoulHeadList() {
    for (const auto& [soulId, cfg] : SoulMgr::getInstance()->getCfgs())
        if (SoulHeadTabBtn* button = createHeadTabBtn(soulId)) m_headList->pushBackCustomItem(button);
}

SoulHeadTabBtn* SoulMainUI::createHeadTabBtn(int soulId) {
    SoulHeadTabBtn* button = SoulHeadTabBtn::create();
    if (!button) return nullptr;
    button->setNameLabel(SoulMgr::getInstance()->getSoulCfg(soulId).name);
    button->setSoulId(soulId);
    button->setCallback([this, soulId] { changeSoul(soulId); });
    return button;
}

std::unique_ptr<SoulTabController> SoulMainUI::createController(Tab tab) {
    Node& content = *m_contents[static_cast<int>(tab)];
    switch (tab) {
        case Tab::summon:
            return std::make_unique<SoulSummonTabController>(*this, content);
        case Tab::decompose:
            return std::make_unique<SoulDecomposeTabController>(*this, content);
        case Tab::pillage:
            return std::make_unique<SoulRobTabController>(*this, content);
        case Tab::soul:
            break;
    }
    // Reached for Tab::soul, which breaks out of the switch above.
    return std::make_unique<SoulSoulTabController>(*this, content);
}

void SoulMainUI::setTabBtnChecked(int index) {
    m_tabButtons.checkAndLock(index);
}

void SoulMainUI::refreshHeadTabSelectShow() {
    // Goes over the whole list, so the entry selected before is cleared in the same pass that
    // marks the new one.
    for (Widget* item : m_headList->getItems())
        if (auto* button = dynamic_cast<SoulHeadTabBtn*>(item))
            button->showSelect(button->getSoulId() == m_soulId);
}

void SoulMainUI::refreshTab(bool isOk) {
    // A failed request leaves the tab as it was.
    if (isOk) getCurTabController()->refreshUI();
}

void SoulMainUI::showGrowth(bool isOk) {
    // The new values are on the tab before the effect starts.
    refreshTab(isOk);
    if (isOk) playLevelupEffect();
}

}  // namespace Orvanta
