/*
 * Builds the list rows of the power and guild rankings. Both kinds go through `createRow`, which
 * loads the layout named in a `RowLook`, fills the shared labels and leaves the place to
 * `showRank` and the thumb-up to `showThumb`. Power rows then add their count of thumbs and a tap
 * on the icon.
 */
#include "features/social/ranks/RankRows.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/ListRows.h"
#include "core/windows/CommonAlerts.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"
#include "features/guild/GuildLooks.h"
#include "record/types/LeaderBoardData.h"

namespace Orvanta {
namespace {

// What differs between the two kinds of row; the level is the one to show, already adjusted.
struct RowLook {
    const char* file;
    std::string icon;
    int level;
    float nameWidth;
};

// An open state shows the button with its action, a used-up one shows it gray with a notice
// instead, and a given one shows only the mark. In any other state both are hidden. The tap is
// settled here, so a changed state needs this binding made anew.
void showThumb(Node& row, ThumbUpState state, const std::function<void()>& thumbUp) {
    Node* button = nullptr;
    Node* mark = nullptr;
    const auto refuse = [] { showNotice(localized("id_mtdz_l")); };
    bindChildren(&row, {bind("favorBtn", button), bind("yizanSpr", mark),
                        onTap("favorBtn", state == ThumbUpState::usedUp ? refuse : thumbUp)});
    button->setVisible(state == ThumbUpState::open || state == ThumbUpState::usedUp);
    setNodeGray(button, state == ThumbUpState::usedUp);
    mark->setVisible(state == ThumbUpState::given);
}

Widget* createRow(const LeaderBoardData& data, const RowLook& look, ThumbUpState thumb,
                  const RankRowActions& actions) {
    Widget* row = loadListRow(look.file, "root-layout");
    Label* name = nullptr;
    Label* rank = nullptr;
    Sprite* background = nullptr;
    bindChildren(row, {
                          bind("name-label", name),
                          bind("rank-label", rank),
                          bind("bg-sprite", background),
                          showPicture("icon-sprite", look.icon),
                          showText("level-label", std::to_string(look.level)),
                          showText("power-label", std::to_string(data.score)),
                      });
    // Long names are shrunk to fit the width that the layout leaves them.
    TTFLabelHelper::setShrinkString(name, getNoname(data.name), look.nameWidth);
    showRank(data.rank, *rank, *background, "a.png");
    showThumb(*row, thumb, actions.thumbUp);
    return row;
}

}  // namespace

Widget* createPowerRankRow(const LeaderBoardData& data, ThumbUpState thumb, const RankRowActions& actions) {
    Widget* row = createRow(data, {"UI/RankUI/RankNode.csb", data.iconPath, data.level, 130}, thumb, actions);
    if (row)
        bindChildren(row, {showText("favorlabel", std::to_string(data.thumbUpNum)),
                           onTap("icon-btn", actions.showPlayer)});
    return row;
}

// The server counts a guild's levels from 0.
Widget* createGuildRankRow(const LeaderBoardData& data, ThumbUpState thumb, const RankRowActions& actions) {
    // A guild level of 4 from the server is shown as 5.
    return createRow(
        data, {"UI/RankUI/GangRankNode.csb", getGuildBadgeFile(data.iconId), clampedSum(data.level, 1), 120},
        thumb, actions);
}

// Ranks above 3 show their number and keep the layout's background. The first three get a blank
// label, a background of their own and a medal, which is returned; null means that no medal was
// added.
Sprite* showRank(int rank, Label& label, Sprite& background, const char* backgroundEnd) {
    constexpr int kMedals = 3;
    label.setString(rank > kMedals ? std::to_string(rank) : "");
    if (rank > kMedals) return nullptr;
    // A rank below 1 is treated as the first place: 0 with "a.png" gives "Paihangtiao1a.png" and
    // "rank1.png".
    const std::string place = std::to_string(std::max(rank, 1));
    background.setPicture("UI/RankUI/Paihangtiao" + place + backgroundEnd);
    Sprite* medal = Sprite::create("UI/RankUI/rank" + place + ".png");
    if (!medal) return nullptr;
    // The label's position counts within its parent, so the medal has to be added to that same
    // parent to cover the label's place.
    medal->setPosition(label.getPosition());
    label.getParent()->addChild(medal, 0, "medal");
    return medal;
}

}  // namespace Orvanta
