#include "town/navigation/TownNavigators.h"

#include <map>

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/start/BuildSwitches.h"
#include "config/PackDataMangaer.h"
#include "core/audio/audio_utils.h"
#include "core/base/LockClick.h"
#include "core/windows/FrontWindow.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/achievements/AchievementUILayer.h"
#include "features/activities/missions/daily/DayMissionWithAchLayer.h"
#include "features/activities/signin/SignInLayerV3.h"
#include "features/activities/v3/ActivityUIV3.h"
#include "features/activities/window/ActivityUI.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/window/CharInfoLayer.h"
#include "features/companions/pets/PetManagerUI.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/companions/souls/ui/SoulMainUI.h"
#include "features/equipment/dhamma/DhammaUI.h"
#include "features/equipment/forge/EquipCreateLayer.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/goldmine/GoldMineMainUI.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "features/guild/join/GuildViewUI.h"
#include "features/items/bag/BagLayer.h"
#include "features/policy/PolicyLayerV3.h"
#include "features/shop/gacha/GatyaUI.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "features/social/mail/MailUILayer.h"
#include "features/social/ranks/RankUI.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/PubBossPreUIV3.h"
#include "modes/pve/duel/PveDuelMainScene.h"
#include "modes/pve/raid/SpecialRaidPreFightUI.h"
#include "modes/pve/story/RoleHistoryMainScene.h"
#include "modes/pve/study/StudyRoomMainUI.h"
#include "modes/pve/wanted/WantedMainUI.h"
#include "modes/pvp/arena/PvpMainScene.h"
#include "modes/pvp/worldmatch/WorldMatchMainScene.h"
#include "record/StringDefine.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersConfig.h"
#include "server/functions/WebServersRaids.h"
#include "server/transport/ScreenWait.h"
#include "stages/chapters/StageChoose.h"
#include "stages/modes/TravelMainScene.h"
#include "stages/session/CurrentStage.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/UnlockNoticeLayer.h"
#include "town/navigation/WindowOpening.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {
namespace {

constexpr long kTapLock = 800;
constexpr float kArrivalPause = 0.3f;
constexpr float kLoadingZOrder = 2100;

// A tapped building has switched it off.
void freeWorld() {
    if (MainTownScene* town = MainTownScene::getSelf()) town->setWorldInputEnabled(true);
}

void holdWorld() {
    if (MainTownScene* town = MainTownScene::getSelf()) town->setWorldInputEnabled(false);
}

void stand() {
    if (MainTownScene* town = MainTownScene::getSelf()) town->stopPlayer();
}

bool hasTown() {
    return MainTownScene::getHost();
}

bool admits(FuncUIType function) {
    const bool isOpen = UnlockNoticeLayer::admits(function);
    if (!isOpen) freeWorld();
    return isOpen;
}

// Not a second time in a hurry.
bool admitsOnce(FuncUIType function) {
    static std::map<FuncUIType, LockClick> locks;
    if (locks[function].Lock(kTapLock)) return admits(function);
    freeWorld();
    return false;
}

void afterWait(std::function<void()> open) {
    if (MainTownScene* town = MainTownScene::getHost()) town->openAfterWait(std::move(open));
}

// False when the town can't be entered.
bool enterTown() {
    MainSceneNew::jumpToThisScene();
    return hasTown();
}

void afterArrival(const char* key, std::function<void()> open) {
    if (enterTown())
        MainTownScene::getHost()->scheduleOnce([open = std::move(open)](float) { open(); }, kArrivalPause,
                                               key);
}

void enterHub(const char* stage, UIWorldSceneType hub) {
    stand();
    StageGlobalInfoManager::ensure()->enterUIStage(stage, hub, false);
}

// Also when the server could not name the stages.
void enterRaidHub(const char* stage, UIWorldSceneType hub, void (*logPage)(const std::string&)) {
    stand();
    WebServersRaids::getRaidStageNameMap([=, asker = FrontWindow()](bool) {
        freeWorld();
        if (!asker.isStillInFront()) return;
        enterHub(stage, hub);
        logPage(kTownPage);
    });
}

void openForge(const std::function<void(EquipCreateLayer&)>& then) {
    afterWait([then] {
        umengadapter::pushPage(StringDefine::MAIN_FORGE_UI);
        EquipCreateLayer* forge =
            guidedByTown(showWindow(withSound(EquipCreateLayer::getInstance(), "forge_open")));
        logEnterForgePage(kTownPage);
        then(*forge);
    });
}

// It stands empty until its content has loaded.
template <class Window>
void openBeforeLoaded(const std::optional<ScreenWait>& wait = {}) {
    Window::getInstance()->showAsync([wait](Window* window) {
        guidedByTown(withSound(window));
        makeTownHost();
    });
    ModuleUI::addModuleUI(Window::getInstance());
}

void openPolicy() {
    PolicyLayerV3::getInstance()->showAsync([wait = ScreenWait()](PolicyLayerV3* window) {
        ModuleUI::addModuleUI(window);
        window->refreshWhenOpen();
        showOverTown(window);
        freeWorld();
    });
}

// For a window that needs the server's data: `request` answers whether it has asked.
void fetchThenRetry(const std::function<bool(const std::function<void(bool)>&)>& request, bool (*hasData)(),
                    void (*open)()) {
    holdWorld();
    const bool isAsked = request([hasData, open, asker = FrontWindow()](bool isOk) {
        const bool canOpen = isOk && hasData() && asker.isStillInFront();
        canOpen ? open() : freeWorld();
    });
    if (!isAsked) freeWorld();
}

}  // namespace

