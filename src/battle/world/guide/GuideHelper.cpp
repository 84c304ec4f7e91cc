#include "battle/world/guide/GuideHelper.h"

namespace Orvanta {

void GuideHelper::attachToGuideParent(GuideHelper*) {
    NOT_BUILT("GuideHelper::attachToGuideParent");
}

void GuideHelper::registerNodeToGuideMap(Node*, const std::string&, const std::string&) {
    NOT_BUILT("GuideHelper::registerNodeToGuideMap");
}

}  // namespace Orvanta
