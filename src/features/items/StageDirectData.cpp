#include "features/items/StageDirectData.h"

#include "config/ConfigDataManager.h"
#include "config/StageInfoConfigManager.h"
#include "stages/MainRoad.h"
#include "stages/stagesInOrder.h"

namespace Orvanta {

namespace {

bool drops(const std::string& recordId, const std::string& itemId) {
    const StagePreRewards& rewards = *StageInfoConfigManager::getInstance()->getStagePreRewards(recordId);
    const auto isItem = [&itemId](const std::string& reward) {
        return ConfigDataManager::getInstance()->getRewardInfoMapByName(reward).ItemId == itemId;
    };
    return std::ranges::any_of(std::array{&rewards.winRewards1, &rewards.winRewards2, &rewards.winRewards3},
                               [&](const auto* list) { return std::ranges::any_of(*list, isItem); });
}

}  // namespace

std::vector<StageDirectData> findStageDirectDataByItemId(const std::string& itemId) {
    if (itemId.empty()) return {};
    for (int index = 0; index < StageInfoConfigManager::getInstance()->getSectionCount(); ++index) {
        const SectionInfo* chapter = findChapter(index);
        if (!chapter) continue;
        for (const StageListInfo* stage : stagesInOrder(*chapter)) {
            const bool isNormal = drops(stage->name, itemId);
            if (isNormal || drops(stage->name + "_Hard", itemId))
                return {{.icon = stage->icon,
                         .isHard = !isNormal,
                         .uiName = stage->uiName,
                         .title = "",
                         .stageId = stage->name}};
        }
    }
    return {};
}

}  // namespace Orvanta
