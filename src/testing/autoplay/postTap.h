#pragma once

namespace Orvanta {

// A tap as from the screen, counted from its top left: it begins in the next turn and ends in the one after.
void postTap(const Vec2& uiPoint, std::function<void()> ended = nullptr);

}  // namespace Orvanta
