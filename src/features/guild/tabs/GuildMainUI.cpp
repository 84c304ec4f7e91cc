#include "features/guild/tabs/GuildMainUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GuildMainUI::init() {
    return NOT_BUILT_WINDOW("GuildMainUI");
}

}  // namespace Orvanta