void TownNavigators::showDuelUI() {
    if (!admits(FuncUIType::PveDuel)) return;
    audio_utils::playUISound(SoundID::SD_COMMON_OPEN);
    PveDuelMainScene::jumpToThisScene();
    logEnterDuelPage(kTownPage);
}

void TownNavigators::showRoleHistoryUI() {
    if (!admits(FuncUIType::RoleHistory)) return;
    stand();
    audio_utils::playUISound(SoundID::SD_COMMON_OPEN);
    RoleHistoryMainScene::jumpToThisScene();
}

void TownNavigators::showRoleHistoryUIAndOpenPerfight(int character, int stage) {
    stand();
    RoleHistoryMainScene::jumpToThisSceneAndShowStagePrefight(character, stage);
}

void TownNavigators::showGachaUI() {
    if (!admitsOnce(FuncUIType::Gacha)) return;
    umengadapter::pushPage(StringDefine::MAIN_GACHA_UI);
    audio_utils::playUISound("char_open");
    GatyaUI::jumpToThisScene();
    logEnterGachaPage(kTownPage);
    freeWorld();
}

void TownNavigators::showPveUI() {
    if (admitsOnce(FuncUIType::PveHub)) PveMainScene::jumpToThisScene(PVE_LILIAN_TAG);
    freeWorld();
}

void TownNavigators::showTiantiUI(const std::string& from) {
    if (!admits(FuncUIType::Tower)) return;
    PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
    logEnterTowerPage(from);
}

void TownNavigators::showTravelUI() {
    if (admitsOnce(FuncUIType::Travel)) TravelMainScene::jumpToThisScene();
    freeWorld();
}

void TownNavigators::showWulinUI() {
    if (admitsOnce(FuncUIType::WorldMatch)) WorldMatchMainScene::jumpToThisScene();
    freeWorld();
}

void TownNavigators::showArenaPvpUI() {
    if (!admitsOnce(FuncUIType::ArenaPvp)) return;
    afterWait([] {
        PvpMainScene::jumpToThisScene();
        freeWorld();
    });
}

