/*
 * Fills the pillage result window with the copper a steal has brought, and writes a label of its
 * own when a worker was won or there was no copper.
 */
#include "features/guild/goldmine/GoldMineStealResultLayer.h"

#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "features/guild/goldmine/GoldMineMgr.h"

namespace Orvanta {

bool GoldMineStealResultLayer::init() {
    const GoldMineMgr& mines = *GoldMineMgr::getInstance();
    Loot loot;
    // Zero copper is kept out of the loot, so that loot.empty() below can stand for nothing
    // gained.
    if (mines.getStealCopper() > 0) loot["Copper_Coin"] = mines.getStealCopper();
    if (!initPillage("UI/GoldMine/GoldMineStealResultLayer.csb", loot, "Get_GoldMineStealCoin")) return false;
    if (mines.isFightPillage() || loot.empty())
        bindChildren(m_rootNode,
                     {showText("getRewardsLabel", localized(mines.isFightPillage() ? "id_mine_pillage_success"
                                                                                   : "id_mine_be_claimed"))});
    AudioManager::getInstance()->playBgSound("stageSuccessed", true, true);
    return true;
}

}  // namespace Orvanta
