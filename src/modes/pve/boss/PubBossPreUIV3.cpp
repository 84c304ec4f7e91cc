#include "modes/pve/boss/PubBossPreUIV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PubBossPreUIV3::init(int) {
    return NOT_BUILT_WINDOW("PubBossPreUIV3");
}

}  // namespace Orvanta
