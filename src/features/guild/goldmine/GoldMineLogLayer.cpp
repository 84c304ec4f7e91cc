/*
 * Lists what the mines' log holds, one row for each line. The opener may fill it with known lines
 * through refreshUI; onEnter then asks for the log, and OBS_OnGoldMineLogChanged draws the list
 * again from GoldMineMgr. Each row joins the sentence that createDesc picks by the event with the
 * time from describeTime.
 */
#include "features/guild/goldmine/GoldMineLogLayer.h"

#include <ctime>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/base/SecondsOfDay.h"
#include "core/labels/RichTextMarkup.h"
#include "core/layout/showChild.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "engine/base/Clock.h"
#include "engine/ui/LayoutPanel.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildLooks.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

namespace {

std::string describeTime(int serverTime) {
    // Negative when the line's time lies ahead of the server's clock, so the checks below use its
    // size.
    const std::int64_t age = NetWorkTime::getTime() - serverTime;
    if (std::abs(age) >= kSecondsOfDay)
        return localized("id_logExistTime_%s", getAboutTime(clampToInt(std::abs(age))));
    // The age is taken from the device's own clock, which moves the server's time onto it. With an
    // age of 600 seconds and a device at 12:00 the row shows 11:50, even if the two clocks differ.
    const std::time_t deviceTime = static_cast<std::time_t>(now()) - age;
    std::tm local{};
    localtime_r(&deviceTime, &local);
    return createStringFromFormat("%02d:%02d", local.tm_hour, local.tm_min);
}

std::string describeExtraRewards(const std::string& rewards) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    // Only the first reward is named. Without a comma find returns npos, and substr takes the
    // whole text.
    const std::string first = rewards.substr(0, rewards.find(','));
    const ItemDataInfo* item =
        first.empty() ? nullptr : findRecord(tables.m_itemInfoMap, tables.getFormatRewardInfo(first).ItemId);
    return item ? localized("id_mine_log_ex_rewards_%s", localized(item->ItemName)) : "";
}

}  // namespace

bool GoldMineLogLayer::init() {
    return initWithLayout("UI/GoldMine/GoldMineLogLayer.csb",
                          {bind("content-listview", m_list), onTap("closeBtn", [this] { closeIfOnTop(); })});
}

void GoldMineLogLayer::onEnter() {
    ObservesGoldMine<ModuleUI>::onEnter();
    GoldMineMgr::getInstance()->reqLog();
}

void GoldMineLogLayer::refreshUI(const std::vector<GoldMineLogData>& lines) {
    showChild(*m_rootNode, "none-label", lines.empty());
    // The lines are copied into the callback, as later rows are made after this method has
    // returned.
    fillListGradually(*m_list, static_cast<int>(lines.size()),
                      [lines](int index) { return createItem(index, lines[index]); },
                      {.firstRows = 10, .rowsPerStep = 1});
}

Widget* GoldMineLogLayer::createItem(int index, const GoldMineLogData& line) {
    auto* row = dynamic_cast<LayoutPanel*>(loadListRow("UI/GoldMine/GoldMineLogItemNode.csb", "root-layout"));
    // Null when the layout didn't load or its root is no LayoutPanel.
    if (!row) return nullptr;
    bindChildren(row, {showText("desc-richlabel", createDesc(line)),
                       showText("time-richlabel", describeTime(line.time))});
    // Rows 0, 2 and 4 lose their background and 1 and 3 keep it, which makes stripes.
    if (index % 2 == 0) row->setBackgroundColor(std::nullopt);
    return row;
}

std::string GoldMineLogLayer::createDesc(const GoldMineLogData& line) {
    using enum GoldMineLogData::Event;
    const std::string name = withoutMarkup(line.name);
    switch (line.event) {
        case earned:
            return localized("id_mine_log_earn_%d", line.params);
        case defended:
            return localized("id_mine_log_defend_%s", name);
        case stole:
            return localized("id_mine_log_steal_%s_%d", name, line.params);
        case robbed:
            return localized("id_mine_log_besteal_%s_%d", name, line.params);
        case beatenBack:
            return localized("id_mine_log_be_jitui_%s", name);
        case extraRewards:
            return describeExtraRewards(line.rewards);
        case freeText:
            // The whole sentence is in the name field here, and its markup is kept.
            return line.name;
    }
    // Reached by an event value that has no case.
    return "";
}

void GoldMineLogLayer::OBS_OnGoldMineLogChanged(bool) {
    refreshUI(GoldMineMgr::getInstance()->getLogDatas());
}

}  // namespace Orvanta
