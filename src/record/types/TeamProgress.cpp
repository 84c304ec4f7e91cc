#include "record/types/TeamProgress.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"

namespace Orvanta {

namespace {

int neededAt(int level) {
    return ConfigDataManager::getInstance()->getTeamGrowExpByLevel(level);
}

}  // namespace

TeamProgress TeamProgress::after(int gained) const {
    TeamProgress next{level, clampedSum(experience, gained)};
    // At the highest level the need is negative, and experience is kept.
    for (int need = neededAt(next.level); need >= 0 && next.experience >= need; need = neededAt(next.level)) {
        next.experience -= need;
        ++next.level;
    }
    return next;
}

int TeamProgress::missing() const {
    return std::max(0, clampToInt(std::int64_t{neededAt(level)} - experience));
}

float TeamProgress::share() const {
    const int need = neededAt(level);
    return need > 0 ? static_cast<float>(experience) / static_cast<float>(need) : 0;
}

}  // namespace Orvanta
