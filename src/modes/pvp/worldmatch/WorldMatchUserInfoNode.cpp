/*
 * Fills one player's card from a SinglePlayerInfo and chooses the head picture; the bracket uses
 * the same choice for its champion.
 */
#include "modes/pvp/worldmatch/WorldMatchUserInfoNode.h"

#include "config/ConfigDataManager.h"
#include "core/layout/ChildBinder.h"
#include "player/rules/RuleNames.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

std::string getWorldMatchHead(int iconIndex) {
    // With 20 icons, 19 is the last known index.
    const bool isKnown =
        iconIndex >= 0 && iconIndex < std::ssize(ConfigDataManager::getInstance()->getHeadIconVec());
    return isKnown ? getHeadIconFileByIdx(iconIndex) : "UI/ActivityUI/Hd_Wenhao.png";
}

void WorldMatchUserInfoNode::initByData(const SinglePlayerInfo& player) {
    constexpr const char* kNothing = "------";
    // An empty name or a power below zero shows as dashes; a power of 0 is still printed.
    bindChildren(this, {showText("nameLabel", player.name.empty() ? kNothing : player.name),
                        showText("powerLabel", player.power < 0 ? kNothing : std::to_string(player.power)),
                        showPicture("headIcon", getWorldMatchHead(player.iconIndex))});
}

}  // namespace Orvanta
