/*
 * Fills a layout with the guild data that GuildMgr holds and turns its buttons into requests to
 * that manager. The free functions each draw one piece of the view, and refreshData hands them
 * together to fill; it runs when the tab is shown, when the guild comes anew and after a donation.
 * Leaving the guild goes through a question whose wording depends on the hangup tasks. That
 * question is kept in m_question, so that it can be asked again once the tasks have come.
 */
#include "features/guild/tabs/GuildInfoTab.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/text/onOneLine.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/LoadingBar.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/showGuildShop.h"
#include "features/guild/tabs/GuildBuildingKind.h"
#include "features/guild/tabs/GuildEditBBSUI.h"

namespace Orvanta {

namespace {

GuildMgr& guild() {
    return *GuildMgr::getInstance();
}

// Without a role config no permission is checked and the editor opens.
void editBulletin() {
    if (guild().getRoleConfig() && !guild().isPermitted("bbs")) return showGuildNotice("id_n_qx_bbs");
    ModuleUI::addModuleUI(GuildEditBBSUI::create());
}

// Any status but 0 counts as running. An empty list gives false, so the answer is also false
// before the tasks have been fetched.
bool hasRunningTask() {
    return std::ranges::any_of(guild().m_hangupTasks,
                               [](const HangupTaskData& task) { return task.status != 0; });
}

// Levels are stored from 0 and shown from 1: a stored 4 reads as 5.
std::string getLevelText(int level) {
    return localized("id_%dLv", clampedSum(level, 1));
}

ChildBinding showBulletin() {
    // Of 80 characters, as its window takes them.
    constexpr int kLongestBulletin = 240;
    const std::string text = onOneLine(guild().m_guildData.in_bbs, kLongestBulletin);
    return showText("notice-label", text.empty() ? localized("id_tip_notice") : text);
}

void showExperience(const ChildBinder& children) {
    const GuildData& data = guild().m_guildData;
    const int total = guild().getLevelConfig(data.level).total_exp;
    // The text caps the experience at the total: 620 of 500 reads as 500/500.
    showText("exp-label", createStringFromFormat("%d/%d", std::min(total, data.exp), total))(children);
    // A total of 0 or less would make the division meaningless, so the bar is then full. With 150
    // of 600 it stands at 25.
    children.g<LoadingBar*>("exp-loadingbar")
        ->setPercent(total > 0 ? 100 * static_cast<float>(data.exp) / static_cast<float>(total) : 100);
}

void showMasterHead(const ChildBinder& children) {
    // When the master isn't found among the members, the picture stays as it was.
    if (const GuildMemberData* master = guild().getMemberData(guild().m_guildData.master))
        showPicture("head-sprite", avatar2AvatarSmall(getMemberIconFile(master->icon)))(children);
}

void showBuildings(const ChildBinder& children) {
    for (const GuildBuildingKind& kind : getGuildBuildingKinds()) {
        auto* label = children.g<OrvantaRichLabel*>(kind.name + "-level-label");
        // A building without an unlock level counts as 0 and is thus open from the start. Both
        // numbers are stored levels: one that unlocks at 3 is locked at guild level 2 and open at
        // 3.
        const bool isLocked = guild().findUnlockLevel(kind.name).value_or(0) > guild().m_guildData.level;
        label->setDefaultFontColor(isLocked ? Color3B(166, 166, 166) : Color3B(30, 255, 0));
        label->setString(
            isLocked ? localized("id_lock") : getLevelText(guild().getBuildingData(kind.name).level), true);
    }
}

}  // namespace

bool GuildInfoTab::init() {
    return initWithLayout("UI/GuildUI/GangInfoContentNode.csb",
                          {
                              labelledButton("edit-notice-bwl", "LC_EDIT_NOTICE",
                                             ButtonWithLabel::ColorType::gold, editBulletin),
                              onTap("exit-btn",
                                    [this] {
                                        // The question opens at once with what is known so far.
                                        // The request follows only for an empty list, and its
                                        // answer may replace the question.
                                        askToLeave();
                                        if (guild().m_hangupTasks.empty()) guild().getHangupTasks();
                                    }),
                              onTap("store-btn", showGuildShop),
                          });
}

void GuildInfoTab::refreshData() {
    const GuildData& data = guild().m_guildData;
    fill({
        showBulletin(),
        showText("name-label", data.name),
        showNumber("rank-label", clampedSum(data.rank, 1)),
        showText("master-label", guild().getNickname(data.master)),
        showMasterHead,
        showExperience,
        showText("level-label", getLevelText(data.level)),
        showNumber("money-label", data.money),
        showText("show-level-label", getLevelText(data.shop_level)),
        showText("RenShuLabel", getMemberCountText(data.member_count, data.level)),
        showPicture("icon-sprite", getGuildBadgeFile(data.icon)),
        showBuildings,
    });
}

void GuildInfoTab::askToLeave() {
    // The reference keeps the window object alive after it has closed, so that isOnTop can still
    // be asked of it later.
    m_question =
        RefPtr(askToConfirm("", hasRunningTask() ? "id_has_running_hanguptask_eg" : "be sure exit the guild",
                            [] { guild().exitGuild(); }));
}

// They are known only once somebody has asked for them. The question warns as soon as they are.
void GuildInfoTab::OBS_OnGetHangupTasks(bool, Text) {
    // Nothing is asked again when the player has already answered, when another window lies above,
    // or when no task runs and the first wording holds.
    if (!m_question || !m_question->isOnTop() || !hasRunningTask()) return;
    // The old question goes first, so that the new one takes its place and doesn't pile up on it.
    m_question->closeWindowAtOnce();
    askToLeave();
}

void GuildInfoTab::OBS_OnDonate(int result, Text, int) {
    if (result != kDonateFailed) refreshData();
}

void GuildInfoTab::OBS_OnChangeBBS(bool isOk, bool isOutside, Text error) {
    if (!isOk) return showGuildNotice(error);
    // A change made with isOutside set leaves the tab alone, as showBulletin reads in_bbs.
    if (!isOutside) fill({showBulletin()});
}

}  // namespace Orvanta
