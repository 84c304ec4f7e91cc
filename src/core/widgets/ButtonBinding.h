#pragma once

#include <functional>
#include <string>

#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonWithLabel.h"

namespace Orvanta {

// A text of another size than most buttons have. Stands before what gives the button its text.
ChildBinding sizeButtonText(const std::string& name, float fontSize);

// Gives a layout's `ButtonWithLabel` the text of a key, its colour, and what a tap does.
ChildBinding labelledButton(const std::string& name, const std::string& textKey,
                            ButtonWithLabel::ColorType color, std::function<void()> action);
// The same, and keeps it in a member.
ChildBinding labelledButton(const std::string& name, ButtonWithLabel*& member, const std::string& textKey,
                            std::function<void()> action,
                            ButtonWithLabel::ColorType color = ButtonWithLabel::ColorType::gold);

}  // namespace Orvanta
