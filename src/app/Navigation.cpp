/*
 * Splits a name at its colons, looks the first part up in a table and calls the function found
 * there with the rest. There are two tables, one for the town and one for the team raids. Many of
 * the town's entries need the living town scene and do nothing without it, while the raid's
 * chapter entries swap the scene behind the loading screen. Both share the shops, the gacha and
 * the rule that difficulty stays put until the tutorial has shown the hard chapters.
 */
#include "app/Navigation.h"

#include <cstdlib>
#include <functional>
#include <map>
#include <vector>

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/start/ModeFlags.h"
#include "config/FuncUIType.h"
#include "config/LocaleManager.h"
#include "config/PackDataMangaer.h"
#include "config/StageInfoConfigManager.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "features/activities/signin/SevenDaySignLayer.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "features/items/bag/BagLayer.h"
#include "features/shop/gacha/GatyaUI.h"
#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"
#include "features/shop/offers/welfare/FulikaLayer.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/money/CoinShortage.h"
#include "player/money/ExpShortage.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "stages/MainRoad.h"
#include "stages/chapters/StageChoose.h"
#include "stages/prefight/PrefightUI.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// A name taken apart.
struct Destination {
    std::string target;
    // What is wanted there; empty for most.
    std::string detail;
    // True only when the third part is exactly "hard".
    bool isHard = false;
    // The window that asked, passed on to page logs and shops.
    std::string from;
};

using Way = std::function<void(const Destination&)>;
using Ways = std::map<std::string, Way, std::less<>>;

void follow(const Ways& ways, const std::string& name, const std::string& from) {
    std::vector<std::string> parts = splitToStringVector(name, ":");
    // Pads short names with empty parts and cuts off surplus ones, so the three reads below are
    // valid. "gacha_ui" gives an empty detail and not hard; "stage:stage12:hard" gives "stage12"
    // and hard.
    parts.resize(3);
    const auto way = ways.find(parts[0]);
    if (way != ways.end()) way->second({parts[0], parts[1], parts[2] == "hard", from});
}

// Until the tutorial has shown the hard chapters the difficulty stays.
bool knowsHardChapters() {
    return GameRecord::getInstance()->getIsCompletedByGuideId("guide_out_hard2");
}

void setDifficulty(bool isHard) {
    if (!knowsHardChapters()) return;
    StageRecordManager::getInstance()->setCurSectionDif(isHard ? SectionDifficulty::Hard
                                                               : SectionDifficulty::Normal);
}

// Needs the chapter map to be there already, as the window opens on StageChoose. That is why
// callers pass it as a callback to run after the map has come. A stage held back by the player's
// level shows a notice with the level it needs instead.
void openPrefight(const std::string& stageName) {
    const StageInfo& stage = chapterStage(stageName);
    if (isHeldByLevel(stage)) return showNoExpStorageAlertInSectionUI(stage.simpleInfo.unlockLevel);
    PrefightUI::open(stageName, StageChoose::getInstance());
}

void openRandomShop(const Destination& destination) {
    // Only "random_shop:id_zbg" leads anywhere; other details are ignored.
    if (destination.detail != "id_zbg") return;
    // Debug mode opens the shop even while it is locked.
    if (isDebugMode || GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::RandomShop))
        showWindow(RandomShopLayer::getInstance(RandomShopType::Town));
    else
        showNotice(localized("id_shop_is_locked"));
}

void openGacha(const Destination& destination) {
    umengadapter::pushPage(StringDefine::MAIN_GACHA_UI);
    GatyaUI::jumpToThisScene();
    logEnterGachaPage(destination.from);
}

void sellCopper(const Destination& destination) {
    showBuyCopperAlert(destination.from, false, nullptr);
}

void sellGold(const Destination& destination) {
    changeToChargeShop(destination.from);
}

// The bag is shown first and turned to its reinforce part last. It is hung on the town for the
// guide, under a fixed name.
void openReinforce(const Destination& destination) {
    umengadapter::pushPage(StringDefine::MAIN_BAG_UI);
    PackDataMangaer::getInstance()->refreshCellData(ItemType::All, UITypeName::None);
    BagLayer* bag = BagLayer::getInstance();
    bag->m_openSound = "package_open";
    bag->attachToGuideParent(MainTownScene::getSelf());
    bag->setName("MainSceneBagLayer");
    showWindow(bag);
    logEnterBagPage(destination.from);
    bag->navToReinforce();
}

template <class Window>
Way window() {
    // Builds a new window at each call, so the type needs a create without arguments.
    return [](const Destination&) { showWindow(Window::create()); };
}

// A name may lead to a stage that the player has yet to reach: the map shows how far he is.
bool isStageOpen(const Destination& destination) {
    // Falls back to the normal difficulty under the same condition as setDifficulty, so the check
    // and the later setting agree.
    return StageRecordManager::getInstance()->checkStageIsUnlockWithDif(
        destination.detail,
        destination.isHard && knowsHardChapters() ? SectionDifficulty::Hard : SectionDifficulty::Normal);
}

// For what is a part of the town.
Way inTown(const std::function<void(MainTownScene&, const Destination&)>& open) {
    // The town is looked up at each call and not when the table is built, because the table
    // outlives any one town scene.
    return [open](const Destination& destination) {
        if (MainTownScene* town = MainTownScene::getSelf()) open(*town, destination);
    };
}

