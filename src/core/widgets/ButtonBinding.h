#pragma once

#include <functional>
#include <string>

#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonWithLabel.h"

namespace Orvanta {

// Gives a layout's `ButtonWithLabel` the text of a key, its colour, and what a tap does.
ChildBinding labelledButton(const std::string& name, const std::string& textKey, ButtonWithLabel::ColorType color,
                            std::function<void()> action);

}  // namespace Orvanta
