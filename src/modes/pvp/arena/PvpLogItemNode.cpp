#include "modes/pvp/arena/PvpLogItemNode.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TimeTexts.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/ImageView.h"
#include "record/GameRecord.h"
#include "record/types/PvpLogData.h"

namespace Orvanta {

namespace {

std::string describeRankChange(std::int64_t rise) {
    if (rise == 0) return localized("id_logRankNoChange");
    return localized(rise > 0 ? "id_logRankUp_%d" : "id_logRankDown_%d", std::abs(rise));
}

void showOutcome(const ChildBinder& row, bool isWin) {
    row.g<Node*>("Pvp_Win_2")->setVisible(isWin);
    row.g<Node*>("Pvp_Lose_3")->setVisible(!isWin);
    auto* label = row.g<OrvantaRichLabel*>("outcomeText");
    label->setDefaultFontColor(isWin ? Color3B(255, 255, 0) : Color3B(255, 0, 0));
    label->setString(localized(isWin ? "win" : "lose"), true);
}

void showHead(const ChildBinder& row, const char* name, const std::string& file) {
    if (!file.empty()) row.g<ImageView*>(name)->loadTexture(file);
}

}  // namespace

bool PvpLogItemNode::init(const PvpLogData& fight) {
    Node* root = Widget::init() ? layout_loader::load("UI/PvpLayer/TheGrandNode.csb") : nullptr;
    if (!root) return false;
    addChild(root);

    bindChildren(root,
                 {showText("vstimeText", localized("id_logExistTime_%s", getAboutTime(fight.existTime))),
                  showText("rankText", describeRankChange(fight.diffRank)),
                  showText("charnameText", getNoname(GameRecord::getInstance()->getPlayerName())),
                  showText("charnameText1", fight.oppData.name)});
    const ChildBinder row(root);
    showHead(row, "selfIcon", fight.selfIcon);
    showHead(row, "oppIcon", fight.oppData.headIcon);
    showOutcome(row, fight.score2 < fight.score1);
    if (const Node* ground = row.g<Node*>("listItemBg")) setContentSize(ground->getBoundingBox().size);
    return true;
}

}  // namespace Orvanta