void chooseStageFromTown(MainTownScene& town, const Destination& destination) {
    const int section =
        StageInfoConfigManager::getInstance()->findSectionIndexByStageName(destination.detail);
    // A stage that no chapter contains: the player stays where he is.
    if (section < 0) return;
    // The map opens without a chapter, and nothing runs after it.
    if (!knowsHardChapters() || !isStageOpen(destination)) return town.enterStageChoose(nullptr, -1);
    // Chapter and difficulty are recorded before the map is asked for.
    StageRecordManager::getInstance()->setCurSectionIdx(section);
    setDifficulty(destination.isHard);
    // The name is copied, since the destination may be gone by the time the map calls back.
    town.enterStageChoose([stage = destination.detail] { openPrefight(stage); }, section);
}

Way chapterFromTown(bool isHard) {
    return [isHard](const Destination&) {
        // Set even when there is no town to open the map.
        setDifficulty(isHard);
        if (MainTownScene* town = MainTownScene::getSelf()) town->enterStageChoose(nullptr, -1);
    };
}

void openEquipment(MainTownScene&, const Destination&) {
    MainTownScene::showEquipLayerAfterWait();
}

void openDayMissions(MainTownScene& town, const Destination& destination) {
    // The town may exist below another scene; the missions open only while it is the one running.
    if (town.getScene() == Director::instance().runningScene())
        MainTownScene::showDayMissionLayer(destination.from);
}

void openActivity(MainTownScene& town, const Destination& destination) {
    // "activity:17" asks for 17, a bare "activity" for -1. Text that isn't a number becomes 0.
    town.showActivityLayer(destination.detail.empty() ? -1 : std::atoi(destination.detail.c_str()));
}

// The tab is bound when the table is built: 0 for clothes up to 3 for jewelry.
Way forge(int tab) {
    return inTown([tab](MainTownScene&, const Destination&) { MainTownScene::showForgeUIAndNavTo(tab); });
}

// Built once, on first use. A key must not contain a colon, as names are cut there before the
// lookup.
const Ways& waysFromTown() {
    static const Ways ways{
        {"stage", inTown(chooseStageFromTown)},
        {"normal_lvl", chapterFromTown(false)},
        {"hard_lvl", chapterFromTown(true)},
        {"pvp_lvl", inTown([](MainTownScene&, const Destination&) { MainTownScene::showArenaPvpUI(); })},
        {"tower_lvl",
         inTown([](MainTownScene&, const Destination& to) { MainTownScene::showTiantiUI(to.from); })},
        {"guild_charity", inTown([](MainTownScene&, const Destination&) { MainTownScene::showGuildUI(); })},
        {"equip_ui", inTown(openEquipment)},
        {"ach_ui", inTown(openDayMissions)},
        {"activity", inTown(openActivity)},
        {"forge_clothes_ui", forge(0)},
        {"forge_weapon_ui", forge(1)},
        {"forge_helment_ui", forge(2)},
        {"forge_jewelry_ui", forge(3)},
        {"reinforce_ui", openReinforce},
        {"glod_shopp_ui", sellGold},
        {"copper_shopp_ui", sellCopper},
        {"gacha_ui", openGacha},
        {"random_shop", openRandomShop},
        {"nav_monthcard", window<FulikaLayer>()},
        {"nav_limitgacha", window<TimeLimitedCharGachaLayer>()},
        {"nav_godequip", window<GodEquipActivityUI>()},
        {"nav_sevensignday", window<SevenDaySignLayer>()},
    };
    return ways;
}

// To the map of a chapter, behind the loading screen.
void leaveRaid(int section, const std::function<void()>& then) {
    LoadingUI* loading = LoadingUI::getInstance();
    Director::instance().runningScene()->addChild(loading);
    loading->setAllGlobalZOrder(2100);
    // Section and callback are captured by value because the function runs after leaveRaid has
    // returned.
    loading->setCompleteFunc([section, then] {
        StageGlobalInfoManager::ensure()->setStageType(StageType::Normal);
        umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
        StageChoose::jumpToThisScene(section);
        // Last, because openPrefight needs the map that the jump brings.
        if (then) then();
    });
    loading->showStaticUI();
}

void chooseStageFromRaid(const Destination& destination) {
    const int section =
        StageInfoConfigManager::getInstance()->findSectionIndexByStageName(destination.detail);
    if (section < 0) return;
    // A locked stage still takes the player out of the raid, to the map without a chapter.
    if (!isStageOpen(destination)) return leaveRaid(-1, nullptr);
    StageRecordManager::getInstance()->setCurSectionIdx(section);
    setDifficulty(destination.isHard);
    leaveRaid(section, [stage = destination.detail] { openPrefight(stage); });
}

Way chapterFromRaid(bool isHard) {
    return [isHard](const Destination&) {
        // Takes effect at once, before the loading screen has done its work.
        setDifficulty(isHard);
        leaveRaid(-1, nullptr);
    };
}

// Names that need the town, such as "equip_ui" or "activity", are absent, so follow finds nothing
// and does nothing.
const Ways& waysFromRaid() {
    static const Ways ways{
        {"stage", chooseStageFromRaid},
        {"normal_lvl", chapterFromRaid(false)},
        {"hard_lvl", chapterFromRaid(true)},
        {"copper_shopp_ui", sellCopper},
        {"gacha_ui", openGacha},
        {"random_shop", openRandomShop},
    };
    return ways;
}

}  // namespace

void navigationFromMainTo(const std::string& name, const std::string& from) {
    follow(waysFromTown(), name, from);
}

bool isNavigationTarget(const std::string& name) {
    // Without a colon find gives npos and the whole name is compared. This asks the town's table
    // only: "activity" is a target here although a raid can't reach it.
    return waysFromTown().contains(name.substr(0, name.find(':')));
}

void navigationFromTeamRaidTo(const std::string& name, const std::string& from) {
    follow(waysFromRaid(), name, from);
}

}  // namespace Orvanta
