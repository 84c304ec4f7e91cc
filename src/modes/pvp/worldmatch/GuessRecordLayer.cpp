#include "modes/pvp/worldmatch/GuessRecordLayer.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "modes/pvp/worldmatch/WorldMatchUserInfoNode.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

namespace {

constexpr int kRows = 3;
constexpr int kUndecided = -1;

void showRow(Node* rows, const std::string& number, const GuessRecordData& bet) {
    constexpr const char* kNothing = "---";
    const bool isDecided = bet.isRight != kUndecided;
    ItemBoxWithText* head = nullptr;
    Node* coin = nullptr;
    bindChildren(rows,
                 {Orvanta::bind("icon" + number, head), Orvanta::bind("coinSpr" + number, coin),
                  showText("nameLabel" + number, isDecided ? bet.name : kNothing),
                  showText("coinLabel" + number, isDecided ? std::to_string(bet.betNumber) : kNothing),
                  showText("resultLabel" + number,
                           isDecided ? localized(bet.isRight < 1 ? "id_wrong" : "id_right") : kNothing)});
    if (coin) coin->setVisible(isDecided);
    if (!head) return;
    head->setFrameWithFile("UI/FuncMenuLayerRes/PolicyUI/Deploy_Jiesuo.png");
    head->setIconWithFile(getWorldMatchHead(isDecided ? bet.iconIndex : -1));
}

}  // namespace

bool GuessRecordLayer::init(const std::vector<GuessRecordData>& bets) {
    Node* rows = nullptr;
    if (!initWithLayout("UI/WorldMatch/guessRecordLayer.csb",
                        {onTap("closeBtn", [this] { closeIfOnTop(); }), bind("infoAllNode", rows)}))
        return false;
    for (int index = 0; index < kRows; ++index) {
        const GuessRecordData* bet = findRecordAt(bets, index);
        showRow(rows, std::to_string(index + 1), bet ? *bet : GuessRecordData());
    }
    return true;
}

}  // namespace Orvanta