void TownNavigators::showRaidUI() {
    if (admits(FuncUIType::TeamRaid))
        enterRaidHub("GroupPveStage", UIWorldSceneType::RaidHub, logEnterTeamRaidPage);
}

void TownNavigators::showSpRaidUI() {
    if (admits(FuncUIType::SpecialRaid))
        enterRaidHub("LilianSceneStage", UIWorldSceneType::TrialsHub, logEnterSpRaidPage);
}

void TownNavigators::enterStageChoose(const std::function<void()>& done, int chapter) {
    Scene* scene = Director::instance().runningScene();
    if (!scene) return;
    // A town that isn't kept does this when it goes.
    if (isCacheMainTownScene()) {
        ModuleUI::clearAllWindow();
        WebServersConfig::uploadFuncUnlockStatusMap([](bool) {});
        if (StageGlobalInfoManager* session = findStageSession()) session->setStageName("");
    }
    LoadingUI* loading = LoadingUI::getInstance();
    scene->addChild(loading);
    loading->setAllGlobalZOrder(kLoadingZOrder);
    loading->setCompleteFunc([done, chapter] {
        StageGlobalInfoManager::ensure()->setStageType(StageType::Normal);
        umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
        StageChoose::jumpToThisScene(chapter);
        if (MainTownScene* town = MainTownScene::getSelf()) town->finishGuideStep();
        if (done) done();
    });
    loading->showStaticUI();
}

void TownNavigators::showForgeUI(bool isAutoTest) {
    openForge([isAutoTest](EquipCreateLayer& forge) {
        if (isAutoTest) forge.autoTest(false);
    });
}

void TownNavigators::showForgeUIAndNavTo(int tab) {
    if (UnlockNoticeLayer::admits(FuncUIType::Forge))
        openForge([tab](EquipCreateLayer& forge) { forge.navTo(static_cast<ApperaceType>(tab)); });
}

void TownNavigators::showEquipReinforceExUI(bool) {
    if (!UnlockNoticeLayer::admits(FuncUIType::EquipReinforce) || !hasTown()) return;
    openBeforeLoaded<EquipFuncLayer>(ScreenWait());
}

void TownNavigators::showRandomShopUI() {
    if (!admits(FuncUIType::RandomShop)) return;
    afterWait([] {
        showWindow(RandomShopLayer::getInstance(RandomShopType::Town));
        logEnterRandomShopPage("zhenbaoge", kTownPage);
        freeWorld();
    });
}

void TownNavigators::showBagUI(const std::string& from) {
    umengadapter::pushPage(StringDefine::MAIN_BAG_UI);
    PackDataMangaer::getInstance()->refreshCellData(ItemType::All, UITypeName::None);
    BagLayer* bag = guidedByTown(withSound(BagLayer::getInstance(), "package_open"));
    audio_utils::playUISound(SoundID::SD_BAG_OPEN_OPEN);
    bag->setName("MainSceneBagLayer");
    showWindow(bag);
    freeWorld();
    logEnterBagPage(from);
}

void TownNavigators::showRankUI() {
    afterWait([] {
        openNew<RankUI>();
        freeWorld();
    });
}

void TownNavigators::showStudyRoomUI() {
    if (!admits(FuncUIType::StudyRoom)) return;
    afterWait([] {
        makeTownHost();
        ModuleUI::addModuleUI(guidedByTown(StudyRoomMainUI::create()));
        freeWorld();
        logEnterStudyRoomPage(kTownPage);
    });
}

void TownNavigators::showEquipLayer() {
    if (!admits(FuncUIType::Character) || !hasTown()) return;
    umengadapter::pushPage(StringDefine::MAIN_EQUIP_UI);
    CharInfoLayer::getInstance()->showAsync([wait = ScreenWait()](CharInfoLayer* window) {
        showOverTown(withSound(window));
        logEnterEquipPage(kTownPage);
    });
}

void TownNavigators::showEquipLayerAfterWait() {
    afterWait(showEquipLayer);
}

