#pragma once

#include <string>

#include "core/layout/ChildBinder.h"
#include "core/layout/showNumber.h"
#include "core/widgets/CoinIcon.h"
#include "record/types/ActivityType.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class ModuleUI;
struct ActivityExtraInfo;

// Small things that the windows and tabs of the activities share.

ChildBinding showIf(const std::string& name, bool isShown);
ChildBinding touchableIf(const std::string& name, bool isTouchable);
// On a `ButtonWithLabel`.
ChildBinding showPrice(const std::string& name, const std::string& textKey, CoinType coin, std::string price);
ChildBinding showGoldPrice(const std::string& name, const std::string& textKey, std::string price);
// A negative rank is none.
ChildBinding showRank(const std::string& name, int rank);
// A `ButtonWithLabel` that is red, or gray and not to be tapped.
ChildBinding showRedButton(const std::string& name, const std::string& textKey, bool isAvailable);
// A `ButtonWithLabel` that claims, by the status of a step.
ChildBinding showClaimStatus(const std::string& name, int status);
// "content-listview", paged by "left-arrow-btn" and "right-arrow-btn".
ChildBinding pagedByArrows();

inline constexpr char kRichProgress[] = "[]%s:[fontColor=255#255#0]%d/%d";
inline constexpr char kPlainProgress[] = "%s%d/%d";
// Never more than the target.
std::string describeProgress(int reached, int target, const char* format = kRichProgress);
// Once, though the request may have told it already.
void showRefusal(const std::string& textKey);
// The step's rewards, which the reply has credited, or why there are none.
void showClaimResult(const ActivityExtraInfo& step, bool isOk, const std::string& text);
// Offers to buy what is missing. `source` names the window that asks.
bool hasGoldOrAlerts(int price, const std::string& source = "");
// Every so many draws, as this parameter says, one is sure to win.
int getDrawsToSurePrize(int drawsMade, const std::string& cycleKey);
// The sprite stays as it is when the picture is neither.
void showFileOrDownload(Sprite& sprite, const std::string& picture);
// Nothing unless the window is on top; the action may be empty.
void closeThen(ModuleUI& window, const std::function<void()>& action);
// Closes the top window for the map of the stages.
void leaveForStages();
// The activity window opens on this type when the town is next free.
void returnLaterTo(ActivityType type);

}  // namespace Orvanta
