#include "features/guild/join/GuildViewUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GuildViewUI::init() {
    return NOT_BUILT_WINDOW("GuildViewUI");
}

}  // namespace Orvanta
