#include "features/social/ranks/ScoreRankRow.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

namespace {

constexpr int kMedals = 3;

void addMedal(int place, const Node& rankLabel, const Size& room) {
    Sprite* medal = Sprite::create(createStringFromFormat("UI/BossUI/Ph_%d.png", place));
    if (!medal) return;
    scaleToFit(medal, medal->getContentSize(), {room.width * 0.8f, room.height * 0.8f});
    medal->setPosition(rankLabel.getPosition());
    rankLabel.getParent()->addChild(medal, 0, "medal");
}

}  // namespace

std::string ScoreRankRow::describeScore(int score) {
    return score > 9999 ? std::to_string(score / 10000) + localized("id_coin_wan") : std::to_string(score);
}

Widget* ScoreRankRow::create(const std::string& layout) const {
    Widget* row = createBlank(layout);
    if (!row) return nullptr;
    Label* rankLabel = nullptr;
    Sprite* background = nullptr;
    bindChildren(row, {bind("rank-label", rankLabel), bind("bg-sprite", background)});
    const bool hasMedal = index < kMedals;
    const int medal = std::clamp(index, 0, kMedals) + 1;
    if (hasMedal) background->setPicture(createStringFromFormat("UI/BossUI/BOSS_Ph%d.png", medal));
    if (isPlaceholder) return row;

    if (hasMedal)
        addMedal(medal, *rankLabel, background->getContentSize());
    else
        rankLabel->setString(std::to_string(std::int64_t{index} + 1));
    bindChildren(row,
                 {showText("name-label", getNoname(name)), showText("score-label", describeScore(score))});
    return row;
}

Widget* ScoreRankRow::createBlank(const std::string& layout) const {
    Widget* row = loadListRow(layout, "root-layout");
    ItemBoxWithText* box = nullptr;
    bindChildren(row, {bind("icon-ib", box), showText("rank-label", ""), showText("name-label", ""),
                       showText("score-label", "")});
    if (!icon.empty() && FileUtils::instance().fileExists(icon))
        box->setIconWithFile(icon);
    else
        box->setVisible(isPlaceholder);
    return row;
}

}  // namespace Orvanta
