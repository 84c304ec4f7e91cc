/*
 * Fills the window of past arena fights: init asks the server for the log, and the reply's
 * callback copies the map's fights, sorts them and hands them to the list row by row. The empty
 * hint stays hidden until that reply, so an unanswered request doesn't look like an empty log.
 */
#include "modes/pvp/arena/PvpLogUI.h"

#include "core/lists/ListRows.h"
#include "modes/pvp/arena/PvpLogItemNode.h"
#include "record/types/PvpLogData.h"
#include "server/functions/WebServersArena.h"

namespace Orvanta {

bool PvpLogUI::init() {
    if (!initWithLayout("UI/PvpLayer/TheGrandLayer.csb",
                        {onTap("closeBtn", [this] { closeIfOnTop(); }), bind("pvpKongNode", m_emptyHint),
                         bind("ListView", m_list)}))
        return false;
    m_emptyHint->setVisible(false);
    WebServersArena::getPvpLogDataMap(
        [window = RefPtr(this)](bool, const std::map<std::string, PvpLogData>& log) {
            window->showLog(log);
        });
    return true;
}

void PvpLogUI::showLog(const std::map<std::string, PvpLogData>& log) {
    constexpr float kRowScale = 0.9f;
    m_emptyHint->setVisible(log.empty());

    std::vector<PvpLogData> fights;
    for (const auto& [key, fight] : log) fights.push_back(fight);
    // Ascending, so the smallest existTime comes first; fights with equal times keep the order of
    // the map's keys.
    std::ranges::stable_sort(fights, {}, &PvpLogData::existTime);
    // The rows may still be made after showLog has returned, so the lambda holds its own copy of
    // the fights.
    fillListGradually(*m_list, static_cast<int>(fights.size()), [fights](int index) {
        Widget* row = PvpLogItemNode::create(fights[index]);
        if (row) row->setScale(kRowScale);
        return row;
    });
}

}  // namespace Orvanta
