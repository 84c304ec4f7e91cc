/*
 * Shows the guild's buildings and passes on the wish to upgrade one. init binds each building
 * kind's nodes once into m_buildings, and refreshData later walks that map to draw each building
 * either locked or with its level and bonus. A tap on the upgrade button opens a window, and the
 * outcome comes back through OBS_OnUpgradeBuilding, which celebrates, reopens the window or tells
 * the error. Levels and permissions are read afresh from GuildMgr at each drawing, so the map
 * holds nodes and no guild data.
 */
#include "features/guild/tabs/GuildBuildingTab.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/director/Scheduler.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/tabs/GuildBuildingKind.h"
#include "features/guild/tabs/GuildMainUI.h"
#include "features/guild/tabs/GuildUpgradeBuildingUI.h"

namespace Orvanta {

namespace {

// For a building that no level lists.
constexpr int kLastUnlockLevel = 3;

GuildMgr& guild() {
    return *GuildMgr::getInstance();
}

// The stored level counts from 0 while the label counts from 1: level 0 reads as "Lv1". The bonus
// is worked out from the stored level, without the added one.
void showLevelAndBonus(Node* building, const std::string& name, const char* captionColor,
                       const char* bonusColor) {
    const GuildBuildingKind kind = GuildBuildingKind::find(name);
    const int level = guild().getBuildingData(name).level;
    const std::string bonus =
        createStringFromFormat("[fontColor=%s]%s[fontColor=%s]+%d", captionColor,
                               localized(kind.bonusKey).c_str(), bonusColor, kind.getBonus(level));
    bindChildren(building,
                 {showText("level", localized("Lv%d", clampedSum(level, 1))), showText("buff", bonus)});
}

}  // namespace

bool GuildBuildingTab::init() {
    if (!initWithLayout("UI/GuildUI/GangBuildNode.csb", {})) return false;
    for (const GuildBuildingKind& kind : getGuildBuildingKinds()) bindBuilding(kind.name);
    return true;
}

void GuildBuildingTab::bindBuilding(Text name) {
    const auto offerUpgrade = [name] { ModuleUI::addModuleUI(GuildUpgradeBuildingUI::create(name)); };
    const auto explainLock = [this, name] {
        m_owner->showNotEnoughGuildCoinUI(guild().findUnlockLevel(name).value_or(0));
    };
    BuildTab building{ChildBinder(m_layout).g<Node*>(name)};
    bindChildren(building.node,
                 {Orvanta::bind("bg", building.picture), Orvanta::bind("up", building.upButton),
                  Orvanta::bind("tab-btn", building.lockedButton), Orvanta::bind("lock", building.lock),
                  Orvanta::bind("lvlup-arm", building.levelUp), onTap("up", offerUpgrade),
                  onTap("tab-btn", explainLock)});
    // Must follow bindChildren, which fills the members of the local building. A copy stored
    // earlier would keep null pointers.
    m_buildings[name] = building;
}

void GuildBuildingTab::refreshData() {
    for (const auto& [name, building] : m_buildings) showBuilding(name, building);
}

void GuildBuildingTab::showBuilding(Text name, const BuildTab& building) {
    const int unlockLevel = guild().findUnlockLevel(name).value_or(kLastUnlockLevel);
    // Both levels count from 0, so the text below adds one. With an unlock level of 2, a guild at
    // level 1 is locked out and reads 3.
    const bool isLocked = guild().m_guildData.level < unlockLevel;
    building.lockedButton->setVisible(isLocked);
    building.lock->setVisible(isLocked);
    // An open building still hides the button from a member without the "build" permission.
    building.upButton->setVisible(!isLocked && guild().isPermitted("build"));
    setNodeGray(building.picture, isLocked);
    if (!isLocked) return showLevelAndBonus(building.node, name, "255#200#59", "30#255#0");
    bindChildren(building.node, {showText("level", localized("guild level to %d", unlockLevel + 1)),
                                 showText("buff", localized("LC_BUILD_AUTO_UNLOCK"))});
}

void GuildBuildingTab::OBS_OnUpgradeBuilding(bool isOk, Text name, Text error) {
    if (isOk) return celebrate(name);
    // There is no return here: the window opens again with the building's present data, and the
    // error goes on to the checks below.
    if (error == GuildMgr::kPriceHasChanged) {
        refreshData();
        ModuleUI::addModuleUI(GuildUpgradeBuildingUI::create(name));
    }
    if (error != "Not enough guild coin") return showGuildNotice(error);
    // The closure holds the owner window by RefPtr and leaves out this tab, so the window outlives
    // the wait. Whether it is on top is asked when the closure runs, since that may have changed
    // by then.
    scheduler().runOnMainThread([window = RefPtr(m_owner)] {
        if (window->isOnTop()) window->showNotEnoughGuildCoinUI(-1);
    });
}

void GuildBuildingTab::celebrate(Text name) {
    audio_utils::playUISound(SoundID::SD_GANG_BUILD_UP);
    // An unknown name skips the node effects, yet the notice at the end is still shown. The
    // brighter colours last until showBuilding next draws this building.
    if (const BuildTab* building = findRecord(m_buildings, name)) {
        showLevelAndBonus(building->node, name, "255#255#0", "255#100#0");
        if (building->levelUp) {
            building->levelUp->getAnimation()->play("Jz_Lvup");
            building->levelUp->setVisible(true);
        }
    }
    showNotice("[]" + localized("id_guild_building_" + name) + "[fontColor=30#255#0]+1");
}

}  // namespace Orvanta
