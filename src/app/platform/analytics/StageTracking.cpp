/*
 * Reports loading, rooms, skipped stories and pet feeding through umengadapter. Loading and rooms
 * send two things at each end: a level call, under a name that start and finish share, and a count
 * of 1, under a name of its own for each end. keyOf keeps hard stages apart from the rest.
 */
#include "app/platform/analytics/StageTracking.h"

#include "app/platform/analytics/umengadapter.h"
#include "record/StageRecordManager.h"

namespace Orvanta {
namespace {

// Stage "s1" becomes "hard_s1" on Hard. The difficulty is read anew at each call, so it must not
// change between a start and its finish, or their level names differ.
std::string keyOf(const std::string& name) {
    const bool isHard = StageRecordManager::getInstance()->getCurSectionDif() == SectionDifficulty::Hard;
    return isHard ? "hard_" + name : name;
}

}  // namespace

void trackingStartLoading(const std::string& stageName) {
    umengadapter::startLevel("stage_loading_" + keyOf(stageName));
    umengadapter::logEventCount("start_loading_" + keyOf(stageName), 1);
}

void trackingFinishLoading(const std::string& stageName) {
    umengadapter::finishLevel("stage_loading_" + keyOf(stageName));
    umengadapter::logEventCount("finish_loading_" + keyOf(stageName), 1);
}

void trackingStartBlock(const std::string& blockName) {
    umengadapter::startLevel("stage_block_" + keyOf(blockName));
    umengadapter::logEventCount("start_block_" + keyOf(blockName), 1);
}

void trackingFinishBlock(const std::string& blockName) {
    umengadapter::finishLevel("stage_block_" + keyOf(blockName));
    umengadapter::logEventCount("finish_block_" + keyOf(blockName), 1);
}

void trackingSkipStoryCount(const std::string& storyName) {
    // The total mixes all difficulties; only the story's own count is split by keyOf.
    umengadapter::logEventCount("skip_story_total", 1);
    umengadapter::logEventCount("skip_story_" + keyOf(storyName), 1);
}

void trackingFeedPet(const std::string& event, int count) {
    // The event name goes out as given, without keyOf.
    umengadapter::logEventCount(event, count);
}

}  // namespace Orvanta