void TownNavigators::showPolicyLayer() {
    umengadapter::pushPage(StringDefine::MAIN_POLICY_UI);
    if (!admitsOnce(FuncUIType::Policy) || !hasTown()) return;
    withSound(PolicyLayerV3::getInstance());
    openPolicy();
}

void TownNavigators::showSignInLayer() {
    umengadapter::pushPage(StringDefine::MAIN_SIGNIN_UI);
    showWindow(withSound(SignInLayerV3::create()));
}

void TownNavigators::showLevelRewardsLayer() {
    openNew<ActivityUIV3>();
}

void TownNavigators::showAchLayer() {
    afterWait([] {
        umengadapter::pushPage(StringDefine::MAIN_MISSION_UI);
        AchievementUILayer* window = withSound(guidedByTown(AchievementUILayer::getInstance()));
        ModuleUI::addModuleUI(window);
        window->updateView();
    });
}

void TownNavigators::showDayMissionLayer(const std::string& from) {
    if (!hasTown()) return;
    DayMissionWithAchLayer::getInstance()->showAsync([wait = ScreenWait()](DayMissionWithAchLayer* window) {
        window->updateView();
        showOverTown(withSound(window));
    });
    logEnterMissionPage(from);
}

void TownNavigators::showActivityLayer(int tab) {
    umengadapter::pushPage(StringDefine::MAIN_ACTIVITY_UI);
    const auto show = [wait = ScreenWait()](ActivityUI* window) {
        showWindow(withSound(window, "activity_open"));
        logEnterActivityPage(kTownPage);
    };
    ActivityUI::createAsync(show, tab);
}

void TownNavigators::showMailLayer() {
    showWindow(withSound(MailUILayer::create()));
}

void TownNavigators::showDhammaUI(const std::string& from) {
    if (!hasTown()) return;
    DhammaUI::createAsync([wait = ScreenWait()](DhammaUI* window) { showOverTown(withSound(window)); });
    logEnterDhammaPage(from);
}

void TownNavigators::showEntHandbookUI(int roleType, const std::string& roleId) {
    if (!hasTown()) return;
    EntHandbookUI::getInstance()->showAsync([](EntHandbookUI* window) { showOverTown(withSound(window)); },
                                            roleType, roleId);
}

void TownNavigators::showBossUI() {
    if (!admits(FuncUIType::PubBoss) || !hasTown()) return;
    PubBossMgr::getInstance()->getStatus(kWorldBoss, [wait = ScreenWait()](bool isOk) {
        if (isOk && hasTown()) {
            makeTownHost();
            ModuleUI::addModuleUI(guidedByTown(PubBossPreUIV3::create(kWorldBoss)));
        }
        freeWorld();
    });
}

void TownNavigators::showSpecialRaidPreFightUI(bool isFromTown) {
    if (!admits(FuncUIType::SpecialRaid)) return;
    WebServersRaids::getRaidStageNameMap([wait = ScreenWait(), isFromTown](bool) {
        if (SpecialRaidPreFightUI* window = SpecialRaidPreFightUI::create(true, 1)) {
            window->setInOutMode(isFromTown ? InOutType::None : InOutType::Scale, 0.14f);
            ModuleUI::addModuleUI(window);
        }
        freeWorld();
        logEnterSpRaidPage(kTownPage);
    });
}

void TownNavigators::showWantedUI() {
    if (!admitsOnce(FuncUIType::Wanted)) return;
    ServerSession::getWantedDataMap([wait = ScreenWait()](bool isOk) {
        if (isOk) showWindow(WantedMainUI::create());
        freeWorld();
    });
}

void TownNavigators::showGuildUI() {
    if (!admits(FuncUIType::Guild)) return;
    // Only a town on stage hears the answer.
    if (MainTownScene* town = MainTownScene::getSelf(); town && town->isRunning()) town->requestGuildInfo();
}

