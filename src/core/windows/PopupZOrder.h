#pragma once

namespace Orvanta {

// Above the usual windows and all that they lift: `showWindow(question, kPopupZOrder)`.
inline constexpr float kPopupZOrder = 1500;

}  // namespace Orvanta
