#include "features/shop/gacha/GachaRankRows.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/io/FileUtils.h"
#include "core/lists/ListRows.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/social/ranks/LeaderBoardData.h"

namespace Orvanta {

namespace {

constexpr int kMedals = 3;

void showMedal(int place, Label& rankLabel, Sprite& background) {
    background.setPicture(createStringFromFormat("UI/BossUI/BOSS_Ph%d.png", place));
    Sprite* medal = Sprite::create(createStringFromFormat("UI/BossUI/Ph_%d.png", place));
    if (!medal) return;
    const Size room = background.getContentSize();
    scaleToFit(medal, medal->getContentSize(), {room.width * 0.8f, room.height * 0.8f});
    medal->setPosition(rankLabel.getPosition());
    rankLabel.getParent()->addChild(medal, 0, "medal");
}

}  // namespace

Widget* GachaRankRows::createRankNode(const LeaderBoardData& row, const std::string& layout) {
    Widget* node = createEmptyRankNode(row, layout);
    if (!node) return nullptr;
    const ChildBinder children(node);
    Label& rankLabel = *children.g<Label*>("rank-label");
    if (row.rank < kMedals)
        showMedal(std::max(row.rank, 0) + 1, rankLabel, *children.g<Sprite*>("bg-sprite"));
    else
        rankLabel.setString(std::to_string(std::int64_t{row.rank} + 1));
    children.g<Label*>("name-label")->setString(getNoname(row.name));
    children.g<Label*>("score-label")->setString(_createScoreString(row.score));
    return node;
}

Widget* GachaRankRows::createEmptyRankNode(const LeaderBoardData& row, const std::string& layout) {
    Widget* node = loadListRow(layout, "root-layout");
    if (!node) return nullptr;
    const ChildBinder children(node);
    for (const char* label : {"rank-label", "name-label", "score-label"}) children.g<Label*>(label)->setString("");
    ItemBoxWithText& icon = *children.g<ItemBoxWithText*>("icon-ib");
    icon.setVisible(!row.iconPath.empty() && FileUtils::instance().fileExists(row.iconPath));
    if (icon.isVisible()) icon.setIconWithFile(row.iconPath);
    return node;
}

std::string GachaRankRows::_createScoreString(int score) {
    return score > 9999 ? std::to_string(score / 10000) + localized("id_coin_wan") : std::to_string(score);
}

}  // namespace Orvanta
