#pragma once

#include <string>

#include "core/widgets/ButtonBinding.h"

namespace Orvanta {

class GuideHelper;

// What the windows of equipment have in common.

// Gold, or else grey and deaf.
void setButtonActive(ButtonWithLabel& button, bool isActive);
// Under the guide id "guide_" and the name; nothing without a tutorial.
void registerGuideTarget(const GuideHelper& window, Node* node, const std::string& name);
void sendDramaEvent(const std::string& event);

}  // namespace Orvanta
