#include "modes/pvp/worldmatch/HistoryLayer.h"

#include "core/labels/OutlinedLabels.h"
#include "core/lists/ListRows.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

namespace {

Widget* createRow(const SinglePlayerInfo& player, int number) {
    constexpr const char* kNothing = "---";
    const bool isKnown = !player.recordId.empty();
    Node* root = layout_loader::load("UI/WorldMatch/historyInfoNode.csb");
    Node* numberPlace = nullptr;
    bindChildren(root,
                 {bind("numberNode", numberPlace), showText("nameLabel", isKnown ? player.name : kNothing),
                  showText("powerLabel", isKnown ? std::to_string(player.power) : kNothing)});
    if (!numberPlace) return nullptr;
    numberPlace->addChild(createNumberLabel(std::to_string(number), 0.5f, {0.5f, 0.5f}));
    return createListCell(root, {490, 120});
}

}  // namespace

bool HistoryLayer::init(const std::vector<SinglePlayerInfo>& players) {
    ListView* list = nullptr;
    if (!initWithLayout("UI/WorldMatch/historyLayer.csb",
                        {onTap("closeBtn", [this] { closeIfOnTop(); }), bind("listview", list)}))
        return false;
    fillListGradually(
        *list, static_cast<int>(players.size()),
        [players](int index) { return createRow(players[index], index + 1); }, kUnrollingPace);
    return true;
}

}  // namespace Orvanta
