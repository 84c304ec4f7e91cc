#pragma once

#include <string>

namespace Orvanta {

// How far players get in a stage: its loading, its rooms, the stories that they skip.
void trackingStartLoading(const std::string& stageName);
void trackingFinishLoading(const std::string& stageName);
void trackingStartBlock(const std::string& blockName);
void trackingFinishBlock(const std::string& blockName);
void trackingSkipStoryCount(const std::string& storyName);

void trackingFeedPet(const std::string& event, int count);

}  // namespace Orvanta
