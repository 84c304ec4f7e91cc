#pragma once

#include <algorithm>
#include <vector>

#include "config/records/StageConfigRecords.h"
#include "stages/MainRoad.h"

namespace Orvanta {

// By the number in their names, and then by name.
inline std::vector<const StageListInfo*> stagesInOrder(const SectionInfo& chapter) {
    std::vector<const StageListInfo*> stages;
    for (const auto& [name, stage] : chapter.stages) stages.push_back(&stage);
    std::ranges::sort(stages, {}, [](const StageListInfo* stage) {
        return std::pair(numberOfStage(stage->name), stage->name);
    });
    return stages;
}

}  // namespace Orvanta
