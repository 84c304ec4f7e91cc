/*
 * Ties the life of the StatisticsData instance to the current player's data.
 */
#include "features/activities/missions/StatisticsData.h"

#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] { StatisticsData::deleteInstance(); });

}  // namespace

}  // namespace Orvanta
