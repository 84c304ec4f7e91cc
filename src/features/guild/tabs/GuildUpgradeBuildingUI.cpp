/*
 * Shows the present and the next level of a guild building side by side and passes the order for
 * the upgrade to GuildMgr. Everything is read once in init, the price included, so an open window
 * doesn't follow later changes.
 */
#include "features/guild/tabs/GuildUpgradeBuildingUI.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonBinding.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/tabs/GuildBuildingKind.h"

namespace Orvanta {

bool GuildUpgradeBuildingUI::init(const std::string& building) {
    GuildMgr& guild = *GuildMgr::getInstance();
    const GuildBuildingKind kind = GuildBuildingKind::find(building);
    const int level = guild.getBuildingData(building).level;
    const bool isTop = level >= guild.getBuildingMaxLevel(building);
    // At the top level both columns show the same level. Levels are stored from 0 and shown one
    // higher: a stored 3 gives "Lv.4" beside "Lv.5".
    const int next = isTop ? level : level + 1;
    const int price = guild.getUpgradePrice(building);
    // The building and the price are copied, as the tap comes after init has returned. The order
    // thus carries the price that was shown.
    const auto upgrade = [this, building, price] {
        if (!isOnTop()) return;
        closeWindow();
        GuildMgr::getInstance()->upgradeBuilding(building, price);
    };
    ButtonWithLabel* button = nullptr;
    const bool isBuilt =
        initWithLayout("UI/GuildUI/GangBuildAttLayer1.csb",
                       {
                           showPicture("build-sprite", kind.picture),
                           showText("title-label", localized("id_guild_building_" + building)),
                           showText("level-0-label", "Lv." + std::to_string(level + 1LL)),
                           showText("level-1-label", "Lv." + std::to_string(next + 1LL)),
                           showText("buf-name-label", localized(kind.bonusKey)),
                           showNumber("buf-0-label", kind.getBonus(level)),
                           showNumber("buf-1-label", kind.getBonus(next)),
                           labelledButton("up-bwl", "Upgrade", ButtonWithLabel::ColorType::gold, upgrade),
                           bind("up-bwl", button),
                           onTap("close-btn", [this] { closeIfOnTop(); }),
                       });
    // The button is bound only by a layout that loaded, so this check must come before its use.
    if (!isBuilt) return false;
    button->setAvailable(!isTop);
    // At the top level there is nothing to pay, and the cost label keeps the layout's own content.
    if (!isTop)
        bindChildren(m_rootNode, {showText("cost-richlabel", localized("id_cost_guild_coin_%d", price))});
    return true;
}

}  // namespace Orvanta
