/*
 * Looks up head icon pictures by index and replaces an index outside the list with one inside it.
 */
#include "features/social/profile/HeadIcons.h"

#include "config/ConfigDataManager.h"

namespace Orvanta {

std::string getHeadIconOrFirst(int index) {
    const auto count = std::ssize(ConfigDataManager::getInstance()->getHeadIconVec());
    // Of five icons, index 7 gives the first here but the last in getHeadIconOrNearest(); -1 gives
    // the first in both.
    return getHeadIconOrNearest(index < count ? index : 0);
}

std::string getHeadIconOrNearest(int index) {
    const std::vector<std::string>& icons = ConfigDataManager::getInstance()->getHeadIconVec();
    return icons.empty() ? "" : icons[std::clamp(index, 0, static_cast<int>(icons.size()) - 1)];
}

}  // namespace Orvanta
