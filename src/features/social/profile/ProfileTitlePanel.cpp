/*
 * Lists the titles with their state and bonuses, and shows what they add in total. The constructor
 * fills the list; a tap on a row's button asks TitleMgr to claim or wear the title and draws
 * nothing itself. The change comes back through OBS_OnRoleTitleChanged(), which redraws that row
 * and the totals. m_titleItems links a title to its row and holds only rows already made, so it is
 * consulted before a redraw.
 */
#include "features/social/profile/ProfileTitlePanel.h"

#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/ListView.h"
#include "features/activities/titles/TitleMgr.h"
#include "player/notices/RecordNotices.h"
#include "record/types/BattlePoint.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

TitleMgr& titles() {
    return *TitleMgr::getInstance();
}

// The worn title sorts first, then claimed ones, then those ready to claim, then the rest. The id
// must have progress, which refreshTitleNode() ensures by taking its ids from m_progresses.
int orderOf(const std::string& titleId) {
    const CriteriaProgress& progress = *titles().GetProgress(titleId);
    if (titleId == titles().curTitle) return 0;
    if (progress.claimed) return 1;
    return progress.IsAcheived() ? 2 : 3;
}

void showBonuses(Node& row, const CriteriaCfg& title) {
    constexpr int kSlots = 3;
    std::vector<std::pair<const char*, int>> bonuses{{"UI/TeamUI/Gong.png", title.atk},
                                                     {"UI/TeamUI/Fang.png", title.def},
                                                     {"UI/TeamUI/Ming.png", title.hp},
                                                     {"UI/TeamUI/Ji.png", title.skill}};
    // Dropping the empty ones moves the others up: def 5 and skill 2 alone take slots 1 and 2, and
    // slot 3 is hidden.
    std::erase_if(bonuses, [](const auto& bonus) { return bonus.second < 1; });
    for (int index = 0; index < kSlots; ++index) {
        Node* slot = ChildBinder(&row).g<Node*>(createStringFromFormat("atts-node/att-%d-node", index + 1));
        slot->setVisible(index < std::ssize(bonuses));
        if (slot->isVisible())
            bindChildren(slot, {showPicture("pre-icon", bonuses[index].first),
                                showText("add-label", std::to_string(bonuses[index].second))});
    }
}

// An unclaimed title also shows how far it has got, in red behind the description.
std::string describe(const CriteriaProgress& progress) {
    if (progress.claimed) return localized(progress.cfg->desc);
    return createStringFromFormat("[]%s[F_fontColor=255#0#0](%s)", localized(progress.cfg->desc).c_str(),
                                  progress.GetProgressDesc().c_str());
}

const char* getButtonKey(const CriteriaProgress& progress) {
    if (progress.claimed) return "Use";
    return progress.IsAcheived() ? "GetReward" : "id_not_complete";
}

}  // namespace

ProfileTitlePanel::ProfileTitlePanel(Node& panel) {
    bindChildren(&panel, {bind("listView", m_list), bind("total-prop-node", m_totals)});
    refreshTitleNode();
}

void ProfileTitlePanel::refreshTitleNode() {
    std::vector<std::string> ids;
    for (const auto& [id, progress] : titles().m_progresses)
        if (!id.empty() && progress.cfg) ids.push_back(id);
    std::ranges::stable_sort(ids, {}, orderOf);
    // The rows are made anew, so the pointers to the old ones go first. The row maker below has
    // its own copy of ids and doesn't depend on this call still running.
    m_titleItems.clear();
    fillListGradually(*m_list, static_cast<int>(ids.size()),
                      [this, ids](int index) { return createOneTitleItem(ids[index]); });
    setTotalProps();
}

Widget* ProfileTitlePanel::createOneTitleItem(const std::string& titleId) {
    const CriteriaProgress* progress = titles().GetProgress(titleId);
    if (!progress) return nullptr;
    Widget* row = loadListRow("UI/PlayerProfileUI/RoleTitleItemNode.csb", "pattern");
    bindChildren(row, {showPicture("icon", progress->cfg->icon),
                       onTap("btn", [titleId] { onRoleTitleItemClicked(titleId); })});
    showBonuses(*row, *progress->cfg);
    // Stored before the refresh, which finds the row with at() and would throw without it.
    m_titleItems[titleId] = row;
    refreshTitleItem(titleId);
    return row;
}

void ProfileTitlePanel::refreshTitleItem(const std::string& titleId) {
    using Color = ButtonWithLabel::ColorType;
    Widget* row = m_titleItems.at(titleId);
    const ChildBinder children(row);
    const bool isWorn = titleId == titles().curTitle;
    auto* button = children.g<ButtonWithLabel*>("btn");
    children.g<Node*>("yzb-sprite")->setVisible(isWorn);
    children.g<Node*>("mask")->setVisible(!isWorn);
    button->setVisible(!isWorn);
    const CriteriaProgress* progress = titles().GetProgress(titleId);
    // Whether the title is worn has been shown by now; only what follows needs the progress.
    if (!progress) return;
    children.g<Node*>("atts-node")->setVisible(progress->claimed);
    bindChildren(row, {showText("desc-richlabel", describe(*progress))});
    button->setColorType(progress->claimed || isWorn || progress->IsAcheived() ? Color::teal : Color::purple);
    button->setBtnLabelString(localized(getButtonKey(*progress)));
}

// Claiming and wearing take a tap each: the first claims an achieved title, and once that is done
// the next one wears it. An unfinished title ignores the tap.
void ProfileTitlePanel::onRoleTitleItemClicked(const std::string& titleId) {
    const CriteriaProgress* progress = titles().GetProgress(titleId);
    if (progress && progress->claimed)
        titles().asyncActiveTitle(titleId);
    else if (progress && progress->IsAcheived())
        titles().asyncClaimTitle(titleId);
}

// Only this title's row is redrawn, so when another title is put on, the one taken off needs a
// call of its own. A title without a row stops at the first line, since refreshTitleItem() relies
// on one.
void ProfileTitlePanel::OBS_OnRoleTitleChanged(const std::string& titleId) {
    if (!m_titleItems.contains(titleId)) return;
    refreshTitleItem(titleId);
    if (titleId == titles().curTitle) MainTownScene::refreshPlayerNameShow();
    showVisibleBattlePointChangeEffect(true);
    NoticeManager::getInstance()->updateTitleNotice();
    setTotalProps();
}

// A zero appears as +0 here, while a row leaves out bonuses below 1. The power is worked out from
// the same four totals.
void ProfileTitlePanel::setTotalProps() {
    const auto [atk, def, hp, skill] = titles().GetTotalADD();
    const auto added = [](const char* label, int value) {
        return showText(label, createStringFromFormat("+%d", value));
    };
    bindChildren(m_totals, {
                               added("atk", atk),
                               added("def", def),
                               added("hp", hp),
                               added("skill", skill),
                               showText("power-total-add-richlabel",
                                        localized("id_total_power_%d", calcBattlePoint(atk, def, hp, skill))),
                           });
}

}  // namespace Orvanta
