#include "features/shop/offers/notices/CommonSkipLayer.h"

#include "core/base/LockClick.h"

namespace Orvanta {

namespace {

// Shared by all such notices: the action may open the next one.
LockClick s_skipLock;

}  // namespace

bool CommonSkipLayer::init(FuncSkipType type) {
    if (type != FuncSkipType::Stage && type != FuncSkipType::ArtifactGem) return false;
    const auto skip = [this] {
        if (s_skipLock.Lock(800)) closeThen(onSkip);
    };
    return initNotice(
        type == FuncSkipType::Stage ? "UI/Common/StageSkipLayer.csb" : "UI/Common/ShenqiGemSkipLayer.csb",
        {onTap("skipBtn", skip)});
}

}  // namespace Orvanta
