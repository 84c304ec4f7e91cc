/*
 * Builds the guild's hub scene, turns taps on its buildings into guild windows and leaves for the
 * town once the player has no guild. The static openers reach the living scene through s_self and
 * also work without one. A tab asked for through showGuildUI may have to wait in m_pendingTab
 * while the guild's data is refreshed; OBS_OnGetMyGuildInfo then opens it, reports the error or
 * drops it. Leaving the scene clears the waiting tab.
 */
#include "features/guild/GuildScene.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/showGuildShop.h"
#include "features/guild/tabs/GuildMainUI.h"
#include "modes/pve/boss/FortMainScene.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/PubBossPreUIV3.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/BuildingTouch.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr int kShopPage = 7;
constexpr int kBossPage = 8;

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

}  // namespace

// Ties a building in the world to what a tap on it opens. Without a guideName the building works
// the same but is not registered for the guide.
struct GuildScene::Entry {
    const char* object;
    void (*open)();
    const char* guideName = nullptr;
};

Scene* GuildScene::createScene() {
    return sceneOf(create());
}

void GuildScene::jumpToThisScene(const std::string& from) {
    StageGlobalInfoManager::ensure()->enterUIStage("gang", UIWorldSceneType::Guild, false);
    logEnterGuildPage(from);
}

void GuildScene::jumpToThisSceneAndShowBossUI(const std::string& from) {
    jumpToThisScene(from);
    showBoss();
}

void GuildScene::showDonateFromEnvTouch() {
    showGuildUI(GuildTab::donations);
    // Without a living hub there is no guide step to finish, yet the window has still been opened.
    if (s_self) s_self->finishGuideStep();
}

void GuildScene::showShop() {
    logEnterGuildTabPage(kShopPage);
    showGuildShop();
}

void GuildScene::showPvp() {
    showGuildNotice("function_expect");
}

void GuildScene::showBoss() {
    // The answer is ignored here and the window is created without waiting for it.
    PubBossMgr::getInstance()->getStatus(kGuildBoss, [](bool) {});
    ModuleUI::addModuleUI(PubBossPreUIV3::create(kGuildBoss));
    logEnterGuildTabPage(kBossPage);
}

void GuildScene::showGuildUI(GuildTab tab) {
    GuildMgr& guild = *GuildMgr::getInstance();
    // While one tab is waiting, further taps are dropped, so the first choice wins and no second
    // refresh is sent.
    if (s_self && s_self->m_pendingTab) return;
    // Without a hub nobody here would take up the answer, so the tab opens directly, as it does
    // while getLastDiffTime() is below 1.
    if (!s_self || guild.getLastDiffTime() < 1) return _showGuildUI(tab);
    // Stored before the request because a refusal reaches the observers at once, and the handler
    // must already find the tab. The FrontWindow notes what is in front now, for the check when
    // the answer comes.
    s_self->m_pendingTab = {tab, FrontWindow()};
    guild.refreshMyGuildInfo();
}

void GuildScene::_showGuildUI(GuildTab tab) {
    GuildMainUI* window = GuildMainUI::create();
    if (!window) return;
    if (s_self) window->attachToGuideParent(s_self);
    showWindow(window)->switchTab(tab);
}

GuildScene::GuildScene() {
    s_self = this;
}

GuildScene::~GuildScene() {
    // A newer hub may have been constructed before this one is destroyed; its pointer in s_self
    // must survive.
    if (s_self == this) s_self = nullptr;
}

bool GuildScene::init() {
    if (!UIWorldScene::init()) return false;
    addCloseButton("leaveBtn", returnToTown);
    // Set before the event is raised, so that a drama started by it finds this scene as its
    // helper.
    dramas().m_curGuideHelper = this;
    attachGuideLayer(this);
    dramas().onUserEvent("guildSceneShow");
    listenForTutorialKey();
    return true;
}

void GuildScene::listenForTutorialKey() {
    constexpr KeyCode kF11{57};
    KeyListener* keys = KeyListener::create();
    keys->onKeyReleased = [this](KeyCode key, Event*) {
        if (key != kF11) return;
        // Set again because another helper may have taken the place since init.
        dramas().m_curGuideHelper = this;
        dramas().startPlayWorldDrama("data/drama/guide_mainScene1.txt");
    };
    events().addListener(keys, this);
}

void GuildScene::onExit() {
    ObservesGuild<UIWorldScene>::onExit();
    // An answer that arrives after the exit then finds no tab and opens no window.
    m_pendingTab.reset();
}

void GuildScene::registerGuideEnv() {
    static constexpr Entry kEntries[] = {{"zawuBtn", showHangup, "hangupEnterUI"},
                                         {"guanliBtn", showMemberInfo},
                                         {"jiansheBtn", showBuild},
                                         {"bangzhanBtn", showPvp},
                                         {"shangdianBtn", showShop},
                                         {"fortBtn", FortMainScene::jumpToThisScene}};
    for (const auto& [object, dot] : {std::pair{"zawuTitle", "gd_st"}, {"donateTitle", "gd_dt"}}) {
        if (EnvObject* title = getWorld()->getEnvObjectByName(object))
            NoticeManager::getInstance()->registerNode(dot, title, {2, 3.2f});
    }
    // The chest is only made known to the guide; no touch area is added for it here.
    if (EnvObject* chest = getWorld()->getEnvObjectByName("donateImgBtn"))
        registerNodeToGuideMap(chest, "guide_donateEnterUI", "donateEnterUI");
    for (const Entry& entry : kEntries) bindEnvEntry(entry);
}

void GuildScene::bindEnvEntry(const Entry& entry) {
    EnvObject* house = getWorld()->getEnvObjectByName(entry.object);
    if (!house) return;
    // The touch area gets a name of its own, such as "fortBtnDoor" for "fortBtn".
    Widget* button = addTouchArea(*house, entry.object + std::string("Door"));
    button->setSwallowTouches(true);
    // The function pointer is copied into the handler, which therefore does not depend on the
    // entry. It runs only for the touch event that followBuildingTouch accepts, and the guide step
    // ends after the opening.
    button->addTouchEventListener([this, button, open = entry.open](Ref*, Widget::TouchEventType type) {
        if (!followBuildingTouch(*button, type)) return;
        open();
        finishGuideStep();
    });
    if (entry.guideName)
        registerNodeToGuideMap(button, std::string("guide_") + entry.guideName, entry.guideName);
}

void GuildScene::OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) {
    // Emptied before anything else, so every outcome, even a failure, frees showGuildUI for the
    // next tap.
    const std::optional<PendingTab> pending = std::exchange(m_pendingTab, std::nullopt);
    if (isOk && !isInGuild) return returnToTown();
    // Refreshes that no tab waits for end here, as do those whose asking window is no longer in
    // front; an error is not shown for them either.
    if (!pending || !pending->asker.isStillInFront()) return;
    isOk ? _showGuildUI(pending->tab) : showGuildNotice(error);
}

void GuildScene::OBS_OnExitGuild(bool isOk, Text) {
    if (isOk) returnToTown();
}

// The chat reports a removal also to a player who has left by himself.
void GuildScene::returnToTown() {
    if (!Director::instance().isSceneChangePending()) enterUIWorldScene(false);
}

}  // namespace Orvanta
