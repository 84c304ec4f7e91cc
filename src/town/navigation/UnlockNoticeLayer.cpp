#include "town/navigation/UnlockNoticeLayer.h"

namespace Orvanta {

UnlockNoticeLayer* UnlockNoticeLayer::create(FuncUIType) {
    return NOT_BUILT("UnlockNoticeLayer::create");
}

}  // namespace Orvanta
