/*
 * Words a change of rank and shows it in a window together with the gold. The result layer uses
 * the same wording for its own label. Nothing is paid here: the gold is only displayed.
 */
#include "modes/pvp/arena/RankRewardLayer.h"

#include "config/LocaleManager.h"
#include "core/base/SelfPlay.h"
#include "core/widgets/ButtonBinding.h"

namespace Orvanta {

std::string describeNewRank(int before, int after) {
    // Positive when the rank improves: 120 to 100 gives 20, and 100 to 120 gives -20, told as 120
    // and 20. In 64 bits the difference can't overflow.
    const std::int64_t rise = std::int64_t{before} - after;
    if (rise == 0) return std::to_string(before);
    return localized(rise > 0 ? "id_pvp_resultWin_%d_%d" : "id_pvp_resultLose_%d_%d", after, std::abs(rise));
}

bool RankRewardLayer::init(int before, int after, int gold) {
    if (!initWithLayout("UI/PvpLayer/historyLayer.csb",
                        {labelledButton("FileNode_1", "Confirm", ButtonWithLabel::ColorType::gold,
                                        [this] { closeIfOnTop(); }),
                         showText("qianRankLabel1", std::to_string(before)),
                         showText("houRankLabel1", describeNewRank(before, after)),
                         showText("jiangLiLabel1", std::to_string(gold))}))
        return false;
    // The driver's taps are meant for the result below, and go on after this window.
    swallowAllTouchEvent([this] {
        // For a person at play, a touch beside the button does nothing; Confirm closes the window.
        if (playsWholeGame()) closeIfOnTop();
    });
    return true;
}

}  // namespace Orvanta