void TownNavigators::showGuildLayer() {
    if (!admits(FuncUIType::Guild)) return;
    GuildMgr& guild = *GuildMgr::getInstance();
    guild.refreshMyname();
    if (guild.m_memberMap.empty()) {
        showWindow(GuildViewUI::create());
        return freeWorld();
    }
    enterHub("gang", UIWorldSceneType::Guild);
    logEnterGuildPage(kTownPage);
}

void TownNavigators::showSoulLayer() {
    if (!admits(FuncUIType::Soul)) return;
    SoulMgr* souls = SoulMgr::getInstance();
    const auto hasData = [] { return !SoulMgr::getInstance()->needRefreshData(); };
    if (!hasData())
        return fetchThenRetry([souls](const auto& done) { return souls->reqRefreshData(done); }, hasData,
                              showSoulLayer);
    if (!souls->hasPillageData()) souls->reqRefreshData([](bool) {});
    showWindow(withSound(SoulMainUI::create()));
    freeWorld();
}

void TownNavigators::showGoldMineLayer() {
    if (!admits(FuncUIType::GoldMine)) return;
    const auto hasData = [] { return GoldMineMgr::getInstance()->isGetMineData(""); };
    const auto request = [](const auto& done) {
        return GoldMineMgr::getInstance()->reqSelfMineData(true, done);
    };
    if (!hasData()) return fetchThenRetry(request, hasData, showGoldMineLayer);
    showWindow(withSound(GoldMineMainUI::create()));
    freeWorld();
}

void TownNavigators::jumpToThisSceneAndShowEquipUI() {
    if (!enterTown()) return;
    openBeforeLoaded<CharInfoLayer>();
    logEnterEquipPage(kTownPage);
}

void TownNavigators::jumpToThisSceneAndShowPolicyUI() {
    if (enterTown()) openPolicy();
}

void TownNavigators::jumpToThisSceneAndShowPackUI() {
    if (enterTown()) afterWait([] { showBagUI(kTownPage); });
}

void TownNavigators::jumpToThisSceneAndShowPetUI() {
    if (enterTown()) afterWait([] { ModuleUI::addModuleUI(guidedByTown(PetManagerUI::create())); });
}

void TownNavigators::jumpToThisSceneAndShowSoulPillageUI(int soulId) {
    if (!enterTown()) return;
    afterWait([soulId] {
        SoulMainUI* window = SoulMainUI::create();
        if (window) window->navPillageTab(soulId);
        ModuleUI::addModuleUI(window);
    });
}

void TownNavigators::jumpToThisSceneAndShowGoldMineUI(const std::string& mine) {
    if (!enterTown()) return;
    afterWait([mine] {
        GoldMineMainUI* window = GoldMineMainUI::create();
        if (window && !mine.empty()) window->refreshMines(mine);
        ModuleUI::addModuleUI(window);
    });
}

void TownNavigators::jumpToThisSceneAndShowDhammaUI(const std::string& from) {
    if (enterTown()) showDhammaUI(from);
}

void TownNavigators::jumpToThisSceneAndGuildUI() {
    afterArrival("jumpToThisSceneAndGuildUI", showGuildUI);
}

void TownNavigators::jumpToThisSceneAndShowSpecialRaidPreFightUI() {
    afterArrival("jumpToThisSceneAndShowSpecialRaidPreFightUI", [] { showSpecialRaidPreFightUI(true); });
}

void TownNavigators::jumpToThisSceneShowDayMissionLayer(const std::string& from) {
    afterArrival("jumpToThisSceneShowDayMissionLayer", [from] { showDayMissionLayer(from); });
}

void TownNavigators::jumpToThisSceneAndShowEntHandBookUI() {
    afterArrival("jumpToThisSceneAndShowEntHandBookUI", [] { showEntHandbookUI(-1, ""); });
}

}  // namespace Orvanta
