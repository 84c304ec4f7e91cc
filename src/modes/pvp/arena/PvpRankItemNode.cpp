/*
 * Builds one row of the leaderboard: loads the layout, fills in the player's name, win rate, wins
 * and head, and lets showRank present the rank. The row takes the size of its background.
 * getWinRate also serves the leaderboard window, for the player's own rate.
 */
#include "modes/pvp/arena/PvpRankItemNode.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/social/ranks/RankRows.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/PvpBoardData.h"

namespace Orvanta {

int getWinRate(const PvpBoardData& player) {
    // Counted in 64 bits, so neither the sum nor the product overflows. The division drops the
    // rest: 2 wins and 1 loss give 200 / 3 = 66.
    const std::int64_t fights = std::int64_t{player.winNum} + player.loseNum;
    return fights > 0 ? static_cast<int>(std::int64_t{player.winNum} * 100 / fights) : 0;
}

bool PvpRankItemNode::init(const PvpBoardData& player) {
    constexpr float kMedalShare = 0.8f;
    Node* root = Widget::init() ? layout_loader::load("UI/PvpLayer/rankingNode.csb") : nullptr;
    if (!root) return false;
    addChild(root);

    Sprite* ground = nullptr;
    Label* number = nullptr;
    ItemBoxWithText* head = nullptr;
    bindChildren(
        root, {bind("bg", ground), bind("Text_1", number), bind("headIcon_1", head),
               showText("Text_2", player.name), showText("Text_3", std::to_string(getWinRate(player)) + "%"),
               showText("Text_4", std::to_string(player.winNum))});

    // Without an icon the head stays as the layout has it.
    if (!player.icon.empty()) head->setIconWithFile(player.icon);
    Sprite* medal = showRank(player.rank, *number, *ground, ".png");
    const Size size = ground->getContentSize();
    // There may be no medal. One on a 500 by 100 ground is fitted to 400 by 80.
    if (medal)
        scaleToFit(medal, medal->getContentSize(), {size.width * kMedalShare, size.height * kMedalShare});
    setContentSize(size);
    return true;
}

}  // namespace Orvanta
