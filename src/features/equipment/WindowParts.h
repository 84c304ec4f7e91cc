#pragma once

#include <string>

#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonWithLabel.h"

namespace Orvanta {

class GuideHelper;

// What the windows of equipment have in common.

// A button with its text and colour, and what a tap on it does.
ChildBinding labelledButton(const std::string& name, ButtonWithLabel*& member, const std::string& textKey,
                            std::function<void()> action,
                            ButtonWithLabel::ColorType color = ButtonWithLabel::ColorType::gold);
// Gold, or else grey and deaf.
void setButtonActive(ButtonWithLabel& button, bool isActive);
// Why a tap does nothing.
void showRefusal(const std::string& textKey);
// Under the guide id "guide_" and the name; nothing without a tutorial.
void registerGuideTarget(const GuideHelper& window, Node* node, const std::string& name);
void sendDramaEvent(const std::string& event);

}  // namespace Orvanta
