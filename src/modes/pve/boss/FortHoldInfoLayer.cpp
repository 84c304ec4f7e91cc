/*
 * Lists the configured forts, each joined with its holder from the record by the same index. A
 * row's claim comes back through its callback, which updates that row and shows the rewards,
 * without building the list again.
 */
#include "modes/pve/boss/FortHoldInfoLayer.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "modes/pve/boss/FortInfoNode.h"
#include "player/items/RewardNoticeUI.h"
#include "record/GameRecord.h"
#include "record/types/FortRankData.h"

namespace Orvanta {

namespace {

constexpr float kRowScale = 0.8f;

FortHoldGuildInfoData holderOf(int fortIndex) {
    // A fort that the record has no entry for gets a default holder, so its row still appears.
    const FortHoldGuildInfoData* holder =
        findRecordAt(GameRecord::getInstance()->m_fortHoldGuildInfoVec, fortIndex);
    return holder ? *holder : FortHoldGuildInfoData();
}

Widget* createRow(int index, const FortData& fort) {
    const FortHoldGuildInfoData holder = holderOf(index);
    FortInfoNode* row = FortInfoNode::create(index, holder.rewardStatus, fort, holder.guildName);
    if (!row) return nullptr;
    row->setScale(kRowScale);
    // The notice credits the rewards, so it comes also when the list has closed.
    row->m_claimedCallback = [row, index](const std::string& rewards) {
        // Asks the record again, because the status read when the row was made is older than the
        // claim. The row is alive here: claim holds a reference to it during the call.
        row->refreshByStatus(holderOf(index).rewardStatus);
        showWindow(RewardNoticeUI::create("", splitToStringVector(rewards, ","), nullptr, true));
    };
    const Size size = row->getItemContentSize();
    // Only the width shrinks with the row: 500 by 100 gives a cell of 400 by 100, so 20 of the
    // height is left free.
    return createListCell(row, {size.width * kRowScale, size.height});
}

}  // namespace

bool FortHoldInfoLayer::init() {
    if (!initWithLayout("UI/FortUI/zlInfoLayer.csb",
                        {bind("listView", m_list), onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    refreshListView();
    return true;
}

void FortHoldInfoLayer::refreshListView() {
    m_list->removeAllItems();
    // The index advances even when a row fails, so later forts keep their own holders.
    for (int index = 0; const FortData& fort : ConfigDataManager::getInstance()->m_fortDataVec)
        if (Widget* row = createRow(index++, fort)) m_list->pushBackCustomItem(row);
}

}  // namespace Orvanta
