#include "town/navigation/MainTownSceneRestoreUIStack.h"

#include <algorithm>
#include <map>

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/payment/IOSIapMgr.h"
#include "app/start/ModeFlags.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "features/activities/activities/ForenoticePersenter.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "features/activities/v3/PictureActivityNoticePersenter.h"
#include "features/equipment/handbook/EquipSetHandbookUI.h"
#include "modes/pve/PveMainScene.h"
#include "player/rules/GuideStatus.h"
#include "record/PlayerScoped.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/OpenOrders.h"
#include "server/pending/WaitingBattles.h"
#include "server/transport/ScreenWait.h"
#include "town/hub/MainTownScene.h"
#include "town/hub/TownNews.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {
namespace {

constexpr std::size_t kMostEntries = 8;
constexpr float kRestorePause = 0.5f;

const PlayerScoped forget(MainTownSceneRestoreUIStack::deleteInstance);

bool isWindowOpen() {
    return !ModuleUI::s_waitingStack.empty();
}

void reopenHandbook(const ValueMap& values) {
    const Value* type = findRecord(values, "role_type");
    const Value* id = findRecord(values, "role_config_id");
    const bool hasRole = type && id;
    MainTownScene::showEntHandbookUI(hasRole ? type->asInt() : -1, hasRole ? id->asString() : "");
    logEnterEntBookPage(kTownPage);
}

void reopenEquipSets(const ValueMap&) {
    EquipSetHandbookUI::createAsync(
        [wait = ScreenWait()](EquipSetHandbookUI* window) { showOverTown(withSound(window)); });
    logEnterEquipbookPage(kTownPage);
}

void reopenActivities(const ValueMap& values) {
    const Value* tab = findRecord(values, "show_type");
    MainTownScene::showActivityLayer(tab ? tab->asInt() : -1);
}

void reopenTower(const ValueMap&) {
    PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
    logEnterTowerPage(kTownPage);
}

// Some screens store names that lead nowhere.
void reopen(const std::string& name, const ValueMap& values) {
    static const std::map<std::string, void (*)(const ValueMap&)> ways{
        {"DayMissionLayer", [](const ValueMap&) { MainTownScene::showDayMissionLayer(kTownPage); }},
        {"EntHandbookUI", reopenHandbook},
        {"EquipLayer", [](const ValueMap&) { MainTownScene::showEquipLayerAfterWait(); }},
        // What the hero's window calls itself among his friends.
        {"main_ui", [](const ValueMap&) { MainTownScene::showEquipLayerAfterWait(); }},
        {"EquipFuncLayer", [](const ValueMap&) { MainTownScene::showEquipReinforceExUI(); }},
        {"DhammaUI", [](const ValueMap&) { MainTownScene::showDhammaUI(kTownPage); }},
        {"EquipSetHandbookUI", reopenEquipSets},
        {"ActivityUI", reopenActivities},
        {"TowerPreUI", reopenTower},
        {"WorldBossUI", [](const ValueMap&) { PveMainScene::jumpToThisScene(PVE_BOSS_TAB); }},
        {"GoldMineMainUI", [](const ValueMap&) { MainTownScene::showGoldMineLayer(); }},
    };
    if (const auto* way = findRecord(ways, name)) (*way)(values);
}

}  // namespace

void MainTownSceneRestoreUIStack::storeUI(const std::string& name, const ValueMap& values) {
    if (!_enableStore() || m_entries.size() >= kMostEntries) return;
    if (std::ranges::count(m_entries, name, &Entry::name) == 0) m_entries.push_back({name, values});
}

bool MainTownSceneRestoreUIStack::_enableStore() const {
    return getIsGuideDramaDone() || isDebugMode;
}

bool MainTownSceneRestoreUIStack::canRestore() const {
    return !m_entries.empty() && _enableStore() && !isWindowOpen();
}

void MainTownSceneRestoreUIStack::mainTownReinit() {
    if (canRestore() && !m_wait) {
        m_wait.emplace();
        m_restoreSeconds = 0;
    } else if (!isWindowOpen()) {
        serverSession().uploadCacheWebserversOper([](bool) {});
    }
}

void MainTownSceneRestoreUIStack::update(float dt) {
    if (!m_wait || !canRestore()) {
        endRestore();
        return pollPopups(dt);
    }
    if ((m_restoreSeconds += dt) <= kRestorePause) return;
    _popAndShowTop();
    endRestore();
}

void MainTownSceneRestoreUIStack::_popAndShowTop() {
    if (!canRestore()) return;
    const Entry top = std::move(m_entries.back());
    m_entries.pop_back();
    reopen(top.name, top.values);
}

void MainTownSceneRestoreUIStack::pollPopups(float dt) {
    // The title screen updates the town while it loads.
    MainTownScene* town = MainTownScene::getSelf();
    if (!town || !town->isRunning()) return;
    if (!isWindowOpen() && s_startCheckSeconds >= 0 && (s_startCheckSeconds -= dt) < 0 && !playsWholeGame())
        checkAndShowGodEquipHintUI(false);
    if (s_startCheckSeconds < 0 && !playsWholeGame()) town->check_notify();
    WaitingBattles::getInstance()->tellLostVictory();
    checkAndShowWebBulletinUI();
    checkAndShowTextBulletinUI();
    PictureActivityNoticePersenter::checkAndPersentStartupSeq();
    ForenoticePersenter::checkAndPersentSeqInMainScene();
    const int session = CacheWebserversData::getInstance()->getSession();
    if (std::exchange(s_checkedSession, session) == session) return;
    serverSession().uploadCacheWebserversOper([](bool) {});
    IOSIapMgr::getInstance()->processNextUncheckedSaveReceipt();
    OpenOrders::getInstance()->checkAll();
}

}  // namespace Orvanta
