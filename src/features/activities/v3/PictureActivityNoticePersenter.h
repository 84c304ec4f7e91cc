#pragma once

#include <string>

#include "record/types/ActivityType.h"

namespace Orvanta {

class ModuleUI;
struct ActivityInfo;

// Shows a picture for each bonus that is running.
class PictureActivityNoticePersenter {
public:
    // Once in a run, one after the other, whenever the town is idle.
    static void checkAndPersentStartupSeq();
    // Null unless it is a bonus and runs.
    static ModuleUI* persentActivity(ActivityType type);
    // The activity may be null.
    static ModuleUI* persentActivity(const ActivityInfo* activity, const std::string& layout);

private:
    static inline std::size_t s_nextBonus = 0;
};

}  // namespace Orvanta
