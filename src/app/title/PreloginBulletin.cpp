#include "app/title/PreloginBulletin.h"

#include "core/windows/ModuleUI.h"
#include "server/ServerSession.h"
#include "town/windows/TextBulletinUI.h"

namespace Orvanta {

bool checkAndShowPreloginTextBulletinUI() {
    constexpr std::size_t kNoNews = 3;  // what servers without news send is no longer
    static bool isHandled = false;
    if (isHandled) return false;
    const std::string text = serverSession().getBulletin();
    const bool hasNews = text.size() > kNoNews;
    const auto& windows = ModuleUI::s_waitingStack;
    if (hasNews && !windows.empty() && windows.back()) return false;
    isHandled = true;
    if (hasNews) TextBulletinUI::showBulletin(text);
    return hasNews;
}

}  // namespace Orvanta
