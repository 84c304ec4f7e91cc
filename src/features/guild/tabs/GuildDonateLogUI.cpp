/*
 * Lists the guild's donations in a window. Entering asks GuildMgr for the log, and the answer
 * arrives in OBS_OnGetDonateLog, which rebuilds the rows from GuildMgr's m_donateLog. The window
 * keeps no copy of the log, so refreshData can be called again at will.
 */
#include "features/guild/tabs/GuildDonateLogUI.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/showChild.h"
#include "core/lists/ListRows.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildLooks.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

bool GuildDonateLogUI::init() {
    const bool isBuilt = initWithLayout(
        "UI/GuildUI/GangDonateLayer.csb",
        {
            bind("content-listview", m_list),
            labelledButton("ok-bwl", "Ok", ButtonWithLabel::ColorType::blue, [this] { closeIfOnTop(); }),
        });
    if (!isBuilt) return false;
    return true;
}

void GuildDonateLogUI::onEnter() {
    ObservesGuild<ModuleUI>::onEnter();
    GuildMgr::getInstance()->getDonateLog();
}

void GuildDonateLogUI::refreshData() {
    // Old rows go first, as the loop below appends the whole log again.
    m_list->removeAllItems();
    showChild(*m_rootNode, "none-label", GuildMgr::getInstance()->m_donateLog.empty());
    for (const GuildDonateLogData& line : GuildMgr::getInstance()->m_donateLog) addLog(line);
}

void GuildDonateLogUI::addLog(const GuildDonateLogData& line) {
    constexpr float kNameWidth = 110;
    Widget* row = loadListRow("UI/GuildUI/GangDonateNode1.csb", "root-layout");
    // A line stamped ahead of the server clock still gets a positive age: 5 seconds ahead counts
    // as 5 seconds ago.
    const int age = clampToInt(std::abs(NetWorkTime::getTime() - line.time));
    OrvantaRichLabel* donor = nullptr;
    bindChildren(row, {
                          bind("log-richlabel", donor),
                          showText("type-richlabel",
                                   line.is_gold ? "[fontColor=255#0#0]" + localized("gold donate")
                                                : "[fontColor=100#100#255]" + localized("copper donate")),
                          showText("time-label", localized("id_logExistTime_%s", getAboutTime(age))),
                      });
    // The markup is taken out of the name before it is fitted to kNameWidth, so that the name
    // can't style the rich label.
    if (donor) TTFLabelHelper::setShrinkString(donor, withoutMarkup(line.name), kNameWidth);
    m_list->pushBackCustomItem(row);
}

void GuildDonateLogUI::OBS_OnGetDonateLog(bool isOk, Text error) {
    // A failure is told, and then the list is still drawn from whatever log GuildMgr holds.
    if (!isOk) showGuildNotice(error);
    refreshData();
}

}  // namespace Orvanta
