#pragma once

#include <string>

namespace Orvanta {

// Whether the tutorial leads the player now. Never in debug mode.
bool isInGuide();
// Marks a step that the tutorial itself has reached.
void setInnerLogicGuideStatus(const std::string& guideId);

// The whole tutorial.
bool getIsGuideDramaDone();
void setGuideDramaDone();
// Ends it for players who have come far enough without.
void checkCompleteGuideStatus();

// Sends the steps with the next upload.
void saveCacheGuideStatusMap();

}  // namespace Orvanta
